/*
 * Shows a product with a switch and tells the parent what is chosen. The switch and the number of
 * participants are signals, and an effect turns them, together with the product, into one choice
 * with its price. So nothing emits by hand: whatever changes a signal that the effect reads leads
 * to a new choice, or to null while the switch is off.
 */
import { Component, computed, effect, input, output, signal } from '@angular/core';
import { PackPriceMode, type PackPosItem } from '@app/models/packs/pack';
import { type PackPosItemChoice, priceFor } from '@app/models/packs/pack-booking-data';
import { PackAttendantsInputComponent } from '@app/shared/dialogs/pack-attendants-input.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PosItemTextPrice } from '../details/pos-item-text-price.pipe';

/** A product that the member can add to a pack; one that is priced for each person asks for how many. */
@Component({
  selector: 'pos-item-toggle',
  imports: [PackAttendantsInputComponent, PosItemTextPrice, SharedComponentsModule],
  template: `
    <div class="card" [class.per-user]="isPerUser()">
      <text-toggle
        [switchFirst]="true"
        [subtitleText]="(posItem().price ? '+' : '') + (posItem().price | posItemTextPrice: posItem().priceMode)"
        [titleText]="posItem().name"
        [toggleStatus]="isOn()"
        (toggleStatusChange)="toggle($event)"
      />
      @if (isOn() && isPerUser()) {
        <pack-attendants-input labelKey="participants" [(attendants)]="participants" />
      }
    </div>
  `,
  styleUrl: '../../../shared/components/cards/card.css',
  styles: `
    .card {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-items: center;
      gap: var(--space-3);
      padding-block: var(--space-3);
    }

    /* Room for the number, so that nothing moves when it appears. */
    @container page (min-width: 20rlh) {
      .card {
        min-height: 88px;
      }

      .per-user {
        grid-template-columns: minmax(0, 1fr) 7.75rlh;
      }
    }
  `,
})
export class PosItemToggleComponent {
  readonly posItem = input.required<PackPosItem>();

  /** Null while it is off. Without a valid number it is for nobody. */
  readonly posItemData = output<PackPosItemChoice | null>();

  protected readonly isOn = signal(false);
  /**
   * Null stands for a number that is missing or not valid; the effect counts it as 0.
   */
  protected readonly participants = signal<number | null>(1);
  protected readonly isPerUser = computed(() => this.posItem().priceMode === PackPriceMode.PER_USER);

  constructor() {
    // Runs first when the required input is set, so the parent gets a null at the start, before
    // the member touches anything.
    effect(() => {
      const { id, price, priceMode } = this.posItem();
      // Priced for each person, an entered 3 gives 3 and an empty field 0. With another price mode
      // it is 1, whatever the signal holds.
      const participants = this.isPerUser() ? (this.participants() ?? 0) : 1;
      this.posItemData.emit(this.isOn() ? { id, participants, price: priceFor(price, priceMode, participants) } : null);
    });
  }

  protected toggle(isOn: boolean): void {
    this.isOn.set(isOn);
    // Back to 1 both ways, so a product that was on for 4, then off, starts at 1 when it is
    // switched on again. The effect runs after both signals are set, and emits once for the two.
    this.participants.set(1);
  }
}
