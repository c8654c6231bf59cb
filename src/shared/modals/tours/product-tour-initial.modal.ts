import { Component, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { TourBackgroundPipe } from '../../pipes/texts/tour-background.pipe';
import type { UpdateInfoCard } from './update-info-card';

/** Invites to a tour. Closes with true to take it, with false to skip it. */
@Component({
  selector: 'product-tour-initial-modal',
  imports: [CustomColorButtonComponent, IonContent, IonHeader, IonToolbar, TourBackgroundPipe],
  templateUrl: './product-tour-initial.modal.html',
  styleUrls: ['./tour-card.css', './product-tour-initial.modal.css'],
})
export class ProductTourInitialModal {
  readonly card = input<UpdateInfoCard>();

  protected readonly modalElement = inject(IonModalToken);
  protected readonly hasImageFailed = signal(false);
}
