import { afterNextRender, DestroyRef, ElementRef, inject } from '@angular/core';

interface EndOfPage {
  /** Takes the page to its end again. */
  goTo(): void;
  /** Renders more above the screen without moving what is on it. Not every browser does that by itself. */
  holdWhile(render: () => void): void;
}

/** Keeps the end of the page in sight when a component grows or the keyboard opens, unless the member has scrolled up. */
export function stayAtEnd(): EndOfPage {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const destroyRef = inject(DestroyRef);
  let isAtEnd = true;
  let area: HTMLElement | undefined;
  const follow = () => {
    if (isAtEnd && area) area.scrollTop = area.scrollHeight;
  };

  afterNextRender(async () => {
    const scrolled = await host.closest('ion-content')?.getScrollElement?.();
    if (!scrolled || destroyRef.destroyed) return;
    area = scrolled;
    let lastTop = scrolled.scrollTop;
    const onScroll = () => {
      const { clientHeight, scrollHeight, scrollTop } = scrolled;
      // Content that has grown meanwhile does not count as scrolling up.
      isAtEnd = scrollTop + clientHeight >= scrollHeight - 1 || (isAtEnd && scrollTop >= lastTop);
      lastTop = scrollTop;
    };
    const observer = new ResizeObserver(follow);
    scrolled.addEventListener('scroll', onScroll, { passive: true });
    for (const element of [scrolled, host]) observer.observe(element);
    destroyRef.onDestroy(() => {
      scrolled.removeEventListener('scroll', onScroll);
      observer.disconnect();
    });
  });
  return {
    goTo: () => {
      isAtEnd = true;
      follow();
    },
    holdWhile: (render) => {
      const fromEnd = area && area.scrollHeight - area.scrollTop;
      render();
      if (area) area.scrollTop = area.scrollHeight - fromEnd!;
    },
  };
}
