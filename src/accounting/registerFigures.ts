import { DateTime } from 'luxon';
import {
  CASH_PAIEMENT_METHOD,
  DEPOSIT_PERIOD_OPERATION,
  REVENUE_TYPE_CURE,
  REVENUE_TYPE_GIFT_VOUCHER,
  REVENUE_TYPE_OTHER,
  REVENUE_TYPE_PRODUCT,
  REVENUE_TYPE_SERVICE,
  type RevenueType,
} from '../core/vocabulary';
import { formatDate } from '../helpers/dates';
import { asList } from '../helpers/lists';
import { PERIOD_TYPE_DAY, PERIOD_TYPE_YEAR, type RegularPeriodType } from '../helpers/periods';
import type { PosPeriod } from '../pos/periods/records';
import {
  countedPayments,
  kindOfLine,
  piecesSold,
  type StoredReceipt,
  type StoredReceiptLine,
  withoutVAT,
} from '../pos/receipt';
import { type Figures, figuresCollector } from './figures';

type Collector = ReturnType<typeof figuresCollector>;

const ORDER = [
  REVENUE_TYPE_SERVICE,
  REVENUE_TYPE_PRODUCT,
  REVENUE_TYPE_GIFT_VOUCHER,
  REVENUE_TYPE_CURE,
] as const satisfies readonly RevenueType[];

/** Under which name the items of a kind are counted, and those that their sellers sold. */
const GROUPS: Readonly<Record<RevenueType, { readonly items?: string; readonly bySeller: string }>> = {
  serviceId: { items: 'services', bySeller: 'calendars' },
  productId: { items: 'products', bySeller: 'sellers' },
  giftVoucherId: { items: 'giftVouchers', bySeller: 'giftVouchersByCalendars' },
  cureId: { items: 'cures', bySeller: 'curesByCalendars' },
  other: { bySeller: 'othersByCalendars' },
};

const inHundredths = (count: number): number => Math.round(count * 100) / 100;

const pairOf = (price: number, rate: number) => ({ revenue: price, vat: price - withoutVAT(price, rate) });

/** What a product brought beyond what its pieces had cost. Cents that can't be shared evenly go to the first batch. */
export function marginOf({ price, vatRate, quantity, purchasePrices }: StoredReceiptLine): number {
  const pieces = quantity ?? 1;
  const revenue = withoutVAT(price, vatRate || 0);
  const unit = Math.ceil(revenue / pieces);
  const first = revenue - unit * (pieces - 1);
  return asList(purchasePrices)
    .filter((batch) => typeof batch.price === 'number')
    .reduce((margin, batch, index) => {
      const worth = index === 0 ? first + unit * (batch.quantity - 1) : unit * batch.quantity;
      return margin + worth - (batch.price ?? 0);
    }, 0);
}

/** What each calendar has of a line: all of it, or its share, of which the last one takes the rest. */
function sharesOf({ calendars, price, vatRate }: StoredReceiptLine, count: number) {
  const whole = { ...pairOf(price, vatRate || 0), count };
  if (Array.isArray(calendars)) return calendars.map((id: string) => [id, whole] as const);
  const entries = Object.entries(calendars ?? {});
  let [restOfPrice, restOfCount] = [price, count];
  return entries.map(([id, share], index) => {
    const isLast = index === entries.length - 1;
    const part = isLast ? restOfPrice : Math.round(price * Number(share));
    const partOfCount = inHundredths(isLast ? restOfCount : count * Number(share));
    restOfPrice -= part;
    restOfCount -= partOfCount;
    return [id, { ...pairOf(part, vatRate || 0), count: partOfCount }] as const;
  });
}

