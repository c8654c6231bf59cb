/*
 * Shows the heading of the ticket page with one of two sets of controls. A text for the
 * alternative button replaces the sharing and downloading buttons with that single button. Clicks
 * are passed on as outputs for the parent to act on, except copying the address, which is done
 * here.
 */
import { Component, inject, input, output } from '@angular/core';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { DashedButtonComponent } from '@app/shared/components/sheets/dashed-button.component';
import { TranslatePipe } from '@ngx-translate/core';

/** The head of a public ticket page: what to do with the tickets, or the one step that is still missing. */
@Component({
  selector: 'tickets-message',
  imports: [CustomColorButtonComponent, DashedButtonComponent, TranslatePipe],
  template: `
    <h1>{{ 'hereAreYourTickets' | translate }}</h1>
    <p>{{ subtitle() || ('downloadOrSendToCompanions' | translate) }}</p>
    @if (alternativeButtonText()) {
      <custom-color-button
        background="secondary_custom_color"
        iconAlignment="right"
        iconClass="fal fa-chevron-right"
        width="full"
        [text]="alternativeButtonText()"
        (buttonClick)="buttonClick.emit()"
      />
    } @else {
      <div class="buttons">
        @if (isDesktopPlatform) {
          <dashed-button icon="far fa-copy" [text]="'copyUrl' | translate" (click)="copyUrl()" />
        } @else {
          <dashed-button icon="far fa-share-nodes" [text]="'sendAll' | translate" (click)="shareTickets.emit()" />
        }
        <dashed-button
          icon="far fa-arrow-down-to-bracket"
          [text]="'downloadAll' | translate"
          (click)="downloadAllTickets.emit()"
        />
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    h1 {
      color: var(--color-accent);
      font-size: 1.75rem;
      line-height: var(--line-tight);
      text-wrap: balance;
    }

    p {
      color: var(--color-text-muted);
    }

    .buttons {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 6rlh), 1fr));
      gap: var(--space-3);
    }
  `,
})
export class TicketsMessageComponent {
  private readonly toasterService = inject(ToasterService);

  readonly subtitle = input('');
  /**
   * Empty by default, which selects the ordinary buttons; any other text selects the single one,
   * and then sharing, copying and downloading can't be reached from here.
   */
  readonly alternativeButtonText = input('');

  /**
   * None of the outputs carries a value: the parent already knows which tickets are meant.
   */
  readonly shareTickets = output();
  readonly downloadAllTickets = output();
  readonly buttonClick = output();

  /**
   * Asked once at creation. It decides between copying the address on a desktop and the share
   * button elsewhere.
   */
  protected readonly isDesktopPlatform = inject(UtilitiesService).isDesktopPlatform();

  /**
   * The browser may refuse the clipboard, for instance without permission or outside a secure
   * context. The refusal rejects the promise and ends in an error message, so the confirmation
   * appears only after a copy that worked.
   */
  protected async copyUrl(): Promise<void> {
    try {
      await navigator.clipboard.writeText(window.location.href);
      this.toasterService.showInfoMessage('linkCopied');
    } catch {
      this.toasterService.showErrorMessage();
    }
  }
}
