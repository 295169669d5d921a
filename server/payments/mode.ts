import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { LostAnswer, Refusal } from '../http/exchange';

/**
 * What the stand-in for the payment platform does until it is told otherwise: "decline" refuses every card, "refuse"
 * every call, and "lost" does the work but its answer never arrives.
 */
export const paymentModes = ['ok', 'decline', 'refuse', 'lost'] as const;
export type PaymentMode = (typeof paymentModes)[number];

const modePath = 'payments_mode';

export const setPaymentMode = (database: Database, mode: PaymentMode) => database.write(serverDatabase, modePath, mode);

export const paymentMode = (database: Database): PaymentMode =>
  paymentModes.find((mode) => mode === database.read(serverDatabase, modePath)) ?? 'ok';

/** Does the work of the platform as the operator wants it. */
export async function asPlatform(database: Database, work: () => Promise<unknown>): Promise<unknown> {
  if (paymentMode(database) === 'refuse') throw new Refusal(402, 'The payment platform refuses every call.');
  const answer = await work();
  if (paymentMode(database) === 'lost') throw new LostAnswer('The answer is lost, as the operator wants it.');
  return answer;
}
