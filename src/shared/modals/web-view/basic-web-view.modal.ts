import { Component, computed, inject, input, linkedSignal, type OnDestroy, type OnInit, signal } from '@angular/core';
import type { SafeHtml, SafeResourceUrl } from '@angular/platform-browser';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { TranslatePipe } from '@ngx-translate/core';
import { fromEvent, Subscription } from 'rxjs';
import { DeviceScreen } from '@app/core/device/device-screen';
import { CountdownService } from '@app/core/time/countdown.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { environment } from '@app/environments/environment';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CustomSpinnerComponent } from '../../components/controls/custom-spinner.component';
import { ModalHeaderComponent } from '../../components/headers/modal-header.component';
import { GetHoursMinutesSecondsPipe } from '../../pipes/dates/get-hours-minutes-seconds.pipe';
import { onCloseRequest } from '../on-close-request';
import { ProgressBarPipe } from './progress-bar.pipe';
import { type BrightnessRequest, countdownValueSubject, type WebViewResult } from './web-view-result';

const FULL_BRIGHTNESS = 1;

/**
 * A page of the centre's site inside the app: every online payment, receipts, tickets. Only a message from the site
 * itself makes it a success; the result is handed over when the modal closes.
 */
@Component({
  selector: 'basic-web-view-modal',
  imports: [
    CustomSpinnerComponent,
    GetHoursMinutesSecondsPipe,
    IonContent,
    IonProgressBar,
    ModalHeaderComponent,
    ProgressBarPipe,
    TranslatePipe,
  ],
  templateUrl: './basic-web-view.modal.html',
  styleUrl: './basic-web-view.modal.css',
  host: { '[class.web__page]': '!webViewHtml()' },
})
export class BasicWebViewModal implements OnInit, OnDestroy {
  static readonly countdownValueSubject = countdownValueSubject;

  readonly titleKey = input('');
  readonly webViewUrl = input<SafeResourceUrl | null>(null);
  readonly webViewHtml = input<SafeHtml | null>(null);
  /** The `message` of the window message that means success. */
  readonly awaitedIframeMessage = input('');
  readonly awaitedIframeMessageFunction = input<() => void>();
  readonly countdown = input(Number.NaN);
  readonly countdownMaxSeconds = input(Number.NaN);
  readonly brightness = input<BrightnessRequest>({ changeBrightness: false, currentBrightness: 1 });

  private readonly countdownService = inject(CountdownService);
  private readonly deviceScreen = inject(DeviceScreen);
  private readonly modalElement = inject(IonModalToken, { optional: true });
  private readonly subscriptions = new Subscription();

  protected readonly awaitedIframeMessageData = signal<WebViewResult>({ success: ResponseStatus.PROCESS_CANCELLED, data: {} });
  protected readonly secondsLeft = linkedSignal(this.countdown);
  protected readonly isPageLoaded = signal(false);
  protected readonly showSpinner = computed(() => this.webViewUrl() !== null && !this.isPageLoaded());

  constructor() {
    this.subscriptions.add(fromEvent<MessageEvent>(window, 'message').subscribe((message) => this.onMessage(message)));
    onCloseRequest(() => this.close());
  }

  ngOnInit(): void {
    if (this.changesBrightness()) void this.deviceScreen.setBrightness(FULL_BRIGHTNESS);
    if (this.countdown()) {
      this.subscriptions.add(this.countdownService.startCountdown(this.countdown()).subscribe((seconds) => this.onTick(seconds)));
    }
  }

  ngOnDestroy(): void {
    if (this.changesBrightness()) void this.deviceScreen.setBrightness(this.brightness().currentBrightness);
    this.subscriptions.unsubscribe();
    countdownValueSubject.next(this.secondsLeft());
  }

  /** An iframe without an address emits `load` too. */
  protected onFrameLoad(frame: HTMLIFrameElement): void {
    if (frame.src) this.isPageLoaded.set(true);
  }

  private onMessage({ origin, data }: MessageEvent): void {
    if (origin !== new URL(environment.baseUrl).origin || data?.message !== this.awaitedIframeMessage()) return;
    this.awaitedIframeMessageData.set({ success: ResponseStatus.SUCCESS, data });
    this.awaitedIframeMessageFunction()?.();
  }

  private onTick(seconds: number | null): void {
    if (seconds === null) return;
    this.secondsLeft.set(seconds);
    if (seconds === 0) this.close();
  }

  private changesBrightness(): boolean {
    return this.brightness().changeBrightness && !UtilitiesService.isWebPlatform();
  }

  private close(): void {
    void this.modalElement?.dismiss(this.awaitedIframeMessageData());
  }
}
