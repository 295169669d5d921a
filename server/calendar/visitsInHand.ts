import type { Database } from '../database/database';
import { type InHand, isInOtherHands } from '../inHand';

/** Of each server, by salon and step of a visit. The first were taken longest ago. */
const visits = new WeakMap<Database, Map<string, InHand>>();

/** Only one tablet at a time cashes a visit. Answers whether it is this one. */
export function takeVisit(
  database: Database,
  businessId: string,
  veventIds: readonly string[],
  tablet: string,
): boolean {
  const inHand = visits.get(database) ?? new Map<string, InHand>();
  visits.set(database, inHand);
  for (const [step, held] of inHand) {
    if (isInOtherHands(held, '')) break;
    inHand.delete(step);
  }
  const steps = veventIds.map((id) => `${businessId}/${id}`);
  if (steps.some((step) => isInOtherHands(inHand.get(step), tablet))) return false;
  for (const step of steps) {
    inHand.delete(step);
    inHand.set(step, { tablet, since: Date.now() });
  }
  return true;
}
