/*
 * Turns a salon's instalment plans into an export table with one row per instalment, worded in the
 * requested language. Plans are read from the database, those with a deletion time are dropped,
 * and the rest are sorted and expanded into their instalments. Titles, column types and row cells
 * are parallel lists matched only by position, so a new column belongs at the same place in all of
 * them.
 */
import { DateTime } from 'luxon';
import type { Language } from '../../src/i18n/languages';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import { enhancePayments } from '../../src/pos/deferredPayments/instalments';
import type { DeferredPaymentStatus } from '../../src/pos/deferredPayments/records';
import { paymentMethodName } from '../../src/pos/receipt';
import type { Database } from '../database/database';
import type { Cell, Table } from '../exports/tableFile';
import type { Salon } from '../salons';
import { inZone } from '../timeZone';
import { deferredPaymentsOf, paymentMethodsOf } from './records';

interface Words {
  name: string;
  /**
   * The fixed-length tuple makes a language with a missing or surplus title fail to compile.
   */
  columns: readonly [
    customer: string,
    phone: string,
    email: string,
    sale: string,
    due: string,
    amount: string,
    method: string,
    status: string,
    paid: string,
  ];
  /**
   * Keyed by the full status type, so a new status does not compile until each language has a word
   * for it.
   */
  statuses: Readonly<Record<DeferredPaymentStatus, string>>;
}

export const deferredPaymentsWords: Readonly<Record<Language, Words>> = {
  fr: {
    name: 'Paiements en plusieurs fois',
    columns: [
      'Client',
      'Téléphone',
      'E-mail',
      'Vente',
      'Échéance',
      'Montant',
      'Moyen de paiement',
      'Statut',
      'Encaissé le',
    ],
    statuses: {
      coming: 'À venir',
      cashIn: 'À encaisser',
      outdated: 'En retard',
      paid: 'Encaissé',
      unpaid: 'Impayé',
      cancelled: 'Annulé',
      refund: 'Remboursé',
      error: '',
    },
  },
  de: {
    name: 'Ratenzahlungen',
    columns: ['Kunde', 'Telefon', 'E-Mail', 'Verkauf', 'Fällig am', 'Betrag', 'Zahlungsart', 'Status', 'Bezahlt am'],
    statuses: {
      coming: 'Später fällig',
      cashIn: 'Fällig',
      outdated: 'Überfällig',
      paid: 'Bezahlt',
      unpaid: 'Ausgefallen',
      cancelled: 'Storniert',
      refund: 'Erstattet',
      error: '',
    },
  },
  nl: {
    name: 'Gespreide betalingen',
    columns: ['Klant', 'Telefoon', 'E-mail', 'Verkoop', 'Vervaldag', 'Bedrag', 'Betaalwijze', 'Status', 'Betaald op'],
    statuses: {
      coming: 'Gepland',
      cashIn: 'Te innen',
      outdated: 'Te laat',
      paid: 'Betaald',
      unpaid: 'Onbetaald',
      cancelled: 'Geannuleerd',
      refund: 'Terugbetaald',
      error: '',
    },
  },
};

/**
 * Kinds of the columns in the order of the titles: days stand at the fourth, fifth and ninth
 * place, money at the sixth.
 */
const types = ['text', 'text', 'text', 'day', 'day', 'money', 'text', 'text', 'day'] as const;

/** Every instalment with what became of it, the latest sales first. */
export async function deferredPaymentsTable(database: Database, salon: Salon, language: Language): Promise<Table> {
  await loadLanguage(language);
  const translate = translatorOf(language);
  const methods = paymentMethodsOf(database, salon);
  const words = deferredPaymentsWords[language];
  // A missing time, and also 0, gives null. The day is the salon's own: 23:30 UTC on 3 March is
  // already 4 March in Brussels.
  const day = (time: number | null | undefined) =>
    time ? DateTime.fromMillis(time, { zone: salon.timeZone }).toISODate() : null;
  // Plans without a creation time count as 0 and so come last.
  const plans = [...deferredPaymentsOf(database, salon)]
    .filter(([, { deletedAt }]) => !deletedAt)
    .sort(([, one], [, other]) => (other.createdAt ?? 0) - (one.createdAt ?? 0));
  // The instalments are worked out inside inZone, so that it is the salon's time zone that applies
  // to them.
  const rows = inZone(salon.timeZone, () =>
    plans.flatMap(([id, plan]) =>
      enhancePayments(plan, id).map(([, { amount, dueDate, paidAt, status, paymentMethods }]): Cell[] => {
        // Only the first payment method is shown. An instalment without one leaves the cell
        // undefined. Object.values copes with a list as well as with the keyed records that
        // deferredPaymentsOf leaves unconverted.
        const method = Object.values(paymentMethods ?? {})[0]?.method;
        return [
          plan.customer?.name,
          plan.customer?.phone,
          plan.customer?.email,
          day(plan.createdAt),
          day(dueDate),
          amount,
          method && paymentMethodName(method, methods, translate),
          words.statuses[status],
          day(paidAt),
        ];
      }),
    ),
  );
  const columns = types.map((type, place) => ({ title: words.columns[place] ?? '', type }));
  return { name: words.name, columns, rows };
}
