import type { PosCategory } from './pos-category';
import type { PosItem } from './pos-item';

/** A category with its own products and the categories below it. */
export interface PosCategoryNode {
  category: PosCategory;
  items: PosItem[];
  childCategories: PosCategoryNode[];
}

/** The products by category. Both lists hold the same nodes. */
export interface PosCatalogue {
  /** Every category once. */
  categoriesWithItItems: PosCategoryNode[];
  /** The top categories; the others stand below their parents. */
  orderedCategoriesWithItItems: PosCategoryNode[];
  itemsWithOutCategory: PosItem[];
}

/** The lists keep the order in which categories and products are given. */
export function buildCatalogue(categories: readonly PosCategory[], items: readonly PosItem[]): PosCatalogue {
  const nodes: PosCategoryNode[] = categories.map((category) => ({
    category,
    items: items.filter(({ idCategory }) => idCategory === category.id),
    childCategories: [],
  }));
  const topNodes = nodes.filter((node) => {
    const parent = findNode(nodes, node.category.idParentCategory);
    // A category whose parents lead back to itself stays on top, or nobody would find it.
    if (!parent || findNode([node], parent.category.id)) return true;
    parent.childCategories.push(node);
    return false;
  });
  return {
    categoriesWithItItems: nodes,
    orderedCategoriesWithItItems: topNodes,
    itemsWithOutCategory: items.filter(({ idCategory }) => !idCategory),
  };
}

function findNode(nodes: readonly PosCategoryNode[], id: number | null): PosCategoryNode | undefined {
  for (const node of nodes) {
    const found = node.category.id === id ? node : findNode(node.childCategories, id);
    if (found) return found;
  }
  return undefined;
}
