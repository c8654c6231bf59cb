import { afterNextRender, ElementRef, inject, Injector } from '@angular/core';
import { MatDialogRef } from '@angular/material/dialog';
import { focusField } from '../forms/focus-field';

/** The dialog looks for something to focus, but does not see into the fields of the mobile kit: this comes after it. */
export function focusFieldOnOpen(): void {
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  const injector = inject(Injector);
  inject(MatDialogRef)
    .afterOpened()
    .subscribe(() => afterNextRender({ read: () => focusField(nativeElement) }, { injector }));
}
