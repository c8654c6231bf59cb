import { Component, computed, input, linkedSignal } from '@angular/core';
import { IonAvatar } from '@ionic/angular/ion-avatar';
import { NO_AVATAR } from '@app/models/common/enumerations';
import { CustomImgBorder } from './custom-img-border';
import { CustomImgSize } from './custom-img-size';

const sizeClasses: Record<CustomImgSize, string> = {
  [CustomImgSize.EXTRA_SMALL]: 'extra-small',
  [CustomImgSize.SMALLER]: 'smaller',
  [CustomImgSize.SMALL]: 'small',
  [CustomImgSize.NORMAL]: 'normal',
  [CustomImgSize.LARGE]: 'large',
  [CustomImgSize.LARGER]: 'larger',
  [CustomImgSize.EXTRA_LARGE]: 'extra-large',
  [CustomImgSize.HUGE]: 'huge',
};

const borderClasses: Record<CustomImgBorder, string> = {
  [CustomImgBorder.NO]: '',
  [CustomImgBorder.BLACK]: 'black-border',
  [CustomImgBorder.SECONDARY_CUSTOM_COLOR]: 'secondary-custom-color-border',
  [CustomImgBorder.WHITE]: 'white-border',
  [CustomImgBorder.GREY]: 'grey-border',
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
  readonly size = input<CustomImgSize>(CustomImgSize.SMALL);
  readonly border = input<CustomImgBorder>(CustomImgBorder.NO);
  readonly contained = input(false);
  readonly whiteFilled = input(false);
  readonly boxShadow = input(false);

  protected readonly hasFailed = linkedSignal({ source: this.link, computation: () => false });
  protected readonly shownLink = computed(() => (!this.hasFailed() && this.link()) || NO_AVATAR);
  protected readonly classes = computed(() => [sizeClasses[this.size()], borderClasses[this.border()]].filter(Boolean).join(' '));
}
