import { Component, computed, input, linkedSignal } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../buttons/custom-color-button.component';

/** What comes: cards, low cards with one line each, the rows of one panel, or the text about one thing. */
export type SkeletonShape = 'cards' | 'low_cards' | 'rows' | 'text';

/**
 * Shows how one or several loads stand: grey shapes until the first answers, the failure with the way to try again, and
 * otherwise its content. What was there stays above a failed reload; what never came is missing in the content of several loads. Put shapes of the page's own into `[skeleton]`.
 */
@Component({
  selector: 'load-state',
  imports: [CustomColorButtonComponent, TranslatePipe],
  template: `
    @if (hasFailed()) {
      <div class="failure" role="alert">
        <p>{{ failure() | translate }}</p>
        <custom-color-button
          background="light_blue"
          height="medium"
          iconClass="far fa-rotate"
          [text]="'try_again' | translate"
          (buttonClick)="retry()"
        />
      </div>
    }
    @if (hasContent()) {
      <ng-content />
    } @else if (!hasFailed()) {
      <div class="skeleton" role="status" [attr.aria-label]="'loading' | translate">
        <ng-content select="[skeleton]">
          <div class="shapes" [class]="shape()">
            @for (row of rows; track row) {
              <div class="skeleton__card">
                <i></i>
                <i></i>
                <i></i>
              </div>
            }
          </div>
        </ng-content>
      </div>
    }
  `,
  host: { '[class.not-current]': '!isCurrent()' },
  styles: `
    :host {
      display: contents;
    }

    .failure {
      display: grid;
      justify-items: center;
      gap: var(--space-3);
      padding: var(--space-6) var(--space-4);
      text-align: center;
    }

    /* As far from the page's edges as its content, whether or not something around it keeps that distance. */
    .shapes {
      display: grid;
      gap: var(--space-3);
      margin: clamp(0px, (100% - min(100cqi, var(--column-width))) / 2 + var(--space-4), var(--space-4));
    }

    .low_cards .skeleton__card {
      min-height: 64px;
      padding-block: 0;
    }

    .low_cards i:not(:first-child),
    .rows i:nth-child(3) {
      display: none;
    }

    .rows {
      gap: 0;
      overflow: clip;
      border-radius: var(--radius-md);
      background: var(--color-surface);
      box-shadow: var(--shadow-card);

      .skeleton__card {
        min-height: 72px;
        padding-block: 0;
        border-block-end: 1px solid var(--color-border);
        border-radius: 0;
        box-shadow: none;
      }
    }

    .text .skeleton__card {
      min-height: 0;
      padding: 0 0 var(--space-3);
      background: none;
      box-shadow: none;
    }
  `,
})
export class LoadStateComponent {
  readonly of = input.required<Load<unknown> | readonly Load<unknown>[]>();
  /** The key of the text that names what could not be loaded. */
  readonly failure = input('load_failed');

  readonly shape = input<SkeletonShape>('cards');

  private readonly loads = computed(() => [this.of()].flat() as Load<unknown>[]);

  protected readonly rows = [1, 2, 3, 4];
  protected readonly isCurrent = computed(() => this.loads().every(({ isCurrent }) => isCurrent()));
  protected readonly hasFailed = computed(() => this.loads().some(({ hasFailed }) => hasFailed()));
  /** It comes as a whole, so that nothing moves under a finger, and stays while a part of it is asked again. */
  protected readonly hasContent = linkedSignal<{ hasAnswer: boolean; isAwaited: boolean }, boolean>({
    source: () => ({
      hasAnswer: this.loads().some(({ value }) => value() !== undefined),
      isAwaited: this.loads().some(({ value, hasFailed }) => value() === undefined && !hasFailed()),
    }),
    computation: ({ hasAnswer, isAwaited }, previous) => hasAnswer && (!isAwaited || previous?.value === true),
  });

  protected retry(): void {
    for (const load of this.loads()) if (load.hasFailed()) load.reload();
  }
}
