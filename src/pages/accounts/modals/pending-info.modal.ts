import { Component, inject, input } from '@angular/core';
import { action } from '@app/core/actions/action';
import type { ApiParams } from '@app/core/api/request-encoding';
import { ChangeService } from '@app/core/loading/change.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DONE } from '@app/models/common/use-case-result';
import type { CustomField } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomColorIconButtonComponent } from '@app/shared/components/buttons/custom-color-icon-button.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { CustomFormComponent } from '@app/shared/forms/custom-form.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';

/** Asks for the member's data that the centre requires. Closes with true once they are saved. */
@Component({
  selector: 'pending-info-modal',
  imports: [
    CustomColorButtonComponent,
    CustomColorIconButtonComponent,
    CustomFormComponent,
    IonContent,
    ModalHeaderComponent,
    TranslatePipe,
  ],
  templateUrl: './pending-info.modal.html',
  styleUrl: './account-modal.css',
})
export class PendingInfoModal {
  readonly fields = input.required<CustomField[]>();

  private readonly changeService = inject(ChangeService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly usersService = inject(UsersService);

  protected readonly modalElement = inject(IonModalToken);

  /** What is still missing. */
  private readonly missing = () => {
    const { idApplication, idUser } = this.loggedSessionService.getMyIds();
    return this.usersService.getRequiredFields(idApplication, idUser).pipe(map((fields) => fields || null));
  };

  protected submitForm(): void {
    CustomFormComponent.pendingInfoSubject.next();
  }

  protected readonly save = action(async (values: Record<string, unknown>) => {
    const result = await this.changeService.run({
      request: () => this.usersService.editUser(values as ApiParams),
      look: this.missing,
      found: (now) => (this.fields().some(({ idField }) => now.some((field) => field.idField === idField)) ? null : DONE),
    });
    if (this.changeService.tell(result)) await this.modalElement.dismiss(true);
  });
}
