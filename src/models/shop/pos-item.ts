import { DataRecord } from '../common/data-record';

/** A product of the shop. */
export class PosItem extends DataRecord {
  readonly id: number = 0;
  /** None for a product outside the category tree. */
  readonly idCategory: number | null = null;
  readonly name: string = '';
  readonly img: string = '';
  readonly price: number = 0;
  /** None when the stock has no limit. */
  readonly stock: number | null = null;
  readonly description: string = '';
  readonly onlineHighlighted: boolean = false;
  readonly selfPickUp: boolean = false;
}
