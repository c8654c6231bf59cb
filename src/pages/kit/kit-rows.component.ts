import { Component } from '@angular/core';
import { IconItemComponent } from '@app/shared/components/rows/icon-item.component';
import { IconRowComponent } from '@app/shared/components/rows/icon-row.component';
import type { TextRowDto } from '@app/shared/components/rows/text-row-dto';
import { TextRowComponent } from '@app/shared/components/rows/text-row.component';
import { TitleRowComponent } from '@app/shared/components/rows/title-row.component';
import { UserRowComponent } from '@app/shared/components/rows/user-row.component';
import { KitExampleComponent } from './kit-example.component';

const LONG_NAME = 'Entrenamiento funcional de resistencia al aire libre';

@Component({
  selector: 'kit-rows',
  imports: [IconItemComponent, IconRowComponent, KitExampleComponent, TextRowComponent, TitleRowComponent, UserRowComponent],
  templateUrl: './kit-rows.component.html',
})
export class KitRowsComponent {
  protected readonly LONG_NAME = LONG_NAME;
  protected readonly textRows: TextRowDto[] = [
    {
      startTexts: ['18:30', '19:20'],
      title: 'Yoga suave',
      languageName: 'English',
      endIcon: 'fal fa-users',
      circleIcon: 'fas fa-check',
      circleIconBackground: 'green__background',
      colorText: 'Tienes plaza',
      colorTextColor: 'green__color',
      showArrow: true,
    },
    {
      startTexts: ['19:30', '20:30'],
      title: LONG_NAME,
      littleIcon: 'far fa-exclamation-triangle',
      endIcon: 'fal fa-users',
      circleIcon: 'fas fa-check',
      circleIconBackground: 'yellow__background',
      colorText: 'En lista de espera, con 12 personas delante de ti',
      colorTextColor: 'yellow__color',
      colorTextForm: 'outlined__text',
      showArrow: true,
    },
    {
      startTexts: ['20:30', '21:20'],
      title: 'Aquagym',
      badgeText: 'Cancelada',
      badgeColor: 'error__background',
      showArrow: true,
    },
    {
      startTexts: ['09:00', '10:30'],
      circleIcon: 'fas fa-check',
      circleIconBackground: 'green__background',
      badgeText: '3 / 4',
      badgeColor: 'light-grey__background',
      showArrow: true,
    },
    {
      titleIcon: 'fal fa-map-marker-alt',
      title: 'Pista 3',
      titleClass: 'resource__p',
      badgeText: 'Ocupada',
      badgeColor: 'light-grey__background',
    },
    {
      titleIcon: 'fal fa-map-marker-alt',
      title: LONG_NAME,
      titleClass: 'resource__p',
      littleIcon: 'fal fa-seal-exclamation',
      circleIcon: 'fas fa-check',
      circleIconBackground: 'green__background',
      badgeText: 'Todavía no se puede reservar',
      badgeColor: 'light-grey__background',
      showArrow: true,
    },
    {
      startTexts: ['19:00'],
      title: 'Pista 2',
      badgeText: '12.5',
      badgeColor: 'green__background',
      isPriceBadge: true,
      showArrow: true,
    },
    {
      startTexts: ['20:00'],
      title: 'Pista 1',
      badgeText: 'Cerrada',
      badgeColor: 'dark-blue__background',
      isDisabled: true,
      showArrow: true,
    },
    { title: LONG_NAME, colorText: 'Lista de espera abierta', colorTextColor: 'yellow__color', showArrow: true },
    { title: 'Con aviso', endIcon: 'far fa-seal-exclamation yellow__i' },
  ];
}
