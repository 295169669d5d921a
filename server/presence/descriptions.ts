import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { fieldsIn, readSalon, textIn } from '../salons';

/** What salons write about themselves, until somebody has read it. */
const waitingPath = 'descriptions';

const pathOf = (businessId: string) => `${waitingPath}/${businessId}`;

/** The last text counts. */
export const submitDescription = (database: Database, businessId: string, text: string): Promise<void> =>
  database.write(serverDatabase, pathOf(businessId), { text, at: Date.now() });

export function waitingDescription(database: Database, businessId: string): { description?: string } {
  const waiting = database.read(serverDatabase, pathOf(businessId));
  return waiting ? { description: textIn(waiting, 'text') } : {};
}

/** Does what the operator wants of the texts that wait, and tells which they were. */
export async function answerDescriptions(database: Database, answer: string): Promise<string | undefined> {
  if (answer !== 'accept' && answer !== 'refuse') return undefined;
  const waiting = Object.entries(fieldsIn(database.read(serverDatabase, waitingPath)));
  if (waiting.length === 0) return 'No description waits.';
  const answered = [];
  for (const [businessId, record] of waiting) {
    const salon = readSalon(database, businessId);
    const text = textIn(record, 'text');
    // Tablets ask what still waits as soon as they see the new text: by then, nothing must.
    const removal = database.write(serverDatabase, pathOf(businessId), null);
    if (answer === 'accept') await database.write(salon.database, `businesses/${businessId}/description`, text);
    await removal;
    answered.push(`${salon.name}: ${text.replaceAll('\n', ' ')}`);
  }
  return [answer === 'accept' ? 'Accepted:' : 'Refused:', ...answered].join('\n');
}
