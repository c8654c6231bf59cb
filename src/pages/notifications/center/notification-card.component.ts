import { Component, computed, effect, input, output, viewChild } from '@angular/core';
import { countDownTo } from '@app/core/time/count-down-to';
import { type NotificationCard, SwipeType } from '@app/models/notifications/notification-card';
import { CustomSpinnerComponent } from '@app/shared/components/controls/custom-spinner.component';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { TranslatePipe } from '@ngx-translate/core';
import { NotificationItemComponent } from './notification-item.component';

const OPTIONS: Record<SwipeType, { look: string; icon: string; text: string }> = {
  [SwipeType.NOTHING]: { look: '', icon: '', text: 'book' },
  [SwipeType.SPINNER]: { look: '', icon: '', text: '' },
  [SwipeType.SUCCESS]: { look: 'success__option', icon: 'fas fa-check', text: 'mmobile.inscribed' },
  [SwipeType.ERROR]: { look: 'error__option', icon: 'fas fa-xmark', text: 'full' },
};

/** One notice. A tap opens what it is about; a free place is booked by a swipe. */
@Component({
  selector: 'notification-card',
  imports: [
    CustomSpinnerComponent,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    NotificationItemComponent,
    TranslatePipe,
  ],
  templateUrl: './notification-card.component.html',
  styleUrls: ['../../../shared/components/cards/card.css', './notification-card.component.css'],
})
export class NotificationCardComponent {
  readonly notification = input.required<NotificationCard>();

  readonly openCard = output();
  readonly swipeCard = output();

  private readonly row = viewChild(IonItemSliding);
  private readonly heldUntil = computed(() => this.notification().heldUntil);
  private readonly secondsLeft = countDownTo(this.heldUntil);
  /** Null without a place that is held; 0 when its time is up. */
  protected readonly countdownSeconds = computed(() => (this.heldUntil() === null ? null : (this.secondsLeft() ?? 0)));

  protected readonly SwipeType = SwipeType;
  protected readonly option = computed(() => OPTIONS[this.notification().swipeType]);

  constructor() {
    // The option then stands open by its style, until the page clears the card.
    effect(() => {
      if (this.notification().swiped) void this.row()?.close();
    });
  }
}
