/*
 * Reads what is stored about salons and turns it into plain typed values, with a default or an
 * empty value where something is missing. A salon is listed under `businesses` in the default
 * database, and its `db` entry there may name another database. databaseOfSalon therefore resolves
 * that name first, and readSalon takes each setting from the database it gets.
 */
import { FALLBACK_TIME_ZONE } from '../src/helpers/dates';
import type { Language } from '../src/i18n/languages';
import type { Database, Value } from './database/database';
import { defaultDatabase } from './database/names';
import { isRecord } from './http/exchange';
import { languageOf } from './language';
import { knownZone } from './timeZone';

export interface Salon {
  id: string;
  /** The database in which its own records lie. */
  database: string;
  name: string;
  language: Language;
  countryCode: string;
  timeZone: string;
  phoneNumber: string;
}

/** A stored record. */
export type Fields = Readonly<Record<string, Value>>;

export const fieldsIn = (value: Value | undefined): Fields =>
  typeof value === 'object' && value !== null ? value : {};

export const textIn = (record: unknown, field: string): string => {
  const value = isRecord(record) ? record[field] : undefined;
  return typeof value === 'string' ? value : '';
};

export const salonIds = (database: Database): string[] => database.keys(defaultDatabase, 'businesses');

export function databaseOfSalon(database: Database, businessId: string): string {
  const name = database.read(defaultDatabase, `businesses/${businessId}/db`);
  // A missing, empty or `DEFAULT` entry leads to the default database.
  return typeof name === 'string' && name !== '' && name !== 'DEFAULT' ? name : defaultDatabase;
}

/** What messages and documents need to know of a salon, without its catalogue. */
export function readSalon(database: Database, businessId: string): Salon {
  const name = databaseOfSalon(database, businessId);
  const field = (key: string) => {
    const value = database.read(name, `businesses/${businessId}/${key}`);
    return typeof value === 'string' ? value : '';
  };
  // Empty text counts as missing. Without a language, a stored country code such as `DE` goes to
  // languageOf instead; the fallback `FR` fills countryCode only and does not influence the
  // language.
  return {
    id: businessId,
    database: name,
    name: field('name'),
    language: languageOf(field('language') || field('countryCode')),
    countryCode: field('countryCode') || 'FR',
    timeZone: knownZone(field('timeZone')) ?? FALLBACK_TIME_ZONE,
    phoneNumber: field('phoneNumber'),
  };
}

/** The entries of a tree of sets, such as services or calendars, by id. */
export function childrenOfSets(sets: Value): Map<string, unknown> {
  // Sets that are no records are passed over. An id that occurs in two sets keeps the entry of the
  // later one.
  const children = Object.values(sets ?? {}).flatMap((set) => (isRecord(set) ? [set['children']] : []));
  return new Map(children.flatMap((each) => (isRecord(each) ? Object.entries(each) : [])));
}
