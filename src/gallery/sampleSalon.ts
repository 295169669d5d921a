/*
 * Builds the constant records that stories hand to a sample page, as AccessCodeAdminIndex does
 * with the access codes. Lists become maps through keyed, which makes each id from a kind and a
 * position. Sequences and cures refer to services by such ids, so inserting or moving an entry
 * changes what they point to; add new ones at the end. Small helpers fill in the fields that
 * records of one sort share, and an entry overrides them.
 */
import type { StoredAccessCodes } from '../auth/accessCodes/records';
import type { PaymentMethod } from '../catalogue/paymentMethods/state';
import type { Product, ProductSets } from '../catalogue/products/records';
import type { Calendar, Keyed, LoadedSet, Service } from '../core/business/records';
import type { Cure } from '../vouchers/cures';
import type { Discount } from '../vouchers/discounts';
import type { GiftVoucher } from '../vouchers/giftVouchers';
import type { LoyaltyProgram } from '../vouchers/loyaltyPrograms';

/** The records of a salon that doesn't exist, as its database would hold them. */

const BLUE = '#4299E1';
const GREEN = '#48BB78';
const PINK = '#ED64A6';
const ORANGE = '#ED8936';

/**
 * Fixed rather than taken from the clock, so the records are the same on every load.
 */
const LONG_AGO = 1_577_872_800_000;

/** Ids are as long as real ones, since some pages show them. */
const idOf = (kind: string, number: number) => `-O${kind.padEnd(15, 'x')}${String(number).padStart(3, '0')}`;

/**
 * Positions count from 1: the first entry of kind "hair" gets "-Ohairxxxxxxxxxxx001", which is 2 +
 * 15 + 3 = 20 characters. Two lists of the same kind would get the same ids, so each list needs a
 * kind of its own, of at most 15 characters to keep that length.
 */
const keyed = <Entry>(kind: string, entries: readonly Entry[]): Keyed<Entry> =>
  Object.fromEntries(entries.map((entry, index) => [idOf(kind, index + 1), entry]));

/**
 * The last one has a deletedAt and no colour, which gives a page both cases to draw.
 */
export const paymentMethods = keyed<PaymentMethod>('payment', [
  { name: 'Carte cadeau du quartier', color: BLUE },
  { name: 'Carte cadeau de Noël', color: PINK },
  { name: 'Cheque', deletedAt: LONG_AGO },
]);

/**
 * Makes one lot for each quantity, so lots('mask', 0, 0) gives two empty lots. Their times lie a
 * millisecond apart, which gives them a definite order, and the product in the kind keeps the ids
 * of different products apart.
 */
const lots = (product: string, ...quantities: readonly number[]) =>
  keyed(
    `lot${product}`,
    quantities.map((quantity, index) => ({ quantity, purchasePrice: 650, createdAt: LONG_AGO + index })),
  );

/**
 * The `sort` values differ from the order written here: the mask, third in the list, has 1. Stock
 * is spread over lots: the serum has eight of them, which add up to 3 + 5 = 8 pieces, while the
 * shampoo has nine lots and nothing in stock.
 */
const care = keyed<Product>('care', [
  {
    name: 'Shampooing doux 500 ml',
    price: 1490,
    sort: 2,
    clickAndCollect: false,
    eanCode: '2000000000015',
    stocks: lots('shampoo', 0, 0, 0, 0, 0, 0, 0, 0, 0),
    deletedAt: LONG_AGO,
  },
  { name: 'Échantillon', price: 0, sort: 5, clickAndCollect: false, stocks: lots('sample', 10), deletedAt: LONG_AGO },
  { name: 'Masque réparateur', price: 2250, sort: 1, clickAndCollect: true, stocks: lots('mask', 0, 0) },
  { name: 'Huile d’amande', price: 1800, sort: 3, clickAndCollect: true, stocks: lots('oil', 9849) },
  { name: 'Sérum', price: 3100, sort: 4, clickAndCollect: true, stocks: lots('serum', 0, 3, 0, 0, 5, 0, 0, 0) },
]);

/**
 * Ten products computed from their index. "Gel", at index 1, costs 990 + 150 = 1140 and has 1 in
 * stock; "Laque" has none, and "Brosse", at index 9, has 10 instead of 9. Spreading `false` adds
 * no field, so only the first three get a VAT rate and a description, and only the last two a
 * barcode.
 */
