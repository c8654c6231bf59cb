import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/** The page of a short notice: what is the matter, in the middle, and what can be done about it. */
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
