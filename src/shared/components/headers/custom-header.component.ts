import { Component, computed, input, output } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CustomBackButtonComponent } from '../buttons/custom-back-button.component';
import { DateSelectorComponent } from '../pickers/date-selector.component';
import type { HeaderBackgroundColor } from './header-background-color';
import type { HeaderButton } from './header-button';

@Component({
  selector: 'custom-header',
  imports: [CustomBackButtonComponent, DateSelectorComponent, IonButtons, IonHeader, IonToolbar],
  templateUrl: './custom-header.component.html',
  styleUrls: ['./header.css', './custom-header.component.css'],
})
export class CustomHeaderComponent {
  readonly titleText = input<string | null>();
  readonly backButtonCustomFunctionality = input(false);
  readonly headerButtons = input<HeaderButton[]>([]);
  readonly backgroundColor = input<HeaderBackgroundColor>('white');
  readonly showDateSelector = input(false);
  readonly selectedDate = input<Date>();
  readonly minDate = input<Date>();
  readonly maxDate = input<Date>();

  readonly backButtonClick = output();
  readonly buttonClick = output<{ event: Event; id: number }>();
  readonly selectedDateChange = output<Date>();

  protected readonly isDark = computed(() => this.backgroundColor() === 'dark');
  protected readonly backButtonColor = computed(() => (this.isDark() ? 'white' : 'dark'));
}
