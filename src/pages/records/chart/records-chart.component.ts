/*
 * Narrows the items down to the chosen line and kind of value, and has them drawn by draw-chart,
 * which is loaded on demand. State lives in signals: changed items, choices or language lead to a
 * new drawing, for which the render effect removes the old chart and draws another. The popover
 * rows carry positions, which selectLegend and selectValue turn back into entries, keep as the
 * choice and report to the host.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { LanguageService } from '@app/core/language/language.service';
import { DatesService } from '@app/core/time/dates.service';
import { LanguageId } from '@app/models/center/language';
import type { PopoverRecordRowElement } from '@app/shared/components/web/popover-record-row-element';
import { TranslateService } from '@ngx-translate/core';
import type { ChartFormat, ChartItem, ChartMark, ChartSelectItem } from './chart-item';
import type { Drawing } from './draw-chart';
import { RecordSelectComponent } from './record-select.component';

/** The legend entry that shows all lines. */
const ALL = 0;

/**
 * A language without an entry gets English names of months, through the fallback in locale.
 */
const LOCALES: Partial<Record<LanguageId, string>> = {
  [LanguageId.CATALAN]: 'ca',
  [LanguageId.DANISH]: 'da',
  [LanguageId.DUTCH]: 'nl',
  [LanguageId.FRENCH]: 'fr',
  [LanguageId.GERMAN]: 'de',
  [LanguageId.INDONESIAN]: 'id',
  [LanguageId.ITALIAN]: 'it',
  [LanguageId.PORTUGUESE]: 'pt',
  [LanguageId.SPANISH]: 'es',
  [LanguageId.EUSKERA]: 'es',
  [LanguageId.GALEGO]: 'es',
  [LanguageId.LATAM]: 'es',
};

/** Results over time: one or several lines, of which the member may choose. */
@Component({
  selector: 'records-chart',
  imports: [RecordSelectComponent],
  templateUrl: './records-chart.component.html',
  styleUrl: './records-chart.component.css',
})
export class RecordsChartComponent {
  /**
   * A new array counts as new items even with the same content, and sets both choices back; a host
   * that wants to keep them has to keep the array.
   */
  readonly items = input.required<readonly ChartItem[]>();
  readonly valueSelectItems = input<readonly ChartSelectItem[]>([]);
  readonly showLegendSelect = input(false);
  readonly showValueSelect = input(false);
  readonly format = input<ChartFormat>('number');
  /** Written behind the value of a point. */
  readonly unit = input('');
  readonly mark = input<ChartMark>('newest');

  readonly legendSelectChanged = output<ChartSelectItem>();
  readonly valueSelectChanged = output<ChartSelectItem>();

  private readonly datesService = inject(DatesService);
  private readonly languageService = inject(LanguageService);
  private readonly translateService = inject(TranslateService);

  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');

  /**
   * The entry for all lines comes first, so row 0 is ALL and row n stands for items()[n - 1].
   */
  protected readonly legendEntries = computed<ChartSelectItem[]>(() => [
    { id: ALL, name: this.translateService.translate('show_all')() },
    ...this.items().map(({ id, name }) => ({ id, name })),
  ]);
  /** New items start with all lines, and with the first kind of value. */
  private readonly selectedLegendId = linkedSignal({ source: this.items, computation: (): number | string => ALL });
  /**
   * Only the id is kept and the entry is looked up, so its name follows a change of language.
   */
  protected readonly selectedLegend = computed(
    () => this.legendEntries().find(({ id }) => id === this.selectedLegendId()) ?? this.legendEntries()[0]!,
  );
  protected readonly legendRows = computed(() => rowsOf(this.legendEntries()));
  /**
   * The source is a new object at each run, so a change of either input brings back the first
   * entry. With no entries the choice is undefined, and no point is filtered out.
   */
  protected readonly selectedValue = linkedSignal({
    source: () => ({ items: this.items(), entries: this.valueSelectItems() }),
    computation: ({ entries }): ChartSelectItem | undefined => entries[0],
  });
  protected readonly valueRows = computed(() => rowsOf(this.valueSelectItems()));

  private readonly locale = computed(() => {
    // Read only for the dependency: a change of language has to compute the locale again.
    this.translateService.currentLang();
    return LOCALES[this.languageService.getLanguageFromCacheOrDefault().id] ?? 'en';
  });

  /**
   * A choice counts only while its select is switched on. With lbs chosen, points of kg go, while
   * those of lbs and those without idValue stay. A line that loses all its points remains in the
   * list.
   */
  private readonly drawing = computed<Drawing>(() => {
    const legendId = this.showLegendSelect() ? this.selectedLegend().id : ALL;
    const valueId = this.showValueSelect() ? this.selectedValue()?.id : undefined;
    return {
      items: this.items()
        .filter(({ id }) => legendId === ALL || id === legendId)
        .map((item) => ({
          ...item,
          values: item.values.filter(({ idValue }) => valueId === undefined || idValue === undefined || idValue === valueId),
        })),
      format: this.format(),
      mark: this.mark(),
      locale: this.locale(),
      write: (value) =>
        this.format() === 'time' ? this.datesService.setSecondsToMinutesFormat(value, false) : `${value} ${this.unit()}`.trim(),
    };
  });

  constructor() {
    // drawChart learns the element's size from it; where it is missing no chart is drawn, but the
    // selects still work.
    if (typeof ResizeObserver === 'undefined') return;
    const kit = signal<typeof import('./draw-chart') | null>(null);
    // Keeps the chart library out of the code loaded at first. kit is a signal, so the effect runs
    // again once the module is there.
    void import('./draw-chart').then((loaded) => kit.set(loaded));
    // Runs after rendering, when the area is in the page. The cleanup runs before the next drawing
    // and when the component is destroyed, so the area holds no more than one chart.
    afterRenderEffect((onCleanup) => {
      const remove = kit()?.drawChart(this.area().nativeElement, this.drawing());
      if (remove) onCleanup(remove);
    });
  }

  protected selectLegend(index: number): void {
    // A copy, so the host cannot change the computed entry through what it receives.
    const entry = { ...this.legendEntries()[index]! };
    this.selectedLegendId.set(entry.id);
    this.legendSelectChanged.emit(entry);
  }

  /**
   * The choice holds until items or entries change; then the linked signal starts over with the
   * first entry.
   */
  protected selectValue(index: number): void {
    const entry = { ...this.valueSelectItems()[index]! };
    this.selectedValue.set(entry);
    this.valueSelectChanged.emit(entry);
  }
}

/**
 * Takes the position as the row's id, because entries may have texts as ids while the select
 * reports a number: kg and lbs become rows 0 and 1.
 */
function rowsOf(entries: readonly ChartSelectItem[]): PopoverRecordRowElement[] {
  return entries.map(({ name }, id) => ({ id, text: name }));
}
