import { Component, computed, inject, input } from '@angular/core';
import { SkillStrengthType, type Wod } from '@app/models/wod/wod';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';

/** What is done in a workout, part after part. */
@Component({
  selector: 'activity-wod',
  imports: [SharedComponentsModule],
  template: `
    <div class="details">
      <div class="details__title">
        <h1>{{ wod().name }}</h1>
      </div>
      @if (wod().instructions) {
        <p class="instructions">{{ wod().instructions }}</p>
      }
      <div>
        @for (part of parts(); track $index) {
          <section>
            <h3 aria-level="2">{{ part.title }}</h3>
            <description-container htmlColor="grey" [description]="part.html" />
          </section>
        }
      </div>
    </div>
  `,
  styles: `
    .instructions {
      padding: var(--space-4);
      border-radius: var(--radius-md);
      background: var(--color-tint);
      white-space: pre-line;
    }

    section {
      display: grid;
      grid-template-columns: 8.25rlh minmax(0, 1fr);
      gap: var(--space-4);
      padding-block: var(--space-5);
      border-block-start: 1px solid var(--color-border);
    }

    h3 {
      color: var(--color-primary);
      font-size: var(--text-md);
      overflow-wrap: break-word;
    }

    section ::ng-deep .inner-html__div {
      padding: 0;
    }
  `,
})
export class ActivityWodComponent {
  private readonly translateService = inject(TranslateService);

  readonly wod = input.required<Wod>();

  protected readonly parts = computed(() => {
    const { benchmarks, cashOutHtml, skillStrengthHtml, skillStrengthType, warmUpHtml } = this.wod();
    const optional = (key: string, html: string) => (html ? [{ title: this.translateService.instant(key) as string, html }] : []);
    return [
      ...optional('warm_up', warmUpHtml),
      ...optional(skillStrengthType === SkillStrengthType.SKILL ? 'type_skill' : 'type_strength', skillStrengthHtml),
      ...benchmarks.map(({ name, descriptionHtml }) => ({ title: name, html: descriptionHtml })),
      ...optional('cash_out', cashOutHtml),
    ];
  });
}
