/*
 * Shows the tickets of the booking that the route's ids and signature point to, and lets the
 * visitor pay, share and download them. The link is read once, and `booking` loads from it the
 * centre, the tickets and the feature flag that decides whether unpaid codes are hidden. Paying
 * raises `isPaid` and reloads `booking`, and from these two the page derives whether codes are
 * still awaited. Downloading describes the loaded tickets as blocks and hands them to the PDF
 * service. Both paying and downloading need a booking that has already loaded.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { action } from '@app/core/actions/action';
import { ShareSheet } from '@app/core/device/share-sheet';
import { LanguageService } from '@app/core/language/language.service';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { type AppBasicData, ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { PaymentOption } from '@app/models/payment/payment-option';
import type { SessionTicketQRsData } from '@app/models/sessions/session-ticket-qrs-data';
import { TicketHeaderTextPipe } from '@app/pages/activities/session/booked/ticket-header-text.pipe';
import { SessionsService } from '@app/services/activities/sessions.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { type PdfBlock, PdfService } from './pdf.service';
import { QrCodeComponent } from './qr-code.component';
import { TicketsMessageComponent } from './tickets-message.component';

/** Opens nothing: shown in place of a code that is still to be paid. */
const PLACEHOLDER = 'AC_EXAMPLE_example';

interface Booking {
  center: AppBasicData;
  tickets: SessionTicketQRsData;
  /** The centre shows codes only once the booking is paid, and it isn't. */
  isHidden: boolean;
}

