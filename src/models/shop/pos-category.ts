import { DataRecord } from '../common/data-record';

/** A node of the shop's category tree. */
export class PosCategory extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly img: string = '';
  /** None for a top category. */
  readonly idParentCategory: number | null = null;
}
