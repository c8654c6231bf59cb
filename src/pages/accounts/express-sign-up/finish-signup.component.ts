import { Component, output } from '@angular/core';
import { countDownTo, momentIn } from '@app/core/time/count-down-to';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { TranslatePipe } from '@ngx-translate/core';

const SECONDS = 20;

/** The end of a sign-up. After a while the form is there again, empty, for the next person. */
@Component({
  selector: 'finish-signup',
  imports: [CustomColorButtonComponent, TranslatePipe],
  template: `
    <i class="fal fa-check" aria-hidden="true"></i>
    <h1>{{ 'ready_to_enjoy' | translate }}</h1>
    <p class="granted">{{ 'access_granted' | translate }}</p>
    <p>{{ 'check_email_document' | translate }}</p>
    <custom-color-button
      background="secondary_custom_color"
      width="full"
      [text]="'go_home' | translate"
      (buttonClick)="goBack.emit()"
    />
    <p class="redirect">{{ 'home_redirect' | translate: { seconds: secondsToRedirect() ?? '' } }}</p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
      padding-block-start: var(--space-4);
      text-align: center;
    }

    i {
      display: grid;
      place-items: center;
      justify-self: center;
      width: 112px;
      height: 112px;
      border-radius: 50%;
      background: var(--color-green-tint);
      color: var(--color-green);
      font-size: 48px;
    }

    h1 {
      color: var(--color-primary);
      text-wrap: balance;
    }

    .granted {
      font-size: var(--text-lg);
      font-weight: var(--weight-medium);
    }

    custom-color-button {
      margin-block-start: var(--space-4);
    }

    .redirect {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }
  `,
})
export class FinishSignupComponent {
  readonly goBack = output();

  private readonly end = momentIn(SECONDS);
  protected readonly secondsToRedirect = countDownTo(
    () => this.end,
    () => this.goBack.emit(),
  );
}
