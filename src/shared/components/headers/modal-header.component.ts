import { Component, computed, inject, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalController } from '@app/core/overlays/modal-controller';
import { TranslatePipe } from '@ngx-translate/core';
import type { ModalHeaderBackground } from './modal-header-background';

const backgroundClasses: Record<ModalHeaderBackground, string> = {
  default: '',
  blue: 'blue__background',
  transparent: 'transparent__background',
};

@Component({
  selector: 'modal-header',
  imports: [IonButtons, IonHeader, IonToolbar, TranslatePipe],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar [class]="backgroundClass()">
        @if (titleKey()) {
          <h1 [class.margin-left__title]="showDismissButton()">{{ titleKey() | translate }}</h1>
        }
        @if (showDismissButton()) {
          <ion-buttons slot="end">
            <button type="button" class="icon__button" [attr.aria-label]="'close' | translate" (click)="dismiss()">
              <i class="fas fa-times" aria-hidden="true"></i>
            </button>
          </ion-buttons>
        }
      </ion-toolbar>
    </ion-header>
  `,
  styleUrls: ['./header.css', './modal-header.component.css'],
})
export class ModalHeaderComponent {
  private readonly modalController = inject(ModalController);

  readonly titleKey = input('');
  readonly showDismissButton = input(true);
  /** What the modal is dismissed with. */
  readonly closingValue = input<unknown>(false);
  readonly background = input<ModalHeaderBackground>('default');

  protected readonly backgroundClass = computed(() => backgroundClasses[this.background()]);

  protected dismiss(): void {
    void this.modalController.dismiss(this.closingValue());
  }
}
