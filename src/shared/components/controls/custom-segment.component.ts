import { Component, input, model } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import type { SegmentButtonItem } from './segment-button-item';

@Component({
  selector: 'custom-segment',
  imports: [IonLabel, IonSegment, IonSegmentButton],
  templateUrl: './custom-segment.component.html',
  styleUrl: './custom-segment.component.css',
})
export class CustomSegmentComponent {
  readonly selectedTab = model<number>();
  readonly segmentButtonItems = input<SegmentButtonItem[]>([]);

  // The kit takes the number 0 for no value, a text not.
  protected onChange(value: unknown): void {
    if (value !== undefined && value !== null) this.selectedTab.set(Number(value));
  }
}
