import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { CENTER_BACKGROUND_URL } from '@app/models/common/enumerations';
import { IconItemComponent } from '../rows/icon-item.component';
import { EmptyStringPipe } from './empty-string.pipe';
import type { IconItem } from './icon-item';

/** A session or a course in a list of pictures. */
@Component({
  selector: 'image-text-card',
  imports: [EmptyStringPipe, IconItemComponent, IonRippleEffect],
  templateUrl: './image-text-card.component.html',
  styleUrls: ['./card.css', './image-text-card.component.css'],
  host: { '[attr.title]': 'null' },
})
export class ImageTextCardComponent {
  readonly image = input<string | null>();
  readonly defaultImage = input(CENTER_BACKGROUND_URL);
  readonly title = input<string | null>('');
  readonly smallIcon = input<string | null>('');
  readonly showBadge = input(false);
  readonly badgeColorClass = input<string | null>('');
  readonly subtitleText = input<string | null>('');
  /** Only read aloud: what icons, numbers and colours say. */
  readonly hiddenText = input('');
  readonly iconItems = input<IconItem[]>([]);

  readonly cardClick = output();

  private readonly failures = linkedSignal({ source: this.image, computation: (image): number => (image ? 0 : 1) });
  /** The picture, then its fallback, then nothing. */
  protected readonly shownImage = computed(() => [this.image(), this.defaultImage()][this.failures()]);

  protected onError(): void {
    this.failures.update((failures) => failures + 1);
  }

  protected textClass(item: IconItem): string {
    return [item.size && `size__${item.size}`, item.extraClass].filter(Boolean).join(' ');
  }
}
