/*
 * Shows any kind of records as cards under an optional search field, and gives the chosen row back
 * to the page. The rows come ready from the page, while `of` tells how their loading stands. The
 * text filters the rows into `found`; if nothing is left, the empty view appears only once every
 * load has a value. Coming back to the page clears the text.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import { onPageReturn } from '@app/core/navigation/page-is-shown';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

export interface RecordRow {
  id: number;
  name: string;
  /** How many results the member has. */
  resultCount?: number;
  /** Names of what it holds. */
  names?: string;
}

/** Rows to search by name. Beside the search there is room for a filter. Each visit begins with the whole list. */
@Component({
  selector: 'record-list',
  imports: [SharedComponentsModule],
  template: `
    <load-state failure="load_failed.records" shape="low_cards" [of]="of()">
      @if (hasSearch() ?? rows().length) {
        <div class="search">
          <search-row
            paddingHorizontal="none"
            paddingVertical="none"
            [filterValue]="text()"
            [valuesToSearch]="[]"
            (filterValueChange)="text.set($event)"
          />
          <ng-content />
        </div>
      }
      @if (found().length) {
        <visible-rows [rowHeight]="68" [rows]="found()" [trackBy]="idOf">
          <ng-template let-row>
            <arrow-card
              [badgeValue]="row.resultCount"
              [boldTitle]="row.names !== undefined"
              [subTitleText]="row.names"
              [titleText]="row.name"
              (cardClick)="chosen.emit(row)"
            />
          </ng-template>
        </visible-rows>
      } @else if (isComplete()) {
        <empty-view [iconName]="emptyIcon()" [text]="emptyText()" />
      }
    </load-state>
  `,
  styles: `
    :host {
      display: block;
      padding: var(--space-1) var(--space-4) var(--space-6);

      --rows-gap: var(--space-3);
    }

    .search {
      display: flex;
      gap: var(--space-2);
      margin-block-end: var(--space-3);
    }

    search-row {
      flex: 1;
      min-width: 0;
    }

    @media (min-width: 1024px) {
      :host {
        --rows-columns: repeat(2, minmax(0, 1fr));
      }
    }
  `,
})
export class RecordListComponent<Row extends RecordRow> {
  /** What the rows are made of. */
  readonly of = input.required<Load<unknown> | readonly Load<unknown>[]>();
  /**
   * The whole list, before any search. If `hasSearch` is not set, its length decides whether there
   * is a search field, so a search without a hit does not remove the field it was typed in.
   */
  readonly rows = input.required<readonly Row[]>();
  /** Else only a list with rows can be searched. */
  readonly hasSearch = input<boolean>();
  readonly emptyIcon = input.required<string>();
  readonly emptyText = input.required<string>();

  /**
   * Gives out the very object that was passed in, so a page gets back its own row type with the
   * extra fields.
   */
  readonly chosen = output<Row>();

  private readonly utilitiesService = inject(UtilitiesService);

  protected readonly text = signal('');
  /**
   * The test is built once for each text and then applied to each row. It looks at `name` alone:
   * "Murph" does not find a category that merely has it in `names`.
   */
  protected readonly found = computed(() => {
    const isFound = this.utilitiesService.searchFor(this.text());
    return this.rows().filter(({ name }) => isFound(name));
  });

  /** What did not come may hold rows. */
  protected readonly isComplete = computed(() => [this.of()].flat().every(({ value }) => value() !== undefined));

  /**
   * Rows are tracked by this, so ids have to be unique within one list.
   */
  protected readonly idOf = ({ id }: RecordRow) => id;

  constructor() {
    // Registered here, so every page that uses the list has its search reset without doing
    // anything for it.
    onPageReturn(() => this.text.set(''));
  }
}
