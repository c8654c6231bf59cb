import { Component, computed, inject } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutePath } from '@app/core/navigation/route-path';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { AppModule, AppProfileName } from '@app/models/center/app-data';
import { membershipNumberHiddenApplications } from '@app/models/common/enumerations';
import { AccountModalsService } from '@app/pages/accounts/modals/account-modals.service';
import { WalletCountersComponent } from '@app/pages/shop/wallet/wallet-counters.component';
import { PenaltiesService } from '@app/services/penalties/penalties.service';
import { RatingAndReviewsService } from '@app/services/reviews/rating-and-reviews.service';
import { UsersService } from '@app/services/users/users.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ChangeAvatarCase } from '@app/use-cases/settings/change-avatar.case';
import { firstValueFrom } from 'rxjs';
import { MembershipSectionComponent } from './membership-section.component';
import { PlannerSectionComponent } from './planner-section.component';
import { ProfileSectionComponent } from './profile-section.component';

/** The member's own corner of the app: who they are, what they have, and the way to all that is theirs. */
@Component({
  selector: 'app-user-profile',
  imports: [
    MembershipSectionComponent,
    PlannerSectionComponent,
    ProfileSectionComponent,
    SharedComponentsModule,
    WalletCountersComponent,
  ],
  templateUrl: './profile.page.html',
  styleUrl: './profile.page.css',
})
export class ProfilePage {
  private readonly accountModalsService = inject(AccountModalsService);
  private readonly changeAvatarCase = inject(ChangeAvatarCase);
  private readonly dialogService = inject(DialogService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly penaltiesService = inject(PenaltiesService);
  private readonly usersService = inject(UsersService);

  protected readonly routingService = inject(RoutingService);
  protected readonly background = RoutePath.DEFAULT_BACKGROUND;
  protected readonly center = ApplicationService.center;
  protected readonly member = inject(LoggedSessionService).member;
  protected readonly membershipNumber = computed(() => {
    const member = this.member();
    return member && !membershipNumberHiddenApplications.includes(member.idApplication) ? member.membershipNumber : '';
  });

  protected readonly items = load({ params: () => this.member()?.idUser, ask: () => this.usersService.getMyItemsInfo() });
  protected readonly showPenalties = load({ params: () => this.center()?.idApplication, ask: () => this.hasPenalties() });
  protected readonly hasCourses = computed(() => this.center()?.hasModule(AppModule.COURSES));
  protected readonly hasPlanner = computed(
    () => this.center()?.hasModule(AppModule.WODS) || this.center()?.profileName === AppProfileName.TESKFIT,
  );

  protected readonly changePhoto = action(() => this.changeAvatarCase.execute());
  protected readonly openQr = action(() => this.usersService.openUserQRModal());

  constructor() {
    void inject(RatingAndReviewsService).openRatingAndReviewsDialog();
    GoogleAnalyticsService.trackRoute('User profile');
  }

  protected addAccount(): void {
    void this.accountModalsService.openAddAccountModal();
  }

  protected changeAccount(): void {
    void this.dialogService.open(() =>
      import('@app/pages/accounts/accounts-dialog/accounts.dialog').then((m) => m.AccountsDialog),
    );
  }

  protected changeCenter(): void {
    void this.dialogService.open(() =>
      import('@app/pages/accounts/accounts-dialog/tesklink-accounts.dialog').then((m) => m.TesklinkAccountsDialog),
    );
  }

  /** Whether the centre penalises anything. Without an answer the way to the member's penalties stays open. */
  private async hasPenalties(): Promise<boolean> {
    if (!(await this.featureFlagsService.isFeatureDone(FeatureFlag.PENALTIES))) return false;
    return (await firstValueFrom(this.penaltiesService.getApplicationPenalties()))?.length !== 0;
  }
}
