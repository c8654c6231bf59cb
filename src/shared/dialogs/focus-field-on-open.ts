import { afterNextRender, ElementRef, inject, Injector } from '@angular/core';
import { MatDialogRef } from '@angular/material/dialog';
import { focusField } from '../forms/focus-field';

/** Material's dialogs don't find Ionic's fields when they set the initial focus: this sets it afterwards. */
export function focusFieldOnOpen(): void {
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  const injector = inject(Injector);
  inject(MatDialogRef)
    .afterOpened()
    .subscribe(() => afterNextRender({ read: () => focusField(nativeElement) }, { injector }));
}
