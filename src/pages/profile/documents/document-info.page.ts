/*
 * Hosts the document view and passes it what the page state holds. The view reports back twice:
 * with the text for the header, and with its outcome, on which the page goes back. The loop over a
 * single state is there for its tracking: another state object destroys the view and builds a new
 * one.
 */
import { Component, signal } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { CustomHeaderComponent } from '@app/shared/components/headers/custom-header.component';
import { DocumentInfoComponent } from '@app/shared/documents/document-info.component';
import { IonContent } from '@ionic/angular/ion-content';

/** Documents to read, or to accept and sign. */
@Component({
  selector: 'app-document-info',
  imports: [CustomHeaderComponent, DocumentInfoComponent, IonContent],
  template: `
    <custom-header [titleText]="headerText()" />
    <ion-content [scrollY]="false">
      <!-- Other documents begin anew, without the signature that was given for the former ones. -->
      @for (opened of [state()]; track opened) {
        @if (opened) {
          <document-info
            [idDocuments]="opened.idDocuments"
            [isDocumentReadOnly]="opened.isDocumentReadOnly"
            [isUserDocument]="opened.isUserDocument"
            (documentsSuccess)="leave($event)"
            (headerText)="headerText.set($event)"
          />
        }
      }
    </ion-content>
  `,
  styles: `
    @media (min-width: 1024px) {
      :host {
        --column-width: 64rem;
      }
    }
  `,
})
export class DocumentInfoPage {
  private readonly goBack = goBackIfShown();

  /**
   * These three names are what the code that navigates here has to hand over; without a state no
   * document view is created.
   */
  protected readonly state = pageState('idDocuments', 'isDocumentReadOnly', 'isUserDocument');
  /**
   * Empty until the document view sends its title. It belongs to the page, so it outlives a change
   * of documents until the new view sends another.
   */
  protected readonly headerText = signal('');

  constructor() {
    GoogleAnalyticsService.trackRoute('Document details');
  }

  /**
   * After an outcome of false the page stays open, with the documents still in view.
   */
  protected leave(success: boolean): void {
    if (success) void this.goBack();
  }
}
