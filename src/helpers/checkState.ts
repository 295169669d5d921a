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

type IdOf<Node> = (node: Node, key: string) => string;

const keyOf = (_node: unknown, key: string): string => key;

/** The ids of all leaves below a node of a tree, in the order of the tree; of a leaf, its own. */
export const leavesOf = <Node extends Branch<Node>>(node: Node, key: string, idOf: IdOf<Node> = keyOf): string[] =>
  node.children
    ? [...node.children].flatMap(([childKey, child]) => leavesOf(child, childKey, idOf))
    : [idOf(node, key)];

/** The state of a node of a tree of which only leaves are checked. */
export const stateOfNode = <Node extends Branch<Node>>(
  node: Node,
  key: string,
  checked: ReadonlySet<string>,
  idOf: IdOf<Node> = keyOf,
): CheckState =>
  node.children
    ? checkStateOf([...node.children].map(([childKey, child]) => stateOfNode(child, childKey, checked, idOf)))
    : checked.has(idOf(node, key));

/** The checked ids after a press: what is wholly checked is unchecked, everything else is checked. */
export function toggled(checked: readonly string[], pressed: readonly string[]): string[] {
  const present = new Set(checked);
  const ids = new Set(pressed);
  const missing = [...ids].filter((id) => !present.has(id));
  return missing.length > 0 ? [...checked, ...missing] : checked.filter((id) => !ids.has(id));
}
