import { Component, computed, effect, inject, input, model, output } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import { ShopService } from '@app/services/shop/shop.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { BuyMembershipDetailsComponent } from './buy-membership-details.component';
import { groupProfiles } from './membership-profile-group';
import { MembershipProfileListComponent } from './membership-profile-list.component';

/** A membership on sale: the ways to pay it, then the chosen one with its purchase. Its host leads back from there. */
@Component({
  selector: 'membership-item',
  imports: [BuyMembershipDetailsComponent, MembershipProfileListComponent, SharedComponentsModule],
  template: `
    <div class="details">
      <load-state failure="load_failed.membership" shape="text" [of]="membership">
        @if (membership.value(); as membership) {
          <div class="details__title">
            <h1>{{ membership.name }}</h1>
          </div>
          @if (selectedProfile(); as profile) {
            <buy-membership-details
              [membership]="membership"
              [selectedProfile]="profile"
              [userAge]="userAge()"
              (membershipBought)="membershipBought.emit()"
            />
          } @else if (groups().length) {
            <membership-profile-list [dateWithProfiles]="groups()" (profileClick)="selectProfile($event)" />
          } @else {
            <info-notice [text]="'buy_membership_at_center' | translate" />
          }
          @if (membership.description) {
            <description-container htmlColor="grey" [description]="membership.description" />
          }
        }
      </load-state>
    </div>
  `,
})
export class MembershipItemComponent {
  readonly idMembership = input.required<number>();
  /** 0 when it isn't known. */
  readonly userAge = input.required<number>();
  readonly selectedProfile = model<MembershipProfile | null>(null);

  readonly membershipBought = output();

  private readonly datesService = inject(DatesService);
  private readonly shopService = inject(ShopService);

  protected readonly membership = load({
    params: this.idMembership,
    ask: (id) => this.shopService.getMembershipPaymentOptions(id),
    once: true,
  });
  protected readonly groups = computed(() =>
    groupProfiles(this.membership.value()?.membershipProfiles ?? [], (unit) =>
      this.datesService.getSortedPositionByDateDWMY(unit),
    ),
  );
  private readonly name = computed(() => this.membership.value()?.name);

  constructor() {
    effect(() => {
      if (this.name()) GoogleAnalyticsService.trackRoute(`Buy membership - ${this.name()}`);
    });
  }

  protected selectProfile(profile: MembershipProfile): void {
    this.selectedProfile.set(profile);
    GoogleAnalyticsService.trackRoute(`Buy membership - ${this.name()} - ${profile.name}`);
  }
}
