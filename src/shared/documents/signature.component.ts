import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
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

const LAYOUT_TIME = 200;
const EMPTY_IMAGE = 'data:,';
const HINT_FONT = '11px Raleway-Regular, sans-serif';
const NAME_FONT = '25px MV-Boli, serif';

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

  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly signCanvas = viewChild<ElementRef<HTMLCanvasElement>>('signCanvas');
  private readonly inputCanvas = viewChild<ElementRef<HTMLCanvasElement>>('inputCanvas');
  private pad: SignaturePad | null = null;
  private isSigning = false;
  private layoutTimer?: ReturnType<typeof setTimeout>;

  protected readonly ways = [
    { type: 'draw', icon: 'far fa-signature', text: 'draw_signature' },
    { type: 'write', icon: 'far fa-keyboard', text: 'write' },
  ];
  protected readonly selectedSignature = signal<SignatureType>('draw');
  protected readonly inputText = signal('');
  protected readonly height = computed(() => (this.canvasSize() === 'big' ? 300 : 100));

  constructor() {
    afterNextRender(() => {
      this.initCanvas();
      void document.fonts?.load(NAME_FONT);
    });
    inject(DestroyRef).onDestroy(() => {
      clearTimeout(this.layoutTimer);
      this.pad?.off();
    });
  }

  protected selectSignature(type: unknown): void {
    if (type === this.selectedSignature() || (type !== 'draw' && type !== 'write')) return;
    this.selectedSignature.set(type);
    if (type === 'draw') {
      this.initCanvas();
      this.signatureValue.emit('');
    } else {
      this.resetSignatureValue();
    }
  }

  /** The first stroke clears the hint; later ones add to the signature. */
  protected startStroke(): void {
    if (this.isSigning) return;
    this.signatureValue.emit('');
    this.pad?.clear();
    this.isSigning = true;
  }

  private checkSignature(): void {
    if (!this.pad || this.pad.isEmpty()) return;
    const image = this.pad.toDataURL('image/png');
    if (image !== EMPTY_IMAGE) {
      this.signatureValue.emit(image);
      return;
    }
    this.resetSignatureValue();
    this.toasterService.showDefaultErrorMessage();
  }

  protected clearCanvas(): void {
    this.signatureValue.emit('');
    this.pad?.clear();
    this.drawText();
  }

  protected inputTextToImageValue(name: string): void {
    this.inputText.set(name);
    const canvas = this.inputCanvas()?.nativeElement;
    if (!name || !canvas) {
      this.signatureValue.emit('');
      return;
    }
    canvas.width = canvas.offsetWidth;
    canvas.height = canvas.offsetHeight;
    const context = canvas.getContext('2d')!;
    Object.assign(context, { font: NAME_FONT, fillStyle: '#000000', textBaseline: 'middle', textAlign: 'center' });
    context.fillText(name, canvas.width / 2, canvas.height / 2);
    this.signatureValue.emit(canvas.toDataURL('image/png'));
  }

  protected resetSignatureValue(): void {
    this.pad?.clear();
    this.inputText.set('');
    this.signatureValue.emit('');
  }

  private initCanvas(): void {
    this.pad?.off();
    this.pad = null;
    this.layoutTimer = setTimeout(() => {
      const canvas = this.signCanvas()?.nativeElement;
      const context = canvas?.getContext('2d');
      if (!canvas || !context) return;
      const ratio = Math.max(window.devicePixelRatio || 1, 1);
      canvas.width = canvas.offsetWidth * ratio;
      canvas.height = this.height() * ratio;
      context.scale(ratio, ratio);
      this.pad = new SignaturePad(canvas);
      this.pad.addEventListener('endStroke', () => this.checkSignature());
      this.drawText();
    }, LAYOUT_TIME);
  }

  private drawText(): void {
    const context = this.signCanvas()?.nativeElement.getContext('2d');
    if (!context) return;
    Object.assign(context, { font: HINT_FONT, fillStyle: '#21405a' });
    context.fillText(this.translateService.instant('sign_here'), 10, 20);
    this.isSigning = false;
  }
}
