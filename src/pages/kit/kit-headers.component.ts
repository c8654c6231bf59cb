import { Component, signal } from '@angular/core';
import { CustomHeaderComponent } from '@app/shared/components/headers/custom-header.component';
import type { HeaderIconButton } from '@app/shared/components/headers/header-icon-button';
import { ImgHeaderButtonsComponent } from '@app/shared/components/headers/img-header-buttons.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-headers',
  imports: [CustomHeaderComponent, ImgHeaderButtonsComponent, KitExampleComponent, ModalHeaderComponent],
  templateUrl: './kit-headers.component.html',
  styles: `
    /* Holds the bar that a page would show at its top. */
    .page {
      contain: layout;
      margin-block-end: var(--space-4);
    }
  `,
})
export class KitHeadersComponent {
  protected readonly today = new Date();
  protected readonly buttons = [
    { id: 0, iconClass: 'fal fa-filter', showButton: true, label: 'Filtrar' },
    { id: 1, iconClass: 'fal fa-check green__i', showButton: true, label: 'Guardar' },
  ];
  protected readonly tabs: HeaderIconButton[] = [
    { id: 0, class: 'fal fa-home-lg-alt', label: 'Inicio' },
    { id: 1, class: 'fal fa-users', label: 'Quién va', badgeCount: 12 },
    { id: 2, class: 'fal fa-stopwatch', label: 'WOD' },
  ];
  /** As many as have room for their labels on a phone. */
  protected readonly manyTabs: HeaderIconButton[] = [
    ...this.tabs,
    { id: 3, class: 'fal fa-comments', label: 'Chat', badgeCount: 2 },
    { id: 4, class: 'fal fa-ticket-alt', label: 'Entradas' },
    { id: 5, class: 'fal fa-trash-alt', label: 'Cancelar' },
  ];
  protected readonly selected = signal<HeaderIconButton | undefined>(this.tabs[0]);
}
