import { DataRecord } from '../common/data-record';

/** A tile of the shop: a membership, which has no price of its own, or a credit top-up. */
export class ShopItem extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly price: number | undefined = undefined;
}
