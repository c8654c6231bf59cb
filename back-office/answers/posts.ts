import { open, signedIn, type Call, type Route } from '../api.ts';
import type { Post } from '../data/posts.ts';
import { stamp } from '../dates.ts';
import { refuse } from '../reply.ts';
import { find } from '../world.ts';

const LATEST = 3;
const NOT_FOUND = 4;

const imageOf = (call: Call, { image }: Post): string => (image ? call.picture(image) : call.url('public/pictures/noimg.jpg'));

const postReply = (call: Call, post: Post) => ({
  post_id: String(post.id),
  post_date: stamp(post.date),
  post_image: imageOf(call, post),
  post_title: post.title,
  post_content_html: post.html,
});

function postsOf({ world }: Call, centerId: number): Post[] {
  return world.posts
    .filter((post) => post.centerId === centerId && post.date <= new Date())
    .sort((one, other) => other.date.getTime() - one.date.getTime());
}

export const routes: Route[] = [
  signedIn('POST', 'blogPosts/getBlogPosts.php', (call) => ({
    posts: postsOf(call, call.sender.centerId).map((post) => postReply(call, post)),
  })),

  open('POST', 'blogPosts/getBlogPost.php', (call) => ({
    post: postReply(call, find(postsOf(call, call.center().id), call.number('id_post')) ?? refuse(NOT_FOUND)),
  })),

  signedIn('POST', 'blogPosts/getLastBlogPosts.php', (call) => ({
    posts: postsOf(call, call.sender.centerId)
      .slice(0, LATEST)
      .map((post) => ({
        id_post: post.id,
        post_title: post.title,
        post_image: imageOf(call, post),
        post_date: stamp(post.date),
      })),
  })),
];
