/*
 * Checks the price arithmetic of a resource that is about to be booked, and the rules by which an
 * existing booking offers its deposit and its light. The cases build their records with `of` and
 * name just the fields that matter to the rule, leaving the others at the defaults of the class.
 * Discounts and players change an option in place, so within those tests the order of calls is
 * part of what is checked.
 */
import { describe, expect, it } from 'vitest';
import type { UserOnBooking } from '../bookings/user-on-booking';
import { PaidStatus } from '../payment/paid-status';
import { ResourceBookingAttended, type LightData } from './resource-booking-attended';
import { ResourceBookingOption } from './resource-booking-option';

/**
 * Stands for the member. It can be empty because it is merely counted, or skipped as the first
 * entry when the shares of the others are summed.
 */
const player = {} as UserOnBooking;

describe('a discount on a resource', () => {
  // With a second player or a guest the booking is shared and the percentage hits the member's
  // share alone: 40 - 20 + 10 = 30. Alone, the whole price is their share: 30 less 10 % is 27.
  it.each`
    players             | guests | total | own   | percent | price | ownPrice
    ${[player, player]} | ${0}   | ${40} | ${20} | ${50}   | ${30} | ${10}
    ${[player]}         | ${1}   | ${40} | ${20} | ${50}   | ${30} | ${10}
    ${[player]}         | ${0}   | ${30} | ${30} | ${10}   | ${27} | ${27}
    ${[player]}         | ${0}   | ${30} | ${30} | ${100}  | ${0}  | ${0}
  `(
    '$percent % with $players.length players and $guests guests turns $total into $price',
    ({ players, guests, total, own, percent, price, ownPrice }) => {
      const userInfo = { ...new ResourceBookingOption().userInfo, personalPrice: own };
      const option = ResourceBookingOption.of({
        usersOnBooking: players,
        nGuests: guests,
        price: total,
        priceBefDis: total,
        userInfo,
      });
      option.applyDiscount({ id: 1, percentageDiscount: percent });
      expect([option.price, option.getPersonalPriceWithDiscount()]).toEqual([price, ownPrice]);
      // Has to come after the first check, since it changes the same option. The full price
      // returns from priceBefDis, which applying a discount leaves untouched.
      option.removeDiscount();
      expect([option.price, option.discount]).toEqual([total, null]);
    },
  );
});

it('keeps a discount right while players come and go, and lets the prices add up', () => {
  const others = (count: number) => Array.from({ length: count }, () => ({ price: 5 }) as UserOnBooking);
  const userInfo = { ...new ResourceBookingOption().userInfo, personalPrice: 5 };
  const option = ResourceBookingOption.of({ usersOnBooking: [player], price: 20, priceBefDis: 20, userInfo });
  option.applyDiscount({ id: 1, percentageDiscount: 10 });
  // Works on one option throughout, so setPlayers must work out the discount anew each time. The
  // member stays first in the list, because getPriceForMember leaves out the first entry when it
  // subtracts what others pay.
  const prices = (players: number, guests: number) => {
    option.setPlayers([player, ...others(players)], guests);
    return [option.price, option.getPriceForMember(5)];
  };
  // Alone, 20 less 10 % is 18. Once shared, the member's 5 shrinks to 4.5 and the price is 20 - 5
  // + 4.5 = 19.5; one other player leaves 14.5, a guest on top 9.5, three others 4.5. The last
  // entry shows that nothing of the earlier rounds sticks.
  expect([prices(0, 0), prices(1, 0), prices(1, 1), prices(3, 0), prices(0, 0)]).toEqual([
    [18, 18],
    [19.5, 14.5],
    [19.5, 9.5],
    [19.5, 4.5],
    [18, 18],
  ]);
});

describe('the deposit of 10 of a booking', () => {
  // The deposit is offered while at least that much is due, so 10 still passes and 9 doesn't. A
  // deposit already paid or a second player rules it out, whatever is due.
  it.each`
    players             | paidStatus            | due   | offered
    ${[player]}         | ${PaidStatus.PENDING} | ${30} | ${true}
    ${[player]}         | ${PaidStatus.PENDING} | ${10} | ${true}
    ${[player]}         | ${PaidStatus.PENDING} | ${9}  | ${false}
    ${[player]}         | ${PaidStatus.DEPOSIT} | ${20} | ${false}
    ${[player, player]} | ${PaidStatus.PENDING} | ${30} | ${false}
  `('$players.length players, state $paidStatus, $due due: $offered', ({ players, paidStatus, due, offered }) => {
    const booking = ResourceBookingAttended.of({ usersOnBooking: players, paidStatus, myTotalDueToPay: due, deposit: 10 });
    expect(booking.canPayDeposit()).toBe(offered);
  });
});

describe('the light of a booking until 20:00', () => {
  const light = (fields: Partial<LightData>) => ({
    activated: false,
    instantPaymentRequired: false,
    isPaid: false,
    price: 0,
    ...fields,
  });

  // At 21 the booking is over. A light that was on must still be paid then, but one that paying
  // would switch on is no longer offered.
  it.each`
    what                    | lightData                                            | at    | request  | pay
    ${'free'}               | ${light({})}                                         | ${19} | ${true}  | ${false}
    ${'free, but too late'} | ${light({})}                                         | ${21} | ${false} | ${false}
    ${'paid afterwards'}    | ${light({ price: 5 })}                               | ${19} | ${true}  | ${false}
    ${'on and not paid'}    | ${light({ price: 5, activated: true })}              | ${19} | ${false} | ${true}
    ${'paid beforehand'}    | ${light({ price: 5, instantPaymentRequired: true })} | ${19} | ${false} | ${true}
    ${'of no more use'}     | ${light({ price: 5, instantPaymentRequired: true })} | ${21} | ${false} | ${false}
    ${'used and not paid'}  | ${light({ price: 5, activated: true })}              | ${21} | ${false} | ${true}
    ${'none'}               | ${null}                                              | ${19} | ${false} | ${false}
  `('$what: can be asked for $request, paid $pay', ({ lightData, at, request, pay }) => {
    const booking = ResourceBookingAttended.of({ lightData, endTimestamp: '2027-03-10 20:00:00' });
    // Months count from 0 here, so 2 is March, as in endTimestamp.
    const now = new Date(2027, 2, 10, at);
    expect([booking.canRequestLight(now), booking.canPayLight(now)]).toEqual([request, pay]);
  });
});
