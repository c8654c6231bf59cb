import { AsyncPipe } from '@angular/common';
import {
  IonButton,
  IonButtons,
  IonContent,
  IonFooter,
  IonHeader,
  IonRefresher,
  IonRefresherContent,
  IonRippleEffect,
  IonTitle,
  IonToolbar,
} from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomBackButtonComponent } from './components/buttons/custom-back-button.component';
import { CustomColorButtonComponent } from './components/buttons/custom-color-button.component';
import { CustomColorIconButtonComponent } from './components/buttons/custom-color-icon-button.component';
import { FixedButtonComponent } from './components/buttons/fixed-button.component';
import { IconButtonComponent } from './components/buttons/icon-button.component';
import { ArrowCardComponent } from './components/cards/arrow-card.component';
import { BigIconTextCardComponent } from './components/cards/big-icon-text-card.component';
import { BigImageInfoTextComponent } from './components/cards/big-image-info-text.component';
import { CustomCardComponent } from './components/cards/custom-card.component';
import { EmptyViewComponent } from './components/cards/empty-view.component';
import { IconCardComponent } from './components/cards/icon-card.component';
import { ImageTextCardComponent } from './components/cards/image-text-card.component';
import { InfoCardComponent } from './components/cards/info-card.component';
import { CustomImgComponent } from './components/controls/custom-img.component';
import { CustomInfiniteScrollComponent } from './components/controls/custom-infinite-scroll.component';
import { CustomSegmentComponent } from './components/controls/custom-segment.component';
import { CustomSpinnerComponent } from './components/controls/custom-spinner.component';
import { ScannerComponent } from './components/controls/scanner.component';
import { CustomHeaderComponent } from './components/headers/custom-header.component';
import { ImgHeaderButtonsComponent } from './components/headers/img-header-buttons.component';
import { ModalHeaderComponent } from './components/headers/modal-header.component';
import { FilterTextRowComponent } from './components/lists/filter-text-row.component';
import { IconFormatSelectorComponent } from './components/lists/icon-format-selector.component';
import { NameListComponent } from './components/lists/name-list.component';
import { SearchRowComponent } from './components/lists/search-row.component';
import { TextToggleComponent } from './components/lists/text-toggle.component';
import { CustomDatePickerComponent } from './components/pickers/custom-date-picker.component';
import { DateSelectorComponent } from './components/pickers/date-selector.component';
import { IconItemComponent } from './components/rows/icon-item.component';
import { IconRowComponent } from './components/rows/icon-row.component';
import { TextRowComponent } from './components/rows/text-row.component';
import { TitleRowComponent } from './components/rows/title-row.component';
import { UserRowComponent } from './components/rows/user-row.component';
import { DashedButtonComponent } from './components/sheets/dashed-button.component';
import { DescriptionContainerComponent } from './components/sheets/description-container.component';
import { MonthYearSelectorComponent } from './components/web/month-year-selector.component';
import { WebHeaderComponent } from './components/web/web-header.component';
import { RepeatDirective } from './directives/repeat.directive';
import { CustomFormComponent } from './forms/custom-form.component';
import { FormDateItemComponent } from './forms/form-date-item.component';
import { FormItemComponent } from './forms/form-item.component';
import { ActivityAlertIconPipe } from './pipes/bookings/activity-alert-icon.pipe';
import { ActivityAttendanceBackgroundPipe } from './pipes/bookings/activity-attendance-background.pipe';
import { ActivityAttendanceIconPipe } from './pipes/bookings/activity-attendance-icon.pipe';
import { ActivityAttendanceTextPipe } from './pipes/bookings/activity-attendance-text.pipe';
import { ActivityBadgeColorPipe } from './pipes/bookings/activity-badge-color.pipe';
import { ActivityCancelledReasonPipe } from './pipes/bookings/activity-cancelled-reason.pipe';
import { ActivityConfirmationBackgroundPipe } from './pipes/bookings/activity-confirmation-background.pipe';
import { ActivityConfirmationTextPipe } from './pipes/bookings/activity-confirmation-text.pipe';
import { ActivityOccupancyTextPipe } from './pipes/bookings/activity-occupancy-text.pipe';
import { BookingsCancelIconPipe } from './pipes/bookings/bookings-cancel-icon.pipe';
import { BuildActivityIconItemsPipe } from './pipes/bookings/build-activity-icon-items.pipe';
import { CourseOccupancyTextPipe } from './pipes/bookings/course-occupancy-text.pipe';
import { OccupancyTextPipe } from './pipes/bookings/occupancy-text.pipe';
import { ResourceOccupancyPipe } from './pipes/bookings/resource-occupancy.pipe';
import { VenueAndResourceNamePipe } from './pipes/bookings/venue-and-resource-name.pipe';
import { DateMonthYearNumericPipe } from './pipes/dates/date-month-year-numeric.pipe';
import { DateMonthYearPipe } from './pipes/dates/date-month-year.pipe';
import { DurationTextPipe } from './pipes/dates/duration-text.pipe';
import { GetHoursMinutesSecondsPipe } from './pipes/dates/get-hours-minutes-seconds.pipe';
import { HoursMinutesPipe } from './pipes/dates/hours-minutes.pipe';
import { HoursTextPipe } from './pipes/dates/hours-text.pipe';
import { ItemDateToExpirationPipe } from './pipes/dates/item-date-to-expiration.pipe';
import { ShortDatePipe } from './pipes/dates/short-date.pipe';
import { StartAndEndTimestampPipe } from './pipes/dates/start-and-end-timestamp.pipe';
import { ValidSinceTextPipe } from './pipes/dates/valid-since-text.pipe';
import { DocumentButtonTextPipe } from './pipes/forms/document-button-text.pipe';
import { FieldMaxDatePipe } from './pipes/forms/field-max-date.pipe';
import { FormErrorTextPipe } from './pipes/forms/form-error-text.pipe';
import { FormLabelPipe } from './pipes/forms/form-label.pipe';
import { FormNoteTextPipe } from './pipes/forms/form-note-text.pipe';
import { BasicDataPriceWithCurrencyPipe } from './pipes/money/basic-data-price-with-currency.pipe';
import { BookingsPricePipe } from './pipes/money/bookings-price.pipe';
import { PriceWithCurrencyPipe } from './pipes/money/price-with-currency.pipe';
import { WorthWhileVoucherPipe } from './pipes/money/worth-while-voucher.pipe';
import { WorthiestVoucherPipe } from './pipes/money/worthiest-voucher.pipe';
import { AddressPipe } from './pipes/texts/address.pipe';
import { ConcatTextPipe } from './pipes/texts/concat-text.pipe';
import { GetHtmlPipe } from './pipes/texts/get-html.pipe';
import { LanguageNamePipe } from './pipes/texts/language-name.pipe';
import { MoreThanOneHundredPipe } from './pipes/texts/more-than-one-hundred.pipe';
import { NumberToStringPipe } from './pipes/texts/number-to-string.pipe';
import { PasswordIconPipe } from './pipes/texts/password-icon.pipe';
import { PasswordInputTypePipe } from './pipes/texts/password-input-type.pipe';
import { TourBackgroundPipe } from './pipes/texts/tour-background.pipe';
import { TranslateWithReplacePipe } from './pipes/texts/translate-with-replace.pipe';
import { ResultWithUnitPipe } from './pipes/wod/result-with-unit.pipe';
import { TimerSecondsElapsedPipe } from './pipes/wod/timer-seconds-elapsed.pipe';

