import { Component, computed, inject, input } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { UserMembershipStatus } from '@app/models/memberships/user-membership';
import type { ProfileMembership } from '@app/models/users/user-profile-items';
import { TranslatePipe } from '@ngx-translate/core';

const { ACTIVE, CANCELLED, EXPIRED, PAUSED, SEPA_PENDING, TO_BE_ACTIVE } = UserMembershipStatus;

const membershipStatusIcon: Partial<Record<UserMembershipStatus, string>> = {
  [ACTIVE]: 'far fa-check green',
  [PAUSED]: 'far fa-pause',
  [SEPA_PENDING]: 'far fa-triangle-exclamation',
  [TO_BE_ACTIVE]: 'far fa-check grey',
};

/** The memberships that still run, and the way to all or to the first one. */
@Component({
  selector: 'membership-section',
  imports: [TranslatePipe],
  template: `
    <div class="title">
      <i class="fal fa-id-card" aria-hidden="true"></i>
      <span>{{ 'memberships' | translate }}</span>
      @if (memberships() && !aliveMemberships().length) {
        <button type="button" [attr.aria-label]="'buy_memberships' | translate" (click)="openBuyDialog()">
          <i class="fas fa-info" aria-hidden="true"></i>
        </button>
      }
      @if (memberships()?.length !== 0) {
        <button type="button" [attr.aria-label]="'memberships' | translate" (click)="routingService.goToMyMemberships()">
          <i class="fal fa-chevron-right" aria-hidden="true"></i>
        </button>
      }
    </div>
    @for (membership of aliveMemberships(); track membership.idUserMembership) {
      <button type="button" class="membership" (click)="routingService.goToUserMembershipDetails(membership.idUserMembership)">
        <i [class]="membershipStatusIcon[membership.status]" aria-hidden="true"></i>
        <span>{{ membership.name }}</span>
      </button>
    }
  `,
  styleUrl: './membership-section.component.css',
})
export class MembershipSectionComponent {
  /** Undefined without an answer: then nobody knows whether there are any. */
  readonly memberships = input<readonly ProfileMembership[]>();

  private readonly dialogService = inject(DialogService);

  protected readonly routingService = inject(RoutingService);
  protected readonly membershipStatusIcon = membershipStatusIcon;
  protected readonly aliveMemberships = computed(() =>
    (this.memberships() ?? []).filter(({ status }) => status !== CANCELLED && status !== EXPIRED),
  );

  protected openBuyDialog(): void {
    const dialog = () => import('./buy-memberships.dialog').then((m) => m.BuyMembershipsDialog);
    void this.dialogService.open(dialog, { panelClass: 'no-padding__dialog' });
  }
}
