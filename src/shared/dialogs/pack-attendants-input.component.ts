import { Component, DestroyRef, inject, input, type OnInit, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FormItemComponent } from '../forms/form-item.component';

const CONTROL_ID = 1;

/** How many people a pack is booked for. Every edit emits the number, or null while it is not valid. */
@Component({
  selector: 'pack-attendants-input',
  imports: [FormItemComponent, TranslatePipe],
  template: `
    <form-item [id]="CONTROL_ID" [form]="form" [label]="'attendants' | translate" [showAsterisk]="false" type="number" />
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

  readonly attendantsChange = output<number | null>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly control = new FormControl<number | null>(null);

  protected readonly CONTROL_ID = CONTROL_ID;
  protected readonly form = new FormGroup({ [CONTROL_ID]: this.control });

  ngOnInit(): void {
    const maxUsers = this.maxUsers();
    this.control.setValidators([
      Validators.required,
      Validators.pattern('[0-9]*'),
      Validators.min(this.minUsers() || 1),
      ...(maxUsers ? [Validators.max(maxUsers)] : []),
    ]);
    this.control.setValue(this.attendants());
    this.control.valueChanges
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((value) => this.attendantsChange.emit(this.control.valid ? Number(value) : null));
  }
}
