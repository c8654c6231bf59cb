import { Component, computed, input, output } from '@angular/core';
import { centerNow } from '@app/core/time/center-now';
import { instanceOrNull } from '@app/models/common/instance-or-null';
import { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import type { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import type { ResourceAction } from './resource-actions';

const LIGHT_ACTIONS = [ResourceBookingAction.REQUEST_LIGHT, ResourceBookingAction.PAY_LIGHT];

/** What, when, where and with how many; its button opens all that can be done. */
@Component({
  selector: 'resource-booking-details',
  imports: [SharedComponentsModule],
  template: `
    <div class="details__title">
      <h1>{{ bookingConditions().categoryName }}</h1>
      <action-menu [actions]="actions()" (selectedAction)="selectedAction.emit($event)" />
    </div>
    <div class="facts flow">
      <icon-item
        class="when"
        icon="fal fa-calendar-alt"
        itemColor="blue"
        [text]="bookingConditions().startTimestamp | shortDate"
      />
      <icon-item
        class="when"
        icon="fal fa-clock"
        itemColor="blue"
        [text]="bookingConditions().startTimestamp | startAndEndTimestamp: bookingConditions().endTimestamp"
      />
      @if (!attended()?.cancelled) {
        <icon-item
          icon="fal fa-users"
          itemColor="dark"
          [text]="
            bookingConditions().usersOnBooking.length
              | resourceOccupancy: bookingConditions().nGuests : category().maxUsersForBooking
          "
          [textClass]="isComplete() ? 'green__color' : 'assertive__color'"
        />
      }
      @if (light(); as light) {
        <icon-item
          icon="fal fa-lightbulb"
          itemColor="dark"
          [isButton]="light.action !== undefined"
          [text]="light.text | translate"
          (buttonClick)="selectedAction.emit(light.action!)"
        />
      }
      <icon-item icon="fal fa-map-marker-alt" itemColor="dark" [text]="place()" />
      @if (attended()?.totalPaid; as paid) {
        <icon-item icon="fal fa-credit-card" itemColor="dark" [text]="('paid' | translate) + ' ' + (paid | price)" />
      }
    </div>
  `,
  styles: ':host { display: contents }',
})
export class ResourceBookingDetailsComponent {
  readonly bookingConditions = input.required<ResourceBookingOption | ResourceBookingAttended>();
  readonly category = input.required<ResourceCategory>();
  readonly place = input.required<string>();
  readonly actions = input.required<ResourceAction[]>();

  readonly selectedAction = output<ResourceBookingAction>();

  protected readonly attended = computed(() => instanceOrNull(this.bookingConditions(), ResourceBookingAttended));
  protected readonly isComplete = computed(
    () => this.bookingConditions().getTotalUsersOnBooking() >= this.category().minUsersForBooking,
  );
  protected readonly light = computed(() => {
    const booking = this.attended();
    if (!booking?.facilityHasLight || !booking.lightData || booking.cancelled) return null;
    const possible = this.actions().find(({ id }) => LIGHT_ACTIONS.includes(id));
    if (possible) return { text: possible.text, action: possible.id };
    const { activated, isPaid, price } = booking.lightData;
    if (activated) return { text: isPaid || !price ? 'lightRequested' : 'lightUnpaid' };
    // Once it is over, nobody has needed it.
    return booking.hasBookingEnded(centerNow()) ? null : { text: 'lightAvailable' };
  });
}
