/** How a list shows its entries. */
export type ViewFormat = 'list' | 'card';
