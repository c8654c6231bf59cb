import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ErrorTextService } from '@app/core/api/error-text.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { UsersService } from '@app/services/users/users.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { ReaderErrorButtonTextPipe } from './reader-error-button-text.pipe';
import { ReaderErrorCode } from './reader-error-code';

/** Says why a reader has not let the member in, and leads on where the member can mend it. */
@Component({
  selector: 'reader-error-modal',
  imports: [CustomColorButtonComponent, IonContent, ReaderErrorButtonTextPipe, TranslatePipe],
  template: `
    <ion-content>
      <div class="verdict" role="alert">
        <span class="disc"><i class="fal fa-seal-exclamation" aria-hidden="true"></i></span>
        <p class="oops">{{ 'oops' | translate }}</p>
        <h1>{{ title() }}</h1>
        <p>{{ 'contact_center_and_ask_help' | translate: { application_name: appName() } }}</p>
      </div>
      <div slot="fixed" class="next">
        <custom-color-button
          background="secondary_custom_color"
          width="full"
          [iconClass]="buttonIcon()"
          [text]="error() | buttonText"
          (buttonClick)="goOn()"
        />
      </div>
    </ion-content>
  `,
  styleUrl: './verdict.css',
  styles: `
    .disc {
      background: color-mix(in srgb, var(--color-red) 10%, transparent);
      color: var(--color-red);
    }

    .oops {
      color: var(--color-red);
      font-size: var(--text-lg);
      font-weight: var(--weight-bold);
    }

    h1 {
      color: var(--color-primary);
      font-size: 1.75rem;
      text-wrap: balance;
    }

    .next {
      inset-block-end: 0;
      inset-inline: 0;
      padding: var(--space-4);
      padding-block-end: calc(var(--space-4) + var(--ion-safe-area-bottom, 0px));
    }
  `,
})
export class ReaderErrorModal {
  readonly error = input.required<number>();

  private readonly errorTextService = inject(ErrorTextService);
  private readonly modalElement = inject(IonModalToken);
  private readonly routingService = inject(RoutingService);
  private readonly usersService = inject(UsersService);
  private readonly appData = toSignal(inject(ApplicationService).getApplicationData());
  protected readonly appName = computed(() => this.appData()?.name ?? '');
  protected readonly title = computed(() => this.errorTextService.getErrorText('open_reader_error.', this.error()));
  protected readonly buttonIcon = computed(() => (this.error() === ReaderErrorCode.QR_EXPIRED ? 'fal fa-qrcode' : ''));

  protected async goOn(): Promise<void> {
    await this.modalElement.dismiss();
    if (this.error() === ReaderErrorCode.QR_EXPIRED) void this.usersService.openUserQRModal();
    if (this.error() === ReaderErrorCode.SIGN_DOCUMENTS_PENDING) this.routingService.goToDocuments();
  }
}
