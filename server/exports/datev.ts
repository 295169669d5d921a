/*
 * Turns a salon's register into a table of bookings for DATEV, with an account, a contra account,
 * an amount and a side in each row. `datevTable` first settles the chart of accounts with
 * `accountsIn`, then walks the periods and books their receipts and cash operations, and lastly
 * adds the instalments paid within the range. A receipt is split into signed parts such as sales,
 * discounts and tips, and `matched` spreads its payments over them. Amounts stay signed cents
 * until `add` turns the sign into "S" or "H". The order in which parts and payments reach
 * `matched` decides which contra account a part gets.
 */
import { type DatevAccounts, ExportTypes, SKR3 } from '../../src/accounting/datev/datevAccounts';
import { PAYMENT_GROUPS } from '../../src/catalogue/paymentMethods/groups';
import { DEFERRED_PAYMENT_METHOD } from '../../src/core/vocabulary';
import type { POSPeriodOperation } from '../../src/pos/periods/records';
import { rateAsPercent, type StoredReceipt, type StoredReceiptLine } from '../../src/pos/receipt';
import type { Database } from '../database/database';
import { isRecord, Refusal } from '../http/exchange';
import { periodsOpened } from '../pos/periods';
import { deferredPaymentsOf, paymentMethodsOf } from '../pos/records';
import type { Salon } from '../salons';
import { localDay } from './localTime';
import type { ExportRange } from './ranges';
import type { Cell, ColumnType, Table } from './tableFile';

type Accounts<Group extends keyof DatevAccounts> = keyof DatevAccounts[Group];

interface Booking {
  readonly account: string;
  readonly contraAccount: string;
  /** Cents; what lowers the account stands below zero. */
  readonly amount: number;
  readonly text: string;
  /**
   * A fraction such as 0.19. Left out where no rate applies, which gives an empty cell and not 0
   * %.
   */
  readonly vatRate?: number;
}

/**
 * What `matched` takes in: it adds the contra account, and may cut one part into several bookings.
 */
type Part = Omit<Booking, 'contraAccount'>;

/**
 * The order must be that of the cells pushed by `add`, as nothing but the position ties a cell to
 * its title.
 */
const columns: readonly (readonly [title: string, type: ColumnType])[] = [
  ['Belegdatum', 'text'],
  ['Belegfeld 1', 'text'],
  ['Konto', 'text'],
  ['Gegenkonto', 'text'],
  ['Umsatz', 'money'],
  ['Soll/Haben', 'text'],
  ['Steuersatz (%)', 'number'],
  ['Buchungstext', 'text'],
];

/** The salon's own chart where it has one; a number that is missing in it is that of the usual chart. */
function accountsIn(settings: unknown): DatevAccounts {
  // Settings that are missing or not an object count as empty and lead to SKR3.
  const { exportType, customDatev } = isRecord(settings) ? settings : {};
  if (exportType === ExportTypes.SKR4) throw new Refusal(400, 'Für den SKR 04 sind keine Konten hinterlegt.');
  if (exportType !== ExportTypes.CUSTOM || !isRecord(customDatev)) return SKR3;
  const group = <Name extends keyof DatevAccounts>(name: Name): DatevAccounts[Name] => {
    const own = customDatev[name];
    // A copy, because `Object.assign` below would otherwise change the shared SKR3 chart for other
    // salons too.
    const accounts = { ...SKR3[name] };
    for (const [key, value] of Object.entries(isRecord(own) ? own : {})) {
      // Takes over only keys that the usual chart knows, and only strings of digits with an
      // optional minus. With `{ konto: { service: '8123' } }` the service account changes, and an
      // empty string leaves the usual number in place.
      if (key in accounts && typeof value === 'string' && /^-?\d+$/.test(value))
        Object.assign(accounts, { [key]: value });
    }
    return accounts;
  };
  return {
    konto: group('konto'),
    gegenkontoBrivaneMethods: group('gegenkontoBrivaneMethods'),
    gegenkontoUserMethods: group('gegenkontoUserMethods'),
  };
}

