/*
 * Renders the order list against a stubbed `OrdersService` and checks the order of the groups, the
 * code mark on the rows and when the empty view may appear. The stubs read the shared `waiting`
 * and `pickedUp` at the moment they are called, so a test sets both before `open()` and can change
 * them before a retry.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { OrderStatus, OrderSummary } from '@app/models/orders/order';
import { OrdersService } from '@app/services/orders/orders.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { IonContent } from '@ionic/angular/ion-content';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { MyOrdersListComponent } from './my-orders-list.component';

const order = (id: number, deliveredStatus: OrderStatus) =>
  OrderSummary.of({ id, orderNumber: `A-${id}`, date: '2026-03-05 18:05:00', deliveredStatus });

describe('my orders', () => {
  let fixture: ComponentFixture<MyOrdersListComponent>;
  let waiting: OrderSummary[] | null;
  // Null stands for an answer that could not be read and leads to the failure view; `next` is null
  // when no older page follows.
  let pickedUp: { rows: OrderSummary[]; next: string | null } | null;
  const page = () => fixture.nativeElement as HTMLElement;
  const titles = () => [...page().querySelectorAll('h2')].map(({ textContent }) => textContent);

  // Waits until the fixture is stable, so that the checks after it see the loaded orders.
  async function open(): Promise<void> {
    fixture = TestBed.createComponent(MyOrdersListComponent);
    await fixture.whenStable();
  }

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: IonContent, useValue: { getScrollElement: async () => document.body } },
        {
          provide: OrdersService,
          useValue: { getPartiallyAndNoPickUpOrders: () => of(waiting), getPickUpOrders: () => of(pickedUp) },
        },
      ),
    });
    signIn();
  });

  it('stand in groups, what waits at the counter first', async () => {
    // Order 1 is partially picked up, yet its group comes second: the sequence is set by the
    // component, not by the answer.
    waiting = [order(1, OrderStatus.PARTIALLY_PICKED_UP), order(2, OrderStatus.PICKED_UP_PENDING)];
    pickedUp = { rows: [order(3, OrderStatus.PICKED_UP)], next: null };
    await open();
    expect(titles()).toEqual(['pick_up_pending', 'partially_pick_up', 'already_pickup']);
    // The rows follow the groups, so these are orders 2, 1 and 3; the one already picked up has no
    // code to show.
    expect([...page().querySelectorAll('li')].map((row) => row.querySelector('.fa-qrcode') !== null)).toEqual([
      true,
      true,
      false,
    ]);
  });

  it('are none only when the server says so', async () => {
    waiting = [];
    pickedUp = null;
    await open();
    expect(page().querySelector('.failure')).not.toBeNull();
    expect(page().querySelector('empty-view')).toBeNull();

    // Older ones follow a page of which nothing could be read.
    pickedUp = { rows: [], next: '2026-03-05 18:05:00' };
    // The retry asks the stub again, which now answers with the new `pickedUp`. The result arrives
    // some time after the click, hence the `until`.
    page().querySelector<HTMLElement>('.failure ion-button')!.click();
    await until(() => expect(page().querySelector('.end')).not.toBeNull());
    expect(page().querySelector('empty-view')).toBeNull();

    pickedUp = { rows: [], next: null };
    // Creates a fresh component, so nothing of the earlier failure or retry remains.
    await open();
    expect(page().querySelector('empty-view')).not.toBeNull();
  });
});
