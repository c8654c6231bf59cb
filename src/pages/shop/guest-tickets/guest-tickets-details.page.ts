import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { action } from '@app/core/actions/action';
import { ShareSheet } from '@app/core/device/share-sheet';
import { LanguageService } from '@app/core/language/language.service';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { type AppBasicData, ApplicationService } from '@app/core/session/application.service';
import type { BoughtGuestTicket } from '@app/models/guest-tickets/guest-ticket';
import { type PdfBlock, PdfService } from '@app/pages/bookings/tickets/pdf.service';
import { QrCodeComponent } from '@app/pages/bookings/tickets/qr-code.component';
import { TicketsMessageComponent } from '@app/pages/bookings/tickets/tickets-message.component';
import { GuestTicketsService } from '@app/services/guest-tickets/guest-tickets.service';
import { HoursTextPipe } from '@app/shared/pipes/dates/hours-text.pipe';
import { ItemDateToExpirationPipe } from '@app/shared/pipes/dates/item-date-to-expiration.pipe';
import { ValidSinceTextPipe } from '@app/shared/pipes/dates/valid-since-text.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddGuestTicketsCase } from '@app/use-cases/shop/add-guest-tickets.case';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { GuestTicketDatesRowComponent } from './guest-ticket-dates-row.component';

interface Purchase {
  /** Null when it could not be read; the tickets count all the same. */
  center?: AppBasicData | null;
  tickets: BoughtGuestTicket[];
}

/** The tickets that a guest bought, for whoever has their link. */
@Component({
  selector: 'app-guest-tickets-details',
  imports: [GuestTicketDatesRowComponent, QrCodeComponent, SharedComponentsModule, TicketsMessageComponent],
  templateUrl: './guest-tickets-details.page.html',
  styleUrls: ['../../bookings/tickets/booking-qrs.page.css', './guest-tickets-details.page.css'],
})
export class GuestTicketsDetailsPage {
  private readonly addGuestTicketsCase = inject(AddGuestTicketsCase);
  private readonly applicationService = inject(ApplicationService);
  private readonly guestTicketsService = inject(GuestTicketsService);
  private readonly hoursTextPipe = inject(HoursTextPipe);
  private readonly itemToDateExpirePipe = inject(ItemDateToExpirationPipe);
  private readonly languageService = inject(LanguageService);
  private readonly pdfService = inject(PdfService);
  private readonly routingService = inject(RoutingService);
  private readonly shareSheet = inject(ShareSheet);
  private readonly translateService = inject(TranslateService);
  private readonly validSinceTextPipe = inject(ValidSinceTextPipe);

  private readonly link = readLink(inject(ActivatedRoute));
  protected readonly purchase = load({
    params: () => this.link ?? undefined,
    ask: () => this.languageService.withTexts(() => this.loadPurchase()),
  });

  protected readonly downloadTicket = action((ticket: BoughtGuestTicket) =>
    this.pdfService.createPdfAndDownloadIt(`${ticket.name} #${ticket.id}`, { content: this.buildTicketPdfContent(ticket) }),
  );

  protected readonly downloadAllTickets = action(async () => {
    const { tickets } = this.purchase.value()!;
    const content = tickets.flatMap((ticket) => this.buildTicketPdfContent(ticket, ticket !== tickets.at(-1)));
    await this.pdfService.createPdfAndDownloadIt(`${this.translateService.instant('tickets')} #${this.link!.idGuest}`, {
      content,
    });
  });

  constructor() {
    if (!this.link) this.routingService.goToErrorView();
  }

  protected shareTickets(): void {
    // The visitor may close the share sheet.
    this.shareSheet.share(window.location.href).catch(() => undefined);
  }

  /** Without an answer the address stays: it is the guest's only way to the tickets. */
  private async loadPurchase(): Promise<Purchase | null> {
    const { idApplication, idGuest, signature } = this.link!;
    const [center, tickets] = await Promise.all([
      firstValueFrom(this.applicationService.getAppBasicData(idApplication)),
      firstValueFrom(this.guestTicketsService.getBoughtGuestTickets(idGuest, idApplication, signature)),
    ]);
    if (tickets?.length === 0) this.routingService.goToErrorView(null, this.translateService.instant('error.4'));
    // Until now the page that sells them offers them.
    if (tickets?.length) this.addGuestTicketsCase.forget({ idGuest });
    return tickets?.length ? { center, tickets } : null;
  }

  protected describeCenter(): string {
    const { name = '', email = '' } = this.purchase.value()!.center ?? {};
    return [name, email].filter(Boolean).join(' - ');
  }

  private buildTicketPdfContent(ticket: BoughtGuestTicket, isFollowed = false): PdfBlock[] {
    const facts = [
      ['valid_since', this.validSinceTextPipe.transform(ticket.validSince)],
      ['valid_until', this.itemToDateExpirePipe.transform(ticket.validUntil)],
      ...(ticket.durationHours === null ? [] : [['timeLimitInsideCenter', this.hoursTextPipe.transform(ticket.durationHours)]]),
    ];
    const labels = facts.map(([key]) => ({ text: this.translateService.instant(key!), fontSize: 9, color: '#4d667b' }));
    const values = facts.map(([, text]) => ({ text: text!, fontSize: 12, color: '#333333', bold: true }));
    const rule = { ruleColor: '#e5e5e5' };
    const note = { fontSize: 10, color: '#21405a' };
    return [
      { text: ticket.name, fontSize: 20, color: '#21405a', bold: true, marginBottom: 16 },
      { columns: labels, marginBottom: 3 },
      { columns: values, marginBottom: 16 },
      rule,
      { qr: ticket.qrCode, marginTop: 16, marginBottom: 16 },
      { text: ticket.qrCode, fontSize: 12, color: '#1e1e1e', isCentered: true, marginBottom: 16 },
      { ...rule, marginBottom: 16 },
      {
        table: [
          { ...note, text: this.pdfService.convertHtmlToPlainText(ticket.extraInfo) },
          { ...note, text: this.describeCenter(), isCentered: true },
        ],
        ground: '#d3d9de',
        pageBreak: isFollowed ? 'after' : undefined,
      },
    ];
  }
}

/** Null when something is missing in it. */
function readLink({ snapshot: { paramMap, queryParamMap } }: ActivatedRoute) {
  const [idApplication, idGuest] = ['idApplication', 'idGuest'].map((name) => Number(paramMap.get(name)));
  const signature = queryParamMap.get('signature');
  return idApplication && idGuest && signature ? { idApplication, idGuest, signature } : null;
}