function addReceipt({ add }: Collector, receipt: StoredReceipt) {
  const lines = asList(receipt.lines);
  const countsByCalendar = new Map<string, number>();
  const countFor = (id: string, count: number) => countsByCalendar.set(id, (countsByCalendar.get(id) ?? 0) + count);

  for (const line of lines) {
    const count = piecesSold(line, receipt);
    const pair = pairOf(line.price, line.vatRate || 0);
    const counted = { ...pair, count };
    const kind = kindOfLine(line, ORDER);
    const { items, bySeller } = GROUPS[kind];
    const itemId = kind === REVENUE_TYPE_OTHER ? undefined : line[kind];

    if (kind !== REVENUE_TYPE_GIFT_VOUCHER && kind !== REVENUE_TYPE_CURE) {
      add(['vatRates', String(line.vatRate || 0).replace('.', ',')], pair);
      add(['total'], pair);
    }
    add(['revenueTypes', kind], counted);
    if (items && itemId) add([items, itemId], counted);
    if (kind === REVENUE_TYPE_PRODUCT && itemId && line.purchasePrices) {
      add(['products', itemId], { margin: marginOf(line) });
    }
    for (const [id, share] of sharesOf(line, count)) {
      add(['calendars', id], share);
      if (kind === REVENUE_TYPE_SERVICE && itemId) add(['details', id, 'services', itemId], share);
      countFor(id, share.count);
    }
    const seller = line.seller ?? receipt.seller;
    if (seller) {
      countFor(seller, count);
      add([bySeller, seller], counted);
      if (items && itemId) add(['details', seller, items, itemId], counted);
    }
  }

  for (const { method, amount } of countedPayments(receipt)) add(['paymentMethods'], { [method]: amount || 0 });

  const { tip } = receipt;
  if (!tip) return;
  const method = tip.paymentMethod ?? CASH_PAIEMENT_METHOD;
  if (tip.calendars) {
    for (const [id, amount] of Object.entries(tip.calendars)) {
      add(['tips', id, method], { amount, count: countsByCalendar.get(id) ?? 0 });
    }
  } else {
    const count = lines.filter(({ calendars, seller }) => !(calendars && seller)).length;
    add(['tips', 'resources', method], { amount: tip.amount, count });
  }
}

function cashOf({ initialAmount, createdAt, closedAt, operations }: PosPeriod, cashIn: number): Figures {
  const sums: Record<string, number> = {};
  let finalAmount = (initialAmount ?? 0) + cashIn;
  for (const { type, amount = 0 } of Object.values(operations ?? {})) {
    sums[type] = (sums[type] ?? 0) + amount;
    finalAmount += type === DEPOSIT_PERIOD_OPERATION ? amount : -amount;
  }
  return { initialAmount: initialAmount ?? 0, cashIn, createdAt, closedAt, ...sums, finalAmount };
}

/** The figures of one working period of the register, as statistics of a period of the given type hold them. */
export function registerFigures(id: string, period: PosPeriod, type: RegularPeriodType): Figures {
  const collector = figuresCollector();
  const receipts = Object.values(period.receipts ?? {});
  for (const receipt of receipts) addReceipt(collector, receipt);

  const { total = {}, paymentMethods = {}, revenueTypes = {}, vatRates = {} } = collector.all;
  const cash = typeof paymentMethods === 'object' ? paymentMethods?.[CASH_PAIEMENT_METHOD] : 0;
  const successfulReceiptsCount = receipts.filter(({ status }) => !status).length;
  const opened = DateTime.fromMillis(period.createdAt ?? 0);
  const unit = type === PERIOD_TYPE_DAY ? id : formatDate(opened, type === PERIOD_TYPE_YEAR ? 'isoMonth' : 'isoDay');
  return {
    ...collector.all,
    successfulReceiptsCount,
    receiptsCount: receipts.length,
    periods: { [id]: type === PERIOD_TYPE_YEAR ? null : cashOf(period, typeof cash === 'number' ? cash : 0) },
    units: {
      [unit]: {
        total,
        paymentMethods,
        revenueTypes,
        vatRates,
        receiptsCount: receipts.length,
        createdAt: type === PERIOD_TYPE_DAY ? period.createdAt : null,
        successfulReceiptsCount: successfulReceiptsCount || null,
      },
    },
  };
}
