import {
  afterNextRender,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { action } from '@app/core/actions/action';
import { skipSecondTap } from '@app/core/actions/skip-second-tap';
import { onGoBack } from '@app/core/device/on-go-back';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { stepsInHistory } from '@app/core/navigation/steps-in-history';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import type { Pack } from '@app/models/packs/pack';
import { choicesFor, isStillFree } from '@app/models/packs/pack-availability';
import {
  type PackBookingData,
  type PackBookingSelection,
  type PackPosItemChoice,
  totalPriceOf,
} from '@app/models/packs/pack-booking-data';
import { PackBookingDataType } from '@app/models/packs/pack-booking-data-type';
import { PacksService } from '@app/services/packs/packs.service';
import { PackAttendantsInputComponent } from '@app/shared/dialogs/pack-attendants-input.component';
import { SinceLastTryComponent } from '@app/shared/components/cards/since-last-try.component';
import { focusFirstWrongField } from '@app/shared/forms/focus-field';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { BookPackUseCase } from '@app/use-cases/packs/book-pack.case';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { forkJoin, map } from 'rxjs';
import { CreateBookingProgress } from './create-booking-progress';
import { PackBookingSelectionCardComponent } from './pack-booking-selection-card.component';
import { PackDateComponent } from './pack-date.component';
import { PackProgressCardComponent, type PackSummaryRow } from './pack-progress-card.component';
import { PosItemToggleComponent } from './pos-item-toggle.component';

const { ASSISTANTS, BOOKINGS, DATE, POS_ITEMS, SUMMARY } = CreateBookingProgress;
const STEPS = [ASSISTANTS, DATE, BOOKINGS, POS_ITEMS, SUMMARY];

const QUESTIONS: Readonly<Record<CreateBookingProgress, string>> = {
  [ASSISTANTS]: 'how_many_coming',
  [DATE]: 'when_is_booking',
  [BOOKINGS]: 'choose_time_to_start',
  [POS_ITEMS]: 'add_products',
  [SUMMARY]: 'end_booking',
};

/** Books a pack in steps: how many, which day, when each part starts, what else, and the sum of it. */
@Component({
  selector: 'app-pack-booking-process',
  imports: [
    PackAttendantsInputComponent,
    PackBookingSelectionCardComponent,
    PackDateComponent,
    PackProgressCardComponent,
    PosItemToggleComponent,
    SharedComponentsModule,
    SinceLastTryComponent,
  ],
  templateUrl: './pack-booking-process.page.html',
  styleUrls: ['./pack-booking-process.page.css', '../../../shared/components/buttons/icon-only.css'],
})
export class PackBookingProcessPage {
  protected readonly bookPackCase = inject(BookPackUseCase);
  private readonly datesService = inject(DatesService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly packsService = inject(PacksService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  private readonly content = viewChild.required(IonContent);
  /** On the last step. */
  private readonly sinceLastTry = viewChild.required(SinceLastTryComponent);

  private readonly state = pageState('idPack');
  protected readonly pack = load({ params: () => this.state()?.idPack, ask: (id) => this.packsService.getPack(id), once: true });

  protected readonly step = linkedSignal({ source: this.state, computation: () => ASSISTANTS });
  /** Null while what the member types is not valid. */
  protected readonly attendants = linkedSignal<Pack | undefined, number | null>({
    source: this.pack.value,
    computation: (pack, previous) => (pack && pack.id === previous?.source?.id ? previous.value : (pack?.minUsers ?? null)),
  });
  protected readonly date = linkedSignal({ source: this.state, computation: () => untracked(centerNow) });

  /** For whom and when the member last asked what is free. What comes for an earlier question is dropped. */
  private readonly question = signal<{ idPack: number; attendants: number; date: string } | undefined>(undefined);
  protected readonly availability = load({
    params: this.question,
    ask: ({ attendants, date, idPack }) =>
      forkJoin([
        this.packsService.getActivitiesAvailability(idPack, attendants, date),
        this.packsService.getResourcesAvailability(idPack, date, attendants),
      ]).pipe(map(([activities, resources]) => activities && resources && { activities, resources })),
    once: true,
  });
  /** Null on a day without room for all of the pack. */
  protected readonly choices = computed(() => {
    const [pack, free] = [this.pack.value(), this.availability.value()];
    return pack && free ? choicesFor(pack, free.activities, free.resources) : null;
  });

  /** By the place of their card; null while that isn't valid. */
  private readonly selections = linkedSignal<unknown, (PackBookingSelection | null)[]>({
    source: this.question,
    computation: () => [],
  });
  private readonly selected = computed(() =>
    this.selections()
      .filter((selection) => selection !== null)
      .sort((one, other) => one.startTime.localeCompare(other.startTime)),
  );
  /** The server said no to what is chosen. */
  private readonly isRefused = linkedSignal({ source: this.selected, computation: () => false });
  /** What others have taken meanwhile. */
  private readonly gone = computed(() => {
    const free = this.isRefused() && this.availability.value();
    return free ? this.selected().filter((part) => !isStillFree(part, free)) : [];
  });
  protected readonly goneNames = computed(() =>
    this.gone()
      .map(({ name, startTime }) => `${name} · ${startTime}`)
      .join('\n'),
  );
  /** By the place of their switch; null while that is off. */
  private readonly products = signal<(PackPosItemChoice | null)[]>([]);

  private shownStep = ASSISTANTS;
  private readonly isShown = pageIsShown();

  protected readonly bookingData = computed<PackBookingData>(() => {
    const [pack, selectedBookingData] = [this.pack.value(), this.selected()];
    const posItems = this.products().filter((choice) => choice !== null);
    return {
      attendants: this.attendants() ?? 0,
      date: this.date(),
      startTime: selectedBookingData[0]?.startTime ?? '',
      endTime:
        selectedBookingData
          .map(({ endTime }) => endTime)
          .sort()
          .at(-1) ?? '',
      totalPrice: pack ? totalPriceOf(pack, selectedBookingData, posItems) : 0,
      selectedBookingData,
      posItems,
    };
  });
  protected readonly rows = computed(() => this.describe());
  protected readonly questionKey = computed(() => QUESTIONS[this.step()]);
  protected readonly canGoOn = computed(() => this.step() !== BOOKINGS || this.choices() !== null);

  protected readonly CreateBookingProgress = CreateBookingProgress;

  constructor() {
    GoogleAnalyticsService.trackRoute('Pack steps');
    effect(() => this.showFromTheTop(this.step()));
    onGoBack(() => this.goBack());
    stepsInHistory(
      computed(() => STEPS.indexOf(this.step())),
      () => this.goBack(),
    );
  }

  protected goNextStep(): void {
    const pack = this.pack.value();
    const attendants = this.attendants();
    if (!pack || !this.canGoOn() || this.shownStep !== this.step()) return;
    if (!attendants || !this.isStepValid()) {
      this.toasterService.showErrorMessage('error.13');
      focusFirstWrongField(this.element);
      return;
    }
    switch (this.step()) {
      case ASSISTANTS:
        this.step.set(DATE);
        break;
      case DATE:
        this.question.set({
          idPack: pack.id,
          attendants,
          date: this.datesService.getYearMonthDateNumericFormat(this.date()),
        });
        this.step.set(BOOKINGS);
        break;
      case BOOKINGS:
        this.step.set(pack.posItems.length > 0 ? POS_ITEMS : SUMMARY);
        break;
      case POS_ITEMS:
        this.step.set(SUMMARY);
        break;
      case SUMMARY:
        void this.bookPack(pack.id);
    }
  }

  /** Cards and switches start anew each time they are shown. */
  protected goBack(): void {
    if (this.bookPack.isRunning()) return;
    const hasProducts = (this.pack.value()?.posItems.length ?? 0) > 0;
    switch (this.step()) {
      case ASSISTANTS:
        this.leaveBookingProcess();
        break;
      case DATE:
        this.step.set(ASSISTANTS);
        break;
      case BOOKINGS:
        this.question.set(undefined);
        this.step.set(DATE);
        break;
      default:
        this.products.set([]);
        if (this.step() === POS_ITEMS || !hasProducts) this.selections.set([]);
        this.step.set(this.step() === SUMMARY && hasProducts ? POS_ITEMS : BOOKINGS);
    }
  }

  protected chooseAgain(): void {
    while (this.step() !== BOOKINGS && !this.bookPack.isRunning()) this.goBack();
  }

  protected leaveBookingProcess(): void {
    void this.routingService.goToBackPage();
  }

  protected updateBookingSelection(selection: PackBookingSelection | null, position: number): void {
    this.selections.update((selections) => withEntry(selections, position, selection));
  }

  protected posItemDataChanged(choice: PackPosItemChoice | null, position: number): void {
    this.products.update((products) => withEntry(products, position, choice));
  }

  protected readonly bookPack = action(async (idPack: number) => {
    if (!(await this.sinceLastTry().letsGoOn())) return;
    const result = await this.bookPackCase.execute(idPack, this.bookingData());
    this.bookPackCase.handleResponse(result);
    this.isRefused.set(!result.canRetry);
    // Somebody may have taken a place meanwhile.
    if (!result.idPackBooking) this.availability.reload();
    else if (this.isShown()) this.routingService.goToPackBookingDetails(result.idPackBooking, true);
  });

  private isStepValid(): boolean {
    if (this.step() === BOOKINGS) return this.selections().every((selection) => selection !== null);
    return this.step() !== POS_ITEMS || this.products().every((choice) => choice === null || choice.participants > 0);
  }

  private describe(): PackSummaryRow[] {
    const [step, pack] = [this.step(), this.pack.value()];
    const { attendants, date, startTime } = this.bookingData();
    const text = (key: string): string => this.translateService.instant(key);
    const rows: PackSummaryRow[] = [];
    if (step >= DATE) rows.push({ text: text('attendants'), value: attendants });
    if (step >= BOOKINGS) {
      rows.push({ text: text('day'), value: this.datesService.getDateWithLongMonthYearFormat(date) });
      if (startTime) rows.push({ text: text('hour'), value: startTime });
      if (pack?.duration) rows.push({ text: text('duration'), value: `${pack.duration} ${text('hours')}` });
    }
    if (step < POS_ITEMS) return rows;
    let activities = 0;
    const parts = this.selected().map(({ name, resourceCategoryName = '', startTime: value, type }) => ({
      text: type === PackBookingDataType.ACTIVITY ? `${text('activity')} ${++activities}` : resourceCategoryName,
      extraText: name,
      value,
    }));
    return [...rows, ...parts];
  }

  /** A screen reader goes on with the question of the new step. */
  private showFromTheTop(step: CreateBookingProgress): void {
    afterNextRender(
      () => {
        this.shownStep = step;
        void this.content().scrollToTop();
        this.element.querySelector<HTMLElement>('h1')?.focus({ preventScroll: true });
        skipSecondTap(this.element.querySelector('.action-bar'));
      },
      { injector: this.injector },
    );
  }
}

function withEntry<T>(list: readonly T[], position: number, entry: T): T[] {
  const changed = [...list];
  changed[position] = entry;
  return changed;
}
