/** The first one to three numbers of a text, missing parts as 0: a label such as "v12" reads as 12.0.0. */
function numbersIn(text: string): readonly number[] {
  const found = /\d+(?:\.\d+){0,2}/.exec(text);
  if (!found) throw new Error(`"${text}" holds no version`);
  return found[0].split('.').map(Number);
}

/** Below zero when a is older than b, above when it is newer. */
export function compareVersions(a: string, b: string): number {
  const [first, second] = [numbersIn(a), numbersIn(b)];
  return [0, 1, 2].reduce((order, part) => order || (first[part] ?? 0) - (second[part] ?? 0), 0);
}

type Version = readonly number[];

const COMPARATOR = /^(>=|<=|[><=^~]?)v?((?:\d+|[x*])(?:\.(?:\d+|[x*])){0,2})$/i;

const order = (a: Version, b: Version): number =>
  [0, 1, 2].reduce((found, part) => found || (a[part] ?? 0) - (b[part] ?? 0), 0);

/** The first version after all those that share the parts up to the given one. */
const after = (version: Version, part: number): Version => [...version.slice(0, part), (version[part] ?? 0) + 1];

/** From which version on, and before which one, a comparator such as "^11.2" or "<12" holds. */
function limitsOf(comparator: string): { from: Version; before?: Version } {
  const [, sign, text = ''] = COMPARATOR.exec(comparator) ?? [];
  if (!text) throw new Error(`"${comparator}" is no range of versions`);
  const parts = text.split('.');
  const wild = parts.findIndex((part) => !/^\d/.test(part));
  const given = parts.slice(0, wild < 0 ? undefined : wild).map(Number);
  if (given.length === 0) return { from: [] };
  const last = given.length - 1;
  const firstCounting = given.findIndex((part) => part > 0);
  if (sign === '>=') return { from: given };
  if (sign === '>') return { from: after(given, last) };
  if (sign === '<') return { from: [], before: given };
  if (sign === '<=') return { from: [], before: after(given, last) };
  if (sign === '^') return { from: given, before: after(given, firstCounting < 0 ? last : firstCounting) };
  return { from: given, before: after(given, sign === '~' ? Math.min(last, 1) : last) };
}

/** Whether a version lies in a range such as ">=11.1 <13 || 14.x". */
export function isInRange(version: string, range: string): boolean {
  const wanted = numbersIn(version);
  return range.split('||').some((alternative) =>
    alternative
      .replace(/([><=^~])\s+/g, '$1')
      .replace(/(\S+)\s+-\s+(\S+)/g, '>=$1 <=$2')
      .trim()
      .split(/\s+/)
      .map((comparator) => limitsOf(comparator || '*'))
      .every(({ from, before }) => order(wanted, from) >= 0 && (!before || order(wanted, before) < 0)),
  );
}
