import { afterRenderEffect, computed, ElementRef, inject } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import type { SessionList } from './session-lists.service';

/** A list that comes anew opens at its next session, or else at its top; a reload leaves the member where they are. */
export function openAtNextSession(list: Load<SessionList>): void {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const hasCome = computed(() => list.value() !== undefined);
  afterRenderEffect({
    read: () => {
      if (!hasCome()) return;
      const next = element.querySelector('.next__session');
      if (next) next.scrollIntoView();
      else void element.closest('ion-content')?.scrollToTop();
    },
  });
}
