import { Component, computed, input, output } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import type { ToggleBackground, ToggleColor } from './text-toggle-options';

const colorClasses: Record<ToggleColor, string> = {
  secondary_color: 'secondary__color',
  white: 'white__color',
};

const backgroundClasses: Record<ToggleBackground, string> = {
  gray: 'gray__background',
  blue: 'blue__background',
};

/** A switch with its meaning beside it. The host keeps the state. */
@Component({
  selector: 'text-toggle',
  imports: [IonToggle],
  template: `
    <ion-toggle
      mode="ios"
      [justify]="switchFirst() ? 'start' : 'space-between'"
      [labelPlacement]="switchFirst() ? 'end' : 'start'"
      [class]="classes()"
      [class.extra-margin]="extraMargin()"
      [checked]="toggleStatus()"
      [disabled]="disabled()"
      (ionChange)="toggleStatusChange.emit($event.detail.checked)"
    >
      <!-- Ionic hides a label that is empty on the first render. -->
      &ngsp;
      <span class="title">{{ titleText() }}</span>
      @if (subtitleText()) {
        <span class="subtitle">{{ subtitleText() }}</span>
      }
    </ion-toggle>
  `,
  styleUrl: './text-toggle.component.css',
})
export class TextToggleComponent {
  readonly toggleStatus = input(false);
  readonly titleText = input<string | null>('');
  readonly subtitleText = input<string | null>('');
  readonly extraMargin = input(false);
  readonly disabled = input(false);
  /** The switch stands before its text, where it stays when something else appears in the row. */
  readonly switchFirst = input(false);
  readonly toggleColor = input<ToggleColor>('secondary_color');
  readonly toggleBackground = input<ToggleBackground>('gray');

  readonly toggleStatusChange = output<boolean>();

  protected readonly classes = computed(
    () => `container ${backgroundClasses[this.toggleBackground()]} ${colorClasses[this.toggleColor()]} `,
  );
}
