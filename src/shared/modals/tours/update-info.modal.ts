import { Component, inject, input, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { TourBackgroundPipe } from '../../pipes/texts/tour-background.pipe';
import { CardSliderComponent } from '../slider/card-slider.component';
import type { UpdateInfoCard } from './update-info-card';

/** What is new, card by card. Only a card's button closes it. */
@Component({
  selector: 'update-info-modal',
  imports: [CardSliderComponent, CustomColorButtonComponent, TourBackgroundPipe, TranslatePipe],
  templateUrl: './update-info.modal.html',
  styleUrls: ['./tour-card.css', './update-info.modal.css'],
})
export class UpdateInfoModal {
  readonly updateInfoCards = input<UpdateInfoCard[]>([]);

  protected readonly modalElement = inject(IonModalToken);
  protected readonly hasEntered = signal(false);

  ionViewDidEnter(): void {
    this.hasEntered.set(true);
  }
}
