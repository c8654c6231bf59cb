import { describe, expect, it } from 'vitest';
import { checkCart } from './cart-check';
import { CartItemType } from './cart-item';
import { buildCatalogue } from './pos-catalogue';
import { PosCategory } from './pos-category';
import { PosItem } from './pos-item';
import { ShopItem } from './shop-item';
import { VoucherTicketItem } from './voucher-ticket-item';

const { CREDIT, ITEM, MEMBERSHIP, TICKET, VOUCHER } = CartItemType;

describe('the check of a cart', () => {
  const offer = (id: number, maxUserPurchase: number | null, requiredMembershipIds: number[] = []) =>
    VoucherTicketItem.of({ id, price: 10, maxUserPurchase, requiredMembershipIds });
  const onSale = {
    posItems: [3, -2, 0, null].map((stock, index) => PosItem.of({ id: index + 1, price: 10, stock })),
    purchasables: {
      memberships: [ShopItem.of({ id: 1 })],
      credits: [ShopItem.of({ id: 1, price: 12 })],
      tickets: [offer(1, 2), offer(2, 0), offer(3, null), offer(4, null, [8, 9]), offer(5, null, [7])],
      vouchers: [offer(1, 1)],
    },
    membershipIds: [9],
  };

  it.each`
    what                              | type          | id   | price | expected
    ${'more than is left'}            | ${ITEM}       | ${1} | ${10} | ${[3, 10]}
    ${'oversold'}                     | ${ITEM}       | ${2} | ${10} | ${[0, 10]}
    ${'sold out'}                     | ${ITEM}       | ${3} | ${10} | ${[0, 10]}
    ${'without a count'}              | ${ITEM}       | ${4} | ${10} | ${[5, 10]}
    ${'no longer sold'}               | ${ITEM}       | ${9} | ${8}  | ${[0, 8]}
    ${'at another price'}             | ${ITEM}       | ${4} | ${8}  | ${[5, 10]}
    ${'credit at another price'}      | ${CREDIT}     | ${1} | ${10} | ${[5, 12]}
    ${'credit that is gone'}          | ${CREDIT}     | ${4} | ${10} | ${[0, 10]}
    ${'more than one member may buy'} | ${TICKET}     | ${1} | ${10} | ${[2, 10]}
    ${'bought up to the limit'}       | ${TICKET}     | ${2} | ${10} | ${[0, 10]}
    ${'without a limit'}              | ${TICKET}     | ${3} | ${10} | ${[5, 10]}
    ${'with one of the memberships'}  | ${TICKET}     | ${4} | ${10} | ${[5, 10]}
    ${'without the membership'}       | ${TICKET}     | ${5} | ${10} | ${[0, 10]}
    ${'a voucher, not its namesake'}  | ${VOUCHER}    | ${1} | ${10} | ${[1, 10]}
    ${'what no cart holds'}           | ${MEMBERSHIP} | ${1} | ${10} | ${undefined}
  `('$what: $expected', ({ type, id, price, expected }) => {
    const [line] = checkCart([{ id, type, price, name: '', quantity: 5 }], onSale);
    expect(line && [line.quantity, line.price]).toEqual(expected);
  });
});

it('finds every category once, below its parent wherever that stands in the list', () => {
  const parents = { 1: 4, 2: null, 3: 1, 4: null, 5: 99, 6: 7, 7: 6 };
  const categories = Object.entries(parents).map(([id, idParentCategory]) =>
    PosCategory.of({ id: Number(id), idParentCategory }),
  );
  const items = [1, null, 99].map((idCategory, id) => PosItem.of({ id, idCategory }));
  const catalogue = buildCatalogue(categories, items);
  const ids = (nodes: typeof catalogue.categoriesWithItItems): unknown[] =>
    nodes.map(({ category, childCategories }) => (childCategories.length ? [category.id, ids(childCategories)] : category.id));
  expect(ids(catalogue.orderedCategoriesWithItItems)).toEqual([2, [4, [[1, [3]]]], 5, [7, [6]]]);
  expect(catalogue.categoriesWithItItems[0]!.items).toEqual([items[0]]);
  expect(catalogue.itemsWithOutCategory).toEqual([items[1]]);
});
