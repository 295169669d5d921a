import { InvalidData, type Path, parsePath } from './paths';
import type { Edge, Query } from './queries';
import type { Writes } from './tree';
import { isBranch, type Value } from './values';

export type Body = { readonly [key: string]: unknown };

/** A message that no sound client sends. Its connection is closed; the text is for the log. */
export class BrokenMessage extends Error {}

/** Reading a long message keeps everybody waiting, so strangers send none. */
const longestMessage = { ofStranger: 256 * 1024, ofAccount: 16 * 1024 * 1024 };

/** Joins the frames of long messages: their number comes first, as text. */
export class Frames {
  private missing = 0;
  private collected: string[] = [];
  private length = 0;

  /** The whole message that this frame completes, if it does. */
  add(frame: string, sender: keyof typeof longestMessage): string | undefined {
    if (this.missing === 0) {
      if (!/^\d{1,6}$/.test(frame)) return frame;
      // A lone "0" is a sign of life.
      this.missing = Number(frame);
      return undefined;
    }
    this.length += frame.length;
    if (this.length > longestMessage[sender]) throw new BrokenMessage('a message is too long');
    this.collected.push(frame);
    this.missing--;
    if (this.missing > 0) return undefined;
    const message = this.collected.join('');
    this.collected = [];
    this.length = 0;
    return message;
  }
}

export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new BrokenMessage('a message that is no JSON');
  }
}

export function recordIn(value: unknown): Body {
  if (!isBranch(value)) throw new BrokenMessage('a message of unknown form');
  return value;
}

// biome-ignore lint/suspicious/noControlCharactersInRegex: no client lets these pass
const neverSent = /[\u0000-\u001f\u007f.#$[\]]/;

export function pathIn({ p: path }: Body): Path {
  // A client whose connection were closed for it would ask again for ever.
  if (typeof path === 'string' && /(^|\/)\.priority$/.test(path)) throw new InvalidData('There are no priorities here');
  if (typeof path !== 'string' || neverSent.test(path)) throw new BrokenMessage('a path that no client sends');
  return parsePath(path);
}

export function writesIn(action: string, body: Body): Writes {
  const path = pathIn(body);
  if (!action.endsWith('m')) return [[path, body['d']]];
  return Object.entries(recordIn(body['d'])).map(([key, value]) => {
    const below = pathIn({ p: key });
    // An id that came out empty must not replace the whole collection.
    if (below.length === 0) throw new InvalidData('An update names a place without a key');
    return [[...path, ...below], value];
  });
}

const queryFields = ['i', 'sp', 'sn', 'sin', 'ep', 'en', 'ein', 'l', 'vf'];

/** A query as its client knows it again: its fields, all of them plain. Whatever else came along is dropped. */
export const wireOf = (wire: Body): Body =>
  Object.fromEntries(Object.entries(wire).filter(([field, value]) => queryFields.includes(field) && !isBranch(value)));

export function queryIn(wire: Body): Query {
  const { i: index, l: count, vf: side } = wire;
  const edge = (value: Value, key: unknown, inclusive: unknown): Edge => ({
    value,
    ...(typeof key === 'string' && { key }),
    inclusive: inclusive !== false,
  });
  const leaf = (value: unknown): Value => {
    if (value === null || typeof value === 'boolean' || typeof value === 'number' || typeof value === 'string')
      return value;
    throw new BrokenMessage('a query of unknown form');
  };
  if (index !== undefined && typeof index !== 'string') throw new BrokenMessage('a query of unknown form');
  return {
    index: index ?? '.priority',
    ...('sp' in wire && { start: edge(leaf(wire['sp']), wire['sn'], wire['sin']) }),
    ...('ep' in wire && { end: edge(leaf(wire['ep']), wire['en'], wire['ein']) }),
    ...(typeof count === 'number' && { limit: { count, from: side === 'r' ? 'last' : 'first' } }),
  };
}
