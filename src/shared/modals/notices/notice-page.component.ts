import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';

/** The layout of a short notice: its text in the middle, its buttons always in sight at the bottom. */
@Component({
  selector: 'notice-page',
  imports: [IonContent, IonFooter],
  template: `
    <ng-content select="modal-header" />
    <ion-content>
      <div class="notice"><ng-content /></div>
    </ion-content>
    <ion-footer class="ion-no-border">
      <ng-content select="custom-color-button, understood-button" />
    </ion-footer>
  `,
  styleUrl: './notice.css',
  styles: ':host { display: contents }',
})
export class NoticePageComponent {}
