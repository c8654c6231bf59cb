import { TestBed } from '@angular/core/testing';
import { PopoverController } from '@app/core/overlays/popover-controller';
import { expect, it, vi } from 'vitest';
import { provideCore } from '@app/testing/core';
import { PopoverRecordRowComponent } from './popover-record-row.component';

it('lists the first 150 records and closes with the tapped one, or with none on the way back', async () => {
  const dismiss = vi.fn();
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: PopoverController, useValue: { dismiss } }) });
  const fixture = TestBed.createComponent(PopoverRecordRowComponent);
  const badges = [0, 150];
  fixture.componentRef.setInput(
    'elements',
    Array.from({ length: 200 }, (_, id) => ({ id, text: `Record ${id}`, badgeValue: badges[id] })),
  );
  await fixture.whenStable();

  const rows = (fixture.nativeElement as HTMLElement).querySelectorAll('button');
  expect(rows).toHaveLength(150);
  expect([...rows].slice(0, 2).map((row) => row.textContent!.trim().split(/\s+/))).toEqual([
    ['Record', '0'],
    ['Record', '1', '+99'],
  ]);
  rows[0].click();
  window.dispatchEvent(new PopStateEvent('popstate'));
  expect(dismiss.mock.calls).toEqual([[0], [undefined]]);
});
