import { Component, inject, input, output } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import type { MembershipProfileGroup } from './membership-profile-group';

/** The ways to pay a membership, by how long they last. */
@Component({
  selector: 'membership-profile-list',
  imports: [SharedComponentsModule],
  template: `
    @for (group of dateWithProfiles(); track $index) {
      <section>
        <h2>
          {{ group.validFor ? (null | itemDateToExpiration: group.validFor) : (group.validUntil | dateMonthYear) }}
        </h2>
        <div class="panel">
          @for (profile of group.profiles; track profile.id) {
            @let price = profile.price | price: true;
            @let frequency = datesService.getPaymentFrequencyDate(profile.paymentFrequency);
            <button type="button" class="ion-activatable" (click)="profileClick.emit(profile)">
              <span class="texts">
                @if (profile.name) {
                  <span class="name">{{ profile.name }}</span>
                }
                <strong>
                  {{ profile.paymentFrequency ? price + ' ' + frequency.toLocaleLowerCase() : frequency + ' ' + price }}
                </strong>
              </span>
              <i class="fal fa-chevron-right" aria-hidden="true"></i>
              <ion-ripple-effect />
            </button>
          }
        </div>
      </section>
    }
  `,
  styleUrl: './membership-profile-list.component.css',
})
export class MembershipProfileListComponent {
  readonly dateWithProfiles = input.required<readonly MembershipProfileGroup[]>();

  readonly profileClick = output<MembershipProfile>();

  protected readonly datesService = inject(DatesService);
}
