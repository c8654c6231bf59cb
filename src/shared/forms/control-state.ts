import { computed, effect, signal, type Signal } from '@angular/core';
import { type AbstractControl, type ValidationErrors, Validators } from '@angular/forms';

export interface ControlState {
  value: unknown;
  errors: ValidationErrors | null;
  required: boolean;
  disabled: boolean;
  /** The member has been at the field and left it wrong. */
  showsError: boolean;
}

/** What a form row draws of its control: controls tell of their changes by events, the screen follows signals. */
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
