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

function field(
  idField: number,
  placeholder: string,
  type: CustomFieldType,
  required = false,
  multipleAnswers = false,
): CustomField {
  const values = type === CustomFieldType.SELECTOR ? SIZES : [];
  return new CustomField(
    idField,
    required,
    placeholder,
    type,
    true,
    values,
    [],
    CustomFieldSection.USER,
    placeholder,
    false,
    multipleAnswers,
  );
}

/** Forms with every kind of field, empty and filled in. */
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
        itemsBackground="light_blue"
        [showAsteriskOnRequired]="true"
        subscriptionType="edit_profile"
        (formOnSubmit)="sent.set($event)"
      />
      <custom-color-button text="Submit" width="full" (buttonClick)="submit()" />
      @if (sent(); as body) {
        <pre>{{ body | json }}</pre>
      }
    </kit-example>
    <kit-example name="form-item: grounds, an error">
      @for (background of backgrounds; track background) {
        <form-item id="text" label="Text" [form]="form" [itemBackground]="background" />
      }
      <form-item id="wrong" label="Wrong" [form]="form" />
    </kit-example>
    <kit-example name="form-item, form-date-item: full border">
      <form-item id="text" label="Full border" [form]="form" [fullBorder]="true" itemBackground="transparent" />
      <form-item
        id="choice"
        label="Choice in a popover"
        [form]="form"
        [fullBorder]="true"
        itemBackground="transparent"
        type="select"
        selectorType="popover"
        [selectOptions]="options"
      />
      <form-date-item
        id="date"
        label="Date"
        [form]="form"
        [fullBorder]="true"
        itemBackground="transparent"
        [openCalendarOnCustomPosition]="true"
      />
    </kit-example>
    <kit-example name="form-date-item: disabled">
      <form-date-item id="date" label="Date" [form]="form" [disabled]="true" />
      <form-date-item id="date" label="Date" [form]="form" [disabled]="true" [hideDisabledClass]="true" />
    </kit-example>
  `,
})
export class KitFormsComponent {
  protected readonly backgrounds = ['blue', 'grey', 'transparent'] as const;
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
  protected readonly form = new FormGroup({
    text: new FormControl(''),
    wrong: new FormControl('', Validators.required),
    choice: new FormControl(1),
    date: new FormControl(new Date()),
  });
  protected readonly sent = signal<Record<string, unknown> | null>(null);

  constructor() {
    this.form.controls.wrong.markAsTouched();
  }

  protected submit(): void {
    CustomFormComponent.editProfileSubject.next();
  }
}
