/*
 * Makes the older goods of a demo salon: a voucher bought online that is still valid, one that has
 * expired, a package past its date and one used up. They come from the first voucher model with a
 * default amount and the first package in the register. Packages are also written into their
 * holder's record, and the money of online sales into the card books, so the clients and books
 * passed in are changed. Where no client or model fits, that part is left out without an error.
 */
import { DateTime } from 'luxon';
import type { EmittedCure } from '../../src/vouchers/cures';
import type { EmittedGiftVoucher } from '../../src/vouchers/giftVouchers';
import { transferEntries } from '../payments/books';
import type { CardBooks } from './cards';
import type { Catalogue } from './catalogue';
import type { Client } from './clients';
import type { Dice } from './dice';
import { emittedCure } from './granted';
import type { Register } from './register';
import type { Salon } from './salon';

type Tree = Record<string, unknown>;

interface FormerGoods {
  readonly vouchers: Readonly<Record<string, EmittedGiftVoucher>>;
  readonly cures: Readonly<Record<string, EmittedCure>>;
  /** What clients bought online, by their account. */
  readonly buyings: Tree;
}

/**
 * Packages expire a year after their sale, so one sold this long ago ran out about two months ago.
 */
const LONG_AGO = { years: 1, months: 2 };

/** A voucher from the online shop, and what has come to its end: a voucher, a package past its date, one used up. */
export function formerGoods(
  salon: Salon,
  { businessId, staff }: Catalogue,
  register: Register,
  regulars: readonly Client[],
  platform: CardBooks,
  now: Date,
  dice: Dice,
): FormerGoods {
  const seller = staff[0]?.calendarId ?? '';
  const vouchers: Record<string, EmittedGiftVoucher> = {};
  const cures: Record<string, EmittedCure> = {};
  const buyings: Tree = {};
  const today = DateTime.fromJSDate(now, { zone: salon.business.timeZone }).startOf('day');
  const noon = (day: DateTime) => day.set({ hour: 12 });
  // The lists of what has expired go by month.
  const ended = noon(today.startOf('month').minus({ days: 12 }));
  // The first ones hold what is still valid.
  const [, , , , ...others] = regulars;
  // The purchase is stored under an account id, so the buyer must have an account.
  const buyer = others.find(({ isOnline }) => isOnline);
  const longAgo = today.minus(LONG_AGO).toMillis();
  // These three must have been in the file before the oldest sale, or they would have bought
  // something before they joined.
  const [owner, lateHolder, happyHolder] = others.filter((client) => client !== buyer && client.createdAt < longAgo);

  const [modelId, model] = Object.entries(register.giftVouchers).find(([, { defaultAmount }]) => defaultAmount) ?? [];
  if (modelId && model?.defaultAmount && buyer && owner) {
    const shared = { modelId, amount: model.defaultAmount, restrict: 'none' as const };
    // In the list of this month, on any day of it.
    const monthBegan = today.startOf('month').toMillis();
    // Five days ago at noon, but not before this month began and not after now. On 10 June that is
    // 5 June at noon; on 3 June it is 1 June at 00:01, since 29 May would fall into the wrong
    // month.
    const boughtAt = DateTime.fromMillis(
      Math.min(now.getTime(), Math.max(noon(today.minus({ days: 5 })).toMillis(), monthBegan + 60_000)),
    );
    sendTransfer(boughtAt, model.defaultAmount, buyer.name, false);
    // This payment is given back in full, so no voucher is stored for it.
    sendTransfer(boughtAt, 2 * model.defaultAmount, owner.name, true);
    const key = dice.pushId(boughtAt.toMillis());
    const userBuyingKey = dice.pushId(boughtAt.toMillis());
    const expires = boughtAt.plus({ years: 1 }).toMillis();
    vouchers[key] = {
      ...shared,
      id: dice.between(10_000_000, 99_999_999),
      boughtAt: boughtAt.toMillis(),
      expires,
      customer: buyer.name,
      userId: buyer.id,
      userBuyingKey,
    };
    // The voucher holds the same key, which ties the two entries together.
    buyings[buyer.id] = { [userBuyingKey]: { businessId, email: buyer.record.email, expires } };

    vouchers[dice.pushId(ended.minus({ years: 1 }).toMillis())] = {
      ...shared,
      id: dice.between(10_000_000, 99_999_999),
      boughtAt: ended.minus({ years: 1 }).toMillis(),
      expires: ended.toMillis(),
      customer: owner.name,
    };
  }

  /** The platform sells a voucher, and sends the money on. */
  function sendTransfer(boughtAt: DateTime, amount: number, customerName: string, isGivenBack: boolean): void {
    // Transfers count in seconds, vouchers in milliseconds.
    const created = boughtAt.toUnixInteger();
    const transfer = {
      ...{ id: platform.newId('tr'), date: created, created, amount, status: 'paid' },
      reversals: { data: isGivenBack ? [{ id: platform.newId('trr'), amount }] : [] },
      metadata: { isGiftVoucher: 'true', customerName, last4: String(dice.between(1000, 9999)) },
    };
    platform.add(transferEntries(transfer, salon.business.timeZone));
  }

  const [cureId, cure] = Object.entries(register.cures)[0] ?? [];
  function sellCure(holder: Client | undefined, boughtAt: DateTime, left: number, usedUpAt?: DateTime): void {
    if (!holder || !cureId || !cure) return;
    const id = dice.pushId(boughtAt.toMillis());
    const sold = emittedCure({ id, modelId: cureId, holder, seller, boughtAt: boughtAt.toMillis() }, cure, left);
    // Only a package that was used up gets the time of its removal; one that merely expired keeps
    // its visits.
    const emitted = { ...sold, ...(usedUpAt && { deletedAt: usedUpAt.toMillis() }) };
    cures[id] = emitted;
    holder.record.cures = { [id]: emitted };
  }
  sellCure(lateHolder, noon(today.minus(LONG_AGO)), 2);
  sellCure(happyHolder, ended.minus({ years: 1 }), 0, ended.minus({ months: 5 }));

  return { vouchers, cures, buyings };
}
