import { businessAllCustomPaymentMethods } from '../catalogue/paymentMethods/state';
import { businessAllProductsTree } from '../catalogue/products/state';
import { businessAllServicesTree } from '../catalogue/services/state';
import { businessAllOrderedPeopleCalendars, businessOrderedAllCalendarsTree } from '../core/business/calendars';
import type { State } from '../core/store/state';
import type { TimeRange } from '../helpers/periods';
import type {
  KeyIndicators,
  PaymentsByTime,
  RevenuesBySeller,
  RevenuesByTime,
  RevenuesSoldAhead,
  VatByTime,
} from '../reports/answers';
import { rangesOf, type StatisticsPeriod, shownTypeOf, yearsBeforeOf } from '../reports/period';
import { businessAllCures } from '../vouchers/cures';
import { businessAllGiftVouchers } from '../vouchers/giftVouchers';

/** What the server functions of the accounts answer. */
export interface AccountsAnswers {
  getBusinessKeyIndicators: KeyIndicators;
  getBusinessRevenues: RevenuesByTime;
  getBusinessRevenuesBySeller: RevenuesBySeller;
  getBusinessRevenuesByCure: RevenuesSoldAhead;
  getBusinessRevenuesByVat: VatByTime;
  getBusinessRevenuesByPaymentMethod: PaymentsByTime;
}

export type AccountsFunction = keyof AccountsAnswers;

/** Records of the salon that a function may need, by the fields in which it gets them. */
const RECORDS = {
  calendars: businessOrderedAllCalendarsTree,
  people: businessAllOrderedPeopleCalendars,
  products: businessAllProductsTree,
  services: businessAllServicesTree,
  giftVouchers: businessAllGiftVouchers,
  cures: businessAllCures,
  customPaymentMethod: businessAllCustomPaymentMethods,
} satisfies Readonly<Record<string, (state: State) => unknown>>;

type RecordName = keyof typeof RECORDS;

interface QuestionBody {
  readonly gte: number;
  readonly lte: number;
  readonly interval?: string;
  readonly currentGte?: number;
  readonly currentLte?: number;
  readonly previousGte?: number;
  readonly previousLte?: number;
  readonly numberOfYearsBefore?: number;
  readonly seperateByFields?: true;
}

/** All that tells one answer from another: prices and names may change meanwhile. */
export interface AccountsQuestion {
  readonly name: string;
  readonly body: QuestionBody;
  readonly records: readonly RecordName[];
}

export interface QuestionDetails {
  /** How far apart the figures are, where it isn't the period that tells. */
  readonly interval?: string;
  readonly records?: readonly RecordName[];
}

const SENT: Readonly<Partial<Record<AccountsFunction, readonly RecordName[]>>> = {
  getBusinessRevenuesBySeller: ['calendars', 'products', 'services'],
  getBusinessRevenuesByPaymentMethod: ['customPaymentMethod'],
};

/** The question about a period, and about what it is compared with. */
export function questionOf(
  name: AccountsFunction,
  period: StatisticsPeriod,
  { interval = shownTypeOf(period), records = SENT[name] ?? [] }: QuestionDetails = {},
): AccountsQuestion {
  const { current, compared } = rangesOf(period);
  const chosen = period.days && {
    currentGte: current.start,
    currentLte: current.end,
    previousGte: compared?.start,
    previousLte: compared?.end,
  };
  return {
    name: compared ? `${name}Comparison` : name,
    body: {
      gte: current.start,
      lte: current.end,
      interval,
      ...chosen,
      numberOfYearsBefore: yearsBeforeOf(period),
      ...(name === 'getBusinessRevenues' && { seperateByFields: true }),
    },
    records,
  };
}

/** Of one range, also when another one is compared with it. */
export const evolutionQuestion = ({ start, end }: TimeRange, interval: string): AccountsQuestion => ({
  name: 'getBusinessRevenueEvolution',
  body: { gte: start, lte: end, interval },
  records: [],
});

/** The records as they are now. The staff goes under the name of all calendars. */
export const recordsFor = (state: State, names: readonly RecordName[]): Record<string, unknown> =>
  Object.fromEntries(names.map((name) => [name === 'people' ? 'calendars' : name, RECORDS[name](state)]));
