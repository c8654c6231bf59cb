import { Component, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { SessionsService } from '@app/services/activities/sessions.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/** The time to take a free place is over. */
@Component({
  selector: 'waiting-list-turn-passed-modal',
  imports: [SharedComponentsModule],
  template: `
    <modal-header background="blue" />
    <ion-content>
      <div class="lead">
        <i class="far fa-calendar-xmark" aria-hidden="true"></i>
        <h1>{{ 'your_turn_passed' | translate }}</h1>
        @if (settings.value()?.minutesToDecide; as minutes) {
          <p class="minutes">{{ 'turn_minutes_enroll' | translate: { minutes } }}</p>
        }
        <p>{{ 'time_up_spot_next_user' | translate }}</p>
      </div>
    </ion-content>
    <ion-footer class="ion-no-border">
      <custom-color-button
        width="full"
        [text]="'ok_got_it' | translate"
        [textUppercase]="true"
        (buttonClick)="modalElement.dismiss()"
      />
    </ion-footer>
  `,
  styleUrl: './offer.css',
  styles: `
    .lead {
      gap: var(--space-3);
    }

    i {
      display: grid;
      place-items: center;
      width: 128px;
      height: 128px;
      margin-block-end: var(--space-3);
      border-radius: 50%;
      background: var(--color-surface);
      color: var(--color-red);
      font-size: 48px;
    }

    .minutes {
      font-weight: var(--weight-bold);
    }

    p {
      max-width: 20rem;
      text-wrap: balance;
    }
  `,
  host: { class: 'offer__modal' },
})
export class WaitingListTurnPassedModal {
  private readonly sessionsService = inject(SessionsService);

  protected readonly modalElement = inject(IonModalToken);
  protected readonly settings = load({ ask: () => this.sessionsService.getWaitingListSettings(), once: true });
}
