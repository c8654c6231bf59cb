import { Component, computed, input } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { PricePipe } from '../../pipes/money/price.pipe';
import type { TextRowDto } from './text-row-dto';

/** A session, a time slot or a resource in a list; its tap is the element's own click. */
@Component({
  selector: 'text-row',
  imports: [IonRippleEffect, PricePipe],
  templateUrl: './text-row.component.html',
  styleUrl: './text-row.component.css',
})
export class TextRowComponent {
  readonly textRow = input<TextRowDto | null>();
  readonly showLanguage = input(false);

  protected readonly row = computed<TextRowDto>(() => this.textRow() ?? {});
  protected readonly layout = computed(() => {
    const { startTexts = [], title } = this.row();
    if (startTexts.length < 2) return '';
    return title ? 'two__lines' : 'only__times';
  });
  /** Null when the badge is a text, even in place of a price. */
  protected readonly price = computed(() => {
    const { badgeText, isPriceBadge } = this.row();
    const price = Number(badgeText);
    return isPriceBadge && !Number.isNaN(price) ? price : null;
  });
  protected readonly badgeClasses = computed(() => `${this.row().showArrow ? '' : 'margin__end '}${this.row().badgeColor ?? ''}`);
  protected readonly colorTextClasses = computed(() => `${this.row().colorTextColor ?? ''} ${this.row().colorTextForm ?? ''}`);
  protected readonly circleClasses = computed(() => `${this.row().circleIcon} ${this.row().circleIconBackground ?? ''}`);
}
