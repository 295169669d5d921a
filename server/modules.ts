import type { Database, Value } from './database/database';
import { readSalon, salonIds } from './salons';

interface Module {
  readonly name: string;
  readonly field: string;
  /** A setting without which nobody could use it. It is made where there is none. */
  readonly setting?: readonly [path: string, value: Value];
}

/** What a salon can have beside the agenda, by the names under which it asks for them. */
export const modules: readonly Module[] = [
  { name: 'pos', field: 'pos' },
  { name: 'clickAndShop', field: 'clickAndCollect' },
  // Its entries in the menu wait for the salon's conditions.
  { name: 'onlinePayment', field: 'onlinePayment', setting: ['settings/onlinePayment', { status: true }] },
  // How the salon's readers are looked for.
  { name: 'tpe', field: 'stripeTPE', setting: ['settings/tpe/discoveringMethod', 'internet'] },
  { name: 'timeClock', field: 'timeClock' },
];

/** Open tablets follow at once. Answers what to tell the operator, or nothing when the words make no sense. */
export async function switchModule(database: Database, [wanted = '', name = '', state = '']: readonly string[]) {
  const module = modules.find((each) => each.name === name);
  if (!module || !['on', 'off'].includes(state)) return undefined;
  const isMeant = ({ id, name: called }: { id: string; name: string }) =>
    id === wanted || called.toLowerCase().includes(wanted.toLowerCase());
  const found = salonIds(database)
    .map((id) => readSalon(database, id))
    .filter(isMeant);
  const [salon] = found;
  if (!salon || !wanted) return `There is no salon "${wanted}".`;
  if (found.length > 1) return `Which one: ${found.map((each) => `${each.name} (${each.id})`).join(', ')}?`;
  const record = `businesses/${salon.id}`;
  const [path, value] = module.setting ?? [];
  const isMissing = path !== undefined && database.read(salon.database, `${record}/${path}`) === null;
  await database.update(salon.database, record, {
    [`modules/${module.field}`]: state === 'on',
    ...(isMissing && { [path]: value }),
  });
  return `${salon.name}: ${name} is ${state}.`;
}
