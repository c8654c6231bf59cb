import { Component, computed, inject, input } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MembershipRenewalWarning } from '@app/models/memberships/membership-renewal-warning';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { NoticePageComponent } from '@app/shared/modals/notices/notice-page.component';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { MembershipService } from './membership.service';

/** Tells that memberships are about to renew or to reach the end of their commitment, while there is time to cancel. */
@Component({
  selector: 'renew-membership-modal',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, NoticePageComponent, TranslatePipe],
  templateUrl: './renew-membership.modal.html',
  styleUrl: './renew-membership.modal.css',
})
export class RenewMembershipModal {
  private readonly datesService = inject(DatesService);
  private readonly membershipService = inject(MembershipService);
  private readonly modalElement = inject(IonModalToken);
  private readonly routingService = inject(RoutingService);

  readonly membershipWarnings = input.required<MembershipRenewalWarning[]>();
  protected readonly centerName = ApplicationService.getCenterName();
  protected readonly isPlural = computed(() => this.membershipWarnings().length > 1);
  protected readonly titleKey = computed(() => {
    if (this.hasBothKinds()) return 'memberships_commitments_and_renewal';
    if (this.isPlural()) return this.isExpiration() ? 'memberships_commitment' : 'memberships_renewal';
    return this.isExpiration() ? 'membership_commitment' : 'membership_renewal';
  });
  protected readonly subtitleKey = computed(() =>
    this.hasBothKinds() ? 'memberships_commitment_and_renewal_text' : `${this.titleKey()}_text`,
  );
  protected readonly subtitleValues = computed(() => {
    const [{ timestampToAutoRenew, name }] = this.membershipWarnings();
    return { date: this.datesService.getDateMonthYearNumericFormat(timestampToAutoRenew), membership_name: name };
  });
  protected readonly actionKey = computed(() => {
    if (this.isPlural()) return 'view_my_memberships';
    return this.isExpiration() ? 'cancel_membership' : 'cancel_renewal';
  });

  private readonly isExpiration = computed(() => this.membershipWarnings()[0].isExpirationWarning());
  private readonly hasBothKinds = computed(() => new Set(this.membershipWarnings().map(({ type }) => type)).size > 1);

  protected async doNothing(): Promise<void> {
    const shown = this.membershipWarnings().map(({ id, timestampToAutoRenew }) => ({
      id,
      expirationDateFromCache: timestampToAutoRenew,
    }));
    const others = (this.membershipService.getIgnoredMembershipsRenewal() ?? []).filter(
      (ignored) => !shown.some(({ id }) => id === ignored.id),
    );
    this.membershipService.setIgnoredMembershipsRenewal([...shown, ...others]);
    await this.modalElement.dismiss();
  }

  protected async act(): Promise<void> {
    await this.modalElement.dismiss();
    const [{ id, canBeCancelled }] = this.membershipWarnings();
    if (this.isPlural()) this.routingService.goToMyMemberships();
    else if (canBeCancelled) this.routingService.goToCancelUserMembership(id);
    else await this.membershipService.openCannotCancelModal();
  }
}
