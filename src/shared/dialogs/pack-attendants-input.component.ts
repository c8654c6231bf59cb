import { Component, DestroyRef, effect, inject, input, type OnInit, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, FormGroup, type ValidationErrors, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FormItemComponent } from '../forms/form-item.component';

const CONTROL_ID = 1;

/** How many people a pack, or a part of it, is booked for. Every edit emits the number, or null while it is not valid. */
@Component({
  selector: 'pack-attendants-input',
  imports: [FormItemComponent, TranslatePipe],
  template: `
    <form-item [id]="CONTROL_ID" [form]="form" [label]="labelKey() | translate" [showAsterisk]="false" type="number" />
    @if (minUsers() && maxUsers()) {
      <p>{{ 'filter_min' | translate }}: {{ minUsers() }} / {{ 'filter_max' | translate }} {{ maxUsers() }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    p {
      padding: var(--space-1) var(--space-4);
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }
  `,
})
export class PackAttendantsInputComponent implements OnInit {
  readonly attendants = input<number | null>(null);
  readonly minUsers = input<number | null>();
  readonly maxUsers = input<number | null>();
  readonly labelKey = input('attendants');

  readonly attendantsChange = output<number | null>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly control = new FormControl<number | null>(null, (control) => this.check(control));

  protected readonly CONTROL_ID = CONTROL_ID;
  protected readonly form = new FormGroup({ [CONTROL_ID]: this.control });

  constructor() {
    effect(() => {
      this.minUsers();
      this.maxUsers();
      this.control.updateValueAndValidity();
    });
  }

  ngOnInit(): void {
    this.control.setValue(this.attendants());
    this.control.valueChanges
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((value) => this.attendantsChange.emit(this.control.valid ? Number(value) : null));
  }

  /** The bounds can change while the field is shown. */
  private check(control: AbstractControl): ValidationErrors | null {
    const maxUsers = this.maxUsers();
    const rules = [Validators.required, Validators.pattern('[0-9]*'), Validators.min(this.minUsers() || 1)];
    return Validators.compose(maxUsers ? [...rules, Validators.max(maxUsers)] : rules)!(control);
  }
}
