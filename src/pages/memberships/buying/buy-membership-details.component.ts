import { Component, computed, DestroyRef, inject, input, output, viewChild } from '@angular/core';
import { action } from '@app/core/actions/action';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { quietly } from '@app/core/loading/changes';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { DEFAULT_MAX_AGE, DEFAULT_MIN_AGE, type MembershipProfile } from '@app/models/shop/membership-profile';
import type { PurchasableMembership } from '@app/models/shop/purchasable-membership';
import { ShopService } from '@app/services/shop/shop.service';
import { ItemDateToExpirationPipe } from '@app/shared/pipes/dates/item-date-to-expiration.pipe';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { SinceLastTryComponent } from '@app/shared/components/cards/since-last-try.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { BuyMembershipCase } from '@app/use-cases/memberships/buy-membership.case';
import { TranslateService } from '@ngx-translate/core';
import { MembershipInfoHeaderComponent } from '../membership-info-header.component';
import { MembershipInfoRowComponent } from '../membership-info-row.component';

const END_OF_MEMBERSHIP = 'END_OF_MEMBERSHIP';

/** One way to pay a membership, with all that it binds to, and its purchase. */
@Component({
  selector: 'buy-membership-details',
  imports: [MembershipInfoHeaderComponent, MembershipInfoRowComponent, SharedComponentsModule, SinceLastTryComponent],
  templateUrl: './buy-membership-details.component.html',
  styles: `
    :host {
      display: contents;
    }

    .price {
      color: var(--color-primary);
      font-size: var(--text-xl);
      font-weight: var(--weight-bold);
      text-align: end;
    }
  `,
})
export class BuyMembershipDetailsComponent {
  readonly membership = input.required<PurchasableMembership>();
  readonly selectedProfile = input.required<MembershipProfile>();
  /** 0 when it isn't known. */
  readonly userAge = input.required<number>();

  readonly membershipBought = output();

  protected readonly buyMembershipCase = inject(BuyMembershipCase);
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogService = inject(DialogService);
  private readonly itemDateToExpirationPipe = inject(ItemDateToExpirationPipe);
  private readonly routingService = inject(RoutingService);
  private readonly shopService = inject(ShopService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly isShown = pageIsShown();
  private readonly sinceLastTry = viewChild.required(SinceLastTryComponent);

  protected readonly commitmentText = computed(() => {
    const { commitmentMonths, validFor, validUntil } = this.selectedProfile();
    if (!commitmentMonths) return this.translate('no');
    if (commitmentMonths !== END_OF_MEMBERSHIP) return this.datesService.getDateType(commitmentMonths);
    return this.itemDateToExpirationPipe.transform(validUntil, validUntil ? null : validFor);
  });

  protected readonly ageRestrictionText = computed(() => {
    const { minAge, maxAge } = this.selectedProfile();
    const [hasMin, hasMax] = [minAge !== DEFAULT_MIN_AGE, maxAge !== DEFAULT_MAX_AGE];
    if (!hasMin && !hasMax) return '';
    const key = `age_requirements_cases.${hasMin ? (hasMax ? 1 : 2) : 3}`;
    return this.translateService.instant(key, { min_age: minAge, max_age: maxAge });
  });

  protected readonly invalidAgeText = computed(() => {
    const [age, profile] = [this.userAge(), this.selectedProfile()];
    if (!profile.hasAgeRestriction() || (age && age >= profile.minAge && age <= profile.maxAge)) return '';
    return this.translate(age ? 'error.age_requirement.2' : 'error.age_requirement.1');
  });

  protected readonly buyMembership = action(async () => {
    const [membership, profile] = [this.membership(), this.selectedProfile()];
    const letsGoOn = () => this.sinceLastTry().letsGoOn();
    if (!(await letsGoOn())) return;
    if (!(await this.dialogService.openConfirmationDialog(this.getDialogText(), '', '', true))) return;
    const result = await this.buyMembershipCase.execute(membership, profile, membership.idDocument, letsGoOn);
    if (!this.changeService.tell(result)) return;
    // At a sign-up the host goes on by itself.
    if (!this.routingService.routeIsAnEntryPoint()) {
      // In place of this page, so that nobody comes back to buy it again.
      if (this.isShown()) this.routingService.goToMyMemberships(true);
      else this.toasterService.showSuccessMessage('purchase_done');
      quietly(this.shopService.getPurchasableItems(null, true)).subscribe();
    }
    if (!this.destroyRef.destroyed) this.membershipBought.emit();
  });

  private getDialogText(): string {
    const { joiningFee, paymentFrequency, price, validFor, validUntil } = this.selectedProfile();
    return dialogMessage(this.translateService, 'buyInShopPreviousConfirmation', {}, [
      ['name', this.membership().name],
      ['duration', this.itemDateToExpirationPipe.transform(validUntil, validFor)],
      ['joiningFee', priceOrFree(joiningFee, this.translateService)],
      ['price', priceOrFree(price, this.translateService)],
      ['paymentFrequency', this.datesService.getPaymentFrequencyDate(paymentFrequency)],
      ['commitment', this.commitmentText()],
    ]);
  }

  private translate(key: string): string {
    return this.translateService.instant(key);
  }
}
