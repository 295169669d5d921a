import { isPlainRecord } from '../../../helpers/records';

/** What is written, by full path. */
export type Values = Readonly<Record<string, unknown>>;

const differenceIn = (value: unknown): number | undefined => {
  const instruction = isPlainRecord(value) ? value['.sv'] : undefined;
  const difference = isPlainRecord(instruction) ? instruction['increment'] : undefined;
  return typeof difference === 'number' ? difference : undefined;
};

function added(former: unknown, value: unknown): unknown {
  const [one, other] = [differenceIn(former), differenceIn(value)];
  return one !== undefined && other !== undefined ? { '.sv': { increment: one + other } } : value;
}

function withInner(record: unknown, [key, ...rest]: readonly string[], value: unknown): unknown {
  if (key === undefined) return added(record, value);
  const held = isPlainRecord(record) ? record : {};
  return { ...held, [key]: withInner(held[key], rest, value) };
}

/**
 * Joins values that are written together. A path can be named once only, and none within another: differences of the
 * same balance are added up, and what lies within a whole record becomes a part of it.
 */
export function joinedValues(parts: readonly Values[]): Values {
  const joined: Record<string, unknown> = {};
  const entries = parts.flatMap((part) => Object.entries(part));
  const paths = new Set(entries.map(([path]) => path));
  const outermost = (path: string): string => {
    const keys = path.split('/');
    const outer = keys.map((_, index) => keys.slice(0, index + 1).join('/')).find((each) => paths.has(each));
    return outer ?? path;
  };
  // Whole records come before what lies within them.
  for (const [path, value] of entries.sort(([a], [b]) => a.split('/').length - b.split('/').length)) {
    const outer = outermost(path);
    const inner = path === outer ? [] : path.slice(outer.length + 1).split('/');
    joined[outer] = outer in joined ? withInner(joined[outer], inner, value) : value;
  }
  return joined;
}
