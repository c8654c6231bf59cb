import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';

/** The reader has let the member in. */
@Component({
  selector: 'reader-success-modal',
  imports: [IonContent, TranslatePipe],
  template: `
    <ion-content>
      <div class="verdict" role="status">
        <span class="disc"><i class="fal fa-check" aria-hidden="true"></i></span>
        <h1>{{ 'great' | translate }}</h1>
        <p>{{ 'you_can_enter' | translate }}</p>
      </div>
    </ion-content>
  `,
  styleUrl: './verdict.css',
  styles: `
    ion-content {
      --background: var(--color-green);
      --color: var(--color-on-meaning);
    }

    .disc {
      background: #ffffff;
      color: var(--color-green);
    }

    h1 {
      color: inherit;
      font-size: 2.25rem;
    }

    p {
      font-size: 1.375rem;
      font-weight: var(--weight-medium);
    }
  `,
})
export class ReaderSuccessModal {}
