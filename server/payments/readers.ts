/*
 * Keeps the card readers of a salon in the server's database: their pairing, their connection
 * tokens and what they were told about tips. A device first gets a code, under which its serial
 * number waits; pairing with that code moves it to the salon's readers. A connection token then
 * lets a reader speak for the salon for one day. Location and the default for tips come from the
 * salon's own settings, which lie in the database of that salon.
 */
import { randomBytes, randomInt } from 'node:crypto';
import { serverDatabase } from '../database/names';
import { Refusal } from '../http/exchange';
import { databaseOfSalon, textIn } from '../salons';
import { newId } from './books';
import type { Books } from './ledger';

/** A reader that a salon has paired. */
export interface PairedReader {
  /**
   * The key of the record in the database, not a field in it; it stays the same when the device is
   * paired again.
   */
  readonly id: string;
  readonly serialNumber: string;
  /**
   * Falls back to the serial number when the salon gives no name at pairing.
   */
  readonly label: string;
  readonly deviceType: string;
}

const readersPath = ({ businessId }: Books) => `payments/${businessId}/readers`;
const codesPath = 'payments_pairing';

/** Shown on a reader that wants to be paired. */
export async function offerPairing(
  { database }: Pick<Books, 'database'>,
  device: Pick<PairedReader, 'serialNumber' | 'deviceType'>,
): Promise<string> {
  const words = ['azur', 'corail', 'ivoire', 'jade', 'lilas', 'nacre', 'ocre', 'perle'];
  const word = () => words[randomInt(words.length)];
  // Eight words twice and a number from 100 to 999 make 57,600 codes, such as azur-jade-417. They
  // are all in lower case, on which pairReader relies.
  const code = `${word()}-${word()}-${randomInt(100, 1000)}`;
  await database.write(serverDatabase, `${codesPath}/${code}`, device);
  return code;
}

export const readersOf = (books: Books): PairedReader[] =>
  Object.entries(books.database.read(serverDatabase, readersPath(books)) ?? {}).map(([id, reader]) => ({
    id,
    serialNumber: textIn(reader, 'serialNumber'),
    label: textIn(reader, 'label'),
    deviceType: textIn(reader, 'deviceType'),
  }));

/** A code pairs its reader once. */
export async function pairReader(books: Books, code: string, label: string): Promise<PairedReader> {
  // Forgives how the code was typed: " Azur-Jade-417 " finds azur-jade-417.
  const path = `${codesPath}/${code.trim().toLowerCase()}`;
  const device = books.database.read(serverDatabase, path);
  const serialNumber = textIn(device, 'serialNumber');
  if (!serialNumber) throw new Refusal(400, 'This code belongs to no reader.');
  // A device that the salon has already paired keeps its id, so it does not appear twice in the
  // list.
  const known = readersOf(books).find((reader) => reader.serialNumber === serialNumber);
  const id = known?.id ?? newId('tmr');
  const record = { serialNumber, label: label || serialNumber, deviceType: textIn(device, 'deviceType') };
  // Code and reader change in one update, so that a used code does not stay behind beside its
  // paired reader.
  await books.database.update(serverDatabase, '', { [path]: null, [`${readersPath(books)}/${id}`]: record });
  return { id, ...record };
}

function readerOf(books: Books, id: string): PairedReader {
  const reader = readersOf(books).find((each) => each.id === id);
  if (!reader) throw new Refusal(404, `No such reader: ${id}`);
  return reader;
}

export async function renameReader(books: Books, id: string, label: string): Promise<PairedReader> {
  const reader = readerOf(books, id);
  // Writes the label alone, since the same record also holds the state and the connection of the
  // device.
  await books.database.write(serverDatabase, `${readersPath(books)}/${id}/label`, label);
  return { ...reader, label };
}

export async function removeReader(books: Books, id: string): Promise<void> {
  // Called for its refusal: an unknown id ends with 404 instead of a deletion that does nothing.
  readerOf(books, id);
  await books.database.write(serverDatabase, `${readersPath(books)}/${id}`, null);
}

const dayInMs = 86_400_000;

/** With it a reader speaks to the platform in the name of its salon, for a day. */
export async function newConnectionToken({ database, businessId }: Books): Promise<string> {
  const path = `payments/${businessId}/connections`;
  const now = Date.now();
  // Each new token clears away the salon's expired ones, so the list does not grow without end.
  const old = Object.entries(database.read(serverDatabase, path) ?? {}).filter(([, at]) => Number(at) < now - dayInMs);
  // 24 bytes give 48 hexadecimal digits, the very form that salonOfToken demands.
  const secret = randomBytes(24).toString('hex');
  // The secret is the key and the time of issue its value, from which the age is reckoned later.
  await database.update(serverDatabase, path, {
    ...Object.fromEntries(old.map(([id]) => [id, null])),
    [secret]: now,
  });
  return `${businessId}.${secret}`;
}

/** The salon in whose name a reader speaks. */
export function salonOfToken({ database }: Pick<Books, 'database'>, token: string): string {
  const [businessId = '', secret = ''] = token.split('.');
  // Both parts go into a database path, so their form is checked first; a slash, for one, would
  // lead elsewhere.
  const isSound = /^[\w-]+$/.test(businessId) && /^[0-9a-f]{48}$/.test(secret);
  const at = isSound ? database.read(serverDatabase, `payments/${businessId}/connections/${secret}`) : null;
  // A token that is malformed or not stored gives null, which counts as 0 and so lies far before
  // yesterday. One comparison thus refuses unknown and expired tokens alike.
  if (Number(at) < Date.now() - dayInMs) throw new Refusal(401, 'This connection token is not valid any more.');
  return businessId;
}

/** Where the salon's readers stand, kept in its settings so that no other tablet has to ask. */
export async function locationOf({ database, businessId }: Books): Promise<string> {
  const name = databaseOfSalon(database, businessId);
  const path = `businesses/${businessId}/settings/tpe/locationId`;
  const held = database.read(name, path);
  // The id is made at the first request and found in the settings from then on.
  if (typeof held === 'string') return held;
  const id = newId('tml');
  await database.write(name, path, id);
  return id;
}

const configurationPath = ({ businessId }: Books) => `payments/${businessId}/configuration`;

export const configureReaders = (books: Books, configuration: { hasTips: boolean }) =>
  books.database.write(serverDatabase, configurationPath(books), configuration);

/** Whether the salon's readers ask for a tip: as they were told, or else as the salon's settings say. */
export function readersAskForTips(books: Books): boolean {
  const told = books.database.read(serverDatabase, `${configurationPath(books)}/hasTips`);
  // Asks for the type and not the truth of the value, because false is an answer, too, and must
  // win over the settings.
  if (typeof told === 'boolean') return told;
  const name = databaseOfSalon(books.database, books.businessId);
  return books.database.read(name, `businesses/${books.businessId}/settings/tpe/hasTips`) === true;
}
