/*
 * Lists the gift vouchers a salon has sold as an export table, and composes the mail that brings a
 * buyer the voucher with its new date. Both take the sold vouchers from the salon's database
 * through the same check. The mail starts from the buyer's copy in the default database, which
 * names the salon and the address, and then finds the matching sold voucher. Table and message are
 * only built and returned here; sending them is up to the caller.
 */
import { DateTime } from 'luxon';
import type { Language } from '../../src/i18n/languages';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import { giftVoucherTicket } from '../../src/pos/sale/itemPrompts';
import type { EmittedGiftVoucher } from '../../src/vouchers/giftVouchers';
import { looksLikeEmail } from '../accounts/accounts';
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';
import type { Cell, Table } from '../exports/tableFile';
import { isRecord, Refusal } from '../http/exchange';
import type { Message } from '../outbox';
import { fieldsIn, readSalon, type Salon, textIn } from '../salons';
import { inZone } from '../timeZone';
import { businessOf } from './records';

/**
 * Only the numeric id is checked. Other fields can be absent, which is why the code below falls
 * back on defaults for them.
 */
const isVoucher = (value: unknown): value is EmittedGiftVoucher => isRecord(value) && typeof value['id'] === 'number';

/**
 * The database keys are dropped here, and a salon without vouchers gives an empty list.
 */
const vouchersOf = (database: Database, salon: Salon): readonly EmittedGiftVoucher[] =>
  Object.values(database.read(salon.database, `business_emitted_gift_vouchers/${salon.id}`) ?? {}).filter(isVoucher);

interface Words {
  name: string;
  /**
   * The titles, the column types below and the cells of a row share one order; a change to one has
   * to be made in all.
   */
  columns: readonly [
    code: string,
    model: string,
    rest: string,
    scope: string,
    bought: string,
    expires: string,
    cancelled: string,
    buyer: string,
  ];
}

const words: Readonly<Record<Language, Words>> = {
  fr: {
    name: 'Cartes cadeaux',
    columns: [
      'Numéro',
      'Modèle',
      'Montant restant',
      'Restrictions',
      "Date d'achat",
      'Expiration',
      'Annulée le',
      'Acheteur',
    ],
  },
  de: {
    name: 'Gutscheine',
    columns: ['Nummer', 'Vorlage', 'Restbetrag', 'Gültig für', 'Gekauft am', 'Gültig bis', 'Storniert am', 'Käufer'],
  },
  nl: {
    name: 'Cadeaubonnen',
    columns: [
      'Nummer',
      'Model',
      'Resterend bedrag',
      'Geldig voor',
      'Gekocht op',
      'Geldig tot',
      'Geannuleerd op',
      'Koper',
    ],
  },
};

const types = ['text', 'text', 'money', 'text', 'day', 'day', 'day', 'text'] as const;

/** Every voucher that was sold, the latest first. */
export async function giftVouchersTable(database: Database, salon: Salon): Promise<Table> {
  await loadLanguage(salon.language);
  const translate = translatorOf(salon.language);
  // The models are read once for the whole table. A voucher whose model no longer exists keeps its
  // row, with an empty model name.
  const models = fieldsIn(database.read(salon.database, `business_gift_vouchers/${salon.id}`));
  const { name, columns } = words[salon.language];
  // Missing times and 0 become null; others become the calendar day in the salon's time zone.
  const day = (time: number | null | undefined) =>
    time ? DateTime.fromMillis(time, { zone: salon.timeZone }).toISODate() : null;
  // The list is typed as readonly and sort works in place, hence the copy. Vouchers without a
  // purchase time count as 0 and end up last.
  const rows = [...vouchersOf(database, salon)]
    .sort((one, other) => (other.boughtAt ?? 0) - (one.boughtAt ?? 0))
    .map(({ id, modelId, amount, restrict, boughtAt, expires, deletedAt, customer }): Cell[] => [
      String(id),
      textIn(models[modelId ?? ''], 'name'),
      amount ?? 0,
      translate(`emittedGiftVouchers/listView/restrict/${restrict || 'none'}`),
      day(boughtAt),
      day(expires),
      day(deletedAt),
      customer,
    ]);
  return { name, columns: types.map((type, place) => ({ title: columns[place] ?? '', type })), rows };
}

/**
 * The text is only the opening of the mail; the printed voucher follows it.
 */
const extended: Readonly<Record<Language, { subject: (salon: string) => string; text: string }>> = {
  fr: {
    subject: (salon) => `Votre carte cadeau ${salon} est prolongée`,
    text: 'Bonjour,\n\nLa date de validité de votre carte cadeau a changé. Voici votre carte à jour\u00a0:',
  },
  de: {
    subject: (salon) => `Neues Gültigkeitsdatum für Ihren Gutschein – ${salon}`,
    text: 'Guten Tag,\n\ndas Gültigkeitsdatum Ihres Gutscheins hat sich geändert. Hier ist Ihr aktueller Gutschein:',
  },
  nl: {
    subject: (salon) => `Nieuwe vervaldatum voor uw cadeaubon – ${salon}`,
    text: 'Beste,\n\nDe vervaldatum van uw cadeaubon is gewijzigd. Dit is uw bijgewerkte cadeaubon:',
  },
};

/** Where the buyer's copy of a voucher that was bought online lies. */
export interface BuyersCopy {
  /**
   * First part of the path under user_buyings, and also the userId that the sold voucher carries.
   */
  readonly userId: string;
  /**
   * Second part of that path, which the sold voucher carries as userBuyingKey.
   */
  readonly key: string;
}

const readCopy = (database: Database, { userId, key }: BuyersCopy) =>
  fieldsIn(database.read(defaultDatabase, `user_buyings/${userId}/${key}`));

export const salonOfCopy = (database: Database, copy: BuyersCopy): string =>
  textIn(readCopy(database, copy), 'businessId');

/** The voucher with its new date, to the address from which it was bought. */
export async function extendedVoucherMail(database: Database, copy: BuyersCopy): Promise<Message> {
  const fields = readCopy(database, copy);
  const to = textIn(fields, 'email');
  const salon = readSalon(database, textIn(fields, 'businessId'));
  const sold = vouchersOf(database, salon);
  // User and key have to match together, as the copy's path is made of both.
  const voucher = sold.find(({ userId, userBuyingKey }) => userId === copy.userId && userBuyingKey === copy.key);
  // An unknown voucher and an unusable address get the same answer.
  if (!voucher || !looksLikeEmail(to)) throw new Refusal(404, 'This gift voucher is not known.');
  await loadLanguage(salon.language);
  // The date on the buyer's copy wins. If it is missing, zero or no number, Number gives NaN or 0,
  // and the date of the sold voucher is used.
  const expires = Number(fields['expires']) || voucher.expires;
  // Run inside inZone so that the ticket shows the salon's day: an end at 22:30 UTC on 1 June is
  // printed as 2 June in Brussels.
  const ticket = inZone(salon.timeZone, () =>
    giftVoucherTicket({ ...voucher, expires }, businessOf(database, salon), translatorOf(salon.language)),
  );
  const { subject, text } = extended[salon.language];
  return {
    to,
    subject: subject(salon.name),
    text: [text, ticket.header, salon.name, ticket.businessStr, ticket.giftVoucherStr, ticket.footer].join('\n'),
  };
}
