import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { CustomSegmentComponent } from '@app/shared/components/controls/custom-segment.component';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { VisibleRowsComponent } from '@app/shared/components/lists/visible-rows.component';

/** Rows of one to four lines, as many as a busy centre has, beside a tab that hides them. */
@Component({
  selector: 'kit-long-list',
  imports: [CustomColorButtonComponent, CustomSegmentComponent, VisibleRowsComponent],
  template: `
    <custom-segment [segmentButtonItems]="tabs" [(selectedTab)]="tab" />
    <div class="buttons">
      <custom-color-button height="small" text="None" (buttonClick)="count.set(0)" />
      <custom-color-button height="small" text="3,000" (buttonClick)="count.set(3000)" />
      <custom-color-button height="small" text="20 more" (buttonClick)="count.set(count() + 20)" />
      <custom-color-button height="small" text="20 less" (buttonClick)="count.set(count() - 20)" />
      <custom-color-button height="small" text="To the end" (buttonClick)="goToEnd()" />
    </div>
    <div [hidden]="tab() === 0">The rows are in the other tab.</div>
    <div [hidden]="tab() !== 0">
      <visible-rows [rows]="rows()">
        <ng-template let-row>
          <p [style.min-height.em]="1.5 * (1 + (row % 4))">{{ row }}</p>
        </ng-template>
      </visible-rows>
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding: 0 var(--space-4) var(--space-4);
    }

    .buttons {
      position: sticky;
      inset-block-start: 0;
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
      padding-block: var(--space-3);
      background: var(--color-page);
    }

    visible-rows {
      --rows-gap: var(--space-2);
    }

    p {
      padding: var(--space-3) var(--space-4);
      border-radius: var(--radius-md);
      background: var(--color-surface);
    }

    @media (min-width: 1024px) {
      visible-rows {
        --rows-columns: repeat(2, minmax(0, 1fr));
      }
    }
  `,
})
export class KitLongListComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly tabs = ['Rows', 'Another tab'].map((text, id) => ({ id, text }));
  protected readonly tab = signal<number | undefined>(0);
  protected readonly count = signal(3000);
  protected readonly rows = computed(() => Array.from({ length: Math.max(this.count(), 0) }, (_, index) => index + 1));

  protected goToEnd(): void {
    void this.host.closest('ion-content')!.scrollToBottom();
  }
}
