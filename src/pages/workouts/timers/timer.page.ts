import {
  Component,
  computed,
  DestroyRef,
  effect,
  type EffectCleanupRegisterFn,
  EnvironmentInjector,
  inject,
  signal,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { action } from '@app/core/actions/action';
import { keepScreenOn } from '@app/core/device/keep-screen-on';
import { onGoBack } from '@app/core/device/on-go-back';
import { DialogService } from '@app/core/feedback/dialog.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { NO_TIME_LIMIT, WodTimer } from '@app/models/wod/wod-timer';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { TimerDialogType } from './timer-dialog-options';
import type { TimerDialogData } from './timer-dialog.component';
import { TimerTextsService } from './timer-texts.service';
import { WodTimerFinishedModal } from './wod-timer-finished.modal';
import { WodTimerSelectorComponent } from './wod-timer-selector.component';
import { WodTimerType } from './wod-timer-type';
import { WodTimerComponent } from './wod-timer.component';

interface TimerKind {
  /** Translation keys. */
  title: string;
  heading: string;
  pageView: string;
  timer: WodTimer;
}

const KINDS: Record<WodTimerType, TimerKind> = {
  [WodTimerType.FOR_TIME]: {
    title: 'mnarrowcast.for_time',
    heading: 'least_amount_of_time',
    pageView: 'For time timer',
    timer: WodTimer.of({ timeLimit: 180 }),
  },
  [WodTimerType.AMRAP]: {
    title: 'amrap',
    heading: 'all_possible_laps',
    pageView: 'AMRAP timer',
    timer: WodTimer.of({ timeLimit: 20 }),
  },
  [WodTimerType.EMOM]: {
    title: 'emom',
    heading: 'emom_text',
    pageView: 'EMOM timer',
    timer: WodTimer.of({ timeLimit: 60, rounds: 10 }),
  },
  [WodTimerType.TABATA]: {
    title: 'mnarrowcast.tabata',
    heading: 'tabata_set_up',
    pageView: 'TABATA timer',
    timer: WodTimer.of({ timeLimit: 20, rounds: 8, restTime: 10 }),
  },
};

/** Sets up a workout timer and runs it. Its route says which of the four. */
@Component({
  selector: 'app-timer',
  imports: [SharedComponentsModule, WodTimerComponent, WodTimerSelectorComponent],
  templateUrl: './timer.page.html',
  styleUrls: ['./timer-ground.css', './timer.page.css'],
  host: { '[class.runs]': 'timerStarted()' },
})
export class TimerPage {
  private readonly dialogService = inject(DialogService);
  private readonly modalController = inject(ModalController);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  protected readonly texts = inject(TimerTextsService);
  protected readonly type: WodTimerType = inject(ActivatedRoute).snapshot.data['timerType'];
  protected readonly kind = KINDS[this.type];
  protected readonly types = WodTimerType;
  protected readonly dialogs = TimerDialogType;

  protected readonly timer = signal(this.kind.timer);
  protected readonly timerStarted = signal(false);
  private readonly isShown = pageIsShown();
  /** Half a swipe back changes nothing. */
  private readonly isOnScreen = signal(true);

  protected readonly minutesLimit = computed(() => {
    const { timeLimit } = this.timer();
    return timeLimit === NO_TIME_LIMIT ? this.translateService.instant('wod_result.0') : String(timeLimit / 60);
  });
  protected readonly runTitle = computed(() => {
    const time = this.timer().timerHasNoLimit() ? this.minutesLimit() : this.texts.getText(this.timer().timeLimit);
    if (this.type === WodTimerType.AMRAP) return time;
    return this.type === WodTimerType.FOR_TIME ? `${this.translateService.instant('msettings.time_limit')}: ${time}` : '';
  });
  /** For the heading of an EMOM. The others have no placeholders. */
  protected readonly times = computed(() => {
    const [every, total] = [this.timer().timeLimit, this.timer().getWorkTime()];
    return {
      every_time: this.texts.getNumber(every),
      every_time_format: this.texts.getUnit(every),
      for_time: this.texts.getNumber(total),
      for_time_format: this.texts.getUnit(total),
    };
  });

  /** Another page may be in front by now: the member stays there. */
  protected readonly finish = action(async (seconds: number) => {
    const { rounds, restTime, timeLimit } = this.timer();
    const tabata = { timeInSeconds: rounds * (timeLimit + restTime), rounds: `${rounds}x${timeLimit}/${restTime}s` };
    const componentProps = {
      timerName: this.kind.title,
      ...(this.type === WodTimerType.TABATA ? tabata : { timeInSeconds: seconds }),
    };
    const modal = await this.modalController.create({ component: WodTimerFinishedModal, componentProps, titleKey: 'good_job' });
    await modal.present();
    this.timerStarted.set(false);
    if (this.isShown()) this.routingService.goToWodTimer();
  });

  constructor() {
    GoogleAnalyticsService.trackRoute(this.kind.pageView);
    onGoBack(() => this.goBack());
    const keepOn = (onCleanup: EffectCleanupRegisterFn) => {
      if (this.timerStarted() && this.isOnScreen()) onCleanup(keepScreenOn());
    };
    // The effects of a page stand still while another one covers it.
    const screen = effect(keepOn, { injector: inject(EnvironmentInjector) });
    inject(DestroyRef).onDestroy(() => screen.destroy());
    // Its figures must be there when the timer starts, on a bad line too.
    void document.fonts?.load("700 1em 'Timer'");
  }

  ionViewDidEnter(): void {
    this.isOnScreen.set(true);
  }

  ionViewDidLeave(): void {
    this.isOnScreen.set(false);
  }

  protected goBack(): void {
    if (!this.timerStarted()) {
      void this.routingService.goToBackPage();
      return;
    }
    this.timerStarted.set(false);
    this.timer.set(this.kind.timer);
  }

  protected async choose(timerType: TimerDialogType, setting: 'restTime' | 'rounds' | 'timeLimit'): Promise<void> {
    const data: TimerDialogData = { timerType, value: this.timer()[setting], roundSeconds: this.timer().timeLimit };
    const chosen = await this.dialogService.open<number>(
      () => import('./timer-dialog.component').then(({ TimerDialogComponent }) => TimerDialogComponent),
      { data, panelClass: 'timer-dialog' },
    );
    if (chosen === undefined) return;
    // Rounds of another length begin with one.
    const rounds = timerType === TimerDialogType.EMOM_EVERY ? 1 : this.timer().rounds;
    this.timer.update((timer) => timer.copy({ rounds, [setting]: chosen }));
  }
}
