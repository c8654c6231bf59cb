import { Component, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { PostsService } from '@app/services/posts/posts.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { DateLongMonthYearAndDayNamePipe } from './date-long-month-year-and-day-name.pipe';

/** All news of the centre, the latest large. */
@Component({
  selector: 'app-posts',
  imports: [DateLongMonthYearAndDayNamePipe, SharedComponentsModule],
  template: `
    <custom-header [titleText]="'menuOptions.news' | translate" />
    <ion-content>
      <load-state [of]="posts">
        <div class="posts">
          @for (post of posts.value(); track post.id) {
            <button type="button" class="post" [class.first]="$first" (click)="routingService.goToPostDetails(post.id)">
              <span class="picture">
                @if (post.hasImage()) {
                  <img #picture alt="" [src]="post.image" (error)="picture.hidden = true" />
                }
              </span>
              <span class="text">
                <span class="date">{{ post.date | dateLongMonthYearAndDayName }}</span>
                <span class="title">{{ post.title }}</span>
              </span>
            </button>
          } @empty {
            <empty-view iconName="fa-newspaper" [text]="'noNews' | translate" />
          }
        </div>
      </load-state>
    </ion-content>
  `,
  styleUrl: './posts.page.css',
})
export class PostsPage {
  private readonly postsService = inject(PostsService);

  protected readonly routingService = inject(RoutingService);
  protected readonly posts = load({ ask: () => this.postsService.getPosts() });

  constructor() {
    GoogleAnalyticsService.trackRoute('News');
  }
}
