import { readFlag, readNumber } from '../common/read';
import type { Reply } from '../common/reply';

/** Adding and taking away cents leaves a trace in the last digits: three times 3.70 makes 11.100000000000001. */
export function withoutTrace(amount: number): number {
  return Number(amount.toFixed(6));
}

export function sumOf<Row>(rows: readonly Row[], amountOf: (row: Row) => number): number {
  return withoutTrace(rows.reduce((sum, row) => sum + amountOf(row), 0));
}

/** Who has paid too much owes nothing, and takes nothing off what others owe. */
export function restOf(price: number, paid: number): number {
  return Math.max(0, withoutTrace(price - paid));
}

/** What a reply says is due. Nobody pays for what the centre has cancelled. */
export function readDue(row: Reply): number {
  return readFlag(row['cancelled']) ? 0 : Math.max(0, readNumber(row['total_due_to_pay']));
}
