/*
 * Lists the accounts that could not be deleted, each with its centre, its user name and a reason,
 * and adds a line about the others if some were deleted. The accept button always closes the
 * modal. Other requests to close it are honoured just as long as the account of this session still
 * exists.
 */
import { Component, inject, input } from '@angular/core';
import { SessionRecords } from '@app/core/session/session-records.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { NoticePageComponent } from '@app/shared/modals/notices/notice-page.component';
import { onCloseRequest } from '@app/shared/modals/on-close-request';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';

/** An account that stays, and the server's code for the reason. */
export interface DeleteAccountErrorRow {
  center: string;
  username: string;
  /**
   * Becomes part of a translation key in reasonKey, so a new code needs a text there to show more
   * than the general reason.
   */
  error: number;
}

/** Of all accounts of a cross-centre member, these could not be deleted. */
@Component({
  selector: 'social-accounts-error-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, NoticePageComponent, TranslatePipe],
  template: `
    <notice-page>
      <big-image-info-text iconClass="fal fa-lightbulb" [titleText]="'some_accounts_not_deleted' | translate" />
      @for (row of deleteAccountErrors(); track $index) {
        <section class="card">
          <h2>{{ row.center }}</h2>
          <p>{{ row.username }}</p>
          <p class="reason">{{ reasonKey(row.error) | translate }}</p>
        </section>
      }
      <p>{{ 'contact_for_delete_account' | translate }}</p>
      @if (idUsersRemoved().length) {
        <p class="others">{{ 'all_other_accounts_deleted' | translate }}</p>
      }
      <custom-color-button [text]="'accept' | translate" [textUppercase]="true" (buttonClick)="modalElement.dismiss()" />
    </notice-page>
  `,
  styleUrl: '../../../shared/components/cards/card.css',
  styles: `
    .card {
      max-width: var(--column-width);
    }

    h2 {
      color: var(--color-primary);
      font-size: var(--text-lg);
    }

    .reason,
    .others {
      font-weight: var(--weight-medium);
    }
  `,
})
export class SocialAccountsErrorModal {
  readonly deleteAccountErrors = input<DeleteAccountErrorRow[]>([]);
  /**
   * Serves twice: it decides whether the line about the other accounts is shown, and whether a
   * close request is followed.
   */
  readonly idUsersRemoved = input<number[]>([]);

  /**
   * Read at creation and kept as a plain number, so the check on closing does not depend on what
   * the session holds by then.
   */
  private readonly idUser = inject(SessionRecords).getMyDetails(true).idUser;
  private readonly utilitiesService = inject(UtilitiesService);
  protected readonly modalElement = inject(IonModalToken);

  constructor() {
    // There is no way back into the session of a deleted account.
    onCloseRequest(() => {
      // With 12 and 15 removed, a session of 12 ignores the request and leaves the accept button
      // as the way out; a session of 20 closes at once.
      if (!this.idUsersRemoved().includes(this.idUser)) void this.modalElement.dismiss();
    });
  }

  /**
   * Gives a key and not a text, since the template translates the result. Code 4 becomes
   * cant_delete_user.4 if that text exists, and other_reason if not, so a row is never without a
   * reason.
   */
  protected reasonKey(error: number): string {
    const key = `cant_delete_user.${error}`;
    return this.utilitiesService.checkTranslationExists(key) ? key : 'other_reason';
  }
}
