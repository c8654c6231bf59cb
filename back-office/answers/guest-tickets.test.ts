/*
 * Runs a real back office and goes through a guest purchase over HTTP: sell, look, pay, look
 * again. The tests share one server, started before them and closed after.
 */
import assert from 'node:assert/strict';
import { after, before, it } from 'node:test';
import { startBackOffice, type BackOffice } from '../server.ts';

let office: BackOffice;
before(async () => {
  office = await startBackOffice();
});
after(() => office.close());

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any;
const APP = { u: 'members-app', p: 'stand-in-only', app_version: '7', id_application: '50441501' };

it("shows a guest's tickets once they are paid, and only with their own signature", async () => {
  const sell = async (quantity: string): Promise<Reply> => {
    const names = { first_name: 'Iria', last_name: 'Sanz', email: 'iria@correo.example' };
    const body = new URLSearchParams({ ...APP, ...names, id_ticket: '881', quantity });
    return (await fetch(`${office.address}api/tickets/guests/ticket`, { method: 'POST', body })).json();
  };
  const ticketsOf = async (id: number, signature: string): Promise<Reply> =>
    (await fetch(`${office.address}api/tickets/guest/${id}?${new URLSearchParams({ ...APP, signature })}`)).json();

  // The calls below differ only in quantity and succeed, so it is the 5 that is refused.
  assert.equal((await sell('5')).error, 13);
  // The second sale is there to lend a genuine signature that belongs to someone else.
  const [one, other] = [(await sell('2')).data, (await sell('1')).data];
  assert.deepEqual((await ticketsOf(one.id_guest, one.ticket_details_signature)).data.tickets_guest, []);
  const pay = async (): Promise<Reply> => (await fetch(one.payment_guest_url, { method: 'POST' })).json();
  // The payments run one after the other; the second finds the sale already paid.
  assert.deepEqual([(await pay()).paid, (await pay()).paid], [true, false]);
  assert.equal((await ticketsOf(one.id_guest, one.ticket_details_signature)).data.tickets_guest.length, 2);
  assert.equal((await ticketsOf(one.id_guest, other.ticket_details_signature)).status, 400);
});
