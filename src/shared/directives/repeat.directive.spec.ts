import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { RepeatDirective } from './repeat.directive';

@Component({
  imports: [RepeatDirective],
  template: `
    <i *repeat="amount(); let index = index">{{ index }}</i>
  `,
})
class Host {
  readonly amount = signal(3);
}

it('renders its template as often as asked', async () => {
  const fixture = TestBed.createComponent(Host);
  for (const [amount, text] of [
    [3, '012'],
    [2, '01'],
    [0, ''],
    [-1, ''],
  ] as const) {
    fixture.componentInstance.amount.set(amount);
    await fixture.whenStable();
    expect((fixture.nativeElement as HTMLElement).textContent).toBe(text);
  }
});
