import { Component, computed, input, linkedSignal } from '@angular/core';
import { IonAvatar } from '@ionic/angular/ion-avatar';
import { NO_AVATAR } from '@app/models/common/enumerations';
import type { CustomImgBorder } from './custom-img-border';
import type { CustomImgSize } from './custom-img-size';

const sizeClasses: Record<CustomImgSize, string> = {
  extra_small: 'extra-small',
  smaller: 'smaller',
  small: 'small',
  normal: 'normal',
  large: 'large',
  larger: 'larger',
  extra_large: 'extra-large',
  huge: 'huge',
};

const borderClasses: Record<CustomImgBorder, string> = {
  no: '',
  black: 'black-border',
  secondary_custom_color: 'secondary-custom-color-border',
  white: 'white-border',
  grey: 'grey-border',
};

/** A round picture: an avatar or a centre's logo. */
@Component({
  selector: 'custom-img',
  imports: [IonAvatar],
  template: `
    <ion-avatar [class]="classes()" [class.white__filled]="whiteFilled()" [class.box__shadow]="boxShadow()">
      <img [src]="shownLink()" [alt]="altText()" [class.contained]="contained()" decoding="async" (error)="hasFailed.set(true)" />
    </ion-avatar>
  `,
  styleUrl: './custom-img.component.css',
})
export class CustomImgComponent {
  readonly link = input<string | null>();
  readonly altText = input('');
  readonly size = input<CustomImgSize>('small');
  readonly border = input<CustomImgBorder>('no');
  readonly contained = input(false);
  readonly whiteFilled = input(false);
  readonly boxShadow = input(false);

  protected readonly hasFailed = linkedSignal({ source: this.link, computation: () => false });
  protected readonly shownLink = computed(() => (!this.hasFailed() && this.link()) || NO_AVATAR);
  protected readonly classes = computed(() => [sizeClasses[this.size()], borderClasses[this.border()]].filter(Boolean).join(' '));
}
