import { Component, inject, input } from '@angular/core';
import type { ApiParams } from '@app/core/api/request-encoding';
import type { CustomField } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomColorIconButtonComponent } from '@app/shared/components/buttons/custom-color-icon-button.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { CustomFormComponent } from '@app/shared/forms/custom-form.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { actionWithLoader } from './modal-actions';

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

  private readonly usersService = inject(UsersService);

  protected readonly modalElement = inject(IonModalToken);

  private readonly editUser = actionWithLoader((values: ApiParams) => firstValueFrom(this.usersService.editUser(values)));

  protected submitForm(): void {
    CustomFormComponent.pendingInfoSubject.next();
  }

  protected async save(values: Record<string, unknown>): Promise<void> {
    if (await this.editUser(values as ApiParams)) await this.modalElement.dismiss(true);
  }
}
