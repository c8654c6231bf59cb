/** The view with which an activity category opens. */
export enum CategoryDefaultView {
  DAILY = 0,
  MONTHLY = 1,
}
