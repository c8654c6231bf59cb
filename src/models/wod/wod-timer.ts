import { DataRecord } from '../common/data-record';
import { TimerStatus } from './timer-status';

export enum TimerTimeFormat {
  SECONDS = 0,
  MINUTES = 1,
  HOURS = 2,
}

/** The unit of the times that a timer gives. */
export enum TimeUnit {
  MILLISECONDS = 0,
  SECONDS = 1,
}

export const NO_TIME_LIMIT = -1;

const MILLISECONDS: Readonly<Record<TimerTimeFormat, number>> = {
  [TimerTimeFormat.SECONDS]: 1000,
  [TimerTimeFormat.MINUTES]: 60_000,
  [TimerTimeFormat.HOURS]: 3_600_000,
};

/** The countdown sound lasts this long. */
const COUNTDOWN_MILLISECONDS = 3000;

/** The setting of a workout timer, its times and its sounds. */
export class WodTimer extends DataRecord {
  timeLimit = 0;
  format = TimerTimeFormat.SECONDS;
  rounds = 1;
  currentStatus = TimerStatus.STOP;
  restTime = 0;
  restFormat = TimerTimeFormat.SECONDS;
  /** False while a rest runs. */
  isWorkTimer = true;
  isCountdownAudioPlayed = false;
  isFinalCountdownAudioPlayed = false;
  isHalfwayThereAudioPlayed = false;
  isDoubleBeepAudioPlayed = false;

  private readonly countdownAudio = loadAudio('countdown');

  timerHasNoLimit(): boolean {
    return this.timeLimit === NO_TIME_LIMIT;
  }

  /** The time of all rounds: of work while a work interval runs, else of rest. A timer without limit counts as one minute. */
  formatTime(unit: TimeUnit, work = true): number {
    return this.totalMilliseconds(work) / (unit === TimeUnit.SECONDS ? 1000 : 1);
  }

  getTime(perRound = true, work = true, unit = TimeUnit.MILLISECONDS): number {
    return this.formatTime(unit, work) / (perRound ? this.rounds : 1);
  }

  playCountdownAudio(remainingMilliseconds: number): void {
    if (remainingMilliseconds > COUNTDOWN_MILLISECONDS || this.isCountdownAudioPlayed) return;
    this.isCountdownAudioPlayed = true;
    play(this.countdownAudio);
  }

  playFinishCountDownAudio(remainingMilliseconds: number, hasStarted: boolean): void {
    if (this.timerHasNoLimit() || !hasStarted) return;
    if (remainingMilliseconds > COUNTDOWN_MILLISECONDS || this.isFinalCountdownAudioPlayed) return;
    this.isFinalCountdownAudioPlayed = true;
    play(this.countdownAudio);
  }

  /** The countdown may sound again after the pause. */
  pauseCountdownAudio(): void {
    if (this.currentStatus !== TimerStatus.PAUSE) return;
    this.countdownAudio.pause();
    this.isCountdownAudioPlayed = false;
    this.isFinalCountdownAudioPlayed = false;
  }

  playHalfwayThereAudio(minimumSeconds: number, remainingMilliseconds: number, enabled = true): void {
    if (!enabled || this.isHalfwayThereAudioPlayed || !this.isHalfOfRound(minimumSeconds, remainingMilliseconds)) return;
    this.isHalfwayThereAudioPlayed = true;
    play(loadAudio('halfway-there'));
  }

  playDoubleBeepAudio(minimumSeconds: number, remainingMilliseconds: number, enabled: boolean): void {
    if (!enabled || this.isDoubleBeepAudioPlayed || !this.isHalfOfRound(minimumSeconds, remainingMilliseconds)) return;
    this.isDoubleBeepAudioPlayed = true;
    play(loadAudio('double-beep'));
  }

  playLetsGoAudio(): void {
    play(loadAudio('lets-go'));
  }

  playLongBeepAudio(): void {
    play(loadAudio('long-beep'));
  }

  playYeaBuddyAudio(): void {
    play(loadAudio('yeah-buddy'));
  }

  playRestAudio(): void {
    play(loadAudio('rest'));
  }

  playNextRoundAudio(): void {
    play(loadAudio('next-round'));
  }

  private totalMilliseconds(work: boolean): number {
    if (this.timerHasNoLimit()) return MILLISECONDS[TimerTimeFormat.MINUTES];
    return this.isWorkTimer && work
      ? this.timeLimit * this.rounds * MILLISECONDS[this.format]
      : this.restTime * this.rounds * MILLISECONDS[this.restFormat];
  }

  private isHalfOfRound(minimumSeconds: number, remainingMilliseconds: number): boolean {
    if (this.timerHasNoLimit() || this.formatTime(TimeUnit.SECONDS) < minimumSeconds) return false;
    return Math.ceil(remainingMilliseconds / 1000) === Math.ceil(this.getTime(true, true, TimeUnit.SECONDS) / 2);
  }
}

function loadAudio(name: string): HTMLAudioElement {
  return new Audio(`assets/audios/wod-timer/${name}.wav`);
}

/** A device that refuses a sound must not disturb the timer. */
function play(audio: HTMLAudioElement): void {
  audio.play().catch(() => undefined);
}
