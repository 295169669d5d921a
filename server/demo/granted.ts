/*
 * Gives up to four regular clients something that still runs: a package, an untouched voucher, a
 * partly spent voucher and a payment in instalments. Each purchase is pushed as a sale on an
 * earlier open day, and the ids made for the goods are repeated in the receipt lines or payment
 * methods, so that receipt and goods point at each other. The order of the clients decides who
 * gets what, and the order of the steps decides which numbers the dice give. A missing client,
 * model, offer or day drops that part only.
 */
import { DateTime } from 'luxon';
import type { DeferredPayment } from '../../src/pos/deferredPayments/records';
import type { StoredReceiptLine } from '../../src/pos/receipt';
import type { EmittedCure } from '../../src/vouchers/cures';
import type { EmittedGiftVoucher } from '../../src/vouchers/giftVouchers';
import type { Catalogue } from './catalogue';
import type { Client } from './clients';
import type { Dice } from './dice';
import type { Register } from './register';
import type { Sale } from './sales';
import type { Day } from './time';

export interface Granted {
  readonly sales: readonly Sale[];
  readonly vouchers: Readonly<Record<string, EmittedGiftVoucher>>;
  readonly cures: Readonly<Record<string, EmittedCure>>;
  readonly instalments: Readonly<Record<string, DeferredPayment>>;
}

const NOON = 720;
/**
 * In minutes of the day, as the days expect it; sales themselves are timed in seconds.
 */
const SOLD_AT = 11 * 60;
/** Paid in three parts: the second one is due today. */
const IN_PARTS = 'smoothing';
const PART_COUNT = 3;

