import { Component, input } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** From when until when a guest's ticket counts, and how long its holder may stay. */
@Component({
  selector: 'guest-ticket-dates-row',
  imports: [SharedComponentsModule],
  template: `
    <dl>
      <div>
        <dt>{{ 'valid_since' | translate }}</dt>
        <dd [class.date]="validSince()">{{ validSince() | validSinceText }}</dd>
      </div>
      <div>
        <dt>{{ (validFor() ? 'duration' : 'valid_until') | translate }}</dt>
        <dd class="date">{{ validUntil() | itemDateToExpiration: validFor() }}</dd>
      </div>
      @if (durationHours() !== null) {
        <div>
          <dt>{{ 'timeLimitInsideCenter' | translate }}</dt>
          <dd>{{ durationHours() | hoursText }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      display: block;
    }

    dl {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-3) var(--space-4);
      margin: 0;
      line-height: var(--line-tight);
    }

    dt {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }

    dd {
      margin: var(--space-1) 0 0;
      color: var(--color-primary);
      font-weight: var(--weight-medium);
      text-wrap: balance;
    }

    .date {
      white-space: nowrap;
    }
  `,
})
export class GuestTicketDatesRowComponent {
  readonly validSince = input<string | null>(null);
  readonly validUntil = input<string | null>(null);
  readonly validFor = input<string | null>(null);
  readonly durationHours = input<number | null>(null);
}
