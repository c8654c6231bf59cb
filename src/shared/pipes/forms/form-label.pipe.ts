import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { TranslateService } from '@ngx-translate/core';
import { type CustomField, UserFieldId } from '@app/models/forms/custom-field';

const RESPONSIBLE_CARD_TYPE = -1;

/** The label of a field; that of the identity card follows the kind of card chosen in the same form. */
@Pipe({ name: 'formLabel', pure: false })
export class FormLabelPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(field: CustomField, form: FormGroup, isUserForm: boolean): string {
    if (!isUserForm || field.idField !== UserFieldId.ID_CARD) return field.placeholder;
    const cardType = Number(form.controls[UserFieldId.ID_CARD_TYPE]?.value);
    if (!cardType) return field.placeholder;
    if (cardType === RESPONSIBLE_CARD_TYPE) return this.translateService.instant('responsibleIdentityCard');
    return `${this.translateService.instant('number')} (${this.translateService.instant(`aidCardType.${cardType}`)})`;
  }
}
