import { errorAgent, type ErrorReport } from './error-agent';

/** Error codes that the app handles itself. */
export enum FilteredErrorCode {
  SOCIAL_NEW_PASSWORD = 1,
  SOCIAL_OLD_PASSWORD = 2,
  CANNOT_REFUND_ACTIVITY_TRANSACTION = 16003,
}

interface ExpectedRefusal {
  address: string;
  status: number;
  codes: number[];
}

const EXPECTED_REFUSALS: readonly ExpectedRefusal[] = [
  {
    address: 'secure/user/changePassword',
    status: 400,
    codes: [FilteredErrorCode.SOCIAL_NEW_PASSWORD, FilteredErrorCode.SOCIAL_OLD_PASSWORD],
  },
  {
    address: 'activities/leaveActivityCalendar.php',
    status: 403,
    codes: [FilteredErrorCode.CANNOT_REFUND_ACTIVITY_TRANSACTION],
  },
];

/** Adds what the filter knows an expected refusal by. */
export function noteRefusal(address: string, status: unknown, code: number | string): void {
  if (EXPECTED_REFUSALS.some((expected) => address.includes(expected.address)))
    errorAgent.addMetadata(String(status), String(code));
}

/** Does not report expected errors. */
export class ErrorFilter {
  /** True sends the report. */
  handleErrors(report: ErrorReport): boolean {
    const refusal = EXPECTED_REFUSALS.find(({ address }) => report.message.includes(address));
    const entry =
      refusal &&
      report.metadata.find(({ key, value }) => Number(key) === refusal.status && refusal.codes.includes(Number(value)));
    if (entry) errorAgent.removeMetadata(entry.key);
    return !entry;
  }
}
