import { Component, computed, inject, model } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { belongsToMember, totalToPay, type UserOnBooking } from '@app/models/bookings/user-on-booking';
import { PaidStatus } from '@app/models/payment/paid-status';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { PlayerRowComponent } from '../players/player-row.component';

const UNPAID = [PaidStatus.PENDING, PaidStatus.ONLINE_PENDING];

/** What each player owes. Who booked also chooses for whom of the others they pay now. */
@Component({
  selector: 'resource-users-to-pay',
  imports: [IonToggle, PlayerRowComponent, SharedComponentsModule],
  template: `
    <h2>{{ 'users_to_pay_the_booking' | translate }}</h2>
    <div class="panel">
      @for (row of rows(); track row.player.idUser) {
        <player-row [avatar]="row.player.avatar" [name]="row.isMember ? ('mmobile.you' | translate) : row.player.fullName">
          @if (row.hasPaid) {
            <p note [class.paid]="!row.player.totalDueToPay">
              <i class="fas fa-check" aria-hidden="true"></i>
              {{ 'paid' | translate }} {{ row.player.totalPaid }}/{{ row.player.price | price }}
            </p>
          } @else if (row.isMine) {
            <p note class="mandatory standing">
              <i class="fal fa-seal-exclamation" aria-hidden="true"></i>
              {{ 'mandatory_payment' | translate }}
            </p>
          }
          @if (row.canBeChosen) {
            <ion-toggle
              mode="ios"
              [attr.aria-label]="row.player.fullName"
              [checked]="row.player.willBePaid"
              (ionChange)="choose(row.player, $event.detail.checked)"
            />
          }
          @if (row.player.totalDueToPay) {
            <strong class="standing">{{ row.player.totalDueToPay | price }}</strong>
          }
        </player-row>
      }
    </div>
  `,
  styles: `
    :host {
      display: contents;
    }

    .panel {
      padding-inline: var(--space-4);
    }

    .paid {
      color: var(--color-green);
    }

    .mandatory {
      color: var(--color-red);
    }

    strong {
      min-width: 2.5rlh;
      text-align: end;
    }
  `,
})
export class ResourceUsersToPayComponent {
  private readonly idMember = inject(LoggedSessionService).getMyIds().idUser;

  /** A fresh record goes out with each choice. */
  readonly bookingAttended = model.required<ResourceBookingAttended>();

  protected readonly rows = computed(() => {
    const { ownerIdUser, usersOnBooking } = this.bookingAttended();
    return usersOnBooking.map((player) => {
      const isMine = belongsToMember(player, this.idMember);
      return {
        player,
        isMine,
        isMember: player.idUser === this.idMember,
        hasPaid: !UNPAID.includes(player.paidStatus) && player.paidStatus !== PaidStatus.SCHEDULED_PAYMENT,
        canBeChosen: ownerIdUser === this.idMember && !isMine && player.totalDueToPay > 0,
      };
    });
  });

  protected choose(player: UserOnBooking, willBePaid: boolean): void {
    this.bookingAttended.update((booking) => {
      const usersOnBooking = booking.usersOnBooking.map((one) => (one === player ? { ...one, willBePaid } : one));
      return booking.copy({ usersOnBooking, myTotalDueToPay: totalToPay(usersOnBooking) });
    });
  }
}
