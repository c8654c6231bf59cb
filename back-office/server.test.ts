/*
 * Starts one back office and tests it over HTTP, the way a client would reach it. All tests share
 * that office, so a reset goes before each of them and they must not run side by side. A test
 * usually signs a member in, asks through the functions it gets back, and uses control commands to
 * bring about what would otherwise take time or a broken connection. State is read back with a
 * fresh request, not taken from the answer to the change.
 */
import assert from 'node:assert/strict';
import { after, before, beforeEach, describe, it } from 'node:test';
import { startBackOffice, type BackOffice } from './server.ts';

const TALVO = '50441501';
let office: BackOffice;

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Data = any;
/**
 * The status is the one in the JSON body, not that of HTTP. An error code stands either here or
 * inside data, depending on the endpoint.
 */
interface Reply {
  status: number;
  error?: number;
  data: Data;
}

/**
 * The given params come last and so win over the defaults. Rejects when the connection breaks
 * before an answer, which the test of lost answers relies on.
 */
async function post(path: string, params: Record<string, string>): Promise<Reply> {
  const body = new URLSearchParams({ u: 'members-app', p: 'stand-in-only', app_version: '7', ...params });
  const response = await fetch(`${office.address}api/${path}`, { method: 'POST', body });
  return (await response.json()) as Reply;
}

async function control(command: object): Promise<void> {
  const response = await fetch(`${office.address}__control`, { method: 'POST', body: JSON.stringify(command) });
  assert.deepEqual(await response.json(), { done: true });
}

/** Signs in and gives a way to ask as that member. */
async function signIn(username: string, password = `${username}-2027`) {
  const { data, error } = await post('users/checkUser.php', { username, password });
  assert.equal(error, undefined);
  const ids = { id_application: TALVO, id_user: String(data.user.id_user) };
  // Params override the ids of the signed-in member, which lets a test name somebody else under
  // this token. The token stays that of the sign-in unless another is passed.
  const ask = (path: string, params = {}, token: string = data.token) => post(path, { ...ids, token, ...params });
  return { ask, ids, recovery: data.recovery_token as string, user: async () => (await ask('users/getUser.php')).data.user };
}

before(async () => {
  office = await startBackOffice();
});
after(() => office.close());
beforeEach(() => control({ reset: true }));

describe('session tokens', () => {
  it('run out and are renewed with the recovery token', async () => {
    const { ask, recovery } = await signIn('marta');
    await control({ user: 'marta', tokens: 'expired' });
    assert.equal((await ask('users/getUser.php')).status, 450);
    const renewed = await post('authentication/renewToken.php', { recovery_token: recovery });
    // The renewed token has to be handed over, since ask would go on sending the expired one.
    assert.equal((await ask('users/getUser.php', {}, renewed.data.token)).status, 200);
    assert.equal((await (await signIn('leo')).ask('users/getUser.php')).status, 200);
  });

  it('run out by themselves', async () => {
    // Sessions of zero seconds have run out by the first request, so the test need not wait.
    await control({ sessionSeconds: 0 });
    assert.equal((await (await signIn('marta')).ask('users/getUser.php')).status, 450);
  });

  it('are refused when forged, withdrawn, of another kind or used for somebody else', async () => {
    const { ask, recovery } = await signIn('marta');
    // A genuine token, but made for renewing, so it is refused just like the altered one below.
    assert.equal((await ask('users/getUser.php', {}, recovery)).status, 451);
    assert.equal((await ask('users/getUser.php', {}, `${recovery}x`)).status, 451);
    // Here the token itself is good and only the id is another member's, hence 403 and not 451.
    assert.equal((await ask('users/editUser.php', { id_user: '1202', 'fields[7]': '600 000 000' })).status, 403);
    await control({ user: 'marta', tokens: 'invalid' });
    assert.equal((await ask('users/getUser.php')).status, 451);
    // Unlike expiry, withdrawal takes the recovery token along, so renewing is no way back in.
    assert.equal((await post('authentication/renewToken.php', { recovery_token: recovery })).status, 451);
  });
});

