import { AsyncPipe } from '@angular/common';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { ActionMenuComponent } from '@app/shared/components/buttons/action-menu.component';
import { CustomBackButtonComponent } from '@app/shared/components/buttons/custom-back-button.component';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomColorIconButtonComponent } from '@app/shared/components/buttons/custom-color-icon-button.component';
import { FixedButtonComponent } from '@app/shared/components/buttons/fixed-button.component';
import { IconButtonComponent } from '@app/shared/components/buttons/icon-button.component';
import { ArrowCardComponent } from '@app/shared/components/cards/arrow-card.component';
import { BigIconTextCardComponent } from '@app/shared/components/cards/big-icon-text-card.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { CustomCardComponent } from '@app/shared/components/cards/custom-card.component';
import { EmptyViewComponent } from '@app/shared/components/cards/empty-view.component';
import { IconCardComponent } from '@app/shared/components/cards/icon-card.component';
import { ImageTextCardComponent } from '@app/shared/components/cards/image-text-card.component';
import { InfoNoticeComponent } from '@app/shared/components/cards/info-notice.component';
import { PriceChoiceComponent } from '@app/shared/components/buttons/price-choice.component';
import { InfoCardComponent } from '@app/shared/components/cards/info-card.component';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';
import { CustomInfiniteScrollComponent } from '@app/shared/components/controls/custom-infinite-scroll.component';
import { CustomSegmentComponent } from '@app/shared/components/controls/custom-segment.component';
import { CustomSpinnerComponent } from '@app/shared/components/controls/custom-spinner.component';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { ScannerComponent } from '@app/shared/components/controls/scanner.component';
import { TimeCircleComponent } from '@app/shared/components/controls/time-circle.component';
import { CustomHeaderComponent } from '@app/shared/components/headers/custom-header.component';
import { ImgHeaderButtonsComponent } from '@app/shared/components/headers/img-header-buttons.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { FilterTextRowComponent } from '@app/shared/components/lists/filter-text-row.component';
import { IconFormatSelectorComponent } from '@app/shared/components/lists/icon-format-selector.component';
import { NameListComponent } from '@app/shared/components/lists/name-list.component';
import { SearchRowComponent } from '@app/shared/components/lists/search-row.component';
import { TextToggleComponent } from '@app/shared/components/lists/text-toggle.component';
import { VisibleRowsComponent } from '@app/shared/components/lists/visible-rows.component';
import { CustomDatePickerComponent } from '@app/shared/components/pickers/custom-date-picker.component';
import { DateSelectorComponent } from '@app/shared/components/pickers/date-selector.component';
import { IconItemComponent } from '@app/shared/components/rows/icon-item.component';
import { IconRowComponent } from '@app/shared/components/rows/icon-row.component';
import { TextRowComponent } from '@app/shared/components/rows/text-row.component';
import { TitleRowComponent } from '@app/shared/components/rows/title-row.component';
import { UserRowComponent } from '@app/shared/components/rows/user-row.component';
import { DashedButtonComponent } from '@app/shared/components/sheets/dashed-button.component';
import { DescriptionContainerComponent } from '@app/shared/components/sheets/description-container.component';
import { MonthYearSelectorComponent } from '@app/shared/components/web/month-year-selector.component';
import { WebHeaderComponent } from '@app/shared/components/web/web-header.component';
import { RepeatDirective } from '@app/shared/directives/repeat.directive';
import { CustomFormComponent } from '@app/shared/forms/custom-form.component';
import { FormDateItemComponent } from '@app/shared/forms/form-date-item.component';
import { FormItemComponent } from '@app/shared/forms/form-item.component';
import { ActivityAlertIconPipe } from '@app/shared/pipes/bookings/activity-alert-icon.pipe';
import { ActivityAttendanceBackgroundPipe } from '@app/shared/pipes/bookings/activity-attendance-background.pipe';
import { ActivityAttendanceIconPipe } from '@app/shared/pipes/bookings/activity-attendance-icon.pipe';
import { ActivityAttendanceTextPipe } from '@app/shared/pipes/bookings/activity-attendance-text.pipe';
import { ActivityBadgeColorPipe } from '@app/shared/pipes/bookings/activity-badge-color.pipe';
import { ActivityCancelledReasonPipe } from '@app/shared/pipes/bookings/activity-cancelled-reason.pipe';
import { ActivityConfirmationBackgroundPipe } from '@app/shared/pipes/bookings/activity-confirmation-background.pipe';
import { ActivityConfirmationTextPipe } from '@app/shared/pipes/bookings/activity-confirmation-text.pipe';
import { ActivityOccupancyTextPipe } from '@app/shared/pipes/bookings/activity-occupancy-text.pipe';
import { BookingsCancelIconPipe } from '@app/shared/pipes/bookings/bookings-cancel-icon.pipe';
import { BuildActivityIconItemsPipe } from '@app/shared/pipes/bookings/build-activity-icon-items.pipe';
import { CourseOccupancyTextPipe } from '@app/shared/pipes/bookings/course-occupancy-text.pipe';
import { OccupancyTextPipe } from '@app/shared/pipes/bookings/occupancy-text.pipe';
import { ResourceOccupancyPipe } from '@app/shared/pipes/bookings/resource-occupancy.pipe';
import { VenueAndResourceNamePipe } from '@app/shared/pipes/bookings/venue-and-resource-name.pipe';
import { DateMonthYearNumericPipe } from '@app/shared/pipes/dates/date-month-year-numeric.pipe';
import { DateMonthYearPipe } from '@app/shared/pipes/dates/date-month-year.pipe';
import { DurationTextPipe } from '@app/shared/pipes/dates/duration-text.pipe';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';
import { HoursMinutesPipe } from '@app/shared/pipes/dates/hours-minutes.pipe';
import { HoursTextPipe } from '@app/shared/pipes/dates/hours-text.pipe';
import { ItemDateToExpirationPipe } from '@app/shared/pipes/dates/item-date-to-expiration.pipe';
import { ShortDatePipe } from '@app/shared/pipes/dates/short-date.pipe';
import { StartAndEndTimestampPipe } from '@app/shared/pipes/dates/start-and-end-timestamp.pipe';
import { ValidSinceTextPipe } from '@app/shared/pipes/dates/valid-since-text.pipe';
import { DocumentButtonTextPipe } from '@app/shared/pipes/forms/document-button-text.pipe';
import { FieldMaxDatePipe } from '@app/shared/pipes/forms/field-max-date.pipe';
import { FormErrorTextPipe } from '@app/shared/pipes/forms/form-error-text.pipe';
import { FormLabelPipe } from '@app/shared/pipes/forms/form-label.pipe';
import { FormNoteTextPipe } from '@app/shared/pipes/forms/form-note-text.pipe';
import { BasicDataPriceWithCurrencyPipe } from '@app/shared/pipes/money/basic-data-price-with-currency.pipe';
import { BookingsPricePipe } from '@app/shared/pipes/money/bookings-price.pipe';
import { PriceWithCurrencyPipe } from '@app/shared/pipes/money/price-with-currency.pipe';
import { PricePipe } from '@app/shared/pipes/money/price.pipe';
import { WorthWhileVoucherPipe } from '@app/shared/pipes/money/worth-while-voucher.pipe';
import { WorthiestVoucherPipe } from '@app/shared/pipes/money/worthiest-voucher.pipe';
import { AddressPipe } from '@app/shared/pipes/texts/address.pipe';
import { ConcatTextPipe } from '@app/shared/pipes/texts/concat-text.pipe';
import { GetHtmlPipe } from '@app/shared/pipes/texts/get-html.pipe';
import { LanguageNamePipe } from '@app/shared/pipes/texts/language-name.pipe';
import { MoreThanOneHundredPipe } from '@app/shared/pipes/texts/more-than-one-hundred.pipe';
import { NumberToStringPipe } from '@app/shared/pipes/texts/number-to-string.pipe';
import { PasswordIconPipe } from '@app/shared/pipes/texts/password-icon.pipe';
import { PasswordInputTypePipe } from '@app/shared/pipes/texts/password-input-type.pipe';
import { TourBackgroundPipe } from '@app/shared/pipes/texts/tour-background.pipe';
import { TranslateWithReplacePipe } from '@app/shared/pipes/texts/translate-with-replace.pipe';
import { BenchmarkPositionPipe } from '@app/shared/pipes/wod/benchmark-position.pipe';
import { CanNotSaveResultsTextPipe } from '@app/shared/pipes/wod/can-not-save-results-text.pipe';
import { IntensityTextPipe } from '@app/shared/pipes/wod/intensity-text.pipe';
import { ResultWithUnitPipe } from '@app/shared/pipes/wod/result-with-unit.pipe';
import { WodRankingResultPipe } from '@app/shared/pipes/wod/wod-ranking-result.pipe';
import { ActionBarDirective, DetailsDirective } from '@app/shared/theme/details-page';

