/** A node of the shop's category tree. */
export class PosCategory {
  constructor(
    readonly id: number,
    readonly name: string,
    readonly img: string,
    /** None for a top category. */
    readonly idParentCategory: number | null,
  ) {}
}
