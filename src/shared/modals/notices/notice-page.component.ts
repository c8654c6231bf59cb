import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/** The layout of a short notice: text and buttons, centred. */
@Component({
  selector: 'notice-page',
  imports: [IonContent],
  template: `
    <ng-content select="modal-header" />
    <ion-content>
      <div class="notice"><ng-content /></div>
    </ion-content>
  `,
  styleUrl: './notice.css',
  styles: ':host { display: contents }',
})
export class NoticePageComponent {}
