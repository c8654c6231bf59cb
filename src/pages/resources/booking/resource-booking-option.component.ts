import { Component, computed, DestroyRef, inject, model, output } from '@angular/core';
import { action } from '@app/core/actions/action';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { ModifyUsersAction, type ModifyUsersData } from '@app/models/resources/modify-users-data';
import type { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import type { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import { WorthWhileVouchersComponent } from '@app/pages/shop/wallet/worth-while-vouchers.component';
import { DiscountsService } from '@app/services/discounts/discounts.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { BookResourceUseCase } from '@app/use-cases/resources/book-resource.case';
import { firstValueFrom } from 'rxjs';
import { SEE_PLAYERS } from './resource-actions';
import { ResourceBookingDetailsComponent } from './resource-booking-details.component';
import type { ShownBooking } from './shown-booking';

/** A free slot: what it costs, what is still missing, and the button that books it. */
@Component({
  selector: 'resource-booking-option',
  imports: [ResourceBookingDetailsComponent, SharedComponentsModule, WorthWhileVouchersComponent],
  templateUrl: './resource-booking-option.component.html',
  styleUrl: './resource-booking-option.component.css',
})
export class ResourceBookingOptionComponent {
  private readonly bookUseCase = inject(BookResourceUseCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly discountsService = inject(DiscountsService);
  private readonly routingService = inject(RoutingService);

  /** A fresh record goes out when its price changes. */
  readonly shown = model.required<ShownBooking<ResourceBookingOption>>();

  /** The id of the new booking. */
  readonly reloadData = output<number>();
  readonly selectedAction = output<ResourceBookingAction>();

  private readonly center = ApplicationService.center;
  protected readonly option = computed(() => this.shown().booking);
  protected readonly category = computed(() => this.shown().category);
  protected readonly actions = computed(() => (this.category().canAddOtherUsers ? [SEE_PLAYERS] : []));
  private readonly hasNeededUsers = computed(
    () => !this.category().mustAddAllUsers || this.option().getTotalUsersOnBooking() >= this.category().minUsersForBooking,
  );
  protected readonly canBook = computed(() => Boolean(this.center()?.onlineBookingsEnabled) && this.hasNeededUsers());
  protected readonly mustAddUsers = computed(() => !this.hasNeededUsers() && this.category().canAddOtherUsers);
  protected readonly canInsertDiscount = computed(() => {
    const center = this.center();
    return center !== null && this.hasNeededUsers() && this.option().canInsertDiscount(center);
  });
  /** What the discount lowers: the member's share, or the whole price of who plays alone. */
  protected readonly ownPrice = computed(() => {
    const option = this.option();
    return option.isSharedBooking() ? option.userInfo.personalPrice : option.priceBefDis;
  });

  protected readonly insertDiscount = action(async () => {
    const code = await this.discountsService.getInsertDiscountDialog();
    const discount = code && (await firstValueFrom(this.discountsService.checkDiscountCode(code)));
    if (discount) this.change((option) => option.applyDiscount(discount));
  });

  protected readonly book = action(async () => {
    const wish = { option: this.option(), category: this.category() };
    const formValues = await this.bookUseCase.getFormData(wish);
    if (!formValues) return;
    const result = await this.bookUseCase.execute(wish, formValues);
    this.bookUseCase.handleResponse(result, wish.option);
    if (result.made && !this.destroyRef.destroyed) this.reloadData.emit(result.made.idBooking);
  });

  protected removeDiscount(): void {
    this.change((option) => option.removeDiscount());
  }

  protected addPlayers(): void {
    const { booking, category, guestPrice } = this.shown();
    const data: ModifyUsersData = { booking, category, guestPrice, isEditing: false, action: ModifyUsersAction.ADD };
    this.routingService.goToModifyUsersInBookingView(data);
  }

  private change(how: (option: ResourceBookingOption) => void): void {
    const booking = this.option().copy();
    how(booking);
    this.shown.update((shown) => ({ ...shown, booking }));
  }
}
