import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  type OnInit,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, type FormControl, type FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { DeviceApp } from '@app/core/device/device-app';
import { OVERLAY_BACK_BUTTON_PRIORITY } from '@app/core/overlays/hold-overlays';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, fromEvent, merge, Observable, Subject, takeUntil } from 'rxjs';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';
import { FormNoteTextPipe } from '../pipes/forms/form-note-text.pipe';
import { PasswordIconPipe } from '../pipes/texts/password-icon.pipe';
import { controlState } from './control-state';
import { DecimalInputDirective, isNumber } from './decimal-input.directive';
import { focusField } from './focus-field';
import { FormItemLabelPipe } from './form-item-label.pipe';
import type { FormItemSelectorType } from './form-item-selector-type';
import type { FormItemType } from './form-item-type';
import { LabelPlacementPipe } from './label-placement.pipe';
import type { SelectOption } from './select-option';
import { TouchedWhenClosedDirective } from './touched-when-closed.directive';

/** The keyboard of a phone. */
const INPUT_MODES: Partial<Record<FormItemType, 'decimal' | 'email' | 'tel'>> = {
  number: 'decimal',
  email: 'email',
  phone: 'tel',
};
const ONE_LINE_TEXTS: readonly FormItemType[] = ['text', 'email', 'phone'];

let rowCount = 0;

/** One row of a form: a text, a number, a choice, a long text or files. */
@Component({
  selector: 'form-item',
  imports: [
    CustomColorButtonComponent,
    DecimalInputDirective,
    FormItemLabelPipe,
    FormNoteTextPipe,
    IonInput,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    LabelPlacementPipe,
    NgTemplateOutlet,
    PasswordIconPipe,
    ReactiveFormsModule,
    TouchedWhenClosedDirective,
    TranslatePipe,
  ],
  templateUrl: './form-item.component.html',
  styleUrls: ['./form-row.css', './form-item.component.css'],
})
export class FormItemComponent implements OnInit {
  readonly id = input.required<number | string>();
  readonly label = input.required<string>();
  readonly form = input.required<FormGroup>();
  readonly customFunctionality = input(false);
  readonly selectOptions = input<SelectOption[]>([]);
  readonly type = input<FormItemType>('text');
  readonly endIcon = input('');
  /** What a screen reader says of the end icon. */
  readonly endIconLabel = input<string>();
  readonly removeValueOnCancel = input(false);
  readonly readonly = input(false);
  readonly maxLength = input<number | null>(null);
  readonly selectorType = input<FormItemSelectorType>('modal');
  readonly multipleValues = input(false);
  readonly showAsterisk = input(true);
  /** Repeats under a field that must be filled in that it must. */
  readonly showReminder = input(true);
  /** What the browser may fill in. */
  readonly autocomplete = input<IonInput['autocomplete']>('off');

  readonly itemModified = output<Event>();
  readonly itemClick = output<Event>();
  readonly endIconClick = output<Event>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly deviceApp = inject(DeviceApp);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly input = viewChild.required(IonInput);
  protected readonly labelId = `form-item-${++rowCount}-label`;
  protected readonly noteId = `form-item-${rowCount}-note`;
  protected readonly selectClosed = new Subject<void>();

  protected readonly control = computed(() => this.form().controls[this.id()] as FormControl);
  protected readonly state = controlState(this.control);
  protected readonly files = computed(() => (this.state().value || []) as File[]);
  protected readonly selectOverlay = computed(() => {
    const htmlAttributes = { role: 'dialog', 'aria-label': this.label() };
    if (this.selectorType() === 'popover') return { htmlAttributes };
    const sheet = { breakpoints: [1], initialBreakpoint: 1, handle: false };
    return { htmlAttributes, header: this.label(), backdropDismiss: false, ...sheet };
  });

  protected readonly isPasswordShown = signal(false);
  protected readonly inputType = computed(() => (this.type() === 'password' && !this.isPasswordShown() ? 'password' : 'text'));
  protected readonly inputMode = computed(() => INPUT_MODES[this.type()] ?? 'text');

  constructor() {
    effect((onCleanup) => {
      const control = this.control();
      if (this.type() !== 'number') return;
      control.addValidators(isNumber);
      onCleanup(() => control.removeValidators(isNumber));
    });
  }

  ngOnInit(): void {
    if (ONE_LINE_TEXTS.includes(this.type()) && this.control().hasValidator(Validators.required)) {
      this.control().addValidators(notBlank);
      this.control().updateValueAndValidity({ emitEvent: false });
    }
  }

  focus(): void {
    focusField(this.host.nativeElement);
  }

  /** The browser's own input of a one-line text. */
  getInputElement(): Promise<HTMLInputElement> {
    return this.input().getInputElement();
  }

  protected onFieldClick(event: Event): void {
    event.preventDefault();
    this.itemClick.emit(event);
  }

  /** A read-only field opens something; elsewhere Enter submits the form. */
  protected onEnter(event: Event): void {
    if (this.readonly()) this.onFieldClick(event);
  }

  /** A phone's keyboard leaves a blank behind each word that it suggests. */
  protected trim(): void {
    const { value } = this.control();
    if (this.type() !== 'password' && typeof value === 'string' && value !== value.trim()) this.control().setValue(value.trim());
  }

  protected followSelect(): void {
    if (this.selectorType() !== 'modal') return;
    // A modal that no tap outside closes ignores the Escape key and the back button as well.
    const escape = fromEvent<KeyboardEvent>(document, 'keydown').pipe(filter(({ key }) => key === 'Escape'));
    const backButton = new Observable<void>((subscriber) =>
      this.deviceApp.onBackButton(OVERLAY_BACK_BUTTON_PRIORITY, () => subscriber.next()),
    );
    merge(escape, backButton)
      .pipe(takeUntil(this.selectClosed), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void document.querySelector<HTMLIonModalElement>('ion-modal:has(ion-select-modal)')?.dismiss());
    if (this.removeValueOnCancel()) this.followCancel();
  }

  /** Ionic's select modal emits no `ionCancel`: the tapped button tells a cancel from a choice. */
  private followCancel(): void {
    fromEvent(document, 'click', { capture: true })
      .pipe(
        filter(({ target }) => (target as Element).closest('ion-select-modal ion-toolbar ion-button') !== null),
        takeUntil(this.selectClosed),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => this.control().setValue(''));
  }

  protected addFile(fileInput: HTMLInputElement): void {
    const file = fileInput.files?.[0];
    if (file) this.control().setValue(this.multipleValues() ? [...this.files(), file] : [file]);
    // Lets the member choose the same file again after removing it.
    fileInput.value = '';
  }

  protected removeFile(file: File): void {
    this.control().setValue(this.files().filter((other) => other !== file));
  }
}

/** Refuses a text of blanks only, where one is required. */
export function notBlank({ value }: AbstractControl): { required: true } | null {
  return typeof value === 'string' && value.trim() === '' ? { required: true } : null;
}
