import { Component, input } from '@angular/core';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** What the trainer has planned, as the centre wrote it. */
@Component({
  selector: 'session-training',
  imports: [SharedComponentsModule],
  template: `
    <div class="details">
      <h2 aria-level="1">{{ 'training' | translate }}</h2>
      <description-container htmlColor="grey" [description]="html()" />
    </div>
  `,
})
export class SessionTrainingComponent {
  readonly html = input.required<string>();
}
