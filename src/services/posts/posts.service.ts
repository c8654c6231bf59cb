import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData } from '@app/models/common/reply-data';
import type { RecentPost } from '@app/models/posts/recent-post';
import { map, type Observable } from 'rxjs';

/** The centre's news. */
@Service()
export class PostsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  /** Null without an answer. */
  getRecentPosts(): Observable<RecentPost[] | null> {
    return this.authService.callAsMember(this.apiRoutes.getRecentPostsUrl(), asAuthor).pipe(
      map((reply) => {
        const data = replyData(reply);
        return data && readList(data['posts']).map(buildRecentPost);
      }),
    );
  }
}

function buildRecentPost(post: Reply): RecentPost {
  return {
    id: readNumber(post['id_post']),
    title: readText(post['post_title']),
    image: readText(post['post_image']),
    date: readText(post['post_date']),
  };
}
