import { Component, input } from '@angular/core';
import type { ColorIconButtonIconBackground } from '../buttons/color-icon-button-icon-background';
import { CustomColorIconButtonComponent } from '../buttons/custom-color-icon-button.component';

/** One thing to know on a page, with its icon. It can't be tapped. */
@Component({
  selector: 'info-notice',
  imports: [CustomColorIconButtonComponent],
  template: `
    <custom-color-icon-button
      buttonColor="light_blue"
      textColor="black"
      [bigIcon]="bigIcon()"
      [hideRippleEffect]="true"
      [iconBackground]="color()"
      [iconClass]="icon()"
      [noMargin]="true"
      [showArrow]="false"
      [text]="text()"
    />
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }
  `,
})
export class InfoNoticeComponent {
  readonly text = input.required<string | null>();
  readonly icon = input('far fa-seal-exclamation');
  readonly color = input<ColorIconButtonIconBackground>('red');
  readonly bigIcon = input(false);
}
