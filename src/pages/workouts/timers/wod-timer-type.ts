/**
 * Tells the four workout timers apart in routes and component.
 */
export enum WodTimerType {
  FOR_TIME = 0,
  AMRAP = 1,
  EMOM = 2,
  TABATA = 3,
}
