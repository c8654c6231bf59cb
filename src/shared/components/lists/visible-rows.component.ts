import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  contentChild,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  signal,
  TemplateRef,
  viewChildren,
} from '@angular/core';

const BLOCK = 15;
/** How far beyond the screen rows are drawn already, so that none comes late. */
const MARGIN = '1200px';

/**
 * A list that draws only what is near the screen, however long it is: `<visible-rows [rows]="bookings"><ng-template
 * let-booking>…</ng-template></visible-rows>`. Rows may differ in height; `rowHeight` is a first guess.
 */
@Component({
  selector: 'visible-rows',
  imports: [NgTemplateOutlet],
  template: `
    @for (block of blocks(); track $index) {
      <div #block class="block" [attr.data-index]="$index" [style.min-height.px]="isNear($index) ? null : heightOf($index)">
        @if (isNear($index)) {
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
      grid-template-columns: minmax(0, 1fr);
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
  private readonly elements = viewChildren<ElementRef<HTMLElement>>('block');
  private readonly near = signal<ReadonlySet<number>>(new Set([0, 1]));
  private readonly heights = new Map<number, number>();
  private observer: IntersectionObserver | null = null;

  protected readonly blocks = computed(() => {
    const rows = this.rows();
    return Array.from({ length: Math.ceil(rows.length / BLOCK) }, (_, index) => rows.slice(index * BLOCK, (index + 1) * BLOCK));
  });

  constructor() {
    const observed = new Set<Element>();
    afterNextRender({ read: () => void this.observe(observed) });
    afterRenderEffect({ read: () => this.follow(observed) });
    inject(DestroyRef).onDestroy(() => this.observer?.disconnect());
  }

  protected isNear(index: number): boolean {
    return this.near().has(index) || typeof IntersectionObserver === 'undefined';
  }

  protected heightOf(index: number): number {
    return this.heights.get(index) ?? this.blocks()[index]!.length * this.rowHeight();
  }

  private async observe(observed: Set<Element>): Promise<void> {
    if (typeof IntersectionObserver === 'undefined') return;
    const first = this.elements()[0]?.nativeElement;
    // The scroll area lies in the shadow of the page's content; a margin counts only around that area itself.
    const root = (await (first?.closest('ion-content') as HTMLIonContentElement | null)?.getScrollElement()) ?? null;
    this.observer = new IntersectionObserver((entries) => this.update(entries), { root, rootMargin: `${MARGIN} 0px` });
    this.follow(observed);
  }

  private follow(observed: Set<Element>): void {
    const elements = this.elements().map(({ nativeElement }) => nativeElement);
    if (!this.observer) return;
    for (const element of elements.filter((candidate) => !observed.has(candidate))) {
      observed.add(element);
      this.observer.observe(element);
    }
  }

  private update(entries: IntersectionObserverEntry[]): void {
    const near = new Set(this.near());
    for (const { target, isIntersecting, boundingClientRect } of entries) {
      const index = Number((target as HTMLElement).dataset['index']);
      // A hidden page says nothing about its rows.
      if (!boundingClientRect.width) continue;
      if (isIntersecting) {
        near.add(index);
      } else if (near.delete(index)) {
        this.heights.set(index, boundingClientRect.height);
      }
    }
    this.near.set(near);
  }
}
