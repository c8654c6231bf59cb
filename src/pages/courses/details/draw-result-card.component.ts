import { Component, input } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** What a draw has given the member; the public notice opens outside the app. */
@Component({
  selector: 'draw-result-card',
  imports: [SharedComponentsModule],
  template: `
    <custom-color-icon-button
      buttonColor="light_blue"
      iconBackground="dark_blue"
      iconClass="fal fa-dice"
      textColor="black"
      [boldTitle]="true"
      [endButtonText]="'view_draw_result' | translate"
      [hideRippleEffect]="true"
      [noMargin]="true"
      [showArrow]="false"
      [text]="text()"
      [title]="title()"
      (endButtonClick)="open()"
    />
  `,
})
export class DrawResultCardComponent {
  readonly title = input('');
  readonly text = input('');
  readonly url = input('');

  protected open(): void {
    window.open(this.url(), '_system', 'noopener');
  }
}
