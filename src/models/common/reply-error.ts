import { readFlag } from './read';
import type { Reply } from './reply';

/** The code of a refusal, which stands beside the data or in it. Nothing when the server did what it was asked. */
export function replyError(reply: Reply): number | string | undefined {
  const hasRefused = reply['status'] === 400;
  return [reply['error'], reply['data']?.error].find(readFlag) ?? (hasRefused ? 'unknown' : undefined);
}
