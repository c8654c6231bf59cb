import { Component, computed, inject, output, signal } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { DatesService } from '@app/core/time/dates.service';
import { CustomDatePickerComponent } from '../pickers/custom-date-picker.component';

/** Chooses a month up to the current one. */
@Component({
  selector: 'month-year-selector',
  imports: [CustomDatePickerComponent, IonInput, TranslatePipe],
  templateUrl: './month-year-selector.component.html',
  styleUrl: '../../forms/form-row.css',
})
export class MonthYearSelectorComponent {
  readonly dateChanged = output<Date | null>();

  private readonly datesService = inject(DatesService);

  protected readonly today = new Date();
  protected readonly month = signal<Date | null>(null);
  protected readonly text = computed(() => {
    const month = this.month();
    return month ? this.datesService.getMonthAndYearFormat(month) : '';
  });

  protected choose(month: Date | null): void {
    this.month.set(month);
    this.dateChanged.emit(month);
  }

  protected clear(event: Event): void {
    event.stopPropagation();
    this.month.set(null);
    this.dateChanged.emit(null);
  }
}
