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
import { injectOverlaidStep } from './overlaid-step';

/** What the centre must know of the member before the app can be used. Closes with true once it is saved. */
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

  private readonly runOverlaid = injectOverlaidStep();
  private readonly usersService = inject(UsersService);

  protected readonly modalElement = inject(IonModalToken);

  protected submitForm(): void {
    CustomFormComponent.pendingInfoSubject.next();
  }

  protected async save(values: Record<string, unknown>): Promise<void> {
    const isSaved = await this.runOverlaid(() => firstValueFrom(this.usersService.editUser(values as ApiParams)));
    if (isSaved) await this.modalElement.dismiss(true);
  }
}
