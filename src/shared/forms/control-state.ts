import { computed, effect, signal, type Signal } from '@angular/core';
import { type AbstractControl, type ValidationErrors, Validators } from '@angular/forms';

export interface ControlState {
  value: unknown;
  errors: ValidationErrors | null;
  required: boolean;
  disabled: boolean;
  /** Touched and invalid. */
  showsError: boolean;
}

/** The state of a reactive form control as a signal. */
export function controlState(control: Signal<AbstractControl>): Signal<ControlState> {
  const changes = signal(0);
  effect((onCleanup) => {
    const subscription = control().events.subscribe(() => changes.update((count) => count + 1));
    onCleanup(() => subscription.unsubscribe());
  });
  return computed(() => {
    changes();
    const { value, errors, touched, disabled } = control();
    const required = control().hasValidator(Validators.required);
    return { value, errors, required, disabled, showsError: errors !== null && touched };
  });
}
