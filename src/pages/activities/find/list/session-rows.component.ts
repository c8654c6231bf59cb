import { Component, computed, inject, input } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { Language } from '@app/models/center/language';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { ActivitiesService } from '@app/services/activities/activities.service';
import type { ActivitySessionRow } from '@app/services/activities/activity-calendar.builder';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

const ROW_HEIGHT = 69;

/** Sessions one below the other, in one block for each chosen language. */
@Component({
  selector: 'session-rows',
  imports: [SharedComponentsModule],
  template: `
    @for (block of blocks(); track block.language) {
      @if (block.language) {
        <h3>
          <i class="fal fa-language" aria-hidden="true"></i>
          {{ block.language }}
        </h3>
      }
      <visible-rows
        class="panel"
        [rowHeight]="ROW_HEIGHT"
        [rows]="block.textRowData"
        [startAt]="placeOfNext(block.textRowData)"
        [trackBy]="idOf"
      >
        <ng-template let-row>
          <text-row
            [class.next__session]="row.idActivityCalendar === idNext()"
            [showLanguage]="!languages().length"
            [textRow]="row.textRowData"
            (click)="routingService.goToSession(row.idActivityCalendar)"
          />
        </ng-template>
      </visible-rows>
    }
  `,
  styles: `
    /* Also inside a list of days. */
    visible-rows {
      --rows-columns: minmax(0, 1fr);
      --rows-gap: 0;
    }

    .next__session {
      scroll-margin-block-start: var(--bars-height);
    }
  `,
  styleUrl: './language-heading.css',
})
export class SessionRowsComponent {
  readonly sessions = input.required<ActivitySessionDto[]>();
  readonly rows = input.required<ReadonlyMap<number, ActivitySessionRow>>();
  readonly languages = input.required<Language[]>();
  /** Where the list opens. */
  readonly idNext = input.required<number | null>();

  private readonly activitiesService = inject(ActivitiesService);
  protected readonly routingService = inject(RoutingService);

  protected readonly blocks = computed(() => {
    const rows = this.sessions().map(({ idActivityCalendar }) => this.rows().get(idActivityCalendar)!);
    return this.activitiesService.getSortedActivityRows(rows, this.languages(), this.sessions());
  });

  protected readonly ROW_HEIGHT = ROW_HEIGHT;
  protected readonly placeOfNext = (rows: readonly ActivitySessionRow[]) =>
    Math.max(
      0,
      rows.findIndex(({ idActivityCalendar }) => idActivityCalendar === this.idNext()),
    );
  protected readonly idOf = ({ idActivityCalendar }: ActivitySessionRow) => idActivityCalendar;
}
