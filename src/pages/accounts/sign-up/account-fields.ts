import { type AbstractControl, type ValidatorFn, Validators } from '@angular/forms';
import { type CustomField, CustomFieldSection, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import { SignUpPseudoField } from '@app/models/forms/sign-up-pseudo-field';

const { USERNAME, PASSWORD, REPEAT_PASSWORD } = SignUpPseudoField;
const SHORTEST_ACCOUNT = 6;
const SHORTEST_NAME = 3;

/** What signs a member in. The user name is missing where the identity card does that. */
export function getOnlineInfoFields(canLoginWithIdCard: boolean): CustomField[] {
  const build = (id: number, name: string, type: CustomFieldType, ...validators: ValidatorFn[]) =>
    new CustomFormBuilder().buildUserField(id, name, type, CustomFieldSection.ONLINE_INFO, validators);
  const password = atLeast(SHORTEST_ACCOUNT, 'error.signUp.4');
  return [
    ...(canLoginWithIdCard
      ? []
      : [build(USERNAME, 'username', CustomFieldType.TEXT, atLeast(SHORTEST_ACCOUNT, 'error.signUp.5'))]),
    // Both are marked; the reason stands under the second one.
    build(PASSWORD, 'password', CustomFieldType.PASSWORD, password, sameAs(REPEAT_PASSWORD, '')),
    build(REPEAT_PASSWORD, 'repeatPassword', CustomFieldType.PASSWORD, password, sameAs(PASSWORD, 'error.signUp.8')),
  ];
}

/** What the cross-centre platform asks of a member. */
export function getTesklinkFields(): CustomField[] {
  const build = (id: number, name: string, type: CustomFieldType, ...validators: ValidatorFn[]) =>
    new CustomFormBuilder().buildUserField(id, name, type, CustomFieldSection.USER, validators);
  const name = atLeast(SHORTEST_NAME, 'name_too_short');
  return [
    build(UserFieldId.FIRST_NAME, 'first_name', CustomFieldType.TEXT, name),
    build(UserFieldId.LAST_NAME, 'last_name', CustomFieldType.TEXT, name),
    build(UserFieldId.BIRTHDAY, 'dob', CustomFieldType.DATE),
    build(UserFieldId.EMAIL, 'email', CustomFieldType.EMAIL),
  ];
}

/** Its error is the key of the text that the field shows. */
function atLeast(length: number, errorKey: string): ValidatorFn {
  return (control) => (Validators.minLength(length)(control) ? { minlength: errorKey } : null);
}

function sameAs(idOther: number, errorKey: string): ValidatorFn {
  return ({ parent, value }: AbstractControl) => {
    const other: string = parent?.get(String(idOther))?.value;
    return value && other && value !== other ? { incorrect: errorKey } : null;
  };
}