/** Vouchers, a package of visits and instalments that regular clients have, with the sales that they come from. */
export function grantedGoods(
  { offers, staff }: Catalogue,
  register: Register,
  [cureHolder, voucherHolder, spender, debtor]: readonly Client[],
  { days, periodIdOf }: { days: readonly Day[]; periodIdOf(day: Day): string },
  defaultVatRate: number,
  dice: Dice,
): Granted {
  const sales: Sale[] = [];
  const vouchers: Record<string, EmittedGiftVoucher> = {};
  const cures: Record<string, EmittedCure> = {};
  const instalments: Record<string, DeferredPayment> = {};
  const seller = staff[0]?.calendarId ?? '';
  const today = days.find(({ ahead }) => ahead === 0);
  // Takes the last open day at or before the offset, which relies on the days being in ascending
  // order. With -6, a closed day six days ago leads to the open one before it.
  const openDayBefore = (ahead: number) => days.findLast((day) => day.ahead <= ahead && day.open.length > 0);

  function sell(day: Day, client: Client, sold: Sale['sold']): string {
    const id = dice.pushId(day.at(SOLD_AT));
    // Each further sale comes five minutes later: the first at 39600 seconds, the second at 39900,
    // so no two share a time.
    sales.push({ day, time: SOLD_AT * 60 + sales.length * 300, id, client, gender: 'female', sold });
    return id;
  }

  // A service is credited to the calendar that performed it, anything else to its seller. Without
  // a rate the VAT is 0, as for vouchers and packages here.
  const line = (item: Partial<StoredReceiptLine>, title: string, price: number, vatRate = 0): StoredReceiptLine => ({
    ...item,
    ...(item.serviceId ? { calendars: { [seller]: 1 } } : { seller }),
    title,
    price,
    unitPrice: price,
    quantity: 1,
    vatRate,
  });

  // Returns the key of the voucher, or undefined if nothing could be sold, so that the caller can
  // spend it later.
  function sellVoucher(client: Client | undefined, day: Day | undefined): string | undefined {
    const [modelId, model] = Object.entries(register.giftVouchers).find(([, { defaultAmount }]) => defaultAmount) ?? [];
    if (!client || !day || !modelId || !model?.defaultAmount) return undefined;
    const key = dice.pushId(day.at(SOLD_AT));
    const amount = model.defaultAmount;
    sell(day, client, {
      lines: [line({ giftVoucherId: modelId, emittedGiftVouchersId: [key] }, model.name, amount)],
      paymentMethods: [{ method: 'creditCard', amount }],
    });
    vouchers[key] = {
      id: dice.between(10_000_000, 99_999_999),
      modelId,
      amount,
      restrict: 'none',
      expires: inAYear(day.at(SOLD_AT)),
      boughtAt: day.at(SOLD_AT),
      customer: client.name,
    };
    return key;
  }

  sellVoucher(voucherHolder, openDayBefore(-6));

  const spent = sellVoucher(spender, openDayBefore(-20));
  const voucher = spent && vouchers[spent];
  const visit = offers.find(({ key }) => key === 'style-long');
  const spentOn = openDayBefore(-7);
  // The offer is looked up by its key, so the visit vanishes from the demo if the catalogue
  // renames it.
  if (voucher && spender && visit?.price && spentOn) {
    sell(spentOn, spender, {
      lines: [line({ serviceId: visit.serviceId }, visit.name, visit.price, defaultVatRate)],
      paymentMethods: [{ method: 'giftVoucher', amount: visit.price, giftVoucherId: spent }],
    });
    // Replaces the entry with what is left: a voucher of 10000 spent on a visit of 6500 keeps
    // 3500.
    vouchers[spent] = { ...voucher, amount: (voucher.amount ?? 0) - visit.price };
  }

  const [cureId, cure] = Object.entries(register.cures)[0] ?? [];
  const cureDay = openDayBefore(-13);
  if (cureHolder && cureId && cure && cureDay) {
    const { name, price } = cure;
    const id = dice.pushId(cureDay.at(SOLD_AT));
    sell(cureDay, cureHolder, {
      lines: [line({ cureId, emittedCuresId: [id] }, name, price)],
      paymentMethods: [{ method: 'creditCard', amount: price }],
    });
    const boughtAt = cureDay.at(SOLD_AT);
    const emitted = emittedCure({ id, modelId: cureId, holder: cureHolder, seller, boughtAt }, cure);
    cures[id] = emitted;
    // The holder's record carries the same package under the same id, and any packages it had
    // before are replaced.
    cureHolder.record.cures = { [id]: emitted };
  }

  const offer = offers.find(({ key }) => key === IN_PARTS);
  const firstDay = openDayBefore(-23);
  if (debtor && offer?.price && firstDay && today) {
    const amount = Math.floor(offer.price / PART_COUNT);
    const id = dice.pushId(firstDay.at(SOLD_AT));
    const receiptId = sell(firstDay, debtor, {
      lines: [line({ serviceId: offer.serviceId }, offer.name, offer.price, defaultVatRate)],
      paymentMethods: [{ method: 'deferredPayment', amount: offer.price, deferredPaymentId: id }],
    });
    const { name, phone } = debtor;
    // The first part falls due with the sale, the second today at noon, the third 28 days later.
    const dueDates = [firstDay.at(SOLD_AT), today.at(NOON), today.at(NOON + 28 * 1440)];
    // Only the first part is marked as paid. The keys of the parts are made one millisecond apart,
    // so that they sort in the order of the due dates.
    instalments[id] = {
      createdAt: firstDay.at(SOLD_AT),
      periodId: periodIdOf(firstDay),
      receiptId,
      customer: { id: debtor.id, name, phone, email: String(debtor.record.email) },
      payments: Object.fromEntries(
        dueDates.map((dueDate, index) => [
          dice.pushId(firstDay.at(SOLD_AT) + index),
          {
            amount,
            dueDate,
            paymentMethods: [{ amount, method: 'creditCard' }],
            ...(index === 0 && { paidAt: dueDate }),
          },
        ]),
      ),
    };
  }

  return { sales, vouchers, cures, instalments };
}

/**
 * A calendar year and not 365 days; 29 February leads to 28 February.
 */
const inAYear = (time: number): number => DateTime.fromMillis(time).plus({ years: 1 }).toMillis();

interface SoldCure {
  readonly id: string;
  readonly modelId: string;
  readonly holder: Client;
  readonly seller: string;
  readonly boughtAt: number;
}

/** A package as the register stores it for its holder, with so many visits left. */
export function emittedCure(
  { id, modelId, holder, seller, boughtAt }: SoldCure,
  { price, quantity, services }: Register['cures'][string],
  left = quantity,
): EmittedCure {
  const unitPrice = Math.floor(price / quantity);
  // The last visit takes up what rounding leaves over. A package of 10000 for 3 visits has 3333
  // for each of the first two and 3334 for the last; with 2 visits left, 6667 remain, and with all
  // 3 the full 10000.
  const lastVisitPrice = price - (quantity - 1) * unitPrice;
  return {
    id,
    modelId,
    customerId: holder.id,
    customerName: holder.name,
    price,
    unitPrice,
    lastVisitPrice,
    quantity: left,
    remainingAmount: left > 0 ? unitPrice * (left - 1) + lastVisitPrice : 0,
    services,
    seller,
    boughtAt,
    expires: inAYear(boughtAt),
  };
}
