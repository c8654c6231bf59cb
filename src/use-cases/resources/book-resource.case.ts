import { inject, Service } from '@angular/core';
import type { ApiParams } from '@app/core/api/request-encoding';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { glance, quietly } from '@app/core/loading/changes';
import { ChangeService } from '@app/core/loading/change.service';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Sent } from '@app/models/common/use-case-result';
import type { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { type NewBooking, type ResourceResult, ResourcesService } from '@app/services/resources/resources.service';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { BookingAgreementService } from '../bookings/booking-agreement.service';
import { remindToPay } from '../bookings/remind-to-pay';

/** A slot that the member wants to book. */
export interface ResourceWish {
  option: ResourceBookingOption;
  category: ResourceCategory;
}

/** Books a resource: `getFormData` with the centre's terms and a last question, `execute`, `handleResponse`. */
@Service()
export class BookResourceUseCase {
  private readonly bookingAgreementService = inject(BookingAgreementService);
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly resourcesService = inject(ResourcesService);
  private readonly translateService = inject(TranslateService);

  /** Null: the member has turned back. */
  async getFormData({ category, option }: ResourceWish): Promise<ApiParams | null> {
    const formValues = await this.bookingAgreementService.ask(category.specialTermsHtml, category.customForm);
    if (!formValues || !(await this.dialogService.showConfirmationMessage(this.buildQuestion(option)))) return null;
    return formValues as ApiParams;
  }

  /** The server refuses the same slot twice. */
  execute(wish: ResourceWish, formValues: ApiParams): Promise<ResourceResult> {
    return this.changeService.run({
      request: () => this.send(wish, formValues),
      look: () => this.find(wish),
      found: (made): ResourceResult | null => (made ? { success: ResponseStatus.SUCCESS, made } : null),
    });
  }

  private async send(wish: ResourceWish, formValues: ApiParams): Promise<Sent<ResourceResult>> {
    const result = await this.resourcesService.book(wish.category.id, wish.option, formValues);
    if (!result.code) return result;
    // The slot may be taken by the member's own booking, made in another tab.
    const own = await glance(() => this.find(wish));
    return own ? { success: ResponseStatus.SUCCESS, made: own } : result;
  }

  /** The member's booking of this very slot. False: there is none; null: no answer came. */
  async find({ category, option }: ResourceWish): Promise<NewBooking | false | null> {
    const { endTimestamp, idCalendarSlot, idResource, startTimestamp } = option;
    const slot = await firstValueFrom(
      this.resourcesService.getResourcesSchedule({
        idCategory: category.id,
        date: this.datesService.getYearMonthDateNumericFormat(startTimestamp),
        from: this.datesService.getTimeInHoursMinutes(startTimestamp),
        to: this.datesService.getTimeInHoursMinutes(endTimestamp),
        idCalendarSlot: idCalendarSlot ?? undefined,
      }),
    );
    if (!slot) return null;
    const { idBooking, partiallyBookedTimestamps } = slot.resourceOptions.find(({ id }) => id === idResource) ?? {};
    if (!idBooking || partiallyBookedTimestamps) return false;
    const booking = await firstValueFrom(quietly(this.resourcesService.getBooking(idBooking)));
    return booking && { idBooking, timeToDead: booking.viewCountdown?.secondsToDead ?? 0 };
  }

  handleResponse(result: ResourceResult, { price }: ResourceBookingOption): void {
    if (!this.changeService.tell(result) || !result.made) return;
    GoogleAnalyticsService.trackEvent(AnalyticsEvent.BOOK);
    void this.dialogService.showMessage(this.buildConfirmation(result.made, price));
  }

  private buildQuestion(option: ResourceBookingOption): string {
    const { categoryName, endTimestamp, price, resourceName, startTimestamp } = option;
    const times = [startTimestamp, endTimestamp].map((time) => this.datesService.getTimeInHoursMinutes(time));
    return dialogMessage(this.translateService, 'bookPreviousConfirmation', {}, [
      ['sportCentre', ApplicationService.center()?.name ?? ''],
      ['date', this.datesService.getShortDateWithWeekday(startTimestamp)],
      ['time', times.join(' - ')],
      ['category', categoryName],
      ['facility', resourceName],
      ['price', priceOrFree(price, this.translateService)],
    ]);
  }

  private buildConfirmation({ timeToDead }: NewBooking, price: number): string {
    const text: string = this.translateService.instant('bookConfirmation');
    if (!timeToDead || price <= 0) return text;
    return `${text}<br>${remindToPay(this.translateService, timeToDead)}`;
  }
}
