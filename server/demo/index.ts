/*
 * Opens three demo salons for one owner and sorts what openSalon returns into the databases. Nodes
 * of the salons are put side by side, while appointments are split by calendar over the vevents
 * shards and shared paths are merged entry by entry. Nodes common to the salons, the owner's
 * account and one invitation complete the result. Some values are functions, so the order in which
 * paths are filled matters.
 */
import { getCalendarsShardIndex } from '../../src/data/shards';
import { defaultDatabase, serverDatabase, timeclockDatabase, veventsDatabases } from '../database/names';
import { absenceReasons } from './absenceReasons';
import { brandContents, productCatalogue } from './brands';
import { paymentFees } from './cards';
import { dice } from './dice';
import { type Measure, openSalon } from './openSalon';
import { berlin } from './salons/berlin';
import { gent } from './salons/gent';
import { enlarged, lyon } from './salons/lyon';
import { newSigningKey, type SigningKey } from './signing';

export interface Demo {
  /** Contents by database name and path; no path lies below another. `Children` are made in this order, and once. */
  databases: Record<string, Record<string, unknown>>;
  accounts: { uid: string; email: string; password: string }[];
  invitations: { email: string; businesses: string[]; firstName?: string }[];
}

/** So many days reach back into the month before, whatever day it is. */
const DAYS_BEHIND = 35;
const SMALL: Measure = { clients: 150, daysBehind: DAYS_BEHIND };
/**
 * The only measure that asks for last year: its own 35 days stop well short of the weeks compared,
 * which lie 336 to 392 days back.
 */
const NORMAL: Measure = { clients: 360, daysBehind: DAYS_BEHIND, hasLastYear: true };
/** A large salon keeps the days of a person as full as a small one: its many appointments go back for a year. */
const LARGE: Measure = {
  clients: 20_000,
  daysBehind: 400,
  appointments: 60_000,
  lastReceipts: 500,
  readerPayments: 3000,
};

const professional = { email: 'demo@brivane.example', firstName: 'Camille', shortName: 'CM' };
const colleague = { email: 'colleague@brivane.example', firstName: 'Romane' };

/** Makes the salons that a first start finds. They are the same ones every time, with appointments around `now`. */
export function buildDemoSalon({
  size,
  now,
  signingKey = newSigningKey(),
}: {
  size: 'normal' | 'large';
  now: Date;
  signingKey?: SigningKey;
}): Demo {
  const uid = dice(professional.email).accountId();
  const { firstName, email } = professional;
  const owner = { uid, firstName, email };
  // Later lines rely on this order: the first salon gives the product catalogue and the
  // invitation, and salons[2] has to be Berlin for the fiscal count.
  const salons = [
    size === 'large'
      ? openSalon(enlarged(lyon), LARGE, owner, now, signingKey)
      : openSalon(lyon, NORMAL, owner, now, signingKey),
    openSalon(gent, SMALL, owner, now, signingKey),
    openSalon(berlin, SMALL, owner, now, signingKey),
  ];

  const main: Record<string, unknown> = {};
  const timeClocks: Record<string, unknown> = {};
  const server: Record<string, unknown> = {};
  // A fresh object for each database; a single shared one would put each calendar into all shards.
  const shards: Record<string, unknown>[] = veventsDatabases.map(() => ({}));
  const shared: Record<string, Record<string, unknown>> = {};
  for (const salon of salons) {
    // Object.assign keeps the order of the salon's paths, so its periods still come before the
    // journal and stock that learn from them.
    Object.assign(main, salon.nodes);
    Object.assign(timeClocks, salon.timeClocks);
    Object.assign(server, salon.server);
    for (const [calendarId, vevents] of Object.entries(salon.vevents)) {
      const path = `calendar_vevents/${calendarId}`;
      // Shard numbers start at 1 and array places at 0: number 3 is shards[2].
      const shard = shards[getCalendarsShardIndex(path) - 1];
      if (shard) shard[path] = vevents;
    }
    // Several salons write to the same path, for example user_vevents; assigning the path as a
    // whole would leave only the last salon's entries.
    for (const [path, entries] of Object.entries(salon.shared))
      shared[path] = Object.assign(shared[path] ?? {}, entries);
  }

  const businessIds = salons.map(({ businessId }) => businessId);
  const businesses = Object.fromEntries(businessIds.map((id) => [id, true]));
  Object.assign(main, shared, {
    'app_settings/stripe_fees': paymentFees,
    absence_reasons: absenceReasons(['FR', 'BE', 'DE']),
    'brand_content_localized/fr-FR': brandContents,
    'product_catalogue/fr': productCatalogue(salons[0]?.products ?? []),
    [`pros/${uid}`]: { ...professional, canCreateSequences: true, businesses },
    [`pros_acls/${uid}`]: { businesses },
  });

  // The value of fiscal/transactions is a function because the count is known only when Berlin's
  // periods have been made; it must be called after that.
  return {
    databases: {
      [defaultDatabase]: main,
      ...Object.fromEntries(veventsDatabases.map((name, index) => [name, shards[index] ?? {}])),
      [timeclockDatabase]: timeClocks,
      [serverDatabase]: {
        ...server,
        'fiscal/transactions': () => [[String(berlin.business.posDEShardIndex), salons[2]?.fiscalTransactions()]],
      },
    },
    accounts: [{ uid, email: professional.email, password: 'salon-demo' }],
    invitations: [{ ...colleague, businesses: businessIds.slice(0, 1) }],
  };
}