const styling = keyed<Product>(
  'styling',
  ['Laque', 'Gel', 'Cire', 'Mousse', 'Spray', 'Crème', 'Poudre', 'Baume', 'Peigne', 'Brosse'].map((name, index) => ({
    name,
    price: 990 + 150 * index,
    sort: index + 1,
    color: GREEN,
    clickAndCollect: true,
    createdAt: LONG_AGO,
    stocks: lots(`styling${index}`, index === 9 ? 10 : index),
    ...(index < 3 && { vatRate: 0.2, description: index === 0 ? 'Tient toute la journée.' : '' }),
    ...(index > 7 && { eanCode: `200000000${index}028` }),
  })),
);

/**
 * The first set is deleted although some of its products are not, so a page meets live products
 * inside a deleted set.
 */
export const products: ProductSets = keyed('products', [
  { name: 'Soins', sort: 0, deletedAt: LONG_AGO, children: care },
  { name: 'Coiffants', sort: 1, color: GREEN, children: styling },
]);

/**
 * The given fields are spread last and win over the defaults: "Soin sur mesure" turns `bookable`
 * off this way.
 */
const service = (fields: Service): Service => ({
  bookable: true,
  onlinePayment: true,
  cancelRate: 20,
  noshowRate: 20,
  giftVoucher: false,
  ...fields,
});

/**
 * By `sort` the sets run "Visage", "Mains", "Coiffure", unlike the order here. A sequence lists
 * its steps by service id: in "Couleur et coupe", idOf('hair', 1) is "Couleur" and idOf('hair', 2)
 * is "Coupe", with a 'PAUSE' of 60 between them, which is no id. The set and its services each
 * carry their own onlinePayment, and in "Mains" and "Coiffure" the two differ.
 */
export const services: Keyed<LoadedSet<Service>> = keyed('services', [
  {
    name: 'Mains',
    color: ORANGE,
    onlinePayment: false,
    sort: 2,
    children: keyed('hands', [
      service({ name: 'Vernis', duration: 1, prices: { default: 100 }, sort: 1, deletedAt: LONG_AGO }),
      service({ name: 'Manucure', duration: 3, prices: { default: 4590, max: 2300, min: 100 }, sort: 2 }),
    ]),
  },
  {
    name: 'Coiffure',
    color: BLUE,
    onlinePayment: false,
    sort: 3,
    children: keyed('hair', [
      service({ name: 'Couleur', color: BLUE, duration: 60, sort: 1 }),
      service({ name: 'Coupe', color: BLUE, duration: 58, prices: { default: 4000 }, sort: 2 }),
      service({
        name: 'Couleur et coupe',
        color: BLUE,
        duration: 180,
        prices: { default: 10000 },
        sort: 3,
        sequence: [
          { serviceId: idOf('hair', 1) },
          { serviceId: 'PAUSE', defaultDuration: 60, minDuration: 60, maxDuration: 60 },
          { serviceId: idOf('hair', 2) },
        ],
      }),
    ]),
  },
  {
    name: 'Visage',
    color: PINK,
    onlinePayment: false,
    sort: 1,
    children: keyed('face', [
      service({ name: 'Diagnostic', duration: 10, sort: 1 }),
      service({
        name: 'Soin sur mesure',
        duration: 40,
        prices: { onQuotation: true },
        sort: 2,
        bookable: false,
        appHidden: true,
        webHidden: true,
        onlinePayment: false,
      }),
      service({
        name: 'Diagnostic et soin',
        duration: 50,
        prices: { default: 9000 },
        sort: 3,
        onlinePayment: false,
        sequence: [{ serviceId: idOf('face', 1) }, { serviceId: idOf('face', 2) }],
      }),
    ]),
  },
]);

/**
 * The single code below lists two of the six restricted routes and has both rights off, where
 * adminSettings has them on.
 */
export const accessCodes: StoredAccessCodes = {
  posAdmin: '2580',
  adminSettings: {
    restrictedRoutes: [
      'sales-currentsale',
      'sales-queue',
      'accessCode',
      'click-and-collect-settings',
      'click-and-collect-products',
      'click-and-collect-orders',
    ],
    canDeleteVevent: true,
    canUpdateVevent: true,
  },
  children: keyed('code', [
    {
      accessCode: '1470',
      allowedPaths: ['sales-currentsale', 'sales-queue'],
      canDeleteVevent: false,
      canUpdateVevent: false,
      name: 'Encaissement',
    },
  ]),
};

/**
 * The spread is shallow: a `reward` or `collects` among the fields would replace the whole object,
 * along with the points or the amount passed as arguments.
 */
