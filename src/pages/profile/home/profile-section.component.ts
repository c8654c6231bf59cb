import { Component, computed, inject } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { environment } from '@app/environments/environment';
import { OnlinePaymentSystem } from '@app/models/center/app-data';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { IconRowComponent } from '@app/shared/components/rows/icon-row.component';
import { ModalService } from '@app/shared/modals/modal.service';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';

/** The menu of the member's own data and settings. */
@Component({
  selector: 'profile-section',
  imports: [IconRowComponent, TranslatePipe],
  template: `
    <h2>
      <i class="fal fa-user" aria-hidden="true"></i>
      {{ 'profile' | translate }}
    </h2>
    <div class="panel">
      @for (row of rows(); track row.text) {
        <icon-row [customIconClass]="row.icon" [showArrow]="true" [text]="row.text | translate" (click)="row.open()" />
      }
    </div>
    <div class="panel last">
      <button type="button" (click)="logOut()">
        <i class="fal fa-arrow-right-from-bracket" aria-hidden="true"></i>
        <span>{{ 'logout' | translate }}</span>
      </button>
      <button type="button" class="delete" (click)="routingService.goToDeleteMyAccount()">
        <i class="fal fa-trash-alt" aria-hidden="true"></i>
        <span>{{ 'delete_my_account' | translate }}</span>
        <i class="fal fa-chevron-right" aria-hidden="true"></i>
      </button>
    </div>
  `,
  styleUrl: './section.css',
})
export class ProfileSectionComponent {
  private readonly dialogService = inject(DialogService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly modalService = inject(ModalService);
  private readonly translateService = inject(TranslateService);

  protected readonly routingService = inject(RoutingService);

  protected readonly rows = computed(() => {
    const to = this.routingService;
    const isPaidOnline = ApplicationService.center()?.onlinePaymentSystem === OnlinePaymentSystem.TESKCASH;
    // Asked anew for another member.
    const isSocialSession = this.loggedSessionService.member() && this.loggedSessionService.isSocialSession();
    return [
      { text: 'edit_user_profile', icon: 'fal fa-pen-to-square', open: () => to.goToEditMyProfile() },
      isSocialSession && { text: 'add_new_center', icon: 'fal fa-plus', open: () => to.goToSelectSocialCenter() },
      { text: 'financial', icon: 'fal fa-receipt', open: () => to.goToMyFinance() },
      isPaidOnline && { text: 'payment_methods', icon: 'fal fa-credit-card', open: () => void this.openPaymentMethods() },
      { text: 'documents', icon: 'fal fa-file', open: () => to.goToDocuments() },
      { text: 'communication_settings', icon: 'fal fa-envelope', open: () => to.goToCommunicationSettings() },
      { text: 'mmobile.privacity', icon: 'fal fa-eye', open: () => to.goToPrivacySettings() },
      { text: 'security', icon: 'fal fa-fingerprint', open: () => to.goToSecurity() },
    ].filter((row) => !!row);
  });

  private readonly openPaymentMethods = action(async () => {
    const { idApplication, idUser } = this.loggedSessionService.getMyIds();
    const address = `${environment.baseUrl}payments/userPaymentMethods.php?id_user=${idUser}&id_application=${idApplication}`;
    const modal = await this.modalService.createBasicWebViewModal('payment_methods', address);
    await modal.present();
  });

  protected async logOut(): Promise<void> {
    const question = this.translateService.instant('logOutConfirm');
    if (await this.dialogService.showConfirmationYesNoMessage(question)) {
      await this.loginAndLogoutBridgeService.logoutButTryToLoginWithOtherAccount();
    }
  }
}
