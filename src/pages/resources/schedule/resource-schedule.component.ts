import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { outputFromObservable, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { ResourceBookedStatus, type ResourceScheduleDuration, type ResourceSlot } from '@app/models/resources/resource-schedule';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { ResourcesService } from '@app/services/resources/resources.service';
import type { TextRowDto } from '@app/shared/components/rows/text-row-dto';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { filter, map, of, skip, startWith, switchMap, timer } from 'rxjs';

/** How long a changed date must stand before its day is asked for. */
const SETTLING_TIME = 2000;

/** The hours of a day at which a category's resources can be booked, and how many of them are free. */
@Component({
  selector: 'resource-schedule',
  imports: [SharedComponentsModule],
  templateUrl: './resource-schedule.component.html',
  styleUrl: './resource-schedule.component.css',
})
export class ResourceScheduleComponent {
  private readonly popoverService = inject(PopoverService);
  private readonly resourcesService = inject(ResourcesService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  readonly category = input.required<ResourceCategory>();
  readonly selectedDate = input.required<Date>();
  /** As chosen earlier; the schedule of the day has its own record of it. */
  readonly selectedDuration = input<ResourceScheduleDuration>();

  readonly selectedDateChanged = outputFromObservable(toObservable(this.selectedDate).pipe(skip(1)));

  /** Undefined while the member is still turning the days. */
  private readonly settledDate = toSignal(
    toObservable(this.selectedDate).pipe(
      switchMap((date, turn) =>
        turn === 0
          ? of(date)
          : timer(SETTLING_TIME).pipe(
              map(() => date),
              startWith(undefined),
            ),
      ),
    ),
  );
  protected readonly schedule = load({
    params: () => {
      const date = this.settledDate();
      return date && { idCategory: this.category().id, date };
    },
    ask: ({ idCategory, date }) => this.resourcesService.getSchedule(idCategory, date),
  });

  private readonly idDuration = linkedSignal(() => this.selectedDuration()?.id);
  protected readonly durations = computed(() => this.schedule.value()?.durations ?? []);
  protected readonly duration = computed(
    () => this.durations().find(({ id }) => id === this.idDuration()) ?? this.durations()[0],
  );
  protected readonly rows = computed(() => {
    const slots = this.duration()?.slots ?? this.schedule.value()?.slots ?? [];
    const hiddenText = (slot: ResourceSlot) => stateKeys(slot).map((key) => this.translateService.translate(key)());
    return slots.map((slot) => ({ slot, text: { ...buildRow(slot), hiddenText: hiddenText(slot).join('. ') } }));
  });

  readonly selectedDurationChanged = outputFromObservable(toObservable(this.duration).pipe(filter((duration) => !!duration)));

  constructor() {
    inject(UtilitiesService).setBrowserTitle('select_schedule');
  }

  protected async chooseDuration(event: Event): Promise<void> {
    const choices = this.durations().map(({ id, name }) => ({ type: id, text: name }));
    const popover = await this.popoverService.createStandardActionList(choices, event);
    await popover.present();
    const { data } = await popover.onDidDismiss<number>();
    if (data !== undefined) this.idDuration.set(data);
  }

  /** A full slot opens for who has booked in it: from there the booking can be opened. */
  protected choose({ bookedStatus, date, from, to, totalResourcesAvailable }: ResourceSlot): void {
    if (totalResourcesAvailable === 0 && bookedStatus === ResourceBookedStatus.NOTHING) return;
    const { id, name, notes } = this.category();
    const params = { idCategory: id, date, from, to, categoryName: name, notes, idCalendarSlot: this.duration()?.id };
    this.routingService.goToSelectResource(params);
  }
}

/** What the numbers and the check say. */
function stateKeys({ bookedStatus, totalResourcesAvailable }: ResourceSlot): string[] {
  const places = totalResourcesAvailable === 0 ? 'full' : 'slot_free';
  if (bookedStatus === ResourceBookedStatus.NOTHING) return [places];
  return [places, bookedStatus === ResourceBookedStatus.FULL ? 'slot_booked' : 'slot_partly_booked'];
}

function buildRow({ bookedStatus, from, to, totalResources, totalResourcesAvailable }: ResourceSlot): TextRowDto {
  const isBooked = bookedStatus !== ResourceBookedStatus.NOTHING;
  return {
    startTexts: [from, to],
    badgeText: `${totalResourcesAvailable} / ${totalResources}`,
    badgeColor: 'light-grey__background',
    circleIcon: isBooked ? 'fas fa-check' : '',
    circleIconBackground: isBooked
      ? bookedStatus === ResourceBookedStatus.FULL
        ? 'green__background'
        : 'yellow__background'
      : '',
    isDisabled: totalResourcesAvailable === 0,
    showArrow: true,
  };
}
