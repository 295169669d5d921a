import { OrderedMap } from 'immutable';

/** A node with children: a set of services, products or calendars. */
interface Branch<Leaf> {
  readonly sort?: number | null;
  readonly children?: OrderedMap<string, Leaf | Branch<Leaf>>;
}

type Tree<Leaf> = OrderedMap<string, Leaf | Branch<Leaf>>;

const childrenOf = <Leaf extends object>(node: Leaf | Branch<Leaf>): Tree<Leaf> | undefined =>
  'children' in node ? node.children : undefined;

const sortOf = (node: object): number => ('sort' in node && typeof node.sort === 'number' ? node.sort : Infinity);

/** In the order of `sort`; what has none comes last, in the order that it had. */
const bySort = (a: object, b: object): number => {
  const [first, second] = [sortOf(a), sortOf(b)];
  return first === second ? 0 : first - second;
};

/** The tree with every level in the order of `sort`. */
export const sortMap = <Node extends object>(tree: OrderedMap<string, Node>): OrderedMap<string, Node> =>
  tree.sort(bySort).map((node) => {
    const children = childrenOf<object>(node);
    return children ? { ...node, children: sortMap(children) } : node;
  });

/**
 * The entries at the ends of a tree under their own keys, in the order of the tree. With `firstLevelOnly` the children
 * of the first level, sorted; entries of the first level that have no children are left out.
 */
export function mapLeaves<Leaf extends object>(
  tree: Tree<Leaf> = OrderedMap(),
  firstLevelOnly = false,
): OrderedMap<string, Leaf> {
  const nodes: Tree<Leaf> = firstLevelOnly ? tree.sort(bySort) : tree;
  return OrderedMap(
    nodes.entrySeq().flatMap(([key, node]): Iterable<[string, Leaf]> => {
      const children = childrenOf<Leaf>(node);
      if (firstLevelOnly) return (children?.sort(bySort) ?? OrderedMap()) as OrderedMap<string, Leaf>;
      return children ? mapLeaves<Leaf>(children) : [[key, node as Leaf]];
    }),
  );
}
