import type { Product, ProductsTree, ProductType } from '../products/records';

/** Units of a product that came in and went out. */
export interface Movement {
  readonly addedQuantity?: number;
  readonly subtractedQuantity?: number;
}

export interface MovementRow {
  readonly name: string;
  readonly added: number;
  readonly subtracted: number;
  /** The sum of a set, which stands before its products. */
  readonly isFooter?: boolean;
}

export type TypeFilter = ProductType | 'all';

/** Products without a type are mixed. */
const isOfType = ({ type }: Product, wanted: TypeFilter): boolean => wanted === 'all' || (type ?? 'mixed') === wanted;

const total = (name: string, rows: readonly MovementRow[]): MovementRow => ({
  name,
  added: rows.reduce((sum, { added }) => sum + added, 0),
  subtracted: rows.reduce((sum, { subtracted }) => sum + subtracted, 0),
});

/** Set by set, with the sum of everything under its name at the end. */
export function movementRows(
  tree: ProductsTree,
  movements: Readonly<Record<string, Movement>>,
  type: TypeFilter,
  totalName: string,
): readonly MovementRow[] {
  const sets = tree
    .valueSeq()
    .toArray()
    .flatMap(({ name = '', children }) => {
      const rows = [...children].flatMap(([id, product]): MovementRow[] => {
        const movement = movements[id];
        if (!movement || !isOfType(product, type)) return [];
        const { addedQuantity: added = 0, subtractedQuantity: subtracted = 0 } = movement;
        return [{ name: product.name ?? '', added, subtracted }];
      });
      return rows.length > 0 ? [{ sum: total(name, rows), rows }] : [];
    });
  if (sets.length === 0) return [];
  return [
    ...sets.flatMap(({ sum, rows }) => [{ ...sum, isFooter: true }, ...rows]),
    total(
      totalName,
      sets.map(({ sum }) => sum),
    ),
  ];
}
