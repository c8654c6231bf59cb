import type { FilterTextRowValue } from '@app/shared/components/lists/filter-text-row-value';
import type { ViewFormat } from '@app/shared/components/lists/view-format';
import { Component, signal } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { KitExampleComponent } from './kit-example.component';

const LONG_NAME = 'Actividades dirigidas de mantenimiento y psicomotricidad para mayores';
const ACTIVITIES = ['Yoga', 'Natación', 'Pádel', 'Ciclo indoor', 'Entrenamiento funcional'];

@Component({
  selector: 'kit-lists',
  imports: [KitExampleComponent, SharedComponentsModule],
  template: `
    <kit-example name="search-row" [edge]="true">
      <search-row [valuesToSearch]="activities" (filteredValues)="found.set($event)" />
      <search-row
        filterValue="pádel"
        paddingHorizontal="large"
        [valuesToSearch]="activities"
        (filteredValues)="found.set($event)"
      />
    </kit-example>
    <kit-example name="filter-text-row" [edge]="true">
      <filter-text-row text="actividades" [rowAmount]="found().length" [showAmount]="true" [(filterValue)]="filterValue" />
      @for (activity of filterValue() === 'show_last_3' ? found().slice(0, 3) : found(); track activity) {
        <p>{{ activity }}</p>
      }
    </kit-example>
    <kit-example name="filter-text-row: a long name, no rows" [edge]="true">
      <filter-text-row headerBackgroundColor="white" [rowAmount]="1200" [showAmount]="true" [text]="LONG_NAME" />
      <filter-text-row text="recibos" [rowAmount]="0" [showAmount]="true" />
    </kit-example>
    <kit-example name="icon-format-selector" [inline]="true">
      <icon-format-selector [(selectedFormat)]="format" />
      {{ format() === 'card' ? 'CARD' : 'LIST' }}
    </kit-example>
    <kit-example name="name-list">
      <name-list titleText="Sirve para" [names]="activities" />
      <name-list [names]="[LONG_NAME, LONG_NAME, 'Yoga']" [titleText]="LONG_NAME" />
      <name-list titleText="Sin nombres" />
    </kit-example>
    <kit-example name="text-toggle">
      <text-toggle titleText="Avisos por correo" subtitleText="Reservas, pagos y noticias" [(toggleStatus)]="isOn" />
      <text-toggle titleText="Apagado" />
      <text-toggle [subtitleText]="LONG_NAME" [titleText]="LONG_NAME" [toggleStatus]="true" />
      <text-toggle titleText="Desactivado" [disabled]="true" [toggleStatus]="true" />
      <text-toggle titleText="Blanco sobre azul" toggleBackground="blue" toggleColor="white" [(toggleStatus)]="isOn" />
    </kit-example>
    <kit-example name="custom-infinite-scroll" [edge]="true">
      @for (row of rows(); track row) {
        <p>{{ row }}</p>
      }
      <custom-infinite-scroll [disabled]="rows().length === LAST_ROW" (infiniteScroll)="loadRows($event)" />
    </kit-example>
  `,
  styles: `
    p {
      padding: var(--space-2) var(--space-4);
    }
  `,
})
export class KitListsComponent {
  protected readonly LONG_NAME = LONG_NAME;
  protected readonly activities = ACTIVITIES;
  protected readonly found = signal(ACTIVITIES);
  protected readonly filterValue = signal<FilterTextRowValue>('show_last_3');
  protected readonly format = signal<ViewFormat>('list');
  protected readonly isOn = signal(true);
  protected readonly LAST_ROW = 30;
  protected readonly rows = signal(firstNumbers(10));

  protected loadRows(scroll: HTMLIonInfiniteScrollElement): void {
    setTimeout(() => {
      this.rows.update((rows) => firstNumbers(rows.length + 10));
      void scroll.complete();
    }, 500);
  }
}

function firstNumbers(count: number): number[] {
  return Array.from({ length: count }, (_, index) => index + 1);
}
