import { Component, computed, input } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import type { IconRowIconSize } from './icon-row-icon-size';

@Component({
  selector: 'icon-row',
  imports: [IonRippleEffect],
  templateUrl: './icon-row.component.html',
  styleUrls: ['./tap.css', './icon-row.component.css'],
})
export class IconRowComponent {
  readonly text = input<string | null>('');
  readonly label = input<string | null>('');
  readonly customIconClass = input('');
  readonly iconSize = input<IconRowIconSize>('normal');
  readonly imageUrl = input('');
  readonly badgeText = input<string | null>('');
  readonly badgeColor = input<string | null>('');
  readonly circularBadgeText = input<string | null>('');
  /** Of the icon font, like all others. */
  readonly endIconName = input('');
  readonly endIconClass = input('');
  readonly topMarginOnText = input(false);
  readonly showArrow = input(false);
  readonly backgroundColor = input('');

  protected readonly hasStartIcon = computed(() => !!this.customIconClass() || !!this.imageUrl());
  protected readonly iconClasses = computed(() =>
    this.iconSize() === 'small' ? `${this.customIconClass()} small` : this.customIconClass(),
  );
}
