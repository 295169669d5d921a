import type { OrderedMap } from 'immutable';

/** Of a group of which some members are checked and others not: "partial". */
export type CheckState = boolean | 'partial';

/** The state of a group from those of its members. An empty group counts as checked. */
export function checkStateOf(members: Iterable<CheckState>): CheckState {
  const states = new Set(members);
  if (!states.has(false) && !states.has('partial')) return true;
  return states.has(true) || states.has('partial') ? 'partial' : false;
}

export interface Branch<Node> {
  readonly children?: OrderedMap<string, Node>;
}

const keyOf = (_node: unknown, key: string): string => key;

/** The ids of all leaves below a node of a tree, in the order of the tree; of a leaf, its own. */
export const leavesOf = <Node extends Branch<Node>>(
  node: Node,
  key: string,
  idOf: (node: Node, key: string) => string = keyOf,
): string[] =>
  node.children
    ? [...node.children].flatMap(([childKey, child]) => leavesOf(child, childKey, idOf))
    : [idOf(node, key)];
