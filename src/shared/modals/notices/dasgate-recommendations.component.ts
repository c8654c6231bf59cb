import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** How to take a photo that the entrance recognises. */
@Component({
  selector: 'dasgate-recommendations',
  imports: [TranslatePipe],
  template: `
    <h2>
      <i class="fas fa-camera" aria-hidden="true"></i>
      {{ 'make_photo_correct' | translate }}
    </h2>
    @for (tip of tips; track tip) {
      <p>{{ tip | translate }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      margin-block-end: var(--space-3);
      text-align: start;
    }

    h2 {
      display: flex;
      align-items: center;
      color: var(--color-primary);
      font-size: var(--text-md);
    }

    i {
      width: var(--space-8);
      font-size: 20px;
    }

    p {
      padding-inline-start: var(--space-8);
    }
  `,
})
export class DasgateRecommendationsComponent {
  protected readonly tips = [1, 2, 3, 4].map((tip) => `take_photo_tip.${tip}`);
}
