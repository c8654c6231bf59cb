import { Component, computed, effect, ElementRef, inject, input, output, untracked, viewChild } from '@angular/core';
import type { FormControl, FormGroup, ValidatorFn } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { parseDate } from '@app/models/common/parse-date';
import { startOfDay } from 'date-fns';
import { CustomDatePickerComponent } from '../components/pickers/custom-date-picker.component';
import { DateMonthYearNumericPipe } from '../pipes/dates/date-month-year-numeric.pipe';
import { FormNoteTextPipe } from '../pipes/forms/form-note-text.pipe';
import { controlState } from './control-state';
import { focusField } from './focus-field';
import { FormItemLabelPipe } from './form-item-label.pipe';
import { LabelPlacementPipe } from './label-placement.pipe';

/** For a host that opens the calendar itself. */
export interface DateItemClick {
  event: Event;
  datepicker: CustomDatePickerComponent;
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
    TranslatePipe,
  ],
  templateUrl: './form-date-item.component.html',
  styleUrls: ['./form-row.css', './form-date-item.component.css'],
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
  protected readonly day = computed(() => readDay(this.date()));
  /** Ionic styles its input by the `ion-` classes, and copies the `ng-` classes to them on blur. */
  protected readonly statusClasses = computed(() => {
    const status = this.state().errors ? 'ion-invalid ng-invalid' : 'ion-valid ng-valid';
    return this.state().showsError ? `${status} ion-touched ng-touched` : status;
  });

  constructor() {
    let known: FormControl | undefined;
    effect((onCleanup) => {
      const control = this.control();
      const isAllowed = allowDays(this.minDate(), this.maxDate());
      control.addValidators(isAllowed);
      // A new control has no change to report, new limits have.
      untracked(() => control.updateValueAndValidity({ emitEvent: control === known }));
      known = control;
      onCleanup(() => control.removeValidators(isAllowed));
    });
  }

  focus(): void {
    focusField(this.host.nativeElement);
  }

  protected async onIconClick(event: Event): Promise<void> {
    event.stopPropagation();
    this.control().markAsTouched();
    // The icon may be gone when the calendar restores the focus.
    this.focus();
    await this.open(event);
  }

  protected async onRowClick(event: Event): Promise<void> {
    if (this.disabled()) return;
    // Enter would submit the form.
    event.preventDefault();
    this.control().markAsTouched();
    if (this.customFunctionality()) this.itemClick.emit({ event, datepicker: this.calendar() });
    else await this.open(event);
  }

  protected choose(day: Date | null): void {
    this.control().setValue(day);
    this.control().markAsDirty();
  }

  private async open(event: Event): Promise<void> {
    if (!this.state().disabled) await this.calendar().open(this.openCalendarOnCustomPosition() ? event : undefined);
  }
}

/** The local midnight of a date or of a server's text; null when there is none. */
function readDay(date: Date | string | null): Date | null {
  return date ? startOfDay(typeof date === 'string' ? parseDate(date) : date) : null;
}

function allowDays(first: Date | null, last: Date | null): ValidatorFn {
  return ({ value }) => {
    const day = readDay(value);
    if (!day) return null;
    const isOutside = (first && day < startOfDay(first)) || (last && day > startOfDay(last));
    return isOutside || Number.isNaN(day.getTime()) ? { date: true } : null;
  };
}
