import { Component, inject, signal } from '@angular/core';
import { BigImageInfoTextComponent } from '@app/shared/components/cards/big-image-info-text.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { RoutingService } from '../../navigation/routing.service';

/** For a failure that a page reports, and for every address that leads nowhere. */
@Component({
  selector: 'app-error',
  imports: [BigImageInfoTextComponent, IonContent, TranslatePipe],
  template: `
    <ion-content class="centered__content">
      <big-image-info-text
        iconClass="far fa-seal-exclamation"
        iconColor="blue"
        [titleText]="titleText() || ('oops' | translate)"
        [subtitleText]="subtitleText() || ('error.8' | translate)"
      />
    </ion-content>
  `,
})
export class ErrorPage {
  protected readonly titleText = signal('');
  protected readonly subtitleText = signal('');

  constructor() {
    void this.readTexts(inject(RoutingService));
  }

  private async readTexts(routingService: RoutingService): Promise<void> {
    const state = await routingService.checkParams<{ title: string; subtitle: string }>(['title', 'subtitle'], true);
    if (!state) return;
    this.titleText.set(state.title ?? '');
    this.subtitleText.set(state.subtitle ?? '');
  }
}
