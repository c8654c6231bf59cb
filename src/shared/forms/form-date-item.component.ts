import { Component, computed, ElementRef, inject, input, output, viewChild } from '@angular/core';
import { type FormControl, type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { type MatDatepicker, MatDatepickerInput } from '@angular/material/datepicker';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomDatePickerComponent } from '../components/pickers/custom-date-picker.component';
import { DateMonthYearNumericPipe } from '../pipes/dates/date-month-year-numeric.pipe';
import { FormNoteTextPipe } from '../pipes/forms/form-note-text.pipe';
import { controlState } from './control-state';
import { focusField } from './focus-field';
import { FormItemLabelPipe } from './form-item-label.pipe';
import { LabelPlacementPipe } from './label-placement.pipe';
import { provideCalendarDates } from '../dates/custom-date-adapter';

/** For a host that opens the calendar itself. */
export interface DateItemClick {
  event: Event;
  datepicker: MatDatepicker<Date>;
}

/** One row of a form: a day picked in the calendar. */
@Component({
  selector: 'form-date-item',
  imports: [
    CustomDatePickerComponent,
    DateMonthYearNumericPipe,
    FormItemLabelPipe,
    FormNoteTextPipe,
    IonInput,
    LabelPlacementPipe,
    MatDatepickerInput,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  templateUrl: './form-date-item.component.html',
  styleUrls: ['./form-row.css', '../components/pickers/calendar-anchor.css'],
  providers: [provideCalendarDates()],
})
export class FormDateItemComponent {
  readonly id = input.required<number | string>();
  readonly label = input.required<string>();
  readonly form = input.required<FormGroup>();
  readonly customFunctionality = input(false);
  readonly showChevronDown = input(false);
  readonly endIcon = input('');
  /** What a screen reader says of the end icon. */
  readonly endIconLabel = input<string>();
  readonly minDate = input<Date | null>(null);
  readonly maxDate = input<Date | null>(null);
  readonly showUnlimitedText = input(false);
  /** The chosen day in words, in place of its numbers. */
  readonly dateText = input('');
  readonly showAsterisk = input(true);
  /** Repeats under a field that must be filled in that it must. */
  readonly showReminder = input(true);
  readonly disabled = input(false);
  readonly hideDisabledClass = input(false);
  readonly showDateIcon = input(true);
  readonly openCalendarOnCustomPosition = input(false);
  readonly startWithYears = input(false);

  readonly endIconClick = output<Event>();
  readonly itemClick = output<DateItemClick>();

  private readonly calendar = viewChild.required(CustomDatePickerComponent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  protected readonly control = computed(() => this.form().controls[this.id()] as FormControl);
  protected readonly state = controlState(this.control);
  protected readonly date = computed(() => this.state().value as Date | string | null);
  /** Ionic styles its input by the `ion-` classes, and copies the `ng-` classes to them on blur. */
  protected readonly statusClasses = computed(() => {
    const status = this.state().errors ? 'ion-invalid ng-invalid' : 'ion-valid ng-valid';
    return this.state().showsError ? `${status} ion-touched ng-touched` : status;
  });

  focus(): void {
    focusField(this.host.nativeElement);
  }

  protected onIconClick(): void {
    this.control().markAsTouched();
    // The icon may be gone when the calendar restores the focus.
    this.focus();
  }

  protected onRowClick(event: Event): void {
    if (this.disabled()) return;
    // Enter would submit the form.
    event.preventDefault();
    this.control().markAsTouched();
    const { datepicker } = this.calendar();
    if (this.customFunctionality()) {
      this.itemClick.emit({ event, datepicker });
      return;
    }
    datepicker.open();
    if (this.openCalendarOnCustomPosition()) this.calendar().moveTo(event);
  }
}
