import { Component, input } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** What a membership is called and costs. Its content are rows with its other facts. */
@Component({
  selector: 'membership-info-header',
  imports: [SharedComponentsModule],
  template: `
    <h2>{{ 'membership_info' | translate }}</h2>
    <div class="card">
      <div class="head">
        <div>
          <p class="large">{{ name() }}</p>
          @if (profileName()) {
            <p class="small">{{ profileName() }}</p>
          }
        </div>
        <div class="price">
          <p>
            <span class="large">{{ price() | price: true }}</span>
            @if (price()) {
              <span class="small">&nbsp;{{ 'payment_frequency.' + paymentFrequency() | translate }}</span>
            }
          </p>
          @if (joiningFee()) {
            <p class="small">{{ 'joining_fee' | translate }} {{ joiningFee() | price: true }}</p>
          }
        </div>
      </div>
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    h2 {
      color: var(--color-primary);
      font-size: var(--text-lg);
    }

    .card {
      display: grid;
      gap: var(--space-4);
      padding: var(--space-4);
      border-radius: var(--radius-md);
      background: var(--color-surface);
      box-shadow: var(--shadow-card);
      line-height: var(--line-tight);
    }

    /* A long name pushes the price to a line of its own. */
    .head {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: var(--space-2) var(--space-4);
      padding-block-end: var(--space-4);
      border-block-end: 1px solid var(--color-border);

      > :first-child {
        flex: 1 1 45%;
        min-width: 0;
        overflow-wrap: break-word;
      }
    }

    .price {
      margin-inline-start: auto;
      text-align: end;
    }

    .large {
      color: var(--color-primary);
      font-size: var(--text-lg);
      font-weight: var(--weight-bold);
    }

    .small {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }
  `,
})
export class MembershipInfoHeaderComponent {
  readonly name = input.required<string>();
  readonly profileName = input('');
  /** Of each payment. */
  readonly price = input.required<number>();
  /** Months between payments; 0 for a single payment. */
  readonly paymentFrequency = input.required<number>();
  readonly joiningFee = input(0);
}
