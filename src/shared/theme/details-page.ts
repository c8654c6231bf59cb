import {
  Component,
  createComponent,
  DestroyRef,
  Directive,
  ElementRef,
  EnvironmentInjector,
  inject,
  Service,
  ViewEncapsulation,
} from '@angular/core';

@Component({ selector: 'details-styles', template: '', styleUrl: './booking.css', encapsulation: ViewEncapsulation.None })
class DetailsStylesComponent {}

/** Adds `booking.css` to the document once, with the first page that needs it: the start does without. */
@Service()
class DetailsStyles {
  constructor() {
    createComponent(DetailsStylesComponent, { environmentInjector: inject(EnvironmentInjector) });
  }
}

/** What stands below the header of a page that shows one thing. */
@Directive({ selector: '.details' })
export class DetailsDirective {
  constructor() {
    inject(DetailsStyles);
  }
}

/** The one thing to do on a page, fixed at its bottom; the page ends with as much room. */
@Directive({ selector: '.action-bar' })
export class ActionBarDirective {
  constructor() {
    inject(DetailsStyles);
    const bar = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    if (typeof ResizeObserver === 'undefined') return;
    const observer = new ResizeObserver(() => {
      // A hidden page keeps its room, and with it its place.
      if (!bar.offsetHeight) return;
      bar.closest('ion-content')?.style.setProperty('--action-bar-height', `${bar.offsetHeight}px`);
    });
    observer.observe(bar);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
