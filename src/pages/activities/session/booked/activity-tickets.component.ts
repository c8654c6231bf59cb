import { afterNextRender, Component, type ElementRef, inject, input, viewChildren } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DeviceFiles } from '@app/core/device/device-files';
import { ShareSheet } from '@app/core/device/share-sheet';
import { DownloadService } from '@app/core/files/download.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { createQrImage } from '@app/pages/bookings/tickets/create-qr-image';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TicketHeaderTextPipe } from './ticket-header-text.pipe';

const SIZE = 160;

/** The codes that a reader at the centre wants to see, one for each person of the booking. */
@Component({
  selector: 'activity-tickets',
  imports: [SharedComponentsModule, TicketHeaderTextPipe],
  template: `
    <div class="details">
      @if (totalDueToPay()) {
        <empty-view iconName="fa-ticket-alt" [text]="'visible_booking_after_pay' | translate" />
      } @else {
        <h2 aria-level="1">{{ 'tickets' | translate }}</h2>
        @for (code of bookingQRs(); track $index) {
          <section class="panel">
            <header>
              <h3>{{ $index | ticketHeaderText: fullName() }}</h3>
              @if (!isWebPlatform) {
                <dashed-button icon="far fa-share-nodes" [label]="'share' | translate" (click)="shareQR(code)" />
              }
              <dashed-button icon="far fa-arrow-down-to-bracket" [label]="'download' | translate" (click)="downloadQR(code)" />
            </header>
            <div #qr class="code" role="img" [attr.aria-label]="'QR: ' + ($index | ticketHeaderText: fullName())"></div>
          </section>
        }
      }
    </div>
  `,
  styles: `
    header {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      padding: var(--space-3) var(--space-4);
      border-block-end: 2px dashed var(--color-border);
    }

    h3 {
      flex: 1;
      min-width: 0;
      color: var(--color-primary);
      font-size: var(--text-md);
      overflow-wrap: break-word;
    }

    .code {
      display: grid;
      place-content: center;
      box-sizing: content-box;
      height: 160px;
      padding-block: var(--space-5);
      background: #ffffff;
    }
  `,
})
export class ActivityTicketsComponent {
  private readonly deviceFiles = inject(DeviceFiles);
  private readonly downloadService = inject(DownloadService);
  private readonly shareSheet = inject(ShareSheet);

  readonly bookingQRs = input<readonly string[]>([]);
  readonly fullName = input('');
  readonly totalDueToPay = input(0);

  private readonly qrs = viewChildren<ElementRef<HTMLElement>>('qr');
  protected readonly isWebPlatform = UtilitiesService.isWebPlatform();

  protected readonly downloadQR = action(async (code: string) => {
    this.downloadService.downloadFileByBlob(await drawPicture(code), 'qr', '.png');
  });

  protected readonly shareQR = action(async (code: string) => {
    const [, base64] = (await DownloadService.blobToBase64(await drawPicture(code))).split(',');
    try {
      await this.shareSheet.share(await this.deviceFiles.saveInCache('qr.png', base64));
    } catch {
      // The member has closed the share sheet.
    }
  });

  constructor() {
    afterNextRender(() => {
      this.qrs().forEach(({ nativeElement }, index) => createQrImage(this.bookingQRs()[index], SIZE).append(nativeElement));
    });
  }
}

/** Twice as large, with the white edge without which no reader finds a code on a dark screen. */
async function drawPicture(code: string): Promise<Blob> {
  return (await createQrImage(code, 2 * SIZE, SIZE / 8).getRawData('png')) as Blob;
}
