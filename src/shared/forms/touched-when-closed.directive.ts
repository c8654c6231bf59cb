import { Directive, inject } from '@angular/core';
import type { ControlValueAccessor } from '@angular/forms';
import { IonSelect } from '@ionic/angular/ion-select';

/** An open list takes the focus from its field: nothing is missing there before the member has chosen. */
@Directive({ selector: 'ion-select[touchedWhenClosed]' })
export class TouchedWhenClosedDirective {
  constructor() {
    const select = inject(IonSelect);
    const accessor = select as unknown as ControlValueAccessor;
    const register = accessor.registerOnTouched.bind(accessor);
    accessor.registerOnTouched = (onTouched) =>
      register(() => {
        if (!select['el'].matches('.select-expanded')) onTouched();
      });
  }
}
