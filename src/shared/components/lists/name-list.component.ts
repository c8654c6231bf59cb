import { Component, input } from '@angular/core';

/** What something covers: a title over ticked names. */
@Component({
  selector: 'name-list',
  template: `
    <p class="title">{{ titleText() }}</p>
    <ul>
      @for (name of names(); track $index) {
        <li>
          <i class="far fa-check" aria-hidden="true"></i>
          <span>{{ name }}</span>
        </li>
      }
    </ul>
  `,
  styleUrl: './name-list.component.css',
})
export class NameListComponent {
  readonly titleText = input<string | null>('');
  readonly names = input<string[]>([]);
}
