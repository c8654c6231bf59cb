export enum CourseInscriptionStatus {
  NONE = 1,
  INSCRIBED = 2,
  ON_WAITING_LIST = 3,
}
