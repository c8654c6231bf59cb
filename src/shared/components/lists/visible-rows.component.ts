import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  contentChild,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  TemplateRef,
  viewChildren,
} from '@angular/core';

/** How far beyond the screen rows are rendered in advance. */
const MARGIN = '1200px 0px';

/**
 * A long list that renders only the rows near the screen: `<visible-rows [rows]="bookings"><ng-template
 * let-booking>…</ng-template></visible-rows>`. Rows may differ in height; `rowHeight` is a first guess. The page sets
 * `--rows-gap` and, for more than one column, `--rows-columns`.
 */
@Component({
  selector: 'visible-rows',
  imports: [NgTemplateOutlet],
  template: `
    @for (block of blocks(); track $index) {
      <div #block class="block" [style.min-height.px]="near().has($index) ? null : heightOf($index)">
        @if (near().has($index)) {
          @for (row of block; track trackBy()(row)) {
            <ng-container [ngTemplateOutlet]="template()" [ngTemplateOutletContext]="{ $implicit: row }" />
          }
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .block {
      display: grid;
      grid-template-columns: var(--rows-columns, minmax(0, 1fr));
      gap: var(--rows-gap, 0);
      padding-block-end: var(--rows-gap, 0);
    }
  `,
})
export class VisibleRowsComponent<Row> {
  readonly rows = input.required<readonly Row[]>();
  readonly rowHeight = input(72);
  /** How many rows are rendered together. 12 of them fill whole lines of two, three and four columns. */
  readonly blockSize = input(12);
  /** A row that is rendered at once, wherever it stands, so that the page can scroll to it. */
  readonly startAt = input(0);
  readonly trackBy = input<(row: Row) => unknown>((row) => row);

  protected readonly template = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  protected readonly near = linkedSignal<number, ReadonlySet<number>>({
    source: () => Math.floor(this.startAt() / this.blockSize()),
    computation: (block, previous) => new Set([...(previous?.value ?? [0]), block]),
  });
  protected readonly blocks = computed(() => {
    const [rows, size] = [this.rows(), this.blockSize()];
    return Array.from({ length: Math.ceil(rows.length / size) }, (_, index) => rows.slice(index * size, (index + 1) * size));
  });

  private readonly elements = viewChildren<ElementRef<HTMLElement>>('block');
  /** The scrolling element in the shadow root of ion-content: `MARGIN` applies only around that element itself. */
  private readonly scrollArea = signal<HTMLElement | null | undefined>(undefined);
  /** The average height of a row, by block, when it was last rendered. */
  private readonly rowHeights = new Map<number, number>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender({
      read: async () => this.scrollArea.set((await host.closest('ion-content')?.getScrollElement()) ?? null),
    });
    afterRenderEffect({
      read: (onCleanup) => {
        const root = this.scrollArea();
        if (root === undefined) return;
        const elements = this.elements().map(({ nativeElement }) => nativeElement);
        const observer = new IntersectionObserver((entries) => this.update(entries, elements), { root, rootMargin: MARGIN });
        for (const element of elements) observer.observe(element);
        onCleanup(() => observer.disconnect());
      },
    });
  }

  protected heightOf(index: number): number {
    return this.blocks()[index]!.length * (this.rowHeights.get(index) ?? this.rowHeight());
  }

  private update(entries: IntersectionObserverEntry[], elements: HTMLElement[]): void {
    const near = new Set(this.near());
    for (const { target, isIntersecting, boundingClientRect } of entries) {
      const index = elements.indexOf(target as HTMLElement);
      const block = this.blocks()[index];
      // A hidden list has no layout, and rows may just have been removed.
      if (!boundingClientRect.width || !block) continue;
      if (isIntersecting) near.add(index);
      else if (near.delete(index)) this.rowHeights.set(index, boundingClientRect.height / block.length);
    }
    this.near.set(near);
  }
}
