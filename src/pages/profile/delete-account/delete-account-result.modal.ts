/*
 * Reports the outcome of a deletion and does nothing more: accepting closes the modal, and
 * whatever has to follow is up to the code that opened it. The inputs choose between three
 * outcomes, namely failure, success that waits for a confirmation, and plain success. Title and
 * text look at success first, so a pending confirmation has no effect on a failure.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { DeleteAccountError } from '@app/models/accounts/delete-account-error';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { NoticePageComponent } from '@app/shared/modals/notices/notice-page.component';

/** How the deletion of an account went. */
@Component({
  selector: 'delete-account-result-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, NoticePageComponent, TranslatePipe],
  template: `
    <notice-page>
      <big-image-info-text
        [iconClass]="success() ? 'fas fa-check' : 'far fa-whistle'"
        [iconColor]="success() ? 'green' : 'red'"
        [titleText]="deleteAccountMainText() | translate"
        [subtitleText]="success() && tesklinkConfirmation() ? ('accounts_deleted' | translate) : ''"
      />
      <p>{{ deleteAccountSubText() }}</p>
      <custom-color-button [text]="'accept' | translate" [textUppercase]="true" (buttonClick)="modalElement.dismiss()" />
    </notice-page>
  `,
})
export class DeleteAccountResultModal {
  readonly success = input(false);
  /**
   * Read on failure alone, where it picks the reason.
   */
  readonly error = input<DeleteAccountError>(DeleteAccountError.NO_ERROR);
  /** The cross-centre account still waits for a confirmation by e-mail, which was sent. */
  readonly tesklinkConfirmation = input(false);

  /**
   * Taken once at creation; the e-mail address is the part used here, in the request to confirm.
   */
  private readonly myDetails = inject(LoggedSessionService).getMyDetails(true);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);
  /**
   * Protected and not private, because the button in the template closes the modal directly.
   */
  protected readonly modalElement = inject(IonModalToken);
  /**
   * A key and not a text: the template translates it, so the title follows a change of language.
   */
  protected readonly deleteAccountMainText = computed(() => {
    if (!this.success()) return 'account_can_not_be_deleted';
    return this.tesklinkConfirmation() ? 'almost_finished' : 'account_deleted';
  });
  /**
   * Already translated, since the text may need the address filled in. It is worked out again when
   * an input changes.
   */
  protected readonly deleteAccountSubText = computed(() => {
    if (!this.success()) {
      const key = `cant_delete_user.${this.error()}`;
      // Code 3 looks for cant_delete_user.3. If there is no such text the paragraph stays empty,
      // as the key itself would mean nothing to the member.
      return this.utilitiesService.checkTranslationExists(key) ? this.translateService.instant(key) : '';
    }
    // The translated text has to call its placeholder emailuser, as the address is passed under
    // that name.
    return this.tesklinkConfirmation()
      ? this.translateService.instant('confirm_delete_account', { emailuser: this.myDetails.email })
      : this.translateService.instant('account_deleted_reminder');
  });
}
