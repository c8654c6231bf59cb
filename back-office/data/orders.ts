import { at } from '../dates.ts';

/** What became of a line of an order, as the app's records number it. */
export const Delivery = { DONE: 0, IN_PART: 1, PENDING: 2, DIGITAL: 3, AT_ONCE: 4 } as const;

export interface OrderLine {
  name: string;
  /** Of one. */
  price: number;
  quantity: number;
  delivery: number;
  deliveredAt: Date | null;
}

/** What a member bought in one go and picks up at the centre. */
export interface Order {
  id: number;
  memberId: number;
  at: Date;
  lines: OrderLine[];
}

const MARTA = 1201;
const EMMA = 1203;

export function createOrders(): Order[] {
  let lastId = 3900;
  const order = (memberId: number, day: number, lines: OrderLine[]): Order => ({
    id: ++lastId,
    memberId,
    at: at(day, '18:05'),
    lines,
  });
  const line = (name: string, price: number, quantity = 1, delivery: number = Delivery.DONE, day = 0): OrderLine => ({
    name,
    price,
    quantity,
    delivery,
    deliveredAt: delivery === Delivery.PENDING ? null : at(day, '18:30'),
  });
  return [
    // Three years of a drink after class.
    ...Array.from({ length: 40 }, (_, index) =>
      order(EMMA, -1100 + index * 27, [line('Bebida isotónica', 1.8, 1 + (index % 3))]),
    ),
    order(MARTA, -90, [line('Bebida isotónica', 1.8, 3), line('Candado para taquilla', 6)]),
    order(MARTA, -50, [line('Botella de acero', 12, 1, Delivery.AT_ONCE, -50)]),
    order(MARTA, -4, [
      line('Bote de pelotas', 5.9, 2, Delivery.DONE, -3),
      line('Camiseta Talvo', 14.5, 1, Delivery.PENDING),
      line('Bono de 10 clases', 55, 1, Delivery.DIGITAL, -4),
    ]),
    order(MARTA, -1, [line('Pala de iniciación', 49, 1, Delivery.PENDING)]),
  ];
}
