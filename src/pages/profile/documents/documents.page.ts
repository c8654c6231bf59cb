import { Component, computed, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DocumentService } from '@app/services/documents/documents.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { DocumentRowComponent } from './document-row.component';

/** The member's documents at the centre: those to accept or sign, and those that are done. */
@Component({
  selector: 'app-documents',
  imports: [DocumentRowComponent, SharedComponentsModule],
  templateUrl: './documents.page.html',
  styleUrls: ['../sections.css', './documents.page.css'],
})
export class DocumentsPage {
  private readonly documentService = inject(DocumentService);
  private readonly routingService = inject(RoutingService);

  protected readonly documents = load({ ask: () => this.documentService.getUserDocuments() });
  protected readonly pendingDocuments = computed(() => (this.documents.value() ?? []).filter(({ isPending }) => isPending));
  protected readonly userDocuments = computed(() => (this.documents.value() ?? []).filter(({ isPending }) => !isPending));
  /** Some documents have no text of the centre that could be agreed to here. */
  protected readonly idsToAgree = computed(() =>
    this.pendingDocuments()
      .map(({ idDocument }) => idDocument)
      .filter(Boolean),
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('Documents');
  }

  protected goToSignOrAcceptDocuments(): void {
    this.routingService.goToSelectedDocument(this.idsToAgree());
  }
}
