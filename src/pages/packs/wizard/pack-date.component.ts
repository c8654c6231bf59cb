/*
 * Lets the member pick a day in a date field and keeps it in a two-way model. The model fills the
 * control once at the start; after that a picked day flows from the control into the model, and
 * the shown text follows the model.
 */
import { Component, computed, inject, model, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { startOfDay } from 'date-fns';

/** The day of a pack, from today on. */
@Component({
  selector: 'pack-date',
  imports: [SharedComponentsModule],
  template: `
    <form-date-item
      id="date"
      [dateText]="text()"
      [form]="form"
      [label]="'day' | translate"
      [minDate]="today"
      [showAsterisk]="false"
    />
  `,
})
export class PackDateComponent implements OnInit {
  private readonly datesService = inject(DatesService);

  readonly selectedDate = model.required<Date>();

  private readonly control = new FormControl<Date | null>(null);
  protected readonly form = new FormGroup({ date: this.control });
  protected readonly text = computed(() => this.datesService.getDateWithLongMonthYearFormat(this.selectedDate()));
  /**
   * Midnight and not the present hour: at 15:30 the minimum is 00:00 of the same day, so today
   * does not lie before it.
   */
  protected readonly today = startOfDay(centerNow());

  constructor() {
    this.control.valueChanges.pipe(takeUntilDestroyed()).subscribe((date) => {
      // An emptied control gives null, which the model can't hold, so the last day stays.
      if (date) this.selectedDate.set(date);
    });
  }

  ngOnInit(): void {
    // A required model can't be read in the constructor yet. Without emitEvent false the start
    // value would run back through the subscription into the model.
    this.control.setValue(this.selectedDate(), { emitEvent: false });
  }
}
