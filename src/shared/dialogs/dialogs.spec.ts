import type { Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { NEVER } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { provideCore } from '@app/testing/core';
import { DiscountDialog } from './discount.dialog';
import { PackAssistantsDialog } from './pack-assistants.dialog';
import { SlideDialog } from './slide.dialog';

describe('Booking dialogs', () => {
  const close = vi.fn();

  beforeEach(() => close.mockClear());

  async function open(component: Type<unknown>, data?: unknown): Promise<ComponentFixture<unknown>> {
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: MAT_DIALOG_DATA, useValue: data },
        { provide: MatDialogRef, useValue: { close, afterOpened: () => NEVER } },
      ),
    });
    const fixture = TestBed.createComponent(component);
    await fixture.whenStable();
    return fixture;
  }

  const find = <T extends Element>(fixture: ComponentFixture<unknown>, selector: string) =>
    (fixture.nativeElement as HTMLElement).querySelector<T>(selector)!;
  const pressButton = (fixture: ComponentFixture<unknown>) => find<HTMLElement>(fixture, 'ion-button').click();

  async function type(fixture: ComponentFixture<unknown>, text: string): Promise<void> {
    const field = find<HTMLIonInputElement>(fixture, 'ion-input');
    field.value = text;
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
    await fixture.whenStable();
  }

  it('answers the typed code, or the empty text without one', async () => {
    const fixture = await open(DiscountDialog);
    pressButton(fixture);
    await type(fixture, 'VERANO');
    pressButton(fixture);
    expect(close.mock.calls).toEqual([[''], ['VERANO']]);
  });

  it('changes the members of a pack only to a number within its bounds', async () => {
    const data = { type: 'assistants', assistants: 4, min: 2, max: 8 };
    const fixture = await open(PackAssistantsDialog, data);
    for (const text of ['1', '9', '3.5', '']) {
      await type(fixture, text);
      pressButton(fixture);
    }
    expect(close).not.toHaveBeenCalled();
    await type(fixture, '8');
    pressButton(fixture);
    expect(close).toHaveBeenCalledExactlyOnceWith(8);
  });

  it('confirms only at the very end of the slide', async () => {
    const fixture = await open(SlideDialog, { header: '', message: '', buttonText: '' });
    const slider = find<HTMLInputElement>(fixture, 'input');
    const slideTo = async (value: number) => {
      slider.value = String(value);
      slider.dispatchEvent(new Event('input'));
      await fixture.whenStable();
      pressButton(fixture);
    };
    for (const value of [99, 0]) await slideTo(value);
    expect(close).not.toHaveBeenCalled();
    await slideTo(100);
    expect(close).toHaveBeenCalledExactlyOnceWith(true);
  });
});
