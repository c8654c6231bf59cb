import { JsonPipe } from '@angular/common';
import { Component, signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { CustomField, CustomFieldSection, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomFormComponent } from '@app/shared/forms/custom-form.component';
import { FormDateItemComponent } from '@app/shared/forms/form-date-item.component';
import { FormItemComponent } from '@app/shared/forms/form-item.component';
import { KitExampleComponent } from './kit-example.component';

const SIZES = ['S', 'M', 'L', 'XL'].map((size, idValue) => ({ idValue, valueText: size.toLowerCase(), placeholder: size }));
const LONG_NAME = 'Persona de contacto en caso de emergencia durante el entrenamiento';

function field(
  idField: number,
  placeholder: string,
  type: CustomFieldType,
  required = false,
  multipleAnswers = false,
): CustomField {
  const values = type === CustomFieldType.SELECTOR ? SIZES : [];
  return CustomField.of({
    idField,
    required,
    name: placeholder,
    type,
    isCustomField: true,
    values,
    section: CustomFieldSection.USER,
    placeholder,
    multipleAnswers,
  });
}

/** Forms with every kind of field, empty, filled in, wrong and disabled. */
@Component({
  selector: 'kit-forms',
  imports: [
    CustomColorButtonComponent,
    CustomFormComponent,
    FormDateItemComponent,
    FormItemComponent,
    JsonPipe,
    KitExampleComponent,
  ],
  template: `
    <kit-example name="custom-form">
      <custom-form
        [fields]="fields"
        [fieldValues]="fieldValues"
        [isUserForm]="true"
        [showAsteriskOnRequired]="true"
        subscriptionType="edit_profile"
        (formOnSubmit)="sent.set($event)"
      />
      <custom-color-button text="Submit" width="full" (buttonClick)="submit()" />
      @if (sent(); as body) {
        <pre>{{ body | json }}</pre>
      }
    </kit-example>
    <kit-example name="form-item: an error, read only, a choice in a popover">
      <form-item id="wrong" label="Wrong" [form]="form" />
      <form-item id="text" label="Read only" endIcon="fas fa-pen" endIconLabel="Cambiar" [form]="form" [readonly]="true" />
      <form-item id="choice" label="Choice" [form]="form" type="select" selectorType="popover" [selectOptions]="options" />
    </kit-example>
    <kit-example name="form-date-item: calendar where it was tapped, disabled">
      <form-date-item id="date" label="Date" [form]="form" [openCalendarOnCustomPosition]="true" />
      <form-date-item id="date" label="Date" [form]="form" [disabled]="true" />
      <form-date-item id="date" label="Date" [form]="form" [disabled]="true" [hideDisabledClass]="true" />
    </kit-example>
    <kit-example name="A long name, empty and filled in">
      @for (id of ['empty', 'long']; track id) {
        <form-item [id]="id" [form]="form" [label]="LONG_NAME" />
        <form-item [id]="id" [form]="form" [label]="LONG_NAME" [selectOptions]="longOptions" type="select" />
        <form-item [id]="id" [form]="form" [label]="LONG_NAME" type="textarea" />
      }
      <form-item id="files" [form]="form" [label]="LONG_NAME" type="document" />
      <form-date-item id="date" [form]="form" [label]="LONG_NAME" />
    </kit-example>
  `,
})
export class KitFormsComponent {
  protected readonly LONG_NAME = LONG_NAME;
  protected readonly fields = [
    field(101, 'About you', CustomFieldType.SECTION),
    field(102, 'The centre needs these details for your insurance.', CustomFieldType.PLAIN_TEXT),
    field(UserFieldId.FIRST_NAME, 'First name', CustomFieldType.TEXT, true),
    field(UserFieldId.EMAIL, 'E-mail', CustomFieldType.EMAIL),
    field(UserFieldId.BIRTHDAY, 'Date of birth', CustomFieldType.DATE, true),
    field(103, 'Weight', CustomFieldType.NUMBER),
    field(104, 'T-shirt', CustomFieldType.SELECTOR, true),
    field(105, 'Injuries', CustomFieldType.TEXTAREA),
    field(106, 'Medical certificate', CustomFieldType.DOCUMENT, true),
    field(107, 'Other papers', CustomFieldType.DOCUMENT, false, true),
  ];
  protected readonly fieldValues = [{ idField: UserFieldId.EMAIL, value: 'lucia@example.test' }];
  protected readonly options = SIZES.map(({ idValue, placeholder }) => ({ id: idValue, text: placeholder }));
  protected readonly longOptions = Array.from({ length: 40 }, (_, id) => ({ id: id ? `${id}` : LONG_NAME, text: LONG_NAME }));
  protected readonly form = new FormGroup({
    text: new FormControl('marta'),
    wrong: new FormControl('', Validators.required),
    choice: new FormControl(1),
    date: new FormControl(new Date()),
    empty: new FormControl(''),
    long: new FormControl(LONG_NAME),
    files: new FormControl([]),
  });
  protected readonly sent = signal<Record<string, unknown> | null>(null);

  constructor() {
    this.form.controls.wrong.markAsTouched();
  }

  protected submit(): void {
    CustomFormComponent.editProfileSubject.next();
  }
}
