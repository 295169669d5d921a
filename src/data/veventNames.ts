/*
 * Translates the fields of an appointment between the long names used in the code and the short
 * keys of the database. Both directions go through renamed with a table made from the same object,
 * so a field added there is known to both. Only the outermost fields are renamed, not those inside
 * their values.
 */
import type { Stored } from '../platform/firebase/protocol';

/** Under which short key the database keeps each field of a single appointment. */
export const veventDatabaseKeys = {
  sequence: 'sq',
  start: 's',
  startTime: 'st',
  duration: 'd',
  userDuration: 'ud',
  service: 'se',
  serviceOrigin: 'seo',
  serviceOriginIndex: 'seoi',
  serviceOriginPrice: 'seop',
  calendars: 'ca',
  allDay: 'ad',
  title: 't',
  comment: 'c',
  removedFrom: 'rf',
  honored: 'h',
  createdBy: 'cby',
  createdAt: 'cat',
  selectedCalendars: 'sca',
  price: 'p',
  updatedAt: 'uat',
  customer: 'cu',
  receipt: 'r',
  fromOrigin: 'fo',
  newCustomer: 'nc',
  paymentMethod: 'oppm',
  last4: 'opl4',
  chargeId: 'opcid',
  tpeChargeIds: 'optpecid',
  lateCancellationDelay: 'oplcd',
  cancelRate: 'opcr',
  noshowRate: 'opnsr',
  userPaysFees: 'opuf',
  tip: 'tip',
  isPrePayment: 'oppp',
  isDeposit: 'opd',
  abs: 'abs',
  attendanceIsDayOff: 'doff',
  deletedAt: 'dat',
  deletedBy: 'dby',
} as const;

const shortNames = new Map<string, string>(Object.entries(veventDatabaseKeys));
/**
 * Every short key has to be unique: with two fields on one key, the later would win and the
 * earlier would never come back.
 */
const longNames = new Map<string, string>(Object.entries(veventDatabaseKeys).map(([long, short]) => [short, long]));

/**
 * Fields without a value are left out, while 0, false and empty texts stay; unknown names pass
 * unchanged. With shortNames, { duration: 30, title: null, other: 1 } becomes { d: 30, other: 1 }.
 */
const renamed = (record: Readonly<Record<string, Stored>>, names: ReadonlyMap<string, string>) =>
  Object.fromEntries(
    Object.entries(record)
      .filter(([, value]) => value !== null && value !== undefined)
      .map(([name, value]) => [names.get(name) ?? name, value]),
  );

export const toShortNames = (vevent: Readonly<Record<string, Stored>>): Record<string, Stored> =>
  renamed(vevent, shortNames);
export const toLongNames = (vevent: Readonly<Record<string, Stored>>): Record<string, Stored> =>
  renamed(vevent, longNames);
