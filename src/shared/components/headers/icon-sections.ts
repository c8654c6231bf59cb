import { DestroyRef, effect, inject, linkedSignal, type Signal, untracked, type WritableSignal } from '@angular/core';

/**
 * How the round buttons of a page and its content work together. A tap on an icon, or on what stands for it elsewhere on the page,
 * marks that icon. `open` then does what it stands for, and gives the section to show; without one what is shown stays. In the end,
 * also after a failure, the mark returns to the section that is shown.
 */
export function iconSections<Id>(marked: WritableSignal<Id>, open: (id: Id) => Promise<Id | void>): Signal<Id> {
  const destroyRef = inject(DestroyRef);
  /** A new view begins where the page says. */
  const section = linkedSignal(() => untracked(marked));

  const act = async (id: Id) => {
    try {
      const next = await open(id);
      if (next !== undefined && marked() === id) section.set(next);
    } finally {
      // The page may have loaded its content again, with a new view.
      if (!destroyRef.destroyed && marked() === id) marked.set(section());
    }
  };
  effect(() => {
    const id = marked();
    if (id !== untracked(section)) untracked(() => void act(id));
  });
  return section.asReadonly();
}
