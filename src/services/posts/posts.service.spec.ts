/*
 * Follows a single post from request to result, with the server's answer given by hand. A test
 * subscribes first, then answers the waiting request, and awaits the result last; awaiting any
 * earlier would block, as no answer would come.
 */
import { TestBed } from '@angular/core/testing';
import { answer, provideCore, signIn } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { PostsService } from './posts.service';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it.each([
  ['with a picture', { post_id: '4', post_image: 'https://site.example/pool.jpg' }, true],
  ['with the picture that stands for none', { post_id: '4', post_image: 'https://site.example/noimg.jpg' }, false],
  ['without a picture', { post_id: '4' }, false],
])('reads a post %s, without a token', async (_, post, hasImage) => {
  const asked = firstValueFrom(TestBed.inject(PostsService).getPost(4));
  const sent = answer('blogPosts/getBlogPost.php', { status: 200, data: { post } });
  // The number 4 leaves as the text '4', and the token stays undefined because getPost does not
  // ask as a member.
  expect([sent['id_post'], sent['token']]).toEqual(['4', undefined]);
  const read = await asked;
  expect(read && [read.id, read.hasImage()]).toEqual([4, hasImage]);
});

it('tells a post that is gone from a missing answer', async () => {
  const ask = () => firstValueFrom(TestBed.inject(PostsService).getPost(4));
  const gone = ask();
  answer('blogPosts/getBlogPost.php', { status: 400, error: 4 });
  expect(await gone).toBe(false);
  // A second call subscribes anew and so sends a request of its own.
  const lost = ask();
  answer('blogPosts/getBlogPost.php', null, 500);
  expect(await lost).toBeNull();
});
