/*
 * Tells the member whether the account was deleted, with a title and a text chosen from the
 * inputs. Failure shows the reason by its error code; success shows either a reminder or the
 * request to confirm by e-mail. The accept button closes the modal first and then logs out, if the
 * account of this session is among the deleted ones.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { DeleteAccountError } from '@app/models/accounts/delete-account-error';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';

/** How the deletion of an account went. Closing it ends the session of an account that is gone. */
@Component({
  selector: 'delete-account-result-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="notice">
        <big-image-info-text
          [iconClass]="success() ? 'fas fa-check' : 'far fa-whistle'"
          [iconColor]="success() ? 'green' : 'red'"
          [titleText]="deleteAccountMainText() | translate"
          [subtitleText]="tesklinkConfirmation() ? ('accounts_deleted' | translate) : ''"
        />
        <p>{{ deleteAccountSubText() }}</p>
        <custom-color-button [text]="'accept' | translate" [textUppercase]="true" (buttonClick)="accept()" />
      </div>
    </ion-content>
  `,
  styleUrl: '../../shared/modals/notices/notice.css',
})
export class DeleteAccountResultModal {
  /**
   * False unless the caller says otherwise, so a modal opened without inputs reports a failure.
   */
  readonly success = input(false);
  readonly error = input<DeleteAccountError>(DeleteAccountError.NO_ERROR);
  /** The deletion still waits for a confirmation by e-mail. */
  readonly tesklinkConfirmation = input(false);
  /**
   * With the empty default, accepting just closes the modal and the session goes on.
   */
  readonly deletedIdUsers = input<number[]>([]);

  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  /**
   * Read once at creation, so the id and the e-mail address stay at hand until the modal has
   * closed.
   */
  private readonly myDetails = inject(LoggedSessionService).getMyDetails(true);
  private readonly modalElement = inject(IonModalToken);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);
  /**
   * Gives a translation key, which the template translates, while the text below comes translated
   * already.
   */
  protected readonly deleteAccountMainText = computed(() => {
    if (!this.success()) return 'account_can_not_be_deleted';
    return this.tesklinkConfirmation() ? 'almost_finished' : 'account_deleted';
  });
  protected readonly deleteAccountSubText = computed(() => {
    if (!this.success()) {
      const key = `cant_delete_user.${this.error()}`;
      // The key is built from the code, so 3 looks for cant_delete_user.3. A code without a text
      // of its own leaves the paragraph empty instead of showing the raw key.
      return this.utilitiesService.checkTranslationExists(key) ? this.translateService.instant(key) : '';
    }
    // The address is given to replace as a function because a plain string would have its $
    // patterns interpreted: an address with $& in it would get the placeholder back in that place.
    return this.tesklinkConfirmation()
      ? this.translateService.instant('confirm_delete_account').replace('%emailuser%', () => this.myDetails.email)
      : this.translateService.instant('account_deleted_reminder');
  });

  /**
   * The modal is gone before the session ends, so the log-out does not start underneath an open
   * modal.
   */
  protected async accept(): Promise<void> {
    await this.modalElement.dismiss();
    // Both conditions count: with 12 and 15 deleted, a session of 12 is logged out, and a session
    // of 20 stays.
    if (this.success() && this.deletedIdUsers().includes(this.myDetails.idUser)) {
      this.loginAndLogoutBridgeService.logOutOnDeleteAccount();
    }
  }
}
