import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { WodDetails } from '@app/models/wod/wod-details';
import { CardSliderComponent } from '@app/shared/modals/slider/card-slider.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import type { SwiperOptions } from 'swiper/types';

const STEP = 5;

/** The results of a workout, one benchmark a slide: the member's own, and everybody's. */
@Component({
  selector: 'whiteboard',
  imports: [CardSliderComponent, NgTemplateOutlet, SharedComponentsModule],
  templateUrl: './whiteboard.component.html',
  styleUrl: './whiteboard.component.css',
})
export class WhiteboardComponent {
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);

  readonly wodDetails = input.required<WodDetails>();
  readonly idWod = input.required<number>();
  /** The workout has begun. */
  readonly canSaveResults = input(false);

  private readonly slide = signal(0);
  /** How many rows each benchmark shows, by its index. */
  private readonly limits = signal<Record<number, number>>({});

  protected readonly hasWhiteboardResults = computed(() =>
    this.wodDetails().benchmarksInfo.some(({ whiteboard, myResult }) => whiteboard.length > 0 || myResult),
  );
  protected readonly addOrEdit = computed(() =>
    this.wodDetails().benchmarksInfo.some(({ myResult }) => myResult) ? 'editResult' : 'addResult',
  );
  protected readonly title = computed(() => this.wodDetails().benchmarksInfo[this.slide()]?.benchmark.name);

  protected readonly sliderOptions: SwiperOptions = {
    spaceBetween: 16,
    // The board may come with other benchmarks when it is loaded again.
    observer: true,
    pagination: {
      el: '.swiper-pagination',
      clickable: true,
      bulletActiveClass: 'swiper-pagination-bullet-active secondary-custom-bullet',
    },
    on: { slideChange: ({ activeIndex }) => this.slide.set(activeIndex) },
  };

  protected isCurrentUser(idUser: number): boolean {
    return idUser === this.sessionService.getMyIds().idUser;
  }

  protected getBenchmarkAmountLimit(index: number): number {
    return this.limits()[index] ?? STEP;
  }

  protected increaseBenchmarkLimit(index: number): void {
    this.limits.update((limits) => ({ ...limits, [index]: this.getBenchmarkAmountLimit(index) + STEP }));
  }

  protected goToSaveResult(): void {
    this.routingService.goToSaveWodResult(this.idWod());
  }
}
