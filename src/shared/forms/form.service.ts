import { inject, Service } from '@angular/core';
import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { Subject } from 'rxjs';
import { DownloadService } from '@app/core/files/download.service';
import { DatesService } from '@app/core/time/dates.service';
import type { BorderColor } from '@app/models/common/enumerations';
import { type CustomField, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import type { FormatType } from './format-type';

const EMAIL_PATTERN = '^[a-zA-Z0-9_.+-]+@([a-zA-Z0-9_-]+\\.)+[a-zA-Z0-9_-]{2,}$';
const ID_CARD_PATTERN = '^[a-zA-Z0-9]*$';
/** At least four digits or plus signs, with what people write between them. */
export const isPhoneNumber = Validators.pattern('^([\\s()./-]*[0-9+]){4,}[\\s()./-]*$');

/** "+44 (0)20 …": who dials the country code leaves that 0 out, but not in Italy. */
const ZERO_AFTER_COUNTRY_CODE = /^([\s(]*(?:\+|00)\s*(?!39\D)\d{1,3}[\s()./-]*)\(\s*0\s*\)/;

/** The servers take digits and plus signs only. */
export function cleanPhoneNumber(text: string): string {
  return text.replace(ZERO_AFTER_COUNTRY_CODE, '$1').replace(/[^0-9+]/g, '');
}

/** In the forms of a user. */
export function isPhone(idField: number): boolean {
  return idField === UserFieldId.MOBILE || idField === UserFieldId.TELEPHONE;
}

/** What the app has filled in itself, and the rules refuse, is marked before anybody touches it. */
export function markWrongAnswers({ controls }: FormGroup): void {
  for (const control of Object.values(controls)) if (control.value && control.invalid) control.markAsTouched();
}

/** Turns the server's field definitions into forms, and filled-in forms into requests. */
@Service()
export class FormService {
  private readonly datesService = inject(DatesService);

  /** Asks every form on the screen to show its errors. */
  readonly markAllAsTouchedSubject = new Subject<void>();

  buildForm(fields: CustomField[], isUserForm = false): FormGroup {
    const controls = fields
      .filter(hasControl)
      .map((field) => [field.idField, new FormControl<unknown>('', this.generateValidationsForField(field, isUserForm))]);
    return new FormGroup(Object.fromEntries(controls));
  }

  generateValidationsForField(field: CustomField, isUserForm = false): ValidatorFn[] {
    return [
      ...(field.required ? [Validators.required] : []),
      ...field.customValidations,
      ...(isUserForm ? this.generateUserValidations(field) : []),
    ];
  }

  generateEmailValidators(required = false): ValidatorFn[] {
    return [Validators.minLength(3), Validators.pattern(EMAIL_PATTERN), ...(required ? [Validators.required] : [])];
  }

  controlStatusColor(field: CustomField, form: FormGroup, force = false): BorderColor | '' {
    if (!field.required && !force) return '';
    return form.controls[field.idField]?.valid ? 'border-correct__color' : 'border-wrong__color';
  }

  /** The body of the request that sends the form. */
  async formatFields(fields: CustomField[], form: FormGroup, formatType: FormatType = 'ids'): Promise<Record<string, unknown>> {
    const entries = fields.filter(hasControl).map(async (field) => {
      const value: unknown = form.controls[field.idField].value;
      return [requestKey(field, formatType), await this.requestValue(field, value, formatType)];
    });
    return Object.fromEntries((await Promise.all(entries)).filter(([, value]) => value !== undefined));
  }

  private generateUserValidations(field: CustomField): ValidatorFn[] {
    return [
      ...(field.idField === UserFieldId.ID_CARD ? [Validators.pattern(ID_CARD_PATTERN)] : []),
      ...(isPhone(field.idField) ? [isPhoneNumber] : []),
      ...(field.type === CustomFieldType.EMAIL ? this.generateEmailValidators() : []),
    ];
  }

  /** The value in the server's format; undefined leaves the field out. */
  private async requestValue(field: CustomField, value: unknown, formatType: FormatType): Promise<unknown> {
    if (field.isFieldDateType() && value) {
      return this.datesService.getYearMonthDateNumericFormat(value as Date | string);
    }
    if (field.isFieldSelectType()) {
      const option = field.values.find(({ idValue }) => idValue === value);
      if (!option) return '';
      return formatType === 'booking' ? option.valueText : value;
    }
    if (field.isFieldDocumentType()) {
      const files = (value || []) as File[];
      if (!files.length) return undefined;
      const documents = files.map(async (file) => ({ title: file.name, value: await DownloadService.blobToBase64(file) }));
      return JSON.stringify(await Promise.all(documents));
    }
    if (formatType === 'fields' && isPhone(field.idField)) return cleanPhoneNumber(String(value));
    // A number field that was emptied has no value, and what has none isn't sent.
    return value ?? '';
  }
}

/** Headings and plain texts have no control. */
function hasControl(field: CustomField): boolean {
  return !field.isFieldSectionType() && !field.isFieldPlainTextType();
}

function requestKey(field: CustomField, formatType: FormatType): string {
  if (formatType === 'fields') return `fields[${field.idField}]`;
  return formatType === 'booking' ? `form_data[${field.name}]` : String(field.idField);
}
