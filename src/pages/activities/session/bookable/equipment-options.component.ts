import { Component, input, model, viewChild } from '@angular/core';
import type { ActivitySessionOption, EquipmentOption } from '@app/models/sessions/activity-session-option';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';

/** The list that `equipment-select` opens. Its own field is not seen. */
@Component({
  selector: 'equipment-options',
  imports: [IonSelect, IonSelectOption],
  template: `
    <ion-select
      mode="md"
      interface="popover"
      [interfaceOptions]="{ header: session().resourceName, htmlAttributes: { 'aria-label': session().resourceName } }"
      [value]="equipment()"
      (ionChange)="equipment.set($event.detail.value)"
    >
      @for (option of session().equipment; track option.id) {
        <ion-select-option [disabled]="option.booked" [value]="option">
          <span>{{ option.text }}</span>
        </ion-select-option>
      }
    </ion-select>
  `,
  styles: `
    :host {
      position: absolute;
      visibility: hidden;
      inset: 0;
    }
  `,
})
export class EquipmentOptionsComponent {
  readonly session = input.required<ActivitySessionOption>();
  readonly equipment = model.required<EquipmentOption | null>();

  private readonly select = viewChild.required(IonSelect);

  open(event: UIEvent): void {
    void this.select().open(event);
  }
}
