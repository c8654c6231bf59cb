import { Component, inject, input, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { PopoverService } from '../../popovers/popover.service';
import { IconButtonComponent } from './icon-button.component';
import type { MenuAction } from './menu-action';

/** The button beside a title that opens all that can be done. Without actions there is none. */
@Component({
  selector: 'action-menu',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    @if (actions().length) {
      <icon-button
        classColor="blue"
        iconClass="fas fa-ellipsis-v"
        [label]="'choose_option' | translate"
        (buttonClick)="open($event)"
      />
    }
  `,
  styles: ':host { display: contents }',
})
export class ActionMenuComponent<Id> {
  readonly actions = input.required<readonly Pick<MenuAction<Id>, 'id' | 'iconClass' | 'text'>[]>();

  readonly selectedAction = output<Id>();

  private readonly popoverService = inject(PopoverService);
  private readonly translateService = inject(TranslateService);

  protected async open(event: Event): Promise<void> {
    const rows = this.actions().map(({ id, iconClass, text }) => ({
      type: id,
      iconClass,
      text: this.translateService.instant(text),
    }));
    const popover = await this.popoverService.createStandardActionList(rows, event);
    await popover.present();
    const { data } = await popover.onDidDismiss<Id>();
    if (data !== undefined) this.selectedAction.emit(data);
  }
}
