import { Component, inject, input } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { centersWithoutEmptyViewIcon } from '@app/models/common/enumerations';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

@Component({
  selector: 'empty-sessions',
  imports: [SharedComponentsModule],
  template: `
    <empty-view [iconName]="hasIcon ? iconName() : ''" [text]="'noAvailableActivities' | translate" />
  `,
})
export class EmptySessionsComponent {
  readonly iconName = input.required<string>();

  protected readonly hasIcon = !centersWithoutEmptyViewIcon.includes(inject(LoggedSessionService).getMyIds().idApplication);
}
