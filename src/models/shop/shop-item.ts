/** A tile of the shop: a membership, which has no price of its own, or a credit top-up. */
export class ShopItem {
  constructor(
    readonly id: number,
    readonly name: string,
    readonly price?: number,
  ) {}
}
