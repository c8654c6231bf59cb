import { ChangeDetectorRef, Component, DestroyRef, ElementRef, inject, input, type OnInit, output } from '@angular/core';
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

  readonly formOnSubmit = output<Record<string, unknown>>();

  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly formService = inject(FormService);
  private readonly toasterService = inject(ToasterService);
  private isSending = false;

  protected form!: FormGroup;
  protected readonly CustomFieldType = CustomFieldType;

  ngOnInit(): void {
    const subscriptionType = this.subscriptionType();
    if (subscriptionType !== undefined) {
      CustomFormComponent.submitTriggers[subscriptionType]
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(() => void this.submit());
    }
    this.form = this.formService.buildForm(this.fields(), this.isUserForm());
    this.putStoredAnswers();
    markWrongAnswers(this.form);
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
      const body = await this.formService.formatFields(this.fields(), this.form, this.formatType());
      if (!this.destroyRef.destroyed) this.formOnSubmit.emit(body);
    } catch {
      // A chosen file may have been deleted.
      void this.toasterService.showErrorMessage();
    } finally {
      this.isSending = false;
    }
  }

  protected removeDateValue(event: Event, field: CustomField): void {
    event.stopPropagation();
    this.form.controls[field.idField].setValue('');
  }

  private putStoredAnswers(): void {
    for (const { idField, value } of this.fieldValues()) {
      const field = this.fields().find((other) => other.idField === idField);
      const isStale = field?.isFieldSelectType() && !field.values.some(({ idValue }) => idValue === value);
      this.form.controls[idField]?.setValue(isStale ? '' : value);
    }
  }
}
