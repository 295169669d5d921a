import { type Dice, dice as newDice } from './dice';
import type { Audience, Clients } from './salon';

export interface Client {
  readonly id: string;
  readonly name: string;
  readonly phone: string;
  /** Has an account for online bookings. */
  readonly isOnline: boolean;
  readonly createdAt: number;
  readonly record: Record<string, unknown>;
  /** Appointment steps, each with its calendars joined by commas. */
  readonly vevents: Record<string, string>;
}

const ONLINE: Readonly<Record<Audience, number>> = { female: 0.35, male: 0.45, child: 0 };
const MONTH_DAYS = [31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31];

/** Of each ten phone numbers, those that belong to an audience. */
const PHONES: Readonly<Record<Audience, readonly number[]>> = {
  female: [0, 1, 2, 3, 4, 5, 6],
  male: [7, 8],
  child: [9],
};

/**
 * Invents one client after the other. Each has dice of their own, so that the third woman of one day is the third woman
 * of every day; no two share a name, a phone or an address.
 */
export function clientele(clients: Clients, loyaltyProgramId: string, seed: string) {
  const counts: Record<Audience, number> = { female: 0, male: 0, child: 0 };
  const names = new Set<string>();
  const addresses = new Set<string>();

  return (audience: Audience, at: number): Client => {
    const count = counts[audience];
    counts[audience] += 1;
    const dice = newDice(`${seed} ${audience} ${count}`);
    const createdAt = Math.floor(at / 1000) * 1000;
    const name = newName(audience, dice);
    const isOnline = dice.happens(ONLINE[audience]);
    const phone = isOnline || dice.happens(0.95) ? phoneOf(audience, count) : '';
    const month = dice.between(1, 12);
    const vevents: Record<string, string> = {};
    return {
      id: isOnline ? dice.accountId() : dice.pushId(createdAt),
      name,
      phone,
      isOnline,
      createdAt,
      vevents,
      record: {
        name,
        phone,
        email: isOnline || dice.happens(0.5) ? newAddress(name, dice) : '',
        comment: dice.happens(0.25) ? dice.pick(clients.notes[audience]) : '',
        gender: audience,
        ...(dice.happens(0.55) && { birthday: { day: dice.between(1, MONTH_DAYS[month - 1] ?? 28), month } }),
        ...(dice.happens(0.03) && { skipReminders: true }),
        ...(dice.happens(0.12) && { skipMarketingSMS: true }),
        createdAt,
        ...(dice.happens(0.5) && {
          loyalty: { [loyaltyProgramId]: { points: dice.between(0, 9), amount: 0, visits: 0, createdAt } },
        }),
        vevents,
      },
    };
  };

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
