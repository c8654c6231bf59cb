import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MatDialog } from '@angular/material/dialog';
import { firstValueFrom } from 'rxjs';
import { describe, expect, it } from 'vitest';
import { provideCore } from '@app/testing/core';
import { DurationPickerDialog } from './duration-picker.dialog';

describe('DurationPickerDialog', () => {
  async function open(seconds: number) {
    TestBed.configureTestingModule({ providers: provideCore() });
    const dialog = TestBed.inject(MatDialog).open<DurationPickerDialog, unknown, number>(DurationPickerDialog, {
      data: { title: 'Time', seconds },
    });
    const settle = () => TestBed.inject(ApplicationRef).whenStable();
    await settle();
    const page = document.querySelector('duration-picker')!;
    const inputs = [...page.querySelectorAll('input')];
    const [cancel, save] = page.querySelectorAll('ion-button');
    return {
      closed: firstValueFrom(dialog.afterClosed()),
      cancel,
      save,
      texts: () => inputs.map(({ value }) => value),
      async tap(arrow: number): Promise<void> {
        page.querySelectorAll<HTMLElement>('.field button')[arrow].click();
        await settle();
      },
      async type(field: number, text: string): Promise<void> {
        inputs[field].value = text;
        inputs[field].dispatchEvent(new Event('input'));
        await settle();
      },
    };
  }
  const [MINUTES, SECONDS] = [0, 1];
  const [MINUTES_UP, MINUTES_DOWN, SECONDS_UP, SECONDS_DOWN] = [0, 1, 2, 3];

  it.each([
    [0, MINUTES_DOWN, ['0', '0'], ['240', '0']],
    [3600, SECONDS_DOWN, ['60', '0'], ['60', '59']],
    [14459, MINUTES_UP, ['240', '59'], ['0', '59']],
    [187, SECONDS_UP, ['3', '7'], ['3', '8']],
  ])('opens %i seconds and turns each field round by itself', async (seconds, arrow, opened, turned) => {
    const { texts, tap } = await open(seconds);
    expect(texts()).toEqual(opened);
    await tap(arrow);
    expect(texts()).toEqual(turned);
  });

  it('saves only whole numbers within the limits', async () => {
    const { closed, save, tap, type } = await open(0);
    for (const [field, text] of [
      [MINUTES, '2.5'],
      [MINUTES, '241'],
      [MINUTES, ''],
      [SECONDS, '60'],
      [SECONDS, '-1'],
    ] as const) {
      await type(field, text);
      expect(save.disabled, text).toBe(true);
      await type(field, '7');
      expect(save.disabled).toBe(false);
    }
    await type(MINUTES, '');
    await tap(MINUTES_UP);
    expect(save.disabled, 'set again with the arrow').toBe(false);
    await type(MINUTES, '3');
    save.click();
    expect(await closed).toBe(187);
  });

  it('gives nothing when cancelled', async () => {
    const { closed, cancel } = await open(187);
    cancel.click();
    expect(await closed).toBeUndefined();
  });
});
