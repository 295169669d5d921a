import type { Database } from '../database/database';
import { isBranch } from '../database/values';
import { type Fields, type Salon, textIn } from '../salons';
import { turn } from './digest';

const mostInARow = 200;

/** Reads customers one by one, with turns for others. Who is deleted or has no name is left out. */
export async function* profiles(
  database: Database,
  { id: businessId, database: name }: Salon,
  ids: Iterable<string>,
): AsyncGenerator<{ id: string; customer: Fields }> {
  let count = 0;
  for (const id of ids) {
    const customer = id && database.read(name, `business_customers/${businessId}/${id}`);
    count += 1;
    if (count % mostInARow === 0) await turn();
    if (isBranch(customer) && textIn(customer, 'name') && !customer['deletedAt']) yield { id, customer };
  }
}
