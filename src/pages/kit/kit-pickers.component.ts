import { DatePipe } from '@angular/common';
import { Component, inject, Injector, signal } from '@angular/core';
import { addDays } from 'date-fns';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { DateSelectorComponent } from '@app/shared/components/pickers/date-selector.component';
import type { PopoverRecordRowElement } from '@app/shared/components/web/popover-record-row-element';
import { MonthYearSelectorComponent } from '@app/shared/components/web/month-year-selector.component';
import { WebHeaderComponent } from '@app/shared/components/web/web-header.component';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { KitExampleComponent } from './kit-example.component';

/** Days, months, durations, the records popover and the header of the public pages. */
@Component({
  selector: 'kit-pickers',
  imports: [
    CustomColorButtonComponent,
    DatePipe,
    DateSelectorComponent,
    KitExampleComponent,
    MonthYearSelectorComponent,
    WebHeaderComponent,
  ],
  template: `
    <kit-example name="date-selector, month-year-selector">
      <date-selector [selectedDate]="today" [minDate]="today" [maxDate]="lastDay" (selectedDateChanged)="chosen.set($event)" />
      <month-year-selector (dateChanged)="chosen.set($event)" />
      <p>{{ chosen() | date: 'yyyy-MM-dd' }}</p>
    </kit-example>
    <kit-example name="duration-picker, popover-record-row" [inline]="true">
      <custom-color-button [text]="duration() + ' s'" (buttonClick)="openDuration()" />
      <custom-color-button text="Records" (click)="openRecords($event)" />
    </kit-example>
    <kit-example name="web-header: name, long name, logo">
      <web-header [appInfo]="{ name: 'Centro Talvo', logo: '' }" />
      <web-header [appInfo]="{ name: 'Centro Deportivo Municipal Ciudad Jardín de la Ribera', logo: '' }" />
      <web-header [appInfo]="{ name: 'Centro Talvo', logo: 'assets/logo/header.png' }" />
    </kit-example>
  `,
})
export class KitPickersComponent {
  private readonly injector = inject(Injector);
  private readonly popoverService = inject(PopoverService);

  protected readonly today = new Date();
  protected readonly lastDay = addDays(this.today, 14);
  protected readonly chosen = signal<Date | null>(null);
  protected readonly duration = signal(187);

  protected async openDuration(): Promise<void> {
    const [{ MatDialog }, { DurationPickerDialog }] = await Promise.all([
      import('@angular/material/dialog'),
      import('@app/shared/components/pickers/duration-picker.dialog'),
    ]);
    this.injector
      .get(MatDialog)
      .open(DurationPickerDialog, { data: { title: 'Time', seconds: this.duration() } })
      .afterClosed()
      .subscribe((seconds?: number) => this.duration.update((current) => seconds ?? current));
  }

  protected async openRecords(event: Event): Promise<void> {
    const elements: PopoverRecordRowElement[] = [
      { id: 0, text: 'Back squat', boldText: '100 kg', boldTextColor: 'green', endText: '12-03-2024' },
      { id: 1, text: 'Deadlift', boldText: '130 kg', endText: '02-02-2024', badgeValue: 4 },
      { id: 2, text: 'Clean and jerk', badgeValue: 150 },
      { id: 3, text: 'Shoulder-to-overhead with two dumbbells', boldText: '27.5 kg', endText: '02-02-2024', badgeValue: 4 },
    ];
    const popover = await this.popoverService.createRecordsActionList(elements, event);
    await popover.present();
  }
}
