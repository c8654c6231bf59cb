import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { expect, it, vi } from 'vitest';
import { CustomField } from '@app/models/forms/custom-field';
import { provideCore, settle, toaster } from '@app/testing/core';
import { CustomBookingFormModal } from './custom-booking-form.modal';

it('closes with the answers, and only once what is required is filled in', async () => {
  const dismiss = vi.fn();
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: IonModalToken, useValue: { dismiss } }) });
  const fixture = TestBed.createComponent(CustomBookingFormModal);
  fixture.componentRef.setInput('fields', [
    CustomField.of({ idField: 4, required: true, name: 'size', isCustomField: true, section: 0, placeholder: 'Size' }),
  ]);
  await fixture.whenStable();
  const element: HTMLElement = fixture.nativeElement;
  const book = async () => {
    element.querySelector<HTMLElement>('custom-color-button ion-button')!.click();
    await settle();
  };
  await book();
  expect(toaster.showErrorMessage).toHaveBeenCalledWith('error.13');
  expect(dismiss).not.toHaveBeenCalled();

  const field = element.querySelector<HTMLIonInputElement>('ion-input')!;
  field.value = '42';
  field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: '42' } }));
  await book();
  expect(dismiss).toHaveBeenCalledExactlyOnceWith({ 'form_data[size]': '42' });
});
