/*
 * Draws a plus button in one of two shapes and hands each tap to its parent. The parent sets the
 * label and the shape; no state is kept here. The label goes to `aria-label` in both shapes, so
 * the round button, which shows no text, still has a name for screen readers.
 */
import { Component, input, output } from '@angular/core';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';

/** The first thing of a row: round beside cards, wide and with its text while there are none. */
@Component({
  selector: 'add-button',
  imports: [IonRippleEffect],
  template: `
    <button
      type="button"
      class="ion-activatable"
      [class.wide]="isWide()"
      [attr.aria-label]="label()"
      (click)="buttonClick.emit()"
    >
      <i class="far fa-plus" aria-hidden="true"></i>
      @if (isWide()) {
        <span>{{ label() }}</span>
      }
      <ion-ripple-effect />
    </button>
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      align-items: center;
    }

    button {
      position: relative;
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--space-2);
      width: 52px;
      height: 52px;
      overflow: hidden;
      border: 0;
      border-radius: 50%;
      background: var(--color-accent);
      box-shadow: var(--shadow-card);
      color: var(--color-on-accent);
      font: inherit;
      font-weight: var(--weight-bold);
      cursor: pointer;

      &.wide {
        width: min(11.25rlh, 80vw);
        height: auto;
        min-height: 144px;
        border-radius: var(--radius-md);
      }
    }

    i {
      font-size: 24px;
    }
  `,
})
export class AddButtonComponent {
  readonly label = input.required<string>();
  /**
   * Switches two things together: the `wide` class, which turns the 52px circle into a tile at
   * least 144px high, and the `span` with the label.
   */
  readonly isWide = input(false);

  readonly buttonClick = output();
}
