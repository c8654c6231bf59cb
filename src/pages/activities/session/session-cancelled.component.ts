import { Component, computed, input } from '@angular/core';
import { CancelledReasonCode } from '@app/models/sessions/cancelled-reason-code';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** Says that the centre has cancelled a session, and why, where it told. */
@Component({
  selector: 'session-cancelled',
  imports: [SharedComponentsModule],
  template: `
    <info-notice [text]="'sessionCancelled' | translate" />
    @if (hasReason()) {
      <h2>{{ 'reason' | translate }}</h2>
      <p>{{ session().cancelledReasonCode | activityCancelledReason: session().cancelledReason }}</p>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class SessionCancelledComponent {
  readonly session = input.required<{ cancelledReason: string; cancelledReasonCode: CancelledReasonCode }>();

  protected readonly hasReason = computed(() => {
    const { cancelledReason, cancelledReasonCode } = this.session();
    return cancelledReason !== '' || cancelledReasonCode === CancelledReasonCode.MINIMUM_PLAYERS_NOT_REACHED;
  });
}
