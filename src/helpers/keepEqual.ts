import { isPlainRecord } from './records';

/**
 * The incoming value, in which every part that equals the former one is the same object: what is missing is gone, and
 * whoever remembers a part sees that it has not changed.
 */
export function keepEqual<Value>(former: unknown, incoming: Value): Value;
export function keepEqual(former: unknown, incoming: unknown): unknown {
  if (Object.is(former, incoming)) return former;
  if (Array.isArray(former) && Array.isArray(incoming)) {
    const kept = incoming.map((item, index) => keepEqual(former[index], item));
    return kept.length === former.length && kept.every((item, index) => Object.is(item, former[index])) ? former : kept;
  }
  if (!isPlainRecord(former) || !isPlainRecord(incoming)) return incoming;
  const keys = Object.keys(incoming);
  let isSame = keys.length === Object.keys(former).length;
  const kept: Record<string, unknown> = {};
  for (const key of keys) {
    const held = Object.hasOwn(former, key) ? former[key] : undefined;
    const part = keepEqual(held, incoming[key]);
    isSame &&= Object.hasOwn(former, key) && Object.is(part, held);
    // A key of this name would set the prototype.
    if (key !== '__proto__') kept[key] = part;
  }
  return isSame ? former : kept;
}
