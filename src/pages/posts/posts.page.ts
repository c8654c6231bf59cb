/*
 * Loads all posts and splits them in two: the first is shown large, the others go into a list of
 * rows. Both parts draw a post with the same card template, which gets it as the implicit context
 * value. Tapping a card opens the details by the id of the post. A picture that fails to load
 * hides itself and leaves the card in place.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { Post } from '@app/models/posts/post';
import { PostsService } from '@app/services/posts/posts.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { DateLongMonthYearAndDayNamePipe } from './date-long-month-year-and-day-name.pipe';

/** All news of the centre, the latest large. */
@Component({
  selector: 'app-posts',
  imports: [DateLongMonthYearAndDayNamePipe, NgTemplateOutlet, SharedComponentsModule],
  template: `
    <custom-header [titleText]="'menuOptions.news' | translate" />
    <ion-content>
      <load-state failure="load_failed.posts" [of]="posts">
        <ng-template #card let-post>
          <button type="button" class="post" (click)="routingService.goToPostDetails(post.id)">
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
        </ng-template>
        @if (posts.value()?.[0]; as latest) {
          <div class="latest">
            <ng-container [ngTemplateOutlet]="card" [ngTemplateOutletContext]="{ $implicit: latest }" />
          </div>
          <visible-rows [rowHeight]="100" [rows]="others()" [trackBy]="idOf">
            <ng-template let-post>
              <ng-container [ngTemplateOutlet]="card" [ngTemplateOutletContext]="{ $implicit: post }" />
            </ng-template>
          </visible-rows>
        } @else {
          <empty-view iconName="fa-newspaper" [text]="'noNews' | translate" />
        }
      </load-state>
    </ion-content>
  `,
  styleUrl: './posts.page.css',
})
export class PostsPage {
  private readonly postsService = inject(PostsService);

  protected readonly routingService = inject(RoutingService);
  /**
   * Nothing is sorted here: the page takes the first post as the latest, so the order that
   * getPosts gives decides which one is large.
   */
  protected readonly posts = load({ ask: () => this.postsService.getPosts() });
  /**
   * Leaves out the post that is already shown large: of five posts these are the last four. With
   * one post, with none or before loading it is an empty list, so the rows always get an array.
   */
  protected readonly others = computed(() => this.posts.value()?.slice(1) ?? []);
  /**
   * Rows are told apart by the id and not by the object, so a post keeps its identity when the
   * list is loaded anew with fresh objects. As an arrow function without this it can be handed
   * over as a bare value.
   */
  protected readonly idOf = ({ id }: Post) => id;

  constructor() {
    // The name is fixed, so it can be tracked at creation, without waiting for the posts.
    GoogleAnalyticsService.trackRoute('News');
  }
}
