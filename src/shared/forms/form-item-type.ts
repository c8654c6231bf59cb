export enum FormItemType {
  TEXT = 0,
  NUMBER = 1,
  SELECT = 2,
  TEXTAREA = 3,
  DOCUMENT = 4,
}
