import { Component } from '@angular/core';
import { BackgroundColorClass, ColorClass } from '@app/models/common/enumerations';
import { IconItemColor } from '@app/shared/components/rows/icon-item-color';
import { IconItemTextSize } from '@app/shared/components/rows/icon-item-text-size';
import { IconItemComponent } from '@app/shared/components/rows/icon-item.component';
import { IconRowIconSize } from '@app/shared/components/rows/icon-row-icon-size';
import { IconRowComponent } from '@app/shared/components/rows/icon-row.component';
import type { TextRowDto } from '@app/shared/components/rows/text-row-dto';
import { TextRowComponent } from '@app/shared/components/rows/text-row.component';
import { TitleRowComponent } from '@app/shared/components/rows/title-row.component';
import { UserRowTextColor } from '@app/shared/components/rows/user-row-text-color';
import { UserRowTextSize } from '@app/shared/components/rows/user-row-text-size';
import { UserRowComponent } from '@app/shared/components/rows/user-row.component';
import { KitExampleComponent } from './kit-example.component';

@Component({
  selector: 'kit-rows',
  imports: [IconItemComponent, IconRowComponent, KitExampleComponent, TextRowComponent, TitleRowComponent, UserRowComponent],
  templateUrl: './kit-rows.component.html',
})
export class KitRowsComponent {
  protected readonly BackgroundColorClass = BackgroundColorClass;
  protected readonly IconItemColor = IconItemColor;
  protected readonly IconItemTextSize = IconItemTextSize;
  protected readonly IconRowIconSize = IconRowIconSize;
  protected readonly UserRowTextColor = UserRowTextColor;
  protected readonly UserRowTextSize = UserRowTextSize;

  protected readonly textRows: TextRowDto[] = [
    {
      startTexts: ['18:30', '19:20'],
      title: 'Yoga suave',
      languageName: 'English',
      circleIcon: 'fas fa-check',
      circleIconBackground: BackgroundColorClass.GREEN,
      colorText: '12/15',
      colorTextColor: ColorClass.GREEN,
      showArrow: true,
    },
    {
      startTexts: ['19:30', '20:30'],
      title: 'Entrenamiento funcional al aire libre',
      littleIcon: 'far fa-exclamation-triangle',
      colorText: '15/15',
      colorTextColor: ColorClass.ASSERTIVE,
      showArrow: true,
    },
    {
      titleIcon: 'fal fa-map-marker-alt',
      title: 'Pista 3',
      titleClass: 'resource__p',
      badgeText: 'Ocupada',
      badgeColor: BackgroundColorClass.LIGHT_GREY,
    },
    {
      startTexts: ['19:00'],
      title: 'Pista 2',
      badgeText: '12.5',
      badgeColor: BackgroundColorClass.GREEN,
      isPriceBadge: true,
      showArrow: true,
    },
    {
      startTexts: ['20:00'],
      title: 'Pista 1',
      badgeText: 'Cerrada',
      badgeColor: BackgroundColorClass.DARK_BLUE,
      isDisabled: true,
      showArrow: true,
    },
    { title: 'Con aviso', endIcon: 'far fa-seal-exclamation yellow__i' },
  ];
}
