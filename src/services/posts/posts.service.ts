import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData } from '@app/models/common/reply-data';
import type { RecentPost } from '@app/models/posts/recent-post';
import { defer, map, type Observable } from 'rxjs';

/** The centre's news. */
@Service()
export class PostsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loggedSessionService = inject(LoggedSessionService);

  /** Null without an answer. */
  getRecentPosts(): Observable<RecentPost[] | null> {
    return defer(() => {
      const { idApplication, idUser } = this.loggedSessionService.getMyIds();
      const params = { id_application: idApplication, action_by: idUser };
      return this.authService.callApiTokenized(this.apiRoutes.getRecentPostsUrl(), ApiMethod.POST, params);
    }).pipe(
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
