export enum FinancePaymentStatus {
  FINISHED = 0,
  PROCESSING = 1,
  FUTURE = 2,
  PENDING = 3,
}
