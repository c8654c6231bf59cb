import { Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** The steps of a form, with the way to the one before and the next. */
@Component({
  selector: 'custom-stepper',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="icon__button"
      [attr.aria-label]="'previous' | translate"
      [class.hidden]="activeStep() === 1"
      (click)="previousStep.emit()"
    >
      <i class="far fa-chevron-left" aria-hidden="true"></i>
    </button>
    <ol>
      @for (step of numbers(); track step) {
        <li [attr.aria-current]="step === activeStep() ? 'step' : null" [class.finished-steps]="step <= activeStep()">
          {{ step }}
        </li>
      }
    </ol>
    <button
      type="button"
      class="icon__button"
      [attr.aria-label]="'next' | translate"
      [class.hidden]="activeStep() === steps()"
      (click)="nextStep.emit()"
    >
      <i class="far fa-chevron-right" aria-hidden="true"></i>
    </button>
  `,
  styleUrls: ['../../../../shared/components/buttons/icon-only.css', './custom-stepper.component.css'],
})
export class CustomStepperComponent {
  readonly steps = input.required<number>();
  /** Counted from 1. */
  readonly activeStep = input.required<number>();

  readonly nextStep = output();
  readonly previousStep = output();

  protected readonly numbers = computed(() => Array.from({ length: this.steps() }, (_, index) => index + 1));
}
