import { Component, inject, input, signal } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { RecentPost } from '@app/models/posts/post';
import { DateMonthYearPipe } from '@app/shared/pipes/dates/date-month-year.pipe';
import { TranslatePipe } from '@ngx-translate/core';

/** The latest posts, one beside the other. */
@Component({
  selector: 'post-card',
  imports: [DateMonthYearPipe, TranslatePipe],
  templateUrl: './post-card.component.html',
  styleUrl: './post-card.component.css',
})
export class PostCardComponent {
  readonly posts = input.required<RecentPost[]>();

  protected readonly routingService = inject(RoutingService);
  protected readonly current = signal(0);

  /** The last posts can't reach the start of the row: at its end the last one counts. */
  protected follow({ clientWidth, scrollLeft, scrollWidth }: HTMLElement): void {
    const { length } = this.posts();
    const isAtEnd = scrollLeft + clientWidth >= scrollWidth - 1;
    this.current.set(isAtEnd ? length - 1 : Math.round((scrollLeft / scrollWidth) * length));
  }

  protected show(row: HTMLElement, index: number): void {
    row.children[index]?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'start' });
  }
}
