import type { Database } from './database/database';
import { readSalon, salonIds } from './salons';

/** What a salon can have beside the agenda, by the names under which it asks for them. */
export const modules: readonly { readonly name: string; readonly field: string }[] = [
  { name: 'pos', field: 'pos' },
  { name: 'clickAndShop', field: 'clickAndCollect' },
  { name: 'onlinePayment', field: 'onlinePayment' },
  { name: 'tpe', field: 'stripeTPE' },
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
  // Its entries in the menu wait for the salon's conditions.
  const needsSettings =
    name === 'onlinePayment' && database.read(salon.database, `${record}/settings/onlinePayment`) === null;
  await database.update(salon.database, record, {
    [`modules/${module.field}`]: state === 'on',
    ...(needsSettings && { 'settings/onlinePayment': { status: true } }),
  });
  return `${salon.name}: ${name} is ${state}.`;
}