/**
 * What nearly every page is made of. The compiler keeps only what a template uses; to find it from any page, it needs
 * the long addresses above. Modals, dialogs and what stands in popovers are not here: they load when they open.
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
  ActionBarDirective,
  ActionMenuComponent,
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
  BenchmarkPositionPipe,
  BigIconTextCardComponent,
  BigImageInfoTextComponent,
  BookingsCancelIconPipe,
  BookingsPricePipe,
  BuildActivityIconItemsPipe,
  CanNotSaveResultsTextPipe,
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
  DetailsDirective,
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
  InfoNoticeComponent,
  IntensityTextPipe,
  ItemDateToExpirationPipe,
  LanguageNamePipe,
  LoadStateComponent,
  ModalHeaderComponent,
  MonthYearSelectorComponent,
  MoreThanOneHundredPipe,
  NameListComponent,
  NumberToStringPipe,
  OccupancyTextPipe,
  PasswordIconPipe,
  PasswordInputTypePipe,
  PriceChoiceComponent,
  PricePipe,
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
  TimeCircleComponent,
  TitleRowComponent,
  TourBackgroundPipe,
  TranslateWithReplacePipe,
  UserRowComponent,
  ValidSinceTextPipe,
  VenueAndResourceNamePipe,
  VisibleRowsComponent,
  WebHeaderComponent,
  WodRankingResultPipe,
  WorthWhileVoucherPipe,
  WorthiestVoucherPipe,
] as const;
