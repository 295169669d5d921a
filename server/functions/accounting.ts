import { Refusal } from '../http/exchange';
import { periodSums, periodsOpened } from '../pos/periods';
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

export const accountingFunctions = {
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
