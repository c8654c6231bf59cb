import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { until } from '@app/testing/core';
import { VisibleRowsComponent } from './visible-rows.component';

/** An IntersectionObserver that reports what the test says. */
class ScriptedObserver {
  static current: ScriptedObserver | null = null;
  readonly blocks: Element[] = [];

  constructor(private readonly callback: (entries: unknown[]) => void) {
    ScriptedObserver.current = this;
  }

  observe(block: Element): void {
    this.blocks.push(block);
  }

  disconnect(): void {
    if (ScriptedObserver.current === this) ScriptedObserver.current = null;
  }

  tell(index: number, isIntersecting: boolean, boundingClientRect = { width: 360, height: 1200 }): void {
    this.callback([{ target: this.blocks[index], isIntersecting, boundingClientRect }]);
  }
}

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);

@Component({
  imports: [VisibleRowsComponent],
  template: `
    <visible-rows [rowHeight]="50" [rows]="rows()">
      <ng-template let-row>
        <p>{{ row }}</p>
      </ng-template>
    </visible-rows>
  `,
})
class ListPage {
  readonly rows = signal(numbers(3000));
}

beforeEach(() => vi.stubGlobal('IntersectionObserver', ScriptedObserver));
afterEach(() => vi.unstubAllGlobals());

it('renders what is near the screen and keeps the height of the rest', async () => {
  const fixture = TestBed.createComponent(ListPage);
  const page: HTMLElement = fixture.nativeElement;
  const drawn = () => [...page.querySelectorAll('p')].map(({ textContent }) => Number(textContent));
  const room = (index: number) => page.querySelectorAll<HTMLElement>('.block')[index].style.minHeight;
  await fixture.whenStable();
  await until(() => expect(ScriptedObserver.current?.blocks).toHaveLength(250));
  expect(drawn()).toEqual(numbers(12));
  expect(room(249), 'guessed').toBe('600px');

  // The member jumps to the end.
  ScriptedObserver.current!.tell(249, true);
  ScriptedObserver.current!.tell(0, false);
  await fixture.whenStable();
  expect(drawn()).toEqual(numbers(3000).slice(-12));
  expect(room(0), 'measured').toBe('1200px');

  // Another tab covers the list.
  ScriptedObserver.current!.tell(249, false, { width: 0, height: 0 });
  await fixture.whenStable();
  expect(drawn()).toHaveLength(12);

  // Rows are taken out while the browser still reports the old ones.
  const { current: oldObserver } = ScriptedObserver;
  fixture.componentInstance.rows.set(numbers(5));
  oldObserver!.tell(249, false);
  oldObserver!.tell(0, true);
  await fixture.whenStable();
  expect(drawn()).toEqual(numbers(5));
  expect(ScriptedObserver.current!.blocks).toHaveLength(1);

  fixture.destroy();
  expect(ScriptedObserver.current).toBeNull();
});