const BUILT_IN: Readonly<Record<string, Accounts<'gegenkontoBrivaneMethods'>>> = {
  cash: 'cash',
  online: 'brivaneOnlinePayment',
  creditCard: 'creditCard',
  stripeTPECreditCard: 'electronicCardReaderTerminal',
  cheque: 'cheque',
};

/**
 * The first beginning that fits wins. The second account serves 19 % and the first any other rate,
 * also a missing one; where the rate makes no difference, the same account stands twice.
 */
const WITHDRAWALS: readonly (readonly [
  beginning: string,
  atSeven: Accounts<'konto'>,
  atNineteen: Accounts<'konto'>,
])[] = [
  ['Entnahme Wareneinkauf', 'goodsPurchaseWithdrawal7VAT', 'goodsPurchaseWithdrawal19VAT'],
  ['Entnahme Zuwendung Arbeitnehmer', 'employeeBonus7VAT', 'employeeBonus19VAT'],
  ['Zeitung', 'newspaper7VAT', 'newspaper7VAT'],
  ['Aufmerksamkeiten', 'smallAttention7VAT', 'smallAttention19VAT'],
  ['Werbekosten', 'adSpending7VAT', 'adSpending19VAT'],
  ['Trinkgeldentnahme', 'tipWithdrawalNoVAT', 'tipWithdrawalWithVAT'],
  ['Bankentnahme', 'bankWithdrawalNoVAT', 'bankWithdrawalNoVAT'],
  ['Kassenbestands Korrektur (Fehl', 'negativeCorrectionNoVAT', 'negativeCorrectionNoVAT'],
  ['Kassenbestands Korrektur (Plus', 'positiveCorrectionNoVAT', 'positiveCorrectionNoVAT'],
];

function accountOfOperation({ type, withdrawalType, vatRate, amount = 0 }: POSPeriodOperation): Accounts<'konto'> {
  if (type === 'deposit') return 'bankNoVAT';
  if (type === 'withdrawal') return 'bankWithdrawalNoVAT';
  // What was missing when the cash was counted has a positive amount.
  if (type === 'adjustment') return amount > 0 ? 'negativeCorrectionNoVAT' : 'positiveCorrectionNoVAT';
  // A missing `withdrawalType` matches nothing and so ends as a private withdrawal.
  const found = WITHDRAWALS.find(([beginning]) => withdrawalType?.startsWith(beginning));
  if (!found) return 'privateWithdrawalNoVAT';
  return vatRate === 0.19 ? found[2] : found[1];
}

const TEXTS: Readonly<Record<string, string>> = {
  deposit: 'Bareinlage',
  withdrawal: 'Bankeinzahlung',
  exceptionalWithdrawal: 'Sonstige Entnahme',
};

function textOfOperation({ type, withdrawalType, comment, amount = 0 }: POSPeriodOperation): string {
  if (type === 'adjustment') return amount > 0 ? 'Kassenfehlbetrag' : 'Kassenüberschuss';
  // "Zeitung" with the comment "Kiosk" becomes "Zeitung, Kiosk". The fixed text for the type is
  // used only when both are empty.
  return [withdrawalType, comment].filter(Boolean).join(', ') || (TEXTS[type] ?? '');
}

/** As it is written in Germany: 24.12.2026. */
const germanDay = (day: string): string => day.split('-').reverse().join('.');

const accountOfLine = ({ productId, giftVoucherId, cureId }: StoredReceiptLine): Accounts<'konto'> => {
  // Comes before the product check, so a line with a voucher or cure goes to that account even if
  // it also names a product.
  if (giftVoucherId || cureId) return 'giftVoucherOrCureNoVAT';
  return productId ? 'product' : 'service';
};

