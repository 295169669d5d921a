import type { Database, Value } from '../database/database';
import { defaultDatabase } from '../database/names';
import type { Writes } from '../database/tree';
import { isBranch } from '../database/values';
import { type Fields, fieldsIn, textIn } from '../salons';

/** Collections in which entries stand in sets, and can move from one to another. */
const collections = [
  { node: 'business_products', setsOf: (businessId: string) => `business_products/${businessId}`, depth: 2 },
  { node: 'businesses', setsOf: (businessId: string) => `businesses/${businessId}/services`, depth: 3 },
] as const;

const isWhole = (entry: Value | undefined) => textIn(entry, 'name') !== '';

/** Of an entry that has moved, a late change leaves some fields in the former set, which may be the name. */
const isPartOf = (late: Value, entry: Value | undefined) =>
  isWhole(entry) && (!isWhole(late) || Object.keys(fieldsIn(late)).length < Object.keys(fieldsIn(entry)).length);

/** The stock that a tablet changed below the former place is a difference; everything else is a later edit. */
function joined(entry: Fields, late: Fields, formerSet: Fields): Fields {
  const { stock, stocks, sort: _, deletedAt, ...edited } = late;
  const batches: Record<string, Value> = { ...fieldsIn(entry['stocks']) };
  for (const [id, value] of Object.entries(fieldsIn(stocks))) {
    const [known, change] = [fieldsIn(batches[id]), fieldsIn(value)];
    batches[id] = {
      ...change,
      ...known,
      quantity: (Number(known['quantity']) || 0) + (Number(change['quantity']) || 0),
    };
  }
  return {
    ...entry,
    ...edited,
    stocks: batches,
    ...(typeof stock === 'number' && { stock: (Number(entry['stock']) || 0) + stock }),
    // Who deleted the former set did not mean what had left it.
    ...(deletedAt !== undefined && deletedAt !== formerSet['deletedAt'] && { deletedAt }),
  };
}

/**
 * A tablet moves an entry as it knew it, perhaps hours ago. What its form changed counts; the rest is as it stands now,
 * wherever that is by now.
 */
export function withMovesJoined(database: Database, name: string, writes: Writes): Writes {
  if (name !== defaultDatabase) return writes;
  return writes.flatMap(([place, value]): Writes => {
    const { depth, setsOf } = collections.find(({ node }) => node === place[0]) ?? {};
    const [setId, children, entryId, ...below] = place.slice(depth);
    const isMove = isBranch(value) && typeof value['movedWith'] === 'string';
    if (!isMove || !setsOf || !setId || children !== 'children' || !entryId || below.length > 0)
      return [[place, value]];

    const { movedWith, ...late } = value;
    const path = setsOf(place[1] ?? '');
    const entryIn = (otherId: string) => database.read(defaultDatabase, `${path}/${otherId}/children/${entryId}`);
    const holderId = [setId, ...database.keys(defaultDatabase, path)].find((id) => isWhole(entryIn(id)));
    if (!holderId) return [[place, late]];
    const meant = new Set([...String(movedWith).split(','), 'sort']);
    const held = Object.entries(fieldsIn(entryIn(holderId))).filter(([field]) => !meant.has(field));
    const changed = Object.entries(late).filter(([field]) => meant.has(field));
    const former = [...place.slice(0, depth), holderId, 'children', entryId];
    const isLeft = holderId === setId || writes.some(([other]) => other.join('/') === former.join('/'));
    return [[place, Object.fromEntries([...held, ...changed])], ...(isLeft ? [] : [[former, null] as const])];
  });
}

/** Brings home what a tablet that was offline writes for a product or a service that has moved to another set. */
export function followMovedEntries(database: Database) {
  async function bringHome(path: string, setId: string, entryId: string) {
    const late = database.read(defaultDatabase, `${path}/${setId}/children/${entryId}`);
    if (late === null) return;
    for (const otherId of database.keys(defaultDatabase, path)) {
      const place = `${otherId}/children/${entryId}`;
      const entry = otherId === setId ? null : database.read(defaultDatabase, `${path}/${place}`);
      if (!isPartOf(late, entry ?? undefined)) continue;
      const formerSet = fieldsIn(database.read(defaultDatabase, `${path}/${setId}`));
      await database.update(defaultDatabase, path, {
        [place]: joined(fieldsIn(entry ?? undefined), fieldsIn(late), formerSet),
        [`${setId}/children/${entryId}`]: null,
      });
      return;
    }
  }

  for (const { node, setsOf, depth } of collections) {
    database.watch(defaultDatabase, node, (changedPath) => {
      const keys = changedPath.split('/');
      const path = setsOf(keys[1] ?? '');
      const [setId, children, entryId] = keys.slice(depth);
      if (!changedPath.startsWith(`${path}/`) || !setId || children !== 'children' || !entryId) return;
      bringHome(path, setId, entryId).catch((error) =>
        console.error(`What came late for ${path} was not joined:`, error),
      );
    });
  }
}
