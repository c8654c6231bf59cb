import { Component, computed, input, output } from '@angular/core';
import type { IconItemColor } from './icon-item-color';

const colorClasses: Record<IconItemColor, string> = {
  light_blue: 'light-blue__color',
  blue: 'blue__color',
  dark: 'dark__color',
};

/** One fact: an icon beside a small title and a text, or beside a small button. What it contains stands behind the text. */
@Component({
  selector: 'icon-item',
  template: `
    <div class="item" [class]="colorClass()">
      <i [class]="icon()" aria-hidden="true"></i>
      @if (isButton()) {
        <button type="button" (click)="buttonClick.emit()">{{ text() }}</button>
      } @else {
        <div class="texts">
          @if (title()) {
            <p [class]="titleHasTextClass() ? textClasses() : 'title__p'">{{ title() }}</p>
          }
          <p class="text" [class]="textClasses()">{{ text() }}</p>
        </div>
        <ng-content />
      }
    </div>
  `,
  styleUrl: './icon-item.component.css',
  host: { '[attr.title]': 'null' },
})
export class IconItemComponent {
  readonly icon = input<string | null>('');
  readonly text = input<string | null>('');
  readonly title = input<string | null>('');
  readonly itemColor = input<IconItemColor>('light_blue');
  readonly titleHasTextClass = input(false);
  readonly textClass = input<string | null>('');
  readonly isButton = input(false);

  readonly buttonClick = output();

  protected readonly colorClass = computed(() => colorClasses[this.itemColor()]);
  protected readonly textClasses = computed(() => (this.textClass() ? `${this.textClass()} has-custom-class` : ''));
}
