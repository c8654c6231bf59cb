import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  model,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { RoutingService } from '@app/core/navigation/routing.service';
import { CustomBackButtonComponent } from '../buttons/custom-back-button.component';
import type { HeaderIconButton } from './header-icon-button';

/** Of the round buttons with their room, in px. */
const BAR_HEIGHT = 60;

@Component({
  selector: 'img-header-buttons',
  imports: [CustomBackButtonComponent, IonRippleEffect],
  templateUrl: './img-header-buttons.component.html',
  styleUrl: './img-header-buttons.component.css',
})
export class ImgHeaderButtonsComponent {
  readonly iconButtons = input<HeaderIconButton[]>([]);
  readonly selectedButton = model<HeaderIconButton>();
  readonly previousSelectedButton = model<HeaderIconButton>();
  readonly customBackButton = input(false);
  readonly img = input<string | null>();
  readonly defaultImage = input('/assets/images/booking-default-header.png');
  readonly defaultBackground = input('');
  readonly showOpacityOnDefaultImage = input(true);
  readonly hiderBorderRadiusAndBorder = input(false);
  readonly endButtonClass = input('');
  readonly badgeCount = input<number | null>();
  readonly showBackButton = input(true);
  /** What a screen reader says of the end button. */
  readonly endButtonLabel = input<string>();

  readonly iconButtonsChange = output<HeaderIconButton[]>();
  readonly backButtonClick = output();
  readonly headerIconButtonClick = output();

  protected readonly isEntryPoint = inject(RoutingService).routeIsAnEntryPoint();

  /** The picture, then the default one, then none. */
  private readonly failures = linkedSignal({ source: this.img, computation: (img): number => (img ? 0 : 1) });
  protected readonly isDefault = computed(() => this.failures() > 0);
  protected readonly shownImage = computed(() => {
    if (this.isDefault() && this.defaultBackground()) return '';
    return [this.img(), this.defaultImage()][this.failures()];
  });
  /** Beside a photo that is narrower than the page. */
  protected readonly blurred = computed(() => `url(${JSON.stringify(this.img() ?? '')})`);
  protected readonly background = computed(() => {
    if (this.isDefault() && this.defaultBackground()) return this.defaultBackground();
    return this.isEntryPoint ? 'transparent' : 'var(--color-surface)';
  });

  private readonly picture = viewChild.required<ElementRef<HTMLElement>>('picture');
  /** What scrolls below the round buttons then is text. */
  protected readonly isPictureGone = signal(false);

  constructor() {
    effect(() => this.iconButtonsChange.emit(this.iconButtons()));
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      if (this.isEntryPoint || typeof IntersectionObserver === 'undefined') return;
      const observer = new IntersectionObserver(
        // A hidden page has no picture on the screen either.
        ([change]) => this.isPictureGone.set(!change!.isIntersecting && change!.boundingClientRect.height > 0),
        { rootMargin: `-${BAR_HEIGHT}px 0px 0px` },
      );
      observer.observe(this.picture().nativeElement);
      destroyRef.onDestroy(() => observer.disconnect());
    });
  }

  protected onError(): void {
    this.failures.update((failures) => failures + 1);
  }

  protected select(button: HeaderIconButton): void {
    const previous = this.selectedButton();
    if (button.id === previous?.id) return;
    this.selectedButton.set(button);
    if (previous) this.previousSelectedButton.set({ ...previous });
  }
}
