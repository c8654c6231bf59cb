import { afterEach, expect, it, vi } from 'vitest';
import { errorAgent } from './error-agent';
import { ErrorFilter, noteRefusal } from './error-filter';

afterEach(() => void vi.restoreAllMocks());

const PASSWORD = 'status code: 400 https://platform.test/secure/user/changePassword';
const LEAVE = 'status code: 403 https://site.test/api/activities/leaveActivityCalendar.php';

it.each([
  [PASSWORD, { 400: '2' }, false],
  [PASSWORD, { 400: '3' }, true],
  [PASSWORD, { 403: '16003' }, true],
  [LEAVE, { idUser: '16003', 403: '16003' }, false],
  [LEAVE, { 403: '5' }, true],
  ['status code: 500 https://site.test/api/users/getUser.php', { 400: '2' }, true],
])('%s with %o is sent: %s', (message, metadata, isSent) => {
  const removeMetadata = vi.spyOn(errorAgent, 'removeMetadata');
  const entries = Object.entries(metadata).map(([key, value]) => ({ key, value }));
  expect(new ErrorFilter().handleErrors({ message, metadata: entries })).toBe(isSent);
  expect(removeMetadata).toHaveBeenCalledTimes(isSent ? 0 : 1);
});

it('notes only refusals that the filter expects', () => {
  const addMetadata = vi.spyOn(errorAgent, 'addMetadata').mockReturnValue();
  noteRefusal('https://site.test/api/users/editUser.php', 400, 2);
  noteRefusal('https://platform.test/secure/user/changePassword', 400, 2);
  expect(addMetadata.mock.calls).toEqual([['400', '2']]);
});
