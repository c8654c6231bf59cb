import {
  ChangeDetectorRef,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  type OnInit,
  output,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { type CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { FieldMaxDatePipe } from '../pipes/forms/field-max-date.pipe';
import { FormLabelPipe } from '../pipes/forms/form-label.pipe';
import type { CustomFormSubscriptionType, FieldValue } from './custom-form-options';
import { focusFirstWrongField } from './focus-field';
import { FormDateItemComponent } from './form-date-item.component';
import { FormItemComponent } from './form-item.component';
import type { FormItemType } from './form-item-type';
import { FormService, isPhone, markWrongAnswers } from './form.service';
import { FormatSelectOptionsPipe } from './format-select-options.pipe';
import type { FormatType } from './format-type';

const ROW_TYPES: Partial<Record<CustomFieldType, FormItemType>> = {
  [CustomFieldType.EMAIL]: 'email',
  [CustomFieldType.NUMBER]: 'number',
  [CustomFieldType.SELECTOR]: 'select',
  [CustomFieldType.TEXTAREA]: 'textarea',
  [CustomFieldType.DOCUMENT]: 'document',
};

/** A form whose fields the server defines. Hosts submit it through the static trigger of its type. */
@Component({
  selector: 'custom-form',
  imports: [
    FieldMaxDatePipe,
    FormatSelectOptionsPipe,
    FormDateItemComponent,
    FormItemComponent,
    FormLabelPipe,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  templateUrl: './custom-form.component.html',
  styleUrl: './custom-form.component.css',
})
export class CustomFormComponent implements OnInit {
  static readonly editProfileSubject = new Subject<void>();
  static readonly pendingInfoSubject = new Subject<void>();
  static readonly customBookingFormSubject = new Subject<void>();
  static readonly recordsFormSubject = new Subject<void>();

  private static readonly submitTriggers: Readonly<Record<CustomFormSubscriptionType, Subject<void>>> = {
    edit_profile: CustomFormComponent.editProfileSubject,
    pending_info: CustomFormComponent.pendingInfoSubject,
    custom_booking_form: CustomFormComponent.customBookingFormSubject,
    records: CustomFormComponent.recordsFormSubject,
  };

  readonly fields = input.required<CustomField[]>();
  readonly fieldValues = input<FieldValue[]>([]);
  readonly isUserForm = input(false);
  readonly showAsteriskOnRequired = input(false);
  readonly subscriptionType = input<CustomFormSubscriptionType>();
  readonly formatType = input<FormatType>('ids');
  readonly canRemoveDatesValue = input(true);
  /** Submits only what the member has changed here: the rest may have been changed elsewhere meanwhile. */
  readonly onlyChanges = input(false);

  readonly formOnSubmit = output<Record<string, unknown>>();

  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly formService = inject(FormService);
  private readonly toasterService = inject(ToasterService);
  private isSending = false;
  /** By field, as they were put in or saved last: what reads differently has been changed here. */
  private answers: Record<string, unknown> = {};
  private submitted: Record<string, unknown> = {};

  protected form!: FormGroup;
  protected readonly CustomFieldType = CustomFieldType;

  constructor() {
    effect(() => {
      this.fieldValues();
      untracked(() => this.putStoredAnswers());
    });
  }

  ngOnInit(): void {
    const subscriptionType = this.subscriptionType();
    if (subscriptionType !== undefined) {
      CustomFormComponent.submitTriggers[subscriptionType]
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(() => void this.submit());
    }
    this.form = this.formService.buildForm(this.fields(), this.isUserForm());
    this.putStoredAnswers();
    // Labels and clear icons follow the values of other fields.
    this.form.events.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(() => this.changeDetector.markForCheck());
  }

  /** Only in a user form do ids have a meaning; booking forms number their fields from 1. */
  protected isBirthday({ idField }: CustomField): boolean {
    return this.isUserForm() && idField === UserFieldId.BIRTHDAY;
  }

  protected rowType({ idField, type }: CustomField): FormItemType {
    return this.isUserForm() && isPhone(idField) ? 'phone' : (ROW_TYPES[type] ?? 'text');
  }

  /** A host that holds this form may also call it. */
  async submit(): Promise<void> {
    // Reading files takes a while: a second tap must not submit the form twice.
    if (this.isSending) return;
    this.form.markAllAsTouched();
    if (!this.form.valid) {
      void this.toasterService.showErrorMessage('error.13');
      focusFirstWrongField(this.element);
      return;
    }
    this.isSending = true;
    try {
      const fields = this.onlyChanges() ? this.fields().filter(({ idField }) => this.isChanged(idField)) : this.fields();
      this.submitted = Object.fromEntries(fields.map(({ idField }) => [idField, this.form.controls[idField]?.value]));
      const body = await this.formService.formatFields(fields, this.form, this.formatType());
      if (!this.destroyRef.destroyed) this.formOnSubmit.emit(body);
    } catch {
      // A chosen file may have been deleted.
      void this.toasterService.showErrorMessage();
    } finally {
      this.isSending = false;
    }
  }

  /** Called by the host once what was submitted is saved. */
  markAsSaved(): void {
    Object.assign(this.answers, this.submitted);
  }

  protected removeDateValue(event: Event, field: CustomField): void {
    event.stopPropagation();
    this.form.controls[field.idField].setValue('');
  }

  private isChanged(idField: number | string): boolean {
    return (this.form.controls[idField]?.value ?? '') !== (this.answers[idField] ?? '');
  }

  /** Only where the member has not changed them. */
  private putStoredAnswers(): void {
    const answers: Record<string, unknown> = {};
    for (const { idField, value } of this.fieldValues()) {
      const field = this.fields().find((other) => other.idField === idField);
      const isStale = field?.isFieldSelectType() && !field.values.some(({ idValue }) => idValue === value);
      answers[idField] = isStale ? '' : value;
    }
    const unchanged = Object.entries(this.form.controls).filter(([idField]) => !this.isChanged(idField));
    this.answers = answers;
    for (const [idField, control] of unchanged) if (this.isChanged(idField)) control.setValue(answers[idField] ?? '');
    markWrongAnswers(this.form);
  }
}
