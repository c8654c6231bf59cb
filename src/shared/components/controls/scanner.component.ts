import { Component, inject, type OnDestroy } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ScannerService } from '@app/core/device/scanner.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { CustomColorButtonComponent } from '../buttons/custom-color-button.component';

/** Lies over the camera's picture while it looks for a code. Whoever leaves the page stops the camera. */
@Component({
  selector: 'scanner',
  imports: [CustomColorButtonComponent, TranslatePipe],
  template: `
    <div class="frame"></div>
    <custom-color-button background="white" [text]="'cancel' | translate" (buttonClick)="stop()" />
  `,
  styleUrl: './scanner.component.css',
})
export class ScannerComponent implements OnDestroy {
  private readonly scannerService = inject(ScannerService);

  constructor() {
    // A page that another one covers is not destroyed.
    pageIsShown({ onLeave: () => this.stop() });
  }

  ngOnDestroy(): void {
    this.stop();
  }

  protected stop(): void {
    void this.scannerService.stopScan();
  }
}