describe('a refused request changes nothing', () => {
  it('keeps every field when one value is wrong', async () => {
    const { ask, user } = await signIn('marta');
    // The good value is sent along with the bad one: saving fields while still checking them could
    // let the new mobile number through.
    const refused = await ask('users/editUser.php', { 'fields[7]': '611222333', 'fields[5]': 'no address' });
    assert.equal(refused.data.error, 11);
    assert.equal((await user()).mobile, '600551201');
    await ask('users/editUser.php', { 'fields[7]': '611222333' });
    assert.equal((await user()).mobile, '611222333');
  });

  it('agrees to no document when one is missing or wants a signature', async () => {
    const { ask, user } = await signIn('lucia');
    const pending = async () => (await user()).terms_and_conditions.sportclub.sportclub_terms_and_conditions;
    // Document 2 could be accepted alone and comes first in both requests. Were it stored before
    // the other is checked, the list below would be [1] and not [1, 2].
    assert.equal((await ask('documents/acceptDocument.php', { 'ids_documents[0]': '2', 'ids_documents[1]': '1' })).status, 400);
    assert.equal((await ask('documents/acceptDocument.php', { 'ids_documents[0]': '2', 'ids_documents[1]': '77' })).status, 403);
    assert.deepEqual(await pending(), [1, 2]);
    await ask('documents/acceptDocument.php', { 'ids_documents[0]': '2' });
    await ask('documents/signDocument.php', { 'ids_documents[0]': '1', signature_capture: 'data:image/png;base64,iVBORw0KGgo=' });
    assert.deepEqual(await pending(), []);
  });

  it('keeps the password when the old one is wrong', async () => {
    const { ask } = await signIn('diego');
    assert.equal((await ask('users/changePassword.php', { old_password: 'wrong', password: 'new-password' })).error, 1);
    // Signs in with the default password; the assertion inside signIn proves that the old one
    // still holds.
    await signIn('diego');
    await ask('users/changePassword.php', { old_password: 'diego-2027', password: 'new-password' });
    await signIn('diego', 'new-password');
  });
});

it('carries a request out whose answer is lost, and none that is cut', async () => {
  const { ask, user } = await signIn('marta');
  const change = (mobile: string) => ask('users/editUser.php', { 'fields[7]': mobile });
  // A cut request is dropped before it is carried out, a lost one after. The caller sees a
  // rejection both times, so only reading the member again tells them apart. With times at 1 the
  // cut is used up before the next edit.
  await control({ for: 'users/editUser.php', cut: true, times: 1 });
  await assert.rejects(change('611222333'));
  assert.equal((await user()).mobile, '600551201');
  await control({ for: 'users/editUser.php', lost: true });
  await assert.rejects(change('611222333'));
  assert.equal((await user()).mobile, '611222333');
});

describe('payment pages', () => {
  const address = (page: string, ids: Record<string, string>, items = ''): string =>
    `${office.address}payments/${page}?&id_application=${ids['id_application']}&id_user=${ids['id_user']}${items}`;
  // The same address serves both steps: GET shows the page, POST pays.
  const pay = async (page: string): Promise<{ paid: boolean }> =>
    (await (await fetch(page, { method: 'POST' })).json()) as { paid: boolean };

  it('settle what is due, only once, and refuse another amount', async () => {
    const { ask, ids } = await signIn('marta');
    const yoga = async () =>
      (await ask('users/getActivities.php')).data.activities.find((row: Data) => row.id_activity_calendar === 500);
    const pageFor = (amount: number) =>
      address('preparePayments.php', ids, `&mobile=true&platform=ionic&activity[500]=${amount}`);
    // The amount travels in the address, so 0.01 against the 6.5 due must be refused. This checks
    // the HTTP status, hence the bare fetch.
    assert.equal((await fetch(pageFor(0.01), { method: 'POST' })).status, 500);
    assert.equal((await yoga()).total_due_to_pay, 6.5);
    const page = pageFor(6.5);
    // The s flag lets the dot cross line breaks between the name and the price.
    assert.match(await (await fetch(page)).text(), /Yoga suave.*6,50/s);
    assert.equal((await pay(page)).paid, true);
    const paid = await yoga();
    assert.deepEqual([paid.total_due_to_pay, paid.paid, paid.time_to_dead], [0, 1, 0]);
    // Paying again is answered normally, but with paid false, as nothing is due any more.
    assert.equal((await pay(page)).paid, false);
  });

  it('refuse once the time to pay is over, and the place is gone', async () => {
    const { ask, ids } = await signIn('marta');
    // A negative time puts the deadline in the past at once. The booking then disappears from the
    // list as well, so the place is not merely left unpaid.
    await control({ user: 'marta', timeToPay: -1 });
    assert.equal((await pay(address('preparePayments.php', ids, '&activity[500]=6.5'))).paid, false);
    const { activities } = (await ask('users/getActivities.php')).data;
    assert.ok(activities.every((row: Data) => row.id_activity_calendar !== 500));
  });

  it('settle pending payments', async () => {
    const { ids, user } = await signIn('javier');
    assert.equal((await user()).has_past_pending_payments, true);
    assert.equal((await pay(address('redsys/teskcash/solvePendingPayments.php', ids))).paid, true);
    assert.equal((await user()).has_past_pending_payments, false);
  });
});
