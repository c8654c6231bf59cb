import { Component } from '@angular/core';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { EmptyViewComponent } from '@app/shared/components/cards/empty-view.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { injectGoHome } from '../go-home';

/** For a navigation that failed. */
@Component({
  selector: 'app-routing-error',
  imports: [CustomColorButtonComponent, EmptyViewComponent, IonContent, TranslatePipe],
  template: `
    <ion-content class="centered__content">
      <empty-view iconName="fa-route" [text]="'routing_error' | translate" />
      <custom-color-button background="secondary_custom_color" [text]="'go_home' | translate" (buttonClick)="goHome()" />
    </ion-content>
  `,
})
export class RoutingErrorPage {
  protected readonly goHome = injectGoHome();
}
