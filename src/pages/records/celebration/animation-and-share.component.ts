/*
 * Swaps a video for projected content once the video reports its end, and on a device turns that
 * card into a PNG file for the share sheet. The signal showResultInfo decides which of the two the
 * template holds; it goes from false to true and is not set back. A share has a fixed order:
 * finish the card, draw it, save the picture in the cache, open the sheet with its address.
 */
import { ChangeDetectorRef, Component, type ElementRef, inject, input, signal, viewChild } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DeviceFiles } from '@app/core/device/device-files';
import { ShareSheet } from '@app/core/device/share-sheet';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { CustomVideoComponent } from './custom-video.component';

/** A card that plays a video and then shows what its host puts inside. On a device it can be shared as a picture. */
@Component({
  selector: 'animation-and-share',
  imports: [CustomVideoComponent, SharedComponentsModule],
  template: `
    <div #card class="card">
      @if (showResultInfo()) {
        <div class="content" [class.fades]="fades()"><ng-content /></div>
      } @else {
        <custom-video [videoUrl]="videoUrl()" (videoEnded)="showResultInfo.set(true)" />
      }
    </div>
    @if (!isWebPlatform) {
      <custom-color-button
        background="transparent"
        iconClass="far fa-share-nodes"
        iconAlignment="right"
        [text]="'share' | translate"
        [disabled]="shareResult.isRunning()"
        (buttonClick)="shareResult()"
      >
        @if (shareResult.isRunning()) {
          <custom-spinner class="busy" />
        }
      </custom-color-button>
    }
  `,
  styleUrl: './animation-and-share.component.css',
})
export class AnimationAndShareComponent {
  private readonly changeDetectorRef = inject(ChangeDetectorRef);
  private readonly deviceFiles = inject(DeviceFiles);
  private readonly shareSheet = inject(ShareSheet);
  private readonly toasterService = inject(ToasterService);

  readonly videoUrl = input('');

  private readonly card = viewChild.required<ElementRef<HTMLElement>>('card');

  protected readonly isWebPlatform = UtilitiesService.isWebPlatform();
  protected readonly showResultInfo = signal(false);
  protected readonly fades = signal(true);

  protected readonly shareResult = action(async () => {
    // The picture holds the finished card.
    this.fades.set(false);
    // A share can start while the video still plays, so the content has to take its place first.
    this.showResultInfo.set(true);
    // Renders both signals now; otherwise the card would be drawn with the video or the fading
    // class still in it.
    this.changeDetectorRef.detectChanges();
    try {
      // The drawing is awaited before saveInCache is called, so a failed drawing writes nothing
      // and ends in the error message.
      const address = await this.deviceFiles.saveInCache('PR.png', await this.drawCard());
      // Rejects when the member closes the share sheet.
      this.shareSheet.share(address).catch(() => undefined);
    } catch {
      this.toasterService.showErrorMessage();
    }
  });

  /** A PNG in base64, twice as large as on the screen. */
  private async drawCard(): Promise<string> {
    const { toPng } = await import('html-to-image');
    // The library applies these to its copy of the card, so the one on the screen keeps its look.
    const style = { borderRadius: '0', boxShadow: 'none' };
    // toPng gives a data URL, data:image/png;base64 and a comma before the content; the part
    // behind the comma is the bare base64.
    return (await toPng(this.card().nativeElement, { pixelRatio: 2, style })).split(',')[1];
  }
}
