import { Component } from '@angular/core';
import { IconItemComponent } from '@app/shared/components/rows/icon-item.component';
import { IconRowComponent } from '@app/shared/components/rows/icon-row.component';
import type { TextRowDto } from '@app/shared/components/rows/text-row-dto';
import { TextRowComponent } from '@app/shared/components/rows/text-row.component';
import { TitleRowComponent } from '@app/shared/components/rows/title-row.component';
import { UserRowComponent } from '@app/shared/components/rows/user-row.component';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-rows',
  imports: [IconItemComponent, IconRowComponent, KitExampleComponent, TextRowComponent, TitleRowComponent, UserRowComponent],
  templateUrl: './kit-rows.component.html',
})
export class KitRowsComponent {
  protected readonly textRows: TextRowDto[] = [
    {
      startTexts: ['18:30', '19:20'],
      title: 'Yoga suave',
      languageName: 'English',
      circleIcon: 'fas fa-check',
      circleIconBackground: 'green__background',
      colorText: '12/15',
      colorTextColor: 'green__color',
      showArrow: true,
    },
    {
      startTexts: ['19:30', '20:30'],
      title: 'Entrenamiento funcional al aire libre',
      littleIcon: 'far fa-exclamation-triangle',
      colorText: '15/15',
      colorTextColor: 'assertive__color',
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
    { title: 'Con aviso', endIcon: 'far fa-seal-exclamation yellow__i' },
  ];
}
