import { Component, inject, input } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { POST_NO_IMAGE_MARKER, type RecentPost } from '@app/models/posts/recent-post';
import { CardSliderComponent } from '@app/shared/modals/slider/card-slider.component';
import { DateMonthYearPipe } from '@app/shared/pipes/dates/date-month-year.pipe';
import { TranslatePipe } from '@ngx-translate/core';
import type { SwiperOptions } from 'swiper/types';

/** The latest posts, one beside the other. */
@Component({
  selector: 'post-card',
  imports: [CardSliderComponent, DateMonthYearPipe, TranslatePipe],
  templateUrl: './post-card.component.html',
  styleUrl: './post-card.component.css',
})
export class PostCardComponent {
  readonly posts = input.required<RecentPost[]>();

  protected readonly routingService = inject(RoutingService);
  protected readonly sliderOptions: SwiperOptions = {
    slidesOffsetAfter: 16,
    slidesOffsetBefore: 16,
    slidesPerView: 'auto',
    spaceBetween: 12,
    pagination: {
      el: '.swiper-pagination',
      clickable: true,
      bulletActiveClass: 'swiper-pagination-bullet-active dark-blue-custom-bullet',
    },
  };

  protected hasImage({ image }: RecentPost): boolean {
    return image !== '' && !image.includes(POST_NO_IMAGE_MARKER);
  }
}
