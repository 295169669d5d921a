import { isCollection } from 'immutable';
import { isPlainRecord } from '../helpers/records';
import type { Stored } from '../platform/firebase/protocol';

/** The time at which the database takes the value. */
export const SERVER_TIME = { '.sv': 'timestamp' } as const;

/** A difference: what other tablets add or take meanwhile stays. */
export const increment = (amount: number) => ({ '.sv': { increment: amount } });

/**
 * What the database can hold: missing values become null, NaN becomes 0, immutable collections become plain. Anything
 * else, such as a date, would arrive as something that nobody meant, and is refused.
 */
export function normalise(value: unknown): Stored {
  if (value === undefined || value === null) return null;
  if (typeof value === 'string' || typeof value === 'boolean') return value;
  if (typeof value === 'number' && (Number.isFinite(value) || Number.isNaN(value))) return value || 0;
  if (Array.isArray(value)) return value.map(normalise);
  if (isCollection(value)) return normalise(value.toJS());
  if (isPlainRecord(value)) {
    return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, normalise(member)]));
  }
  const kind = typeof value === 'object' ? value.constructor.name : typeof value;
  throw new Error(`The database cannot hold a value of the kind "${kind}".`);
}

export const normaliseRecord = (record: object): Record<string, Stored> => normalise(record);
