import { Component, computed, inject } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutePath } from '@app/core/navigation/route-path';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { WalletCountersComponent } from '../shop/wallet/wallet-counters.component';
import { AccountModalsService } from '../accounts/modals/account-modals.service';
import { ProfileSectionComponent } from './profile-section.component';

/** The member's own corner of the app. */
@Component({
  selector: 'app-user-profile',
  imports: [CustomImgComponent, IonContent, ProfileSectionComponent, TranslatePipe, WalletCountersComponent],
  templateUrl: './profile.page.html',
  styleUrl: './profile.page.css',
})
export class ProfilePage {
  private readonly accountModalsService = inject(AccountModalsService);
  private readonly dialogService = inject(DialogService);
  private readonly isPersonalizedApp = inject(UtilitiesService).isPersonalizedApp();

  protected readonly background = RoutePath.DEFAULT_BACKGROUND;
  protected readonly center = ApplicationService.center;
  protected readonly member = inject(LoggedSessionService).member;
  protected readonly isSocialSession = computed(() => !this.isPersonalizedApp && this.member()?.isTesklinkUser);

  constructor() {
    GoogleAnalyticsService.trackRoute('User profile');
  }

  protected addAccount(): void {
    void this.accountModalsService.openAddAccountModal();
  }

  protected changeAccount(): void {
    void this.dialogService.open(() => import('../accounts/accounts-dialog/accounts.dialog').then((m) => m.AccountsDialog));
  }

  protected changeCenter(): void {
    void this.dialogService.open(() =>
      import('../accounts/accounts-dialog/tesklink-accounts.dialog').then((m) => m.TesklinkAccountsDialog),
    );
  }
}
