/*
 * Asks for the centre's posts and turns the loosely typed replies into model objects. Both lists
 * share one path, askForList, which asks as the member, while a single post has its own request
 * and a third outcome besides a result and null. The two build functions at the end hold the keys
 * of the replies, so a renamed key is changed there.
 */
import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import { Post, RecentPost } from '@app/models/posts/post';
import { defer, map, type Observable } from 'rxjs';

/** The centre's news. Null stands for no answer. */
@Service()
export class PostsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly sessionRecords = inject(SessionRecords);

  getPosts(): Observable<Post[] | null> {
    return this.askForList(this.apiRoutes.getPostsUrl(), buildPost);
  }

  getRecentPosts(): Observable<RecentPost[] | null> {
    return this.askForList(this.apiRoutes.getRecentPostsUrl(), buildRecentPost);
  }

  /** False when there is no such post any more. Anybody may read it: it is asked for without a token. */
  getPost(idPost: number): Observable<Post | false | null> {
    // Puts the work off until somebody subscribes, so the application id is the one of that moment
    // and each subscription sends a new request.
    return defer(() => {
      const params = { id_application: this.sessionRecords.getMyIds().idApplication, id_post: idPost };
      return this.authService.callApi(this.apiRoutes.getPostUrl(), ApiMethod.POST, params);
    }).pipe(
      map((reply) => {
        const post: Reply | undefined = replyData(reply)?.['post'];
        // A reply without a post gives false, as with status 400. A null reply stays null, because
        // `null && false` is null.
        return post ? buildPost(post) : reply && false;
      }),
    );
  }

  private askForList<Kind>(url: string, build: (post: Reply) => Kind): Observable<Kind[] | null> {
    // `asAuthor` is handed over uncalled: callAsMember takes a function of the member's ids and
    // fills them in.
    return this.authService.callAsMember(url, asAuthor).pipe(map(withData((data) => readList(data['posts']).map(build))));
  }
}

function buildPost(post: Reply): Post {
  return Post.of({
    id: readNumber(post['post_id']),
    date: readText(post['post_date']),
    image: readText(post['post_image']),
    title: readText(post['post_title']),
    htmlContent: readText(post['post_content_html']),
  });
}

/** The same under other names. */
function buildRecentPost(post: Reply): RecentPost {
  // The id comes as id_post here, where buildPost reads post_id. No content is read for a recent
  // post.
  return RecentPost.of({
    id: readNumber(post['id_post']),
    title: readText(post['post_title']),
    image: readText(post['post_image']),
    date: readText(post['post_date']),
  });
}