/** Shares the payments of a sale out among what they paid, so that each booking has one contra account. */
export function matched(parts: readonly Part[], payments: readonly { account: string; amount: number }[]): Booking[] {
  // Copies, since the amounts are used up below and the caller's payments must keep theirs.
  const left = payments.map((payment) => ({ ...payment }));
  const bookings: Booking[] = [];
  for (const part of parts) {
    let open = part.amount;
    for (const payment of left) {
      if (open === 0) break;
      // The last payment takes whatever is still open, whatever its own amount or sign. So with at
      // least one payment, the bookings of a part add up to that part; without payments there are
      // none.
      const isLast = payment === left.at(-1);
      // An earlier payment pays only for parts of its own sign. Once used up it has sign 0, fits
      // nothing and is passed over.
      const isSameWay = Math.sign(payment.amount) === Math.sign(open);
      const taken = isLast
        ? open
        : isSameWay
          ? Math.sign(open) * Math.min(Math.abs(open), Math.abs(payment.amount))
          : 0;
      if (taken === 0) continue;
      payment.amount -= taken;
      open -= taken;
      bookings.push({ ...part, contraAccount: payment.account, amount: taken });
    }
  }
  return bookings;
}

/** The bookings of a salon's register for its tax adviser. */
export async function datevTable(
  database: Database,
  salon: Salon,
  range: ExportRange,
  settings: unknown,
): Promise<Table> {
  const { konto, gegenkontoBrivaneMethods, gegenkontoUserMethods } = accountsIn(settings);
  const methods = paymentMethodsOf(database, salon);
  const cash = gegenkontoBrivaneMethods.cash;
  const rows: Cell[][] = [];

  function accountOfPayment(method: string): string {
    const builtIn = Object.hasOwn(BUILT_IN, method) ? BUILT_IN[method] : undefined;
    if (builtIn) return gegenkontoBrivaneMethods[builtIn];
    if (method === 'giftVoucher' || method === 'cure') return konto.giftVoucherOrCureNoVAT;
    if (method === DEFERRED_PAYMENT_METHOD) return gegenkontoUserMethods.openBalance;
    // "custom3" gives 3, the index into `PAYMENT_GROUPS`. An unknown method gives NaN, finds no
    // group and falls to `none`.
    const group = Number(methods.get(method)?.customNameEFSTA?.slice('custom'.length));
    return gegenkontoUserMethods[PAYMENT_GROUPS[group] ?? 'none'];
  }

  function bookingsOf({ lines, paymentMethods, tip, changeGiven }: StoredReceipt): Booking[] {
    const sold = lines.flatMap((line): Part[] => {
      // Without a price before discount, `before` equals the price, and the discount of 0 is
      // filtered out further down. For 5500 reduced to 5000, the sale is booked with 5500 and the
      // discount with -500.
      const before = line.priceBeforeDiscount || line.price;
      const { title: text, vatRate } = line;
      return [
        { account: konto[accountOfLine(line)], amount: before, text, vatRate },
        { account: konto.discount, amount: line.price - before, text: `Rabatt ${text}`, vatRate },
      ];
    });
    // A tip that is not split by calendar becomes one share that cannot count as the owner's. No
    // tip at all gives a share of 0, which is filtered out.
    const shares = Object.entries(tip?.calendars ?? { '': tip?.amount ?? 0 });
    const tips = shares.map(([calendarId, amount]): Part => {
      const isOwners = calendarId !== '' && calendarId === tip?.ownerCalendar;
      return {
        account: isOwners ? konto.tipWithVAT : konto.tipNoVAT,
        amount,
        text: 'Trinkgeld',
        vatRate: isOwners ? 0.19 : 0,
      };
    });
    // More cash went back than had come in: the rest was paid with the others.
    const isGivenBack = ({ amount }: { readonly amount: number }) => Boolean(changeGiven) && amount < 0;
    const givenBack = (paymentMethods ?? [])
      .filter(isGivenBack)
      .map(({ method, amount }): Part => ({ account: accountOfPayment(method), amount: -amount, text: 'Rückgeld' }));
    // What is owed is whatever the other payments leave, also when a part of it was given back.
    const isOwed = ({ method }: { readonly method: string }) => Number(method === DEFERRED_PAYMENT_METHOD);
    // A tip is given with one of the payments: it comes first, and so does the tip.
    const hasTip = ({ method, amount }: { readonly method: string; readonly amount: number }) =>
      Number(method === tip?.paymentMethod && amount >= tip.amount);
    const payments = (paymentMethods ?? [])
      .filter((payment) => !isGivenBack(payment))
      .sort((one, other) => isOwed(one) - isOwed(other) || hasTip(other) - hasTip(one))
      .map(({ method, amount }) => ({ account: accountOfPayment(method), amount }));
    // Discounts come before all: what they leave of the payments is what was sold.
    const rank = (part: Part) => (tips.includes(part) ? 0 : part.amount);
    // The sort is stable, so parts of equal rank keep this order. `rank` finds tips by identity,
    // which works because `filter` passes on the same objects.
    const parts = [...sold, ...givenBack, ...tips]
      .filter(({ amount }) => amount !== 0)
      .sort((one, other) => rank(one) - rank(other));
    return matched(parts, payments);
  }

  const add = (day: string, number: string, { account, contraAccount, amount, text, vatRate }: Booking) =>
    rows.push([
      germanDay(day),
      number,
      account,
      contraAccount,
      Math.abs(amount),
      amount < 0 ? 'S' : 'H',
      vatRate === undefined ? null : rateAsPercent(vatRate),
      text,
    ]);

  for await (const [, period] of periodsOpened(database, salon, range)) {
    const receipts = Object.values(period.receipts ?? {}).sort((one, other) => one.createdAt - other.createdAt);
    for (const receipt of receipts) {
      const day = localDay(receipt.createdAt, salon.timeZone);
      // As it stands on the ticket. Other numbers begin anew each time the register opens.
      const fiscalNumber = receipt.receiptAdditionnalData?.de?.transactionId;
      // Without a transaction id, receipt 1 of sequence 9 on 10 March 2026 becomes "9-1-20260310".
      const number = `${receipt.sequence}-${fiscalNumber ?? `${receipt.number}-${day.replaceAll('-', '')}`}`;
      for (const booking of bookingsOf(receipt)) add(day, number, booking);
    }
    for (const operation of Object.values(period.operations ?? {})) {
      const { type, amount = 0, vatRate, createdAt } = operation;
      // The cash account is always the contra account here. Money put in stays positive and gives
      // "H"; a withdrawal of 2000 becomes -2000 and gives "S", as does cash found missing.
      add(localDay(createdAt, salon.timeZone), '', {
        account: konto[accountOfOperation(operation)],
        contraAccount: cash,
        amount: type === 'deposit' ? amount : -amount,
        text: textOfOperation(operation),
        ...(typeof vatRate === 'number' && { vatRate }),
      });
    }
  }
  for (const { customer, payments } of deferredPaymentsOf(database, salon).values()) {
    for (const { paidAt, paymentMethods } of Object.values(payments ?? {})) {
      // Both ends of the range count, and an instalment without `paidAt` is still owed and
      // skipped.
      if (!paidAt || paidAt < range.from || paidAt > range.to) continue;
      for (const { method = '', amount = 0 } of Object.values(paymentMethods ?? {})) {
        // Books against the open balance account, the one a sale on deferred payment used as its
        // contra account, so paying an instalment reduces what stands there.
        add(localDay(paidAt, salon.timeZone), '', {
          account: gegenkontoUserMethods.openBalance,
          contraAccount: accountOfPayment(method),
          amount,
          text: ['Rate', customer?.name].filter(Boolean).join(' '),
        });
      }
    }
  }
  return {
    name: `DATEV ${range.name}`,
    columns: columns.map(([title, type]) => ({ title, type })),
    rows,
  };
}