/** The tickets of one booking, for whoever has its link. */
@Component({
  selector: 'app-booking-qrs',
  imports: [QrCodeComponent, SharedComponentsModule, TicketHeaderTextPipe, TicketsMessageComponent],
  providers: [TicketHeaderTextPipe],
  templateUrl: './booking-qrs.page.html',
  styleUrl: './booking-qrs.page.css',
})
export class BookingQRsPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly datesService = inject(DatesService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly languageService = inject(LanguageService);
  private readonly payUseCase = inject(PayUseCase);
  private readonly pdfService = inject(PdfService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionsService = inject(SessionsService);
  private readonly shareSheet = inject(ShareSheet);
  private readonly ticketHeaderTextPipe = inject(TicketHeaderTextPipe);
  private readonly translateService = inject(TranslateService);

  /**
   * Taken from the route's snapshot, so it keeps its value for the life of the page; null means
   * that the link is incomplete.
   */
  private readonly link = readLink(inject(ActivatedRoute));
  /**
   * With a null link the params are undefined and nothing is requested, which is why `loadBooking`
   * can rely on the link being there.
   */
  protected readonly booking = load({
    params: () => this.link ?? undefined,
    ask: () => this.languageService.withTexts(() => this.loadBooking()),
  });
  /** From the payment on until the codes are here, nobody is asked to pay again. */
  private readonly isPaid = signal(false);
  /**
   * True after a payment while the reload fails or still reports a debt. With the flag on, a paid
   * booking of 6.5 stays awaited as long as the server answers 6.5, and stops when it answers 0.
   */
  protected readonly isAwaited = computed(
    () => this.isPaid() && (this.booking.hasFailed() || this.booking.value()?.isHidden === true),
  );
  /**
   * Until a booking is there the empty defaults stand in, so the dates service must cope with
   * empty strings. The labels are translation keys, which `describeTicket` translates for the PDF.
   */
  protected readonly facts = computed(() => {
    const { activityName = '', startTimestamp = '', endTimestamp = '' } = this.booking.value()?.tickets ?? {};
    const times = [startTimestamp, endTimestamp].map((time) => this.datesService.getTimeInHoursMinutes(time));
    return [
      { label: 'activity', text: activityName },
      { label: 'date', text: this.datesService.getDateShortMonthYearFormat(startTimestamp) },
      { label: 'time', text: times.join(' - ') },
    ];
  });

  /** Closed before its message came, the payment may have been made all the same: the server knows. */
  protected readonly pay = action(async () => {
    const { idActivityCalendar, idApplication, idUser } = this.link!;
    // The whole amount due is paid at once, so the deposit is 0 and the mode is full. The amount
    // comes from the last load, not from the link.
    const isPaid = await this.payUseCase.standardExecute({
      id: idActivityCalendar,
      totalDueToPay: this.booking.value()!.tickets.totalDueToPay,
      deposit: 0,
      isCourse: false,
      mode: PaymentOption.FULL,
      myIds: { idApplication, idUser, idLanguage: this.languageService.getLanguageFromCacheOrDefault().id },
    });
    // Raised but never lowered: a later attempt that ends unpaid doesn't take back an earlier
    // payment. The reload that follows runs in both cases.
    if (isPaid) this.isPaid.set(true);
    this.booking.reload();
  });

  /**
   * Takes the position of a ticket, counted from 0, or `all` for one document with every ticket.
   */
  protected readonly download = action(async (ticket: number | 'all') => {
    const { ticketQRs, userFullName } = this.booking.value()!.tickets;
    if (ticket === 'all') {
      // Each ticket but the last ends its page. Of two tickets, index 0 breaks (0 < 1) and index 1
      // doesn't (1 < 1 is false), so no blank page follows.
      const content = ticketQRs.flatMap((_, index) => this.describeTicket(index, index < ticketQRs.length - 1));
      await this.pdfService.createPdfAndDownloadIt(`${userFullName} QR's`, { content });
    } else {
      const name = this.ticketHeaderTextPipe.transform(ticket, userFullName);
      await this.pdfService.createPdfAndDownloadIt(`${name} QR`, { content: this.describeTicket(ticket, false) });
    }
  });

  protected readonly PLACEHOLDER = PLACEHOLDER;

  constructor() {
    if (!this.link) this.routingService.goToErrorView();
  }

  protected share(): void {
    // The visitor may close the share sheet.
    this.shareSheet.share(window.location.href).catch(() => undefined);
  }

  /**
   * Asks for all three at once, and a failure of one fails the whole load. A missing centre or
   * missing tickets give null instead of a half-filled booking.
   */
  private async loadBooking(): Promise<Booking | null> {
    const { idActivityCalendar, idApplication, idUser, signature } = this.link!;
    const [center, answer, isHiddenUntilPaid] = await Promise.all([
      firstValueFrom(this.applicationService.getAppBasicData(idApplication)),
      firstValueFrom(this.sessionsService.getSessionTicketQRsData(idApplication, idUser, idActivityCalendar, signature)),
      this.featureFlagsService.isFeatureDone(FeatureFlag.QR_ACCESS_ON_PAYMENT, false),
    ]);
    // Once paid, an error text no longer sends the visitor away: the page stays, and `isAwaited`
    // covers the wait for the codes.
    if (answer?.errorText && !this.isPaid()) {
      this.routingService.goToErrorView(this.translateService.instant('error.7003'), answer.errorText);
    }
    const tickets = answer?.sessionTicketQRsData;
    // Both conditions are needed: with the flag on, 6.5 due hides the codes and 0 due shows them;
    // with the flag off they show whatever is due.
    return center && tickets ? { center, tickets, isHidden: isHiddenUntilPaid && tickets.totalDueToPay !== 0 } : null;
  }

  /**
   * Lays out one ticket: its heading, a row of labels, a row of values, and the code between two
   * rules. Both rows come from the same facts, so their columns have equal widths and each label
   * stands above its value. The page break hangs on the closing rule, the last block, so that
   * nothing of the ticket slips to the next page.
   */
  private describeTicket(index: number, isFollowed: boolean): PdfBlock[] {
    const { ticketQRs, userFullName } = this.booking.value()!.tickets;
    const facts = this.facts().map(({ label, text }) => ({ label: this.translateService.instant(label) as string, text }));
    const rule = { ruleColor: '#e5e5e5' };
    return [
      {
        text: this.ticketHeaderTextPipe.transform(index, userFullName),
        fontSize: 20,
        color: '#21405a',
        bold: true,
        marginBottom: 16,
      },
      { columns: facts.map(({ label }) => ({ text: label, fontSize: 9, color: '#4d667b' })), marginBottom: 3 },
      { columns: facts.map(({ text }) => ({ text, fontSize: 12, color: '#333333', bold: true })), marginBottom: 16 },
      rule,
      { qr: ticketQRs[index]!, marginTop: 16, marginBottom: 16 },
      { ...rule, marginBottom: 16, pageBreak: isFollowed ? 'after' : undefined },
    ];
  }
}

/** Null when something is missing in it. */
function readLink({ snapshot: { paramMap, queryParamMap } }: ActivatedRoute) {
  // A missing parameter becomes 0 and one that isn't a number becomes NaN. Both are falsy, so the
  // check below turns them into null, as it does an id of 0 or an empty signature.
  const [idApplication, idActivityCalendar, idUser] = ['idApplication', 'idActivityCalendar', 'idUser'].map((name) =>
    Number(paramMap.get(name)),
  );
  const signature = queryParamMap.get('signature');
  return idApplication && idActivityCalendar && idUser && signature
    ? { idApplication, idActivityCalendar, idUser, signature }
    : null;
}
