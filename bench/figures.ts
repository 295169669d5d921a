/*
 * Measures how fast the server answers questions about a year of figures, and how long others wait
 * meanwhile. Ten clients write without a pause while the first question and then a whole set of
 * them are answered; one flag stops them all. After that the server is quiet but for sales, made
 * between questions so that answers have to take in new receipts. Memory is read last, when all
 * that work has been done.
 */
import { deleteApp } from 'firebase/app';
import { forceWebSockets, get, limitToFirst, limitToLast, orderByKey, query, ref, set } from 'firebase/database';
import { openSalon, type Salon } from '../journeys/salon';
import { type Client, memoryOf, memoryTaken, signIn } from './clients';
import type { Measured } from './measured';

const DAY = 86_400_000;
const writers = 10;

/** The accounts that the screens ask for. */
const accounts = [
  'getBusinessKeyIndicators',
  'getBusinessRevenueEvolution',
  'getBusinessRevenues',
  'getBusinessRevenuesByVat',
  'getBusinessRevenuesByPaymentMethod',
  'getBusinessRevenuesBySeller',
  'getBusinessRevenuesByCure',
  'getBusinessRevenuesBySellerComparison',
];

/** What the twelve cards of the accounts ask for, and the screens of the agenda's figures. */
const together = [
  'getBusinessRevenuesByPaymentMethod',
  'getBusinessRevenues',
  'getBusinessRevenuesBySeller',
  'getBusinessRevenuesByCure',
  'getBusinessRevenuesByCure',
  'getAppointmentStats',
  'getNewCustomers',
  'getServiceStats',
  'getCalendarStats',
  'getOccupancyRateStats',
];

export const timed = async (work: () => Promise<unknown>): Promise<number> => {
  const start = performance.now();
  await work();
  return performance.now() - start;
};

function questions({ address }: Salon, { salon, token }: Client) {
  // Fixed once, so all questions of a run ask for exactly the same span.
  const end = Date.now();
  const start = end - 365 * DAY;
  // One body serves all the functions: the span goes under both pairs of names, start and end as
  // well as gte and lte.
  const year = { ...{ start, end, gte: start, lte: end }, interval: 'byYear', numberOfYearsBefore: 1, filter: 'count' };
  return async (name: string): Promise<void> => {
    const reply = await fetch(`${address}/functions/${name}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      body: JSON.stringify({ businessId: salon, ...year }),
    });
    if (!reply.ok) throw new Error(`${name}: ${await reply.text()}`);
    // Reads the whole answer, so its transfer and parsing belong to the measured time.
    await reply.json();
  };
}

/** Sells once more on the newest working period, each time that it is called. */
async function till({ database, salon }: Client): Promise<() => Promise<void>> {
  const periods = ref(database, `pos_periods/${salon}`);
  // Takes the last period by the order of its key, not by a date inside it.
  const [period = ''] = Object.keys((await get(query(periods, orderByKey(), limitToLast(1)))).val());
  let number = 0;
  return () => {
    // Each sale gets a key of its own, bench1, bench2 and so on; with the same key a sale would
    // replace the last one instead of adding to it.
    number += 1;
    return set(ref(database, `pos_periods/${salon}/${period}/receipts/bench${number}`), {
      ...{ createdAt: Date.now(), gdhTimestamp: '20261224090000', number, sequence: 9 },
      lines: [{ serviceId: 'cut', title: 'Coupe', price: 2900, vatRate: 0.2 }],
      paymentMethods: [{ method: 'cash', amount: 2900 }],
    });
  };
}

/** Writes without a pause until it is told to stop, and gives the longest wait. */
export async function longestWrite(
  { database, salon }: Client,
  customer: string,
  isOver: () => boolean,
): Promise<number> {
  const comment = ref(database, `business_customers/${salon}/${customer}/comment`);
  let longest = 0;
  // Looks at the flag before each write; one that is already under way is still awaited and
  // counted.
  for (let turn = 0; !isOver(); turn += 1) {
    longest = Math.max(longest, await timed(() => set(comment, `Note ${turn}`)));
  }
  return longest;
}

export async function benchFigures(): Promise<Measured[]> {
  forceWebSockets();
  const salon = await openSalon({ salon: 'large' });
  try {
    const clients = await Promise.all(Array.from({ length: writers }, (_, index) => signIn(salon, `figures-${index}`)));
    const [reader] = clients;
    if (!reader) throw new Error('Nobody has signed in.');
    const ask = questions(salon, reader);
    let isOver = false;
    const files = ref(reader.database, `business_customers/${reader.salon}`);
    const customers = Object.keys((await get(query(files, orderByKey(), limitToFirst(writers)))).val());
    // The writes begin here, unawaited. Each client has its own customer, so no two write to the
    // same place.
    const writes = clients.map((client, index) => longestWrite(client, customers[index] ?? '', () => isOver));
    // Has to stay the first question to the server: any earlier one could do part of its work
    // beforehand.
    const first = await timed(() => ask('getBusinessKeyIndicators'));
    await Promise.all(together.map(ask));
    isOver = true;
    // Promise.all waits for the last write of each client; the slowest write of any of them
    // counts.
    const longest = Math.max(...(await Promise.all(writes)));

    const sell = await till(reader);
    const again: number[] = [];
    // Each account is asked before and after a sale. The second answer can't just repeat the
    // first, as there is a new receipt, and the slowest of all these answers is reported.
    for (const name of accounts) {
      again.push(await timed(() => ask(name)));
      await sell();
      again.push(await timed(() => ask(name)));
    }
    // One more sale, so the questions asked together also meet figures that have just changed.
    await sell();
    const all = await timed(() => Promise.all(together.map(ask)));
    await Promise.all(clients.map(({ app }) => deleteApp(app)));
    const measured = (name: string, value: number, limit: number): Measured => ({
      ...{ name: `Figures of a year: ${name}`, value, unit: 'ms', limit, better: 'less' },
    });
    return [
      measured('the very first question', first, 8000),
      measured('the longest wait of a write meanwhile', longest, 100),
      measured('any account, also after one more sale', Math.max(...again), 300),
      measured('twelve cards, appointments and occupancy together', all, 500),
      memoryTaken('Figures of a year: memory of the back end after all of this', memoryOf(salon)),
    ];
  } finally {
    await salon.close();
  }
}