const loyaltyProgram = (points: number, amount: number, fields: LoyaltyProgram): LoyaltyProgram => ({
  type: 'visits',
  price: 0,
  collects: { condition: 1, points },
  reward: { type: 'discount', discountType: 'percent', condition: 10, applyImmediately: true, amount },
  validity: { expires: false },
  ...fields,
});

/**
 * The first programme gives 10 points and a reward of 0, the others 1 point and a reward of 10
 * percent.
 */
export const loyaltyPrograms = keyed('loyalty', [
  loyaltyProgram(10, 0, { name: 'Fidélité', color: BLUE, mustSubscribe: false, sort: 1 }),
  loyaltyProgram(1, 10, { name: 'Dix visites', color: GREEN, mustSubscribe: true, sort: 2 }),
  loyaltyProgram(1, 10, { name: 'Ancienne carte', mustSubscribe: true, sort: 3, deletedAt: LONG_AGO }),
]);

/**
 * As with the other helpers, the fields win over the defaults, and a `validity` among them would
 * have to be complete.
 */
const voucher = (fields: GiftVoucher): GiftVoucher => ({
  vatRate: 0,
  isVariableAmount: false,
  onlinePurchasable: false,
  restrict: 'none',
  validity: { duration: 12, expires: true, unit: 'months' },
  ...fields,
});

/**
 * Amounts are in cents: the voucher of 100 € holds 10000. The one with a variable amount has no
 * defaultAmount. Two entries share `sort` 3, one of them deleted, so their order rests on
 * something other than that field.
 */
export const giftVouchers = keyed('voucher', [
  voucher({ name: 'Bon de 100 €', color: '', defaultAmount: 10000, sort: 1 }),
  voucher({ name: 'Montant au choix', isVariableAmount: true, onlinePurchasable: true, sort: 2 }),
  voucher({ name: 'Bon de printemps', defaultAmount: 4400, sort: 3, deletedAt: LONG_AGO }),
  voucher({ name: 'Bon pour une coupe', color: BLUE, defaultAmount: 4300, restrict: 'services', sort: 3 }),
  voucher({
    name: 'Grand coffret',
    color: PINK,
    defaultAmount: 90000,
    restrict: 'products',
    onlinePurchasable: true,
    sort: 4,
  }),
  voucher({ name: 'Bon de fin d’année', color: GREEN, defaultAmount: 10000, sort: 5 }),
]);

/** Older tablets stored percentages like this one. */
const ALMOST_14 = 14.000000000000002;

/**
 * `type` decides how `value` is to be read: as a sum of money or as a percentage. The first entry
 * has the highest `sort`, 7, so sorting visibly moves it.
 */
export const discounts = keyed<Discount>('discount', [
  { name: 'Bienvenue', type: 'amount', value: 500, sort: 7, color: GREEN },
  { name: 'Étudiants', type: 'percent', value: ALMOST_14, sort: 2, color: BLUE, deletedAt: LONG_AGO },
  { name: 'Voisins', type: 'percent', value: ALMOST_14, sort: 3, deletedAt: LONG_AGO },
  { name: 'Grand jour', type: 'amount', value: 49800, sort: 4 },
]);

/**
 * The second entry of "hands" is "Manucure"; the key follows its position in the services above.
 */
const manicure = { [idOf('hands', 2)]: true } as const;

export const cures = keyed<Cure>('cure', [
  { name: 'Dix manucures', color: ORANGE, expires: false, price: 40000, quantity: 10, services: manicure, sort: 1 },
  {
    name: 'Ancien forfait',
    expires: false,
    price: -10000,
    quantity: 10,
    services: manicure,
    sort: 2,
    deletedAt: LONG_AGO,
  },
]);

/**
 * The children of the first set are written out instead of going through keyed, because the id
 * `soleil` does not have the usual form. Both sets have `sort` 1, and only the second is deleted.
 */
export const calendars: Keyed<LoadedSet<Calendar>> = keyed('calendars', [
  {
    name: 'Équipe',
    sort: 1,
    system: 'people',
    children: {
      [idOf('person', 1)]: { name: 'Inès', color: BLUE, sort: 1, deletedAt: LONG_AGO },
      [idOf('person', 2)]: { name: 'Hugo', color: GREEN, sort: 2 },
      soleil: { name: '🌞', color: ORANGE, sort: 5 },
    },
  },
  {
    name: 'Cabines',
    sort: 1,
    system: 'resources',
    deletedAt: LONG_AGO,
    children: keyed('cabin', [{ name: 'Cabine 1', color: PINK, sort: 1 }]),
  },
]);
