import { Component, inject } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppModule } from '@app/models/center/app-data';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { IconRowComponent } from '@app/shared/components/rows/icon-row.component';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';

/** The menu of the member's own pages and settings. */
@Component({
  selector: 'profile-section',
  imports: [IconRowComponent, TranslatePipe],
  template: `
    <h2>
      <i class="fal fa-user" aria-hidden="true"></i>
      {{ 'profile' | translate }}
    </h2>
    <icon-row [showArrow]="true" [text]="'bookings' | translate" (click)="routingService.goToMyBookings()" />
    @if (center()?.hasModule(AppModule.WODS)) {
      <icon-row [showArrow]="true" [text]="'menuOptions.myWodbook' | translate" (click)="routingService.goToMyWods()" />
      <icon-row [showArrow]="true" [text]="'wod_timer' | translate" (click)="routingService.goToWodTimer()" />
    }
    <icon-row [showArrow]="true" [text]="'memberships' | translate" (click)="routingService.goToMyMemberships()" />
    <icon-row [showArrow]="true" [text]="'financial' | translate" (click)="routingService.goToMyFinance()" />
    <icon-row [showArrow]="true" [text]="'penalties' | translate" (click)="routingService.goToMyPenalties()" />
    <icon-row [showArrow]="true" [text]="'logout' | translate" (click)="logOut()" />
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      border-radius: var(--radius-lg);
      background: var(--color-surface);
      box-shadow: var(--shadow-card);
    }

    h2 {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      padding: var(--space-4);
      border-block-end: 1px solid var(--color-border);
      color: var(--color-primary);
      font-size: var(--text-lg);
    }

    icon-row:last-child {
      margin-block-end: -1px;
    }
  `,
})
export class ProfileSectionComponent {
  private readonly dialogService = inject(DialogService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  protected readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  protected readonly AppModule = AppModule;
  protected readonly center = ApplicationService.center;

  protected async logOut(): Promise<void> {
    const question = this.translateService.instant('logOutConfirm');
    if (await this.dialogService.showConfirmationYesNoMessage(question)) {
      await this.loginAndLogoutBridgeService.logoutButTryToLoginWithOtherAccount();
    }
  }
}
