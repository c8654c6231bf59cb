import { afterRenderEffect, Component, type ElementRef, input, viewChild } from '@angular/core';
import type { PagedLoad } from '@app/core/loading/load-pages';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../buttons/custom-color-button.component';

/** Below a list that comes page by page: asks for the next page when the end is near, and offers to try again. */
@Component({
  selector: 'list-end',
  imports: [CustomColorButtonComponent, TranslatePipe],
  template: `
    @if (of().hasMoreFailed()) {
      <custom-color-button
        background="light_blue"
        class="retry"
        height="medium"
        iconClass="far fa-rotate"
        [text]="'try_again' | translate"
        (buttonClick)="of().more()"
      />
    } @else if (of().value()?.next) {
      <i #end class="end" aria-hidden="true"></i>
      <div class="skeleton" role="status" [attr.aria-label]="'loading' | translate">
        <div class="skeleton__card">
          <i></i>
          <i></i>
          <i></i>
        </div>
      </div>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .retry {
      display: block;
      text-align: center;
    }

    /* Reaches up into the list: the next page is asked for before the member sees the end. */
    .end {
      position: absolute;
      inset-block-end: 0;
      width: 1px;
      height: 60rem;
      visibility: hidden;
    }
  `,
})
export class ListEndComponent {
  readonly of = input.required<PagedLoad<unknown>>();

  private readonly end = viewChild<ElementRef<HTMLElement>>('end');

  constructor() {
    // Nothing of a hidden list is near the screen.
    afterRenderEffect((onCleanup) => {
      const end = this.end()?.nativeElement;
      if (!end || this.of().more.isRunning() || this.of().isLoading()) return;
      const observer = new IntersectionObserver((changes) => {
        if (changes.at(-1)!.isIntersecting) void this.of().more();
      });
      observer.observe(end);
      onCleanup(() => observer.disconnect());
    });
  }
}
