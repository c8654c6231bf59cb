import { inject, Service } from '@angular/core';
import type { ApiParams } from '@app/core/api/request-encoding';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import type { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { type NewBooking, ResourcesService } from '@app/services/resources/resources.service';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { BookingAgreementService } from '../booking-agreement.service';

/** The minutes that the reminder to pay names in its text. */
const MINUTES_IN_TEXT = '20';

/** Books a resource: the centre's terms and form, a last question, the booking. */
@Service()
export class BookResourceUseCase {
  private readonly bookingAgreementService = inject(BookingAgreementService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly resourcesService = inject(ResourcesService);
  private readonly translateService = inject(TranslateService);

  /** The id of the booking, or null without one. */
  async execute(option: ResourceBookingOption, category: ResourceCategory): Promise<number | null> {
    const formValues = await this.bookingAgreementService.ask(category.specialTermsHtml, category.customForm);
    if (!formValues || !(await this.dialogService.showConfirmationMessage(this.buildQuestion(option)))) return null;
    const booking = await firstValueFrom(this.resourcesService.book(category.id, option, formValues as ApiParams));
    if (!booking) return this.findBooking(option, category);
    GoogleAnalyticsService.trackEvent(AnalyticsEvent.BOOK);
    void this.dialogService.showMessage(this.buildConfirmation(booking, option.price));
    return booking.idBooking;
  }

  /** Its answer may have been lost on the way, or it was made in another tab. */
  private async findBooking(option: ResourceBookingOption, { id }: ResourceCategory): Promise<number | null> {
    const { endTimestamp, idCalendarSlot, idResource, startTimestamp } = option;
    const slot = await firstValueFrom(
      this.resourcesService.getResourcesSchedule({
        idCategory: id,
        date: this.datesService.getYearMonthDateNumericFormat(startTimestamp),
        from: this.datesService.getTimeInHoursMinutes(startTimestamp),
        to: this.datesService.getTimeInHoursMinutes(endTimestamp),
        idCalendarSlot: idCalendarSlot ?? undefined,
      }),
    );
    return slot?.resourceOptions.find((resource) => resource.id === idResource)?.idBooking ?? null;
  }

  private buildQuestion(option: ResourceBookingOption): string {
    const { categoryName, endTimestamp, price, resourceName, startTimestamp } = option;
    const times = [startTimestamp, endTimestamp].map((time) => this.datesService.getTimeInHoursMinutes(time));
    const facts = {
      sportCentre: ApplicationService.center()?.name ?? '',
      date: this.datesService.getShortDateWithWeekday(startTimestamp),
      time: times.join(' - '),
      category: categoryName,
      facility: resourceName,
      price: priceOrFree(price, this.translateService),
    };
    return dialogMessage(this.translateService, 'bookPreviousConfirmation', {}, Object.entries(facts));
  }

  private buildConfirmation({ timeToDead }: NewBooking, price: number): string {
    const text: string = this.translateService.instant('bookConfirmation');
    if (!timeToDead || price <= 0) return text;
    const reminder: string = this.translateService.instant('bookPayRemember');
    return `${text}<br>${reminder.replace(MINUTES_IN_TEXT, String(Math.floor(timeToDead / 60)))}`;
  }
}
