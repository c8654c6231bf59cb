import { Component } from '@angular/core';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { optionalPageState } from '../../navigation/page-state';
import { injectGoHome } from '../go-home';

/** For a failure that a page reports with its own texts, and for every unknown address. */
@Component({
  selector: 'app-error',
  imports: [BigImageInfoTextComponent, CustomColorButtonComponent, IonContent, TranslatePipe],
  template: `
    <ion-content class="centered__content">
      <big-image-info-text
        iconClass="far fa-seal-exclamation"
        iconColor="blue"
        [titleText]="state()?.title || ('oops' | translate)"
        [subtitleText]="state()?.subtitle || ('error.8' | translate)"
      />
      <custom-color-button background="secondary_custom_color" [text]="'go_home' | translate" (buttonClick)="goHome()" />
    </ion-content>
  `,
})
export class ErrorPage {
  protected readonly goHome = injectGoHome();
  protected readonly state = optionalPageState('title', 'subtitle');
}
