import { Component, computed, DestroyRef, effect, inject, input, linkedSignal, type OnInit, output } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import { minutesOf, timeAfter } from '@app/models/packs/clock-time';
import type { PackActivityItem, PackChoice, PackResourceItem } from '@app/models/packs/pack-availability';
import type { PackBookingSelection } from '@app/models/packs/pack-booking-data';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { PackAttendantsInputComponent } from '@app/shared/dialogs/pack-attendants-input.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

enum PackBookingControlsIds {
  ACTIVITY = 1,
  RESOURCE = 2,
  RESOURCE_HOUR = 3,
}

const { ACTIVITY, RESOURCE, RESOURCE_HOUR } = PackBookingControlsIds;

/** When one part of a pack starts, and for how many: a session of an activity, or an hour of a resource. */
@Component({
  selector: 'pack-booking-card',
  imports: [PackAttendantsInputComponent, SharedComponentsModule],
  templateUrl: './pack-booking-selection-card.component.html',
  styleUrls: ['../../../shared/components/cards/card.css', './pack-booking-selection-card.component.css'],
})
export class PackBookingSelectionCardComponent implements OnInit {
  private readonly destroyRef = inject(DestroyRef);

  readonly packBooking = input.required<PackChoice>();

  /** Emits at first and after every change; null while the number of participants is not valid. */
  readonly selectedBookingData = output<PackBookingSelection | null>();

  private readonly resourceControl = new FormControl(0, { nonNullable: true });
  private readonly hourControl = new FormControl('', { nonNullable: true });
  protected readonly form = new FormGroup({
    [ACTIVITY]: new FormControl(0, { nonNullable: true }),
    [RESOURCE]: this.resourceControl,
    [RESOURCE_HOUR]: this.hourControl,
  });
  private readonly chosen = toSignal(this.form.valueChanges, { initialValue: this.form.value });

  protected readonly activity = computed(() =>
    isActivity(this.packBooking()) ? (this.packBooking() as PackActivityItem) : null,
  );
  protected readonly resources = computed(() => (this.activity() ? null : (this.packBooking() as PackResourceItem)));
  private readonly session = computed(() => this.activity()?.activityData.find(({ id }) => id === this.chosen()[ACTIVITY]));
  private readonly resource = computed(() => this.resources()?.bookingData.find(({ id }) => id === this.chosen()[RESOURCE]));

  protected readonly startTimes = computed(() => {
    const sessions = this.activity()?.activityData.map(({ id, startTime }) => ({ id, text: startTime }));
    return sessions ?? this.resource()?.availableHours.map((hour) => ({ id: hour, text: hour })) ?? [];
  });
  protected readonly resourceNames = computed(
    () => this.resources()?.bookingData.map(({ id, name }) => ({ id, text: name })) ?? [],
  );
  protected readonly minutes = computed(() => {
    const session = this.session();
    const day = 24 * 60;
    if (session) return (minutesOf(session.endTime) - minutesOf(session.startTime) + day) % day;
    return this.resource()?.duration ?? 0;
  });
  protected readonly places = computed(() => this.session()?.availableUsers ?? this.resources()?.availableUsers ?? 0);
  protected readonly startControlId = computed(() => (this.activity() ? ACTIVITY : RESOURCE_HOUR));

  /** As many as there are places for, until the member says otherwise. */
  protected readonly participants = linkedSignal<PackChoice, number | null>({
    source: this.packBooking,
    computation: (item) => (isActivity(item) ? item.activityData[0]!.availableUsers : item.availableUsers),
  });

  private readonly selection = computed<PackBookingSelection | null>(() => {
    const [activity, resources, session, resource] = [this.activity(), this.resources(), this.session(), this.resource()];
    const participants = this.participants();
    if (!participants || participants > this.places()) return null;
    if (activity && session) {
      const { id, endTime, startTime } = session;
      const type = PackBookingDataType.ACTIVITY;
      return { type, id, idCategory: activity.id, name: activity.name, startTime, endTime, participants };
    }
    const startTime = this.chosen()[RESOURCE_HOUR];
    if (!resources || !resource || !startTime) return null;
    return {
      type: PackBookingDataType.RESOURCE,
      id: resource.id,
      idCategory: resources.idCategory,
      name: resource.name,
      resourceCategoryName: resources.categoryName,
      startTime,
      endTime: timeAfter(startTime, resource.duration),
      participants,
    };
  });

  protected readonly RESOURCE = RESOURCE;

  constructor() {
    effect(() => this.selectedBookingData.emit(this.selection()));
  }

  ngOnInit(): void {
    // Each resource has its own free hours.
    this.resourceControl.valueChanges
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.hourControl.setValue(this.firstHour()));
    const item = this.packBooking();
    if (isActivity(item)) this.form.patchValue({ [ACTIVITY]: item.activityData[0]!.id });
    else this.form.patchValue({ [RESOURCE]: item.bookingData[0]!.id, [RESOURCE_HOUR]: item.bookingData[0]!.availableHours[0] });
  }

  private firstHour(): string {
    const chosen = this.resources()?.bookingData.find(({ id }) => id === this.resourceControl.value);
    return chosen?.availableHours[0] ?? '';
  }
}

function isActivity(item: PackChoice): item is PackActivityItem {
  return 'activityData' in item;
}
