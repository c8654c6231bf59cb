/** A product of the shop. */
export class PosItem {
  constructor(
    readonly id: number,
    /** None for a product outside the category tree. */
    readonly idCategory: number | null,
    readonly name: string,
    readonly img: string,
    readonly price: number,
    /** None when the stock has no limit. */
    readonly stock: number | null,
    readonly description: string,
    readonly onlineHighlighted: boolean,
    readonly selfPickUp: boolean,
  ) {}
}
