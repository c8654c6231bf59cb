import { Component, input, output } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** Saves or deletes a result: the one fixed at the bottom, the other away from it at the page's end. */
@Component({
  selector: 'result-buttons',
  imports: [SharedComponentsModule],
  template: `
    @if (showDeleteButton()) {
      <custom-color-button
        background="transparent"
        iconClass="fal fa-trash-alt"
        width="full"
        [disabled]="disabled()"
        [text]="'deleteResult' | translate"
        (buttonClick)="deleteButtonClicked.emit()"
      />
    }
    <div class="action-bar">
      <custom-color-button
        background="secondary_custom_color"
        width="full"
        [disabled]="disabled()"
        [text]="'saveResult' | translate"
        (buttonClick)="addButtonClicked.emit()"
      />
    </div>
  `,
  styles: ':host { display: block }',
})
export class ResultButtonsComponent {
  readonly showDeleteButton = input(false);
  /** While a result is being saved or deleted. */
  readonly disabled = input(false);

  readonly addButtonClicked = output();
  readonly deleteButtonClicked = output();
}
