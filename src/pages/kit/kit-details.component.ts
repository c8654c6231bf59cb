import { Component, computed, signal } from '@angular/core';
import type { HeaderIconButton } from '@app/shared/components/headers/header-icon-button';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

enum Tab {
  HOME,
  USERS,
  WORKOUT,
  CHAT,
  PAY,
  DOOR,
  CANCEL,
}

/** A whole page that shows one thing, as sessions, courses, courts and packs have it. Each round button shows another state. */
@Component({
  selector: 'kit-details',
  imports: [SharedComponentsModule],
  templateUrl: './kit-details.component.html',
  styles: `
    .cancelled {
      --picture-filter: grayscale(1);
    }
  `,
})
export class KitDetailsComponent {
  protected readonly Tab = Tab;
  protected readonly tabs: HeaderIconButton[] = [
    { id: Tab.HOME, class: 'fal fa-home-lg-alt', label: 'Clase' },
    { id: Tab.USERS, class: 'fal fa-users', label: 'Quién va', badgeCount: 12 },
    { id: Tab.WORKOUT, class: 'fal fa-dumbbell', label: 'Entreno' },
    { id: Tab.CHAT, class: 'fal fa-comments', label: 'Chat', badgeCount: 2 },
    { id: Tab.PAY, class: 'fal fa-credit-card', label: 'Pagar' },
    { id: Tab.DOOR, class: 'fal fa-unlock-alt', label: 'Puerta' },
    { id: Tab.CANCEL, class: 'fal fa-trash-alt', label: 'Cancelar' },
  ];
  protected readonly actions = [
    { id: Tab.PAY, iconClass: 'fal fa-credit-card', text: 'pay_now' },
    { id: Tab.CANCEL, iconClass: 'fal fa-trash-alt', text: 'cancel_booking' },
  ] as const;
  protected readonly selected = signal<HeaderIconButton | undefined>(this.tabs[0]);
  protected readonly tab = computed(() => this.selected()?.id);
  protected readonly users = ['Marta Soler Vidal', 'Leo Ferrer Soler', 'María de los Ángeles Etxeberria Goikoetxea'];
  protected readonly description = [
    'Una hora tranquila para soltar la espalda y respirar mejor. Trae ropa cómoda; las esterillas las ponemos nosotros.',
    'Apta para quien empieza. Si es tu primer día, llega diez minutos antes y pregunta por Laura: te enseña la sala, las',
    'taquillas y el material, y te cuenta qué llevar la próxima vez.',
  ].join(' ');
}
