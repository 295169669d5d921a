import { isAtOrBelow, type Path } from './paths';
import { type Move, matches, type Query } from './queries';
import type { Change, Tree } from './tree';

type Texts = Map<string, string>;

const message = (action: 'd' | 'm', path: Path, data: string, tag?: number) =>
  `{"t":"d","d":{"a":"${action}","b":{"p":${JSON.stringify(path.join('/'))},"d":${data}${tag === undefined ? '' : `,"t":${tag}`}}}}`;

/** The text of what a path holds after a change, made once for all who are told. */
function textAfter(tree: Tree, { name }: Change, path: Path, texts: Texts): string {
  const id = path.join('/');
  const text = texts.get(id) ?? tree.textAt(name, path);
  texts.set(id, text);
  return text;
}

export interface Listen {
  readonly path: Path;
  /** The query as the client wrote it: it must hear the same when its right ends. */
  readonly wire: object | undefined;
  first(): string;
  /** The message about a change, if the client must hear of it. */
  after(change: Change, texts: Texts): string | undefined;
  hash(): string;
  end(): void;
}

/** Follows everything at and below a path. */
export function plainListen(tree: Tree, name: string, path: Path): Listen {
  return {
    path,
    wire: undefined,
    first: () => message('d', path, tree.textAt(name, path)),
    hash: () => tree.hashAt(name, path),
    after(change, texts) {
      if (change.written.some((written) => written.length < path.length && isAtOrBelow(path, written))) {
        return message('d', path, textAfter(tree, change, path, texts));
      }
      const below = change.written.filter((written) => isAtOrBelow(written, path));
      const [only] = below;
      if (only === undefined) return undefined;
      if (below.length === 1) return message('d', only, textAfter(tree, change, only, texts));
      const parts = below.map(
        (written) =>
          `${JSON.stringify(written.slice(path.length).join('/'))}:${textAfter(tree, change, written, texts)}`,
      );
      return message('m', path, `{${parts.join(',')}}`);
    },
    end() {},
  };
}

/** Follows the children that a query finds. With a limit, children move up when others leave. */
export function queryListen(
  tree: Tree,
  name: string,
  path: Path,
  query: Query,
  { wire, tag }: { wire: object; tag: number },
): Listen {
  const { index, release } = tree.holdIndex(name, path, query.index);
  // Without a limit a child's own place tells whether the query finds it, so the client's children need no list.
  let window = new Set<string>();
  const find = () => {
    const keys = index.find(query);
    if (query.limit) window = new Set(keys);
    return keys;
  };

  /** For each key that the client must hear of: whether it holds the child already, and whether it shall. */
  function differences(moves: Move[]): Map<string, { had: boolean; has: boolean }> {
    const found = new Map<string, { had: boolean; has: boolean }>();
    if (!query.limit) {
      for (const { key, before, after } of moves) {
        found.set(key, { had: matches(before, query), has: matches(after, query) });
      }
      return found;
    }
    const former = window;
    find();
    for (const key of former) if (!window.has(key)) found.set(key, { had: true, has: false });
    for (const key of window) if (!former.has(key)) found.set(key, { had: false, has: true });
    for (const { key } of moves) if (former.has(key) && window.has(key)) found.set(key, { had: true, has: true });
    return found;
  }

  return {
    path,
    wire,
    first: () => message('d', path, tree.textAt(name, path, find()), tag),
    hash: () => tree.hashAt(name, path, find()),
    after(change, texts) {
      const moves = change.moves.get(index);
      if (moves === undefined) return undefined;
      if (moves === 'rebuilt') return this.first();
      const parts: string[] = [];
      const tell = (part: Path, text: string) => parts.push(`${JSON.stringify(part.join('/'))}:${text}`);
      for (const [key, { had, has }] of differences(moves)) {
        if (!had && !has) continue;
        if (!has) tell([key], 'null');
        else if (!had) tell([key], textAfter(tree, change, [...path, key], texts));
        else {
          // A child that the client holds may be large: only what changed in it is sent.
          for (const written of change.written) {
            if (isAtOrBelow(written, [...path, key])) {
              tell(written.slice(path.length), textAfter(tree, change, written, texts));
            }
          }
        }
      }
      return parts.length === 0 ? undefined : message('m', path, `{${parts.join(',')}}`, tag);
    },
    end: release,
  };
}
