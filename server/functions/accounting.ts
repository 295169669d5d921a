import { DateTime } from 'luxon';
import type { Database } from '../database/database';
import { Refusal } from '../http/exchange';
import { periodSums, periodsOpened } from '../pos/periods';
import { paymentMethodsOf } from '../pos/records';
import { REVENUE_GROUPS, SalesByTime, type SlotUnit, sumOf } from '../pos/sales';
import { revenuesBySeller, revenuesSoldAhead, SoldItems } from '../pos/soldItems';
import { addTips, type TipsByCalendar } from '../pos/tips';
import { readSalon } from '../salons';
import { type FunctionRequest, forSalon } from './function';

const longestRange = 366 * 86_400_000;

function rangeIn({ gte, lte }: FunctionRequest): { from: number; to: number } {
  if (typeof gte !== 'number' || typeof lte !== 'number' || !(lte - gte <= longestRange)) {
    throw new Refusal(400, 'The range is missing or too long.');
  }
  return { from: gte, to: lte };
}

const UNITS: Readonly<Record<string, SlotUnit>> = { byDay: 'hour', byYear: 'month', hour: 'hour', month: 'month' };

async function collectSales(request: FunctionRequest, businessId: string, database: Database) {
  const salon = readSalon(database, businessId);
  const unit = UNITS[String(request['interval'])] ?? 'day';
  const sales = new SalesByTime(unit, salon.timeZone);
  for await (const [, period] of periodsOpened(database, salon, rangeIn(request))) sales.add(period);
  return { salon, unit, slots: sales.slots() };
}

const underWay = new WeakMap<Database, Map<string, ReturnType<typeof collectSales>>>();

/**
 * The sales of a range, by hours, days or months as its length asks for. A screen that asks for several figures at once
 * has the receipts of a year read only once.
 */
function salesIn(request: FunctionRequest, businessId: string, database: Database) {
  const { from, to } = rangeIn(request);
  const key = JSON.stringify([businessId, from, to, UNITS[String(request['interval'])]]);
  const running = underWay.get(database) ?? new Map<string, ReturnType<typeof collectSales>>();
  underWay.set(database, running);
  const found = running.get(key) ?? collectSales(request, businessId, database).finally(() => running.delete(key));
  running.set(key, found);
  return found;
}

async function itemsIn(request: FunctionRequest, businessId: string, database: Database) {
  const salon = readSalon(database, businessId);
  const sold = new SoldItems();
  for await (const [, period] of periodsOpened(database, salon, rangeIn(request))) sold.add(period);
  return { salon, items: sold.all() };
}

export const accountingFunctions = {
  getBusinessKeyIndicators: forSalon(async (request, businessId, _caller, { database }) => {
    const { slots } = await salesIn(request, businessId, database);
    const { withVAT, vat } = sumOf(slots.flatMap(([, { revenue }]) => [...revenue.values()]));
    const receipts = slots.reduce((sum, [, { paidReceipts }]) => sum + paidReceipts, 0);
    return {
      revenueWithVAT: withVAT,
      VATValue: vat,
      revenueWithoutVAT: withVAT - vat,
      averageBasket: receipts > 0 ? Math.round(withVAT / receipts) : 0,
    };
  }),
  /** The revenue of every hour, day or month, also where nothing was sold. */
  getBusinessRevenueEvolution: forSalon(async (request, businessId, _caller, { database }) => {
    const { salon, unit, slots } = await salesIn(request, businessId, database);
    const sold = new Map(slots);
    const { from, to } = rangeIn(request);
    const evolution: { date: number; value: number }[] = [];
    const first = DateTime.fromMillis(from, { zone: salon.timeZone }).startOf(unit);
    for (let slot = first; slot.toMillis() <= to; slot = slot.plus({ [unit]: 1 })) {
      const date = slot.toMillis();
      evolution.push({ date, value: sumOf(sold.get(date)?.revenue.values() ?? []).withVAT });
    }
    return evolution;
  }),
  getBusinessRevenues: forSalon(async (request, businessId, _caller, { database }) => {
    const { slots } = await salesIn(request, businessId, database);
    const revenuesOf = (group: (typeof REVENUE_GROUPS)[number]) =>
      slots.map(([start, { revenue }]) => {
        const { withVAT, vat } = sumOf([revenue.get(group) ?? []].flat());
        return [start, { revenueWithVAT: withVAT, revenueWithoutVAT: withVAT - vat }];
      });
    return Object.fromEntries(REVENUE_GROUPS.map((group) => [group, Object.fromEntries(revenuesOf(group))]));
  }),
  getBusinessRevenuesBySeller: forSalon(async (request, businessId, _caller, { database }) => {
    const { salon, items } = await itemsIn(request, businessId, database);
    return revenuesBySeller(items, {
      services: database.read(salon.database, `businesses/${businessId}/services`),
      products: database.read(salon.database, `business_products/${businessId}`),
      calendars: database.read(salon.database, `businesses/${businessId}/calendars`),
    });
  }),
  getBusinessRevenuesByCure: forSalon(async (request, businessId, _caller, { database }) => {
    const { salon, items } = await itemsIn(request, businessId, database);
    return revenuesSoldAhead(items, {
      giftVouchers: database.read(salon.database, `business_gift_vouchers/${businessId}`),
      cures: database.read(salon.database, `business_cures/${businessId}`),
    });
  }),
  getBusinessRevenuesByVat: forSalon(async (request, businessId, _caller, { database }) => {
    const { slots } = await salesIn(request, businessId, database);
    const rates = [...new Set(slots.flatMap(([, slot]) => [...slot.rates.keys()]))].sort((one, other) => one - other);
    const vatOf = (sums: Parameters<typeof sumOf>[0]) => ({ vatAmount: sumOf(sums).vat });
    const ofRate = (rate: number) => {
      const sums = slots.map(([start, slot]) => [start, [slot.rates.get(rate) ?? []].flat()] as const);
      return {
        data: Object.fromEntries(sums.map(([start, found]) => [start, vatOf(found)])),
        totals: vatOf(sums.flatMap(([, found]) => found)),
      };
    };
    return {
      byVatId: {
        data: Object.fromEntries(rates.map((rate) => [String(rate), ofRate(rate)])),
        totals: vatOf(slots.flatMap(([, slot]) => [...slot.rates.values()])),
      },
      byPeriod: { data: Object.fromEntries(slots.map(([start, slot]) => [start, vatOf(slot.rates.values())])) },
    };
  }),
  getBusinessRevenuesByPaymentMethod: forSalon(async (request, businessId, _caller, { database }) => {
    const { salon, slots } = await salesIn(request, businessId, database);
    const custom = paymentMethodsOf(database, salon);
    const entryOf = ([method, revenue]: readonly [string, number]) => [
      method,
      { revenue, paymentMethodName: custom.get(method)?.name ?? method },
    ];
    return Object.fromEntries(
      slots.map(([start, { payments }]) => [start, Object.fromEntries([...payments].map(entryOf))]),
    );
  }),
  getBusinessPosPeriods: forSalon(async (request, businessId, _caller, { database }) => {
    const sums: Record<string, unknown> = {};
    for await (const [id, period] of periodsOpened(database, readSalon(database, businessId), rangeIn(request))) {
      sums[id] = periodSums(period);
    }
    return sums;
  }),
  getBusinessTips: forSalon(async (request, businessId, _caller, { database }) => {
    const tips: TipsByCalendar = {};
    for await (const [, period] of periodsOpened(database, readSalon(database, businessId), rangeIn(request))) {
      addTips(tips, period);
    }
    return tips;
  }),
};
