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
  signal,
  TemplateRef,
  viewChildren,
} from '@angular/core';

/** Fills whole lines of two, three and four columns. */
const BLOCK = 12;
/** How far beyond the screen rows are drawn already, so that none comes late. */
const MARGIN = '1200px 0px';

/**
 * A list that draws only what is near the screen, however long it is: `<visible-rows [rows]="bookings"><ng-template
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
  readonly trackBy = input<(row: Row) => unknown>((row) => row);

  protected readonly template = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  protected readonly near = signal<ReadonlySet<number>>(new Set([0, 1]));
  protected readonly blocks = computed(() => {
    const rows = this.rows();
    return Array.from({ length: Math.ceil(rows.length / BLOCK) }, (_, index) => rows.slice(index * BLOCK, (index + 1) * BLOCK));
  });

  private readonly elements = viewChildren<ElementRef<HTMLElement>>('block');
  /** Lies in the shadow of the page's content, and `MARGIN` counts only around that element itself. */
  private readonly scrollArea = signal<HTMLElement | null | undefined>(undefined);
  /** By block: what a row took on average when it was last drawn. */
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
      // A hidden page says nothing about its rows, and rows may just have been taken out.
      if (!boundingClientRect.width || !block) continue;
      if (isIntersecting) near.add(index);
      else if (near.delete(index)) this.rowHeights.set(index, boundingClientRect.height / block.length);
    }
    this.near.set(near);
  }
}
