/*
 * Shows the post whose id was handed over in the page state. The id feeds the loader, the loader's
 * value feeds the template, and an effect reports the page view when the post is there. Without a
 * post the template falls back to an empty view inside the load state.
 */
import { Component, effect, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { PostsService } from '@app/services/posts/posts.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { DateLongMonthYearAndDayNamePipe } from './date-long-month-year-and-day-name.pipe';

/** One piece of news. */
@Component({
  selector: 'app-posts-details',
  imports: [DateLongMonthYearAndDayNamePipe, SharedComponentsModule],
  template: `
    <ion-content>
      @let shown = post.value();
      <img-header-buttons
        defaultBackground="#D3D9DE"
        [hiderBorderRadiusAndBorder]="true"
        [img]="shown && shown.hasImage() ? shown.image : null"
      />
      <load-state failure="load_failed.post" shape="text" [of]="post">
        @if (shown) {
          <article>
            <h1>{{ shown.title }}</h1>
            <p>{{ shown.date | dateLongMonthYearAndDayName }}</p>
            <description-container [description]="shown.htmlContent" />
          </article>
        } @else {
          <empty-view iconName="fa-newspaper" [text]="'post_not_available' | translate" />
        }
      </load-state>
    </ion-content>
  `,
  styles: `
    ion-content {
      --background: var(--color-surface);
    }

    /* Lies over the picture's lower edge. */
    article {
      position: relative;
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-2);
      margin-block-start: -20px;
      padding: var(--space-6) var(--space-4);
      border-radius: var(--radius-lg) var(--radius-lg) 0 0;
      background: var(--color-surface);
    }

    h1 {
      color: var(--color-primary);
      overflow-wrap: break-word;
    }

    p {
      color: var(--color-text-muted);
    }

    /* Brings its own sides. */
    description-container {
      margin: var(--space-2) -16px;
    }
  `,
})
export class PostDetailsPage {
  private readonly postsService = inject(PostsService);
  /**
   * The id comes from the state of the navigation and not from the path, so the page has nothing
   * to show when it is opened without that state.
   */
  private readonly state = pageState('idPost');

  /**
   * The id is read inside a function, so it is taken from the state signal when the loader asks
   * and not once at creation; it is undefined while there is no state. The template calls
   * hasImage() on the value, so getPost has to give objects with that method and not bare data.
   */
  protected readonly post = load({
    params: () => this.state()?.idPost,
    ask: (idPost) => this.postsService.getPost(idPost),
  });

  constructor() {
    // The title is known only after loading, so the view can't be tracked in the constructor
    // itself. The effect does nothing while the value is empty and runs again when another post
    // arrives; a post titled Summer is tracked as "Post - Summer".
    effect(() => {
      const post = this.post.value();
      if (post) GoogleAnalyticsService.trackRoute(`Post - ${post.title}`);
    });
  }
}
