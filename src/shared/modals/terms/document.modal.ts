import { Component, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { CustomHeaderComponent } from '../../components/headers/custom-header.component';
import { ModalHeaderComponent } from '../../components/headers/modal-header.component';
import { DocumentInfoComponent } from '../../documents/document-info.component';

/** Documents of the centre in a modal. Closes with true once all are accepted or signed: what failed can be tried again. */
@Component({
  selector: 'document-modal',
  imports: [
    CustomColorButtonComponent,
    CustomHeaderComponent,
    DocumentInfoComponent,
    IonContent,
    ModalHeaderComponent,
    TranslatePipe,
  ],
  template: `
    @if (isMembershipDocument()) {
      <custom-header
        [backButtonCustomFunctionality]="true"
        [titleText]="headerText()"
        (backButtonClick)="modalElement.dismiss(false)"
      />
    } @else if (isWebDocument()) {
      <modal-header [closingValue]="false" />
    }
    <ion-content [class.white]="isWebDocument() && isWebPlatform">
      <div class="document">
        @if (!isMembershipDocument() && !isWebDocument()) {
          <h1>{{ headerText() }}</h1>
        }
        <document-info
          [idDocuments]="idDocuments()"
          [isDocumentReadOnly]="isWebDocument()"
          [isMembershipDocument]="isMembershipDocument()"
          [isUserDocument]="false"
          (documentsSuccess)="$event && modalElement.dismiss(true)"
          (headerText)="headerText.set($event)"
        />
        @if (!isMembershipDocument() && !isWebDocument() && headerText()) {
          <div class="exit">
            <custom-color-button
              background="transparent"
              height="small"
              [text]="'exit_without_signing' | translate"
              (buttonClick)="modalElement.dismiss(false)"
            />
          </div>
        }
      </div>
    </ion-content>
  `,
  styleUrl: './document.modal.css',
})
export class DocumentModal {
  readonly idDocuments = input<number[]>([]);
  readonly isMembershipDocument = input(false);
  /** Read only. */
  readonly isWebDocument = input(false);

  protected readonly modalElement = inject(IonModalToken);
  protected readonly headerText = signal('');
  protected readonly isWebPlatform = UtilitiesService.isWebPlatform();
}
