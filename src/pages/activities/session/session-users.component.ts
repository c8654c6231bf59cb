import { Component, input } from '@angular/core';
import type { SessionPlayer } from '@app/models/sessions/activity-session';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** Who is coming to a session. */
@Component({
  selector: 'session-users',
  imports: [SharedComponentsModule],
  template: `
    <div class="details">
      <h2 aria-level="1">{{ 'users_attending' | translate }}</h2>
      <visible-rows class="panel" [rowHeight]="56" [rows]="users()">
        <ng-template let-user>
          <user-row
            bottomTextsSize="smaller"
            [avatar]="user.avatar"
            [boldBottomText]="true"
            [bottomText]="user.username"
            [hideBottomLine]="true"
            [topText]="user.fullName"
          />
        </ng-template>
      </visible-rows>
    </div>
  `,
})
export class SessionUsersComponent {
  readonly users = input.required<readonly SessionPlayer[]>();
}
