import {
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import SignaturePad from 'signature_pad';
import { ToasterService } from '@app/core/feedback/toaster.service';
import type { SignatureCanvasSize, SignatureType } from './signature-options';

const EMPTY_IMAGE = 'data:,';
const HINT_FONT = '11px Raleway-Regular, sans-serif';
const NAME_FONT = '25px MV-Boli, serif';
const NAME_MARGIN = 8;

/** A canvas does not wait for a font. Without it the next one in the list is drawn. */
async function loadFont(font: string): Promise<void> {
  await document.fonts?.load(font).catch(() => undefined);
}

/** A signature, drawn or typed, as a PNG picture in a data address; the empty text while there is none. */
@Component({
  selector: 'signature-component',
  imports: [IonLabel, IonSegment, IonSegmentButton, TranslatePipe],
  templateUrl: './signature.component.html',
  styleUrls: ['../components/controls/custom-segment.component.css', './signature.component.css'],
})
export class SignatureComponent {
  readonly canvasSize = input<SignatureCanvasSize>('normal');

  readonly signatureValue = output<string>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly signCanvas = viewChild<ElementRef<HTMLCanvasElement>>('signCanvas');
  private readonly inputCanvas = viewChild<ElementRef<HTMLCanvasElement>>('inputCanvas');
  private pad: SignaturePad | null = null;
  private isSigning = false;

  protected readonly ways = [
    { type: 'draw', icon: 'far fa-signature', text: 'draw_signature' },
    { type: 'write', icon: 'far fa-keyboard', text: 'write' },
  ];
  protected readonly selectedSignature = signal<SignatureType>('draw');
  protected readonly inputText = signal('');
  protected readonly height = computed(() => (this.canvasSize() === 'big' ? 300 : 100));

  constructor() {
    void loadFont(NAME_FONT);
    effect((onCleanup) => {
      const canvas = this.signCanvas()?.nativeElement;
      if (!canvas || typeof ResizeObserver === 'undefined') return;
      // Reports the canvas once it is laid out, and again when the device is turned.
      const observer = new ResizeObserver(() => this.fitCanvas(canvas));
      observer.observe(canvas);
      onCleanup(() => {
        observer.disconnect();
        this.pad?.off();
        this.pad = null;
      });
    });
  }

  protected selectSignature(type: unknown): void {
    if (type === this.selectedSignature() || (type !== 'draw' && type !== 'write')) return;
    this.selectedSignature.set(type);
    this.resetSignatureValue();
  }

  /** The first stroke clears the hint; later ones add to the signature. */
  protected startStroke(): void {
    if (this.isSigning) return;
    this.signatureValue.emit('');
    this.pad?.clear();
    this.isSigning = true;
  }

  protected clearCanvas(): void {
    this.signatureValue.emit('');
    this.pad?.clear();
    void this.drawText();
  }

  protected async inputTextToImageValue(name: string): Promise<void> {
    this.inputText.set(name);
    if (!name.trim()) {
      this.signatureValue.emit('');
      return;
    }
    await loadFont(NAME_FONT);
    const canvas = this.inputCanvas()?.nativeElement;
    if (!canvas || this.destroyRef.destroyed || this.inputText() !== name) return;
    canvas.width = canvas.offsetWidth;
    canvas.height = canvas.offsetHeight;
    const context = canvas.getContext('2d')!;
    Object.assign(context, { font: NAME_FONT, fillStyle: '#000000', textBaseline: 'middle', textAlign: 'center' });
    context.fillText(name.trim(), canvas.width / 2, canvas.height / 2, canvas.width - 2 * NAME_MARGIN);
    this.emitImage(canvas.toDataURL('image/png'));
  }

  protected resetSignatureValue(): void {
    this.pad?.clear();
    this.inputText.set('');
    this.signatureValue.emit('');
  }

  private emitImage(image: string): void {
    if (image !== EMPTY_IMAGE) {
      this.signatureValue.emit(image);
      return;
    }
    this.resetSignatureValue();
    this.toasterService.showDefaultErrorMessage();
  }

  /** Its pixels follow its size on the screen. Strokes are kept. */
  private fitCanvas(canvas: HTMLCanvasElement): void {
    const context = canvas.getContext('2d');
    if (!context || !canvas.offsetWidth) return;
    const ratio = Math.max(window.devicePixelRatio || 1, 1);
    canvas.width = canvas.offsetWidth * ratio;
    canvas.height = this.height() * ratio;
    context.scale(ratio, ratio);
    if (this.pad && !this.pad.isEmpty()) {
      this.pad.redraw();
      return;
    }
    if (!this.pad) {
      this.pad = new SignaturePad(canvas);
      this.pad.addEventListener('endStroke', () => this.emitImage(canvas.toDataURL('image/png')));
    }
    void this.drawText();
  }

  /** The hint is paint: the pad still counts as empty. */
  private async drawText(): Promise<void> {
    this.isSigning = false;
    await loadFont(HINT_FONT);
    const context = this.signCanvas()?.nativeElement.getContext('2d');
    if (!context || !this.pad || this.isSigning) return;
    this.pad.clear();
    Object.assign(context, { font: HINT_FONT, fillStyle: '#21405a' });
    context.fillText(this.translateService.instant('sign_here'), 10, 20);
  }
}
