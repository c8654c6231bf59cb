import { inject, Service } from '@angular/core';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { CustomField, CustomFieldSection, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import type { FieldValue } from '@app/shared/forms/custom-form-options';
import { TranslateService } from '@ngx-translate/core';

/** The fields of a member's own data, and what the member has answered. */
@Service()
export class UserFieldsBuilder {
  private readonly translateService = inject(TranslateService);

  buildFields(definitions: unknown): CustomField[] {
    return new CustomFormBuilder().createRequiredFields(definitions).map((field) =>
      CustomField.of({
        ...field,
        values: field.values.map(({ idValue, valueText }) => ({
          idValue,
          valueText,
          placeholder: this.getFieldValuePlaceholder(field.idField, idValue, valueText),
        })),
        placeholder: field.name && this.translateService.instant(field.name),
      }),
    );
  }

  /** The server knows the kinds of identity cards by number only. */
  getFieldValuePlaceholder(idField: number, idValue: number, valueText: string): string {
    return idField === UserFieldId.ID_CARD_TYPE ? this.translateService.instant(`aidCardType.${idValue}`) : valueText;
  }

  /** The bank's fields are not for the member to see. */
  buildUserFieldValues(fields: Reply | null | undefined): FieldValue[] {
    return [CustomFieldSection.USER, CustomFieldSection.ADDRESS]
      .flatMap((section) => readList(fields?.[section]))
      .filter((field) => readText(field['user_value']) !== '')
      .map((field) => {
        // The answer of a selector is the id of a choice.
        const isNumber = [CustomFieldType.NUMBER, CustomFieldType.SELECTOR].includes(
          readNumber(field['field_type'], CustomFieldType.TEXT),
        );
        const value = field['user_value'];
        // Leading zeros and the plus of a phone would be lost in a number, and with the next save at the centre too.
        const isSame = String(Number(value)) === String(value);
        return { idField: readNumber(field['id_field']), value: isNumber && isSame ? Number(value) : value };
      });
  }
}
