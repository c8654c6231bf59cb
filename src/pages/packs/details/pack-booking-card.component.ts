import { Component, input, output } from '@angular/core';
import type { PackAvailableBooking } from '@app/models/packs/pack';
import type { PackBookedItem } from '@app/models/packs/pack-booking';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** A session or a resource that a pack includes, or that is booked with it. */
@Component({
  selector: 'pack-booking-card',
  imports: [SharedComponentsModule],
  template: `
    <div class="card">
      <div class="texts">
        <h3>{{ booking().name }}</h3>
        @if (included().categoryName; as category) {
          <p class="category">{{ category }}</p>
        }
        @if (timeText() || users()) {
          <div class="facts">
            @if (timeText()) {
              <icon-item icon="fal fa-clock" itemColor="dark" [text]="timeText()" />
            }
            @if (users()) {
              <icon-item icon="fal fa-users" itemColor="dark" [text]="users() | numberToString" />
            }
          </div>
        }
        @if (included().description; as description) {
          <description-container htmlColor="grey" [description]="description" />
        }
      </div>
      @if (canEdit()) {
        <icon-button
          classColor="blue"
          iconClass="fas fa-pen"
          [label]="('change' | translate) + ' ' + booking().name"
          (buttonClick)="selectedBooking.emit()"
        />
      }
    </div>
  `,
  styleUrls: ['../../../shared/components/cards/card.css', './pack-item.css'],
})
export class PackBookingCardComponent {
  readonly booking = input.required<PackAvailableBooking | PackBookedItem>();
  readonly users = input(0);
  readonly timeText = input('');
  readonly canEdit = input(false);

  readonly selectedBooking = output();

  /** What is booked already has no category and no description. */
  protected included(): Partial<PackAvailableBooking> {
    return this.booking();
  }
}
