import { Component, ElementRef, inject, input, output } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { TranslatePipe } from '@ngx-translate/core';
import { chevronBack } from 'ionicons/icons';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { BackButtonColor } from './back-button-color';

@Component({
  selector: 'custom-back-button',
  imports: [IonBackButton, TranslatePipe],
  template: `
    <!-- Ionic reads the label only once: in another language the button is made anew. -->
    @for (label of ['mmobile.back' | translate]; track label) {
      <ion-back-button
        defaultHref="dashboard"
        text=""
        [icon]="icon"
        [class]="buttonColor() + '__button'"
        [attr.aria-label]="label"
      />
    }
  `,
  styleUrl: './custom-back-button.component.css',
})
export class CustomBackButtonComponent {
  private readonly routingService = inject(RoutingService);

  readonly customFunctionality = input(false);
  readonly buttonColor = input<BackButtonColor>('dark');

  readonly buttonClick = output();

  protected readonly icon = chevronBack;

  constructor() {
    // Caught on the way down, before the kit's own button can navigate.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('click', (event) => this.onClick(event), true);
  }

  private onClick(event: Event): void {
    event.stopPropagation();
    event.preventDefault();
    if (this.customFunctionality()) this.buttonClick.emit();
    else void this.routingService.goToBackPage();
  }
}
