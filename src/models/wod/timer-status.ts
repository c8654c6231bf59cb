export enum TimerStatus {
  START = 1,
  PAUSE = 2,
  STOP = 3,
}
