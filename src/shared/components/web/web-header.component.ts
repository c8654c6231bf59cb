import { Component, input } from '@angular/core';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { AppBasicData } from '@app/core/session/application.service';

/** The header of the pages that anyone opens by link: the centre's logo, or its name. */
@Component({
  selector: 'web-header',
  imports: [IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        @if (appInfo(); as center) {
          @if (center.logo) {
            <img alt="img" [src]="center.logo" (error)="center.logo = ''" />
          } @else {
            <ion-title>{{ center.name }}</ion-title>
          }
        }
      </ion-toolbar>
    </ion-header>
  `,
  styleUrl: './web-header.component.css',
})
export class WebHeaderComponent {
  readonly appInfo = input<Pick<AppBasicData, 'logo' | 'name'> | null>();
}
