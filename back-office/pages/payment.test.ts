import assert from 'node:assert/strict';
import { after, before, it } from 'node:test';
import { startBackOffice, type BackOffice } from '../server.ts';

let office: BackOffice;
before(async () => {
  office = await startBackOffice();
});
after(() => office.close());

const MARTA = '?id_application=50441501&id_user=1201';

it('takes a payment page once, and offers what pays all of it', async () => {
  const open = async (items: string) => {
    const address = `${office.address}payments/preparePayments.php${MARTA}&${items}`;
    const text = await (await fetch(address)).text();
    const page = /data-page="([^"]+)"/.exec(text)?.[1] ?? '';
    const pay = async (means = '') =>
      ((await (await fetch(address, { method: 'POST', body: new URLSearchParams({ page, means }) })).json()) as { paid: boolean })
        .paid;
    return { means: [...text.matchAll(/class="quiet" value="([\w-]+)/g)].map(([, name]) => name), pay };
  };
  const bottle = 'pos_items[0][id]=844&pos_items[0][quantity]=1';
  const sale = await open(bottle);
  assert.deepEqual([sale.means, await sale.pay('credit'), await sale.pay('credit')], [['credit'], true, true]);
  // 3 € are left, and what pays a class doesn't pay a bottle.
  assert.deepEqual((await open(bottle)).means, []);
  assert.deepEqual((await open('credit[0][id]=863&credit[0][quantity]=1')).means, []);
  const yoga = await open('activity[500]=6.5');
  assert.equal(yoga.means.length, 1);
  assert.deepEqual([await yoga.pay(yoga.means[0]), (await open('activity[500]=6.5')).means], [true, []]);
});
