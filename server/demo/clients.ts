import { type Dice, dice as newDice } from './dice';
import type { Audience, Salon } from './salon';

export interface Client {
  readonly id: string;
  readonly name: string;
  readonly phone: string;
  /** Has an account for online bookings. */
  readonly isOnline: boolean;
  /** Comes for the first time in the weeks shown, and is in the file since the first booking. */
  readonly isNew: boolean;
  /** Always has the next visits booked. */
  readonly isFaithful: boolean;
  createdAt: number;
  readonly record: Record<string, unknown>;
  /** Appointment steps, each with its calendars joined by commas. */
  readonly vevents: Record<string, string>;
}

/** Whom a salon knows: on every day the same people, in the same order. */
export interface ClientFile {
  /** Everybody, once or twice. */
  readonly clients: readonly Client[];
  /** Has the same hour every week. */
  readonly weekly: Client;
  /** Everybody else. */
  readonly byAudience: Readonly<Record<Audience, readonly Client[]>>;
  /** What the desk had typed before these clients made an account: the kind of duplicate that every salon has. */
  readonly desk: ReadonlyMap<Client, Client>;
  /** Women who can be called and whom the file holds once. */
  readonly regulars: readonly Client[];
  /** They stay away without a word, and book no more by themselves. */
  readonly banned: readonly Client[];
}

const DAY = 86_400_000;
const DUPLICATES = 3;
const BANNED = 2;

const ONLINE: Readonly<Record<Audience, number>> = { female: 0.35, male: 0.45, child: 0 };
const MONTH_DAYS = [31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31];

/** Of each ten phone numbers, those that belong to an audience. */
const PHONES: Readonly<Record<Audience, readonly number[]>> = {
  female: [0, 1, 2, 3, 4, 5, 6],
  male: [7, 8],
  child: [9],
};

/** Invents a salon's clients. Each has dice of their own, and no two share a name, a phone or an address. */
export function clientFile(
  salon: Salon,
  loyaltyProgramId: string,
  { total, firstDay }: { total: number; firstDay: number },
  seed: string,
): ClientFile {
  const joined = Date.parse(salon.joined);
  const { clients } = salon;
  const names = new Set<string>();
  const addresses = new Set<string>();

  const male = Math.round((total - DUPLICATES) * clients.shares.male);
  const child = Math.round((total - DUPLICATES) * clients.shares.child);
  const invented = (audience: Audience, count: number) =>
    Array.from({ length: count }, (_, index) => newClient(audience, index));
  const [weekly, ...women] = invented('female', total - DUPLICATES - male - child);
  if (!weekly) throw new Error('A demo salon needs clients');
  const byAudience = { female: women, male: invented('male', male), child: invented('child', child) };

  const twice = women.filter(({ isOnline, isNew }) => isOnline && !isNew).slice(0, DUPLICATES);
  const desk = new Map(twice.map((client, index) => [client, typedAtTheDesk(client, index)]));
  const banned = byAudience.male.filter(({ phone }) => phone !== '').slice(0, BANNED);
  for (const { record } of banned) record.comment = salon.words.stayedAway;

  return {
    clients: [weekly, ...women, ...byAudience.male, ...byAudience.child, ...desk.values()],
    weekly,
    byAudience,
    desk,
    regulars: women.filter((client) => client.phone !== '' && !desk.has(client)),
    banned,
  };

  function newClient(audience: Audience, count: number): Client {
    const dice = newDice(`${seed} ${audience} ${count}`);
    const name = newName(audience, dice);
    const isOnline = dice.happens(ONLINE[audience]);
    const phone = isOnline || dice.happens(0.95) ? phoneOf(audience, count) : '';
    const month = dice.between(1, 12);
    const id = isOnline ? dice.accountId() : dice.pushId(joined);
    const vevents: Record<string, string> = {};
    const record: Record<string, unknown> = {
      name,
      phone,
      email: isOnline || dice.happens(0.5) ? newAddress(name, dice) : '',
      comment: dice.happens(0.25) ? dice.pick(clients.notes[audience]) : '',
      gender: audience,
      ...(dice.happens(0.55) && { birthday: { day: dice.between(1, MONTH_DAYS[month - 1] ?? 28), month } }),
      ...(dice.happens(0.03) && { skipReminders: true }),
      ...(dice.happens(0.12) && { skipMarketingSMS: true }),
    };
    const points = dice.happens(0.5) ? dice.between(0, 9) : undefined;
    const isNew = dice.happens(0.12);
    const createdAt = Math.max(joined, firstDay - dice.between(20 * 1440, 1200 * 1440) * 60_000);
    if (points !== undefined) record.loyalty = { [loyaltyProgramId]: { points, amount: 0, visits: 0, createdAt } };
    const isFaithful = clients.faithful.includes(name);
    return {
      id,
      name,
      phone,
      isOnline,
      isNew,
      isFaithful,
      createdAt,
      vevents,
      record: { ...record, createdAt, vevents },
    };
  }

  function typedAtTheDesk({ name, phone, record, createdAt }: Client, index: number): Client {
    const notes = clients.notes.female;
    record.comment = notes[index + 1];
    const former = createdAt - 90 * DAY;
    const vevents = {};
    return {
      id: newDice(`${seed} desk ${index}`).pushId(joined - DAY),
      name,
      phone,
      isOnline: false,
      isNew: false,
      isFaithful: false,
      createdAt: former,
      vevents,
      record: { name, phone, email: '', comment: notes[index], gender: record.gender, createdAt: former, vevents },
    };
  }

  function newName(audience: Audience, dice: Dice): string {
    let name = '';
    // A very large salon may have two people of one name.
    for (let attempt = 0; attempt < 20 && (name === '' || names.has(name)); attempt += 1) {
      name = `${dice.pick(clients.firstNames[audience])} ${dice.pick(clients.lastNames)}`;
    }
    names.add(name);
    return name;
  }

  function phoneOf(audience: Audience, count: number): string {
    const places = PHONES[audience];
    let index = 1 + Math.floor(count / places.length) * 10 + (places[count % places.length] ?? 0);
    for (const { prefix, digits } of clients.phones) {
      const amount = 10 ** digits;
      // Steps of a prime meet every number once, and none twice.
      if (index < amount) return prefix + String((index * 7919) % amount).padStart(digits, '0');
      index -= amount - 1;
    }
    return '';
  }

  function newAddress(name: string, dice: Dice): string {
    const plain = name
      .toLowerCase()
      .replace(/[äöü]/g, (letter) => ({ ä: 'ae', ö: 'oe' })[letter] ?? 'ue')
      .normalize('NFD')
      .replace(/[^a-z ]/g, '')
      .trim()
      .replace(/ /g, '.');
    const domain = dice.pick(clients.mailDomains);
    let address = `${plain}@${domain}`;
    for (let number = 2; addresses.has(address); number += 1) address = `${plain}${number}@${domain}`;
    addresses.add(address);
    return address;
  }
}

/** Somebody new is in the file since the first booking. */
export function joinOn(client: Client, time: number): void {
  const createdAt = Math.floor(time / 1000) * 1000;
  client.createdAt = createdAt;
  client.record.createdAt = createdAt;
  for (const card of Object.values(client.record.loyalty ?? {})) card.createdAt = createdAt;
}
