/**
 * Fixed numbers for kinds of user; ALL, being 0, is falsy.
 */
export enum UserType {
  ALL = 0,
  SUPER_ADMIN = 1,
  ADMIN = 2,
  EMPLOYEE = 3,
  MEMBER = 4,
  USER = 5,
}