/**
 * What nearly every page is made of. The compiler keeps only what a template uses. Modals, dialogs and what stands in
 * popovers are not here: they load when they open.
 */
export const SharedComponentsModule = [
  AsyncPipe,
  TranslatePipe,
  IonButton,
  IonButtons,
  IonContent,
  IonFooter,
  IonHeader,
  IonRefresher,
  IonRefresherContent,
  IonRippleEffect,
  IonTitle,
  IonToolbar,
  ActivityAlertIconPipe,
  ActivityAttendanceBackgroundPipe,
  ActivityAttendanceIconPipe,
  ActivityAttendanceTextPipe,
  ActivityBadgeColorPipe,
  ActivityCancelledReasonPipe,
  ActivityConfirmationBackgroundPipe,
  ActivityConfirmationTextPipe,
  ActivityOccupancyTextPipe,
  AddressPipe,
  ArrowCardComponent,
  BasicDataPriceWithCurrencyPipe,
  BigIconTextCardComponent,
  BigImageInfoTextComponent,
  BookingsCancelIconPipe,
  BookingsPricePipe,
  BuildActivityIconItemsPipe,
  ConcatTextPipe,
  CourseOccupancyTextPipe,
  CustomBackButtonComponent,
  CustomCardComponent,
  CustomColorButtonComponent,
  CustomColorIconButtonComponent,
  CustomDatePickerComponent,
  CustomFormComponent,
  CustomHeaderComponent,
  CustomImgComponent,
  CustomInfiniteScrollComponent,
  CustomSegmentComponent,
  CustomSpinnerComponent,
  DashedButtonComponent,
  DateMonthYearNumericPipe,
  DateMonthYearPipe,
  DateSelectorComponent,
  DescriptionContainerComponent,
  DocumentButtonTextPipe,
  DurationTextPipe,
  EmptyViewComponent,
  FieldMaxDatePipe,
  FilterTextRowComponent,
  FixedButtonComponent,
  FormDateItemComponent,
  FormErrorTextPipe,
  FormItemComponent,
  FormLabelPipe,
  FormNoteTextPipe,
  GetHoursMinutesSecondsPipe,
  GetHtmlPipe,
  HoursMinutesPipe,
  HoursTextPipe,
  IconButtonComponent,
  IconCardComponent,
  IconFormatSelectorComponent,
  IconItemComponent,
  IconRowComponent,
  ImageTextCardComponent,
  ImgHeaderButtonsComponent,
  InfoCardComponent,
  ItemDateToExpirationPipe,
  LanguageNamePipe,
  ModalHeaderComponent,
  MonthYearSelectorComponent,
  MoreThanOneHundredPipe,
  NameListComponent,
  NumberToStringPipe,
  OccupancyTextPipe,
  PasswordIconPipe,
  PasswordInputTypePipe,
  PriceWithCurrencyPipe,
  RepeatDirective,
  ResourceOccupancyPipe,
  ResultWithUnitPipe,
  ScannerComponent,
  SearchRowComponent,
  ShortDatePipe,
  StartAndEndTimestampPipe,
  TextRowComponent,
  TextToggleComponent,
  TimerSecondsElapsedPipe,
  TitleRowComponent,
  TourBackgroundPipe,
  TranslateWithReplacePipe,
  UserRowComponent,
  ValidSinceTextPipe,
  VenueAndResourceNamePipe,
  WebHeaderComponent,
  WorthWhileVoucherPipe,
  WorthiestVoucherPipe,
] as const;
