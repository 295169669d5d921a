import type { StatsItem } from '../components/figures/StatsCard';
import { UI } from '../components/theme/ui';
import { COLORS } from '../helpers/palette';
import { sumOf } from '../helpers/sums';
import type { Translate } from '../i18n/translation';
import { PAYMENT_METHOD_COLORS, REVENUE_TYPES_ELASTIC_COLORS } from '../pos/periods/chartColors';
import type { PaymentsByTime, RevenuesByTime, SoldAhead, SoldSets } from '../reports/answers';
import { soldName } from './soldItems';

/** What a card shows of an answer. */
export interface Indicator {
  readonly data: readonly StatsItem[];
  readonly total?: number;
}

const largestFirst = (items: readonly StatsItem[]): StatsItem[] =>
  [...items].sort((one, other) => other.total - one.total);

const OTHER = 'pos/period/dashboard/revenueTypes/other';

/** Those that have a name in every language. */
const METHODS: ReadonlySet<string> = new Set([
  ...Object.keys(PAYMENT_METHOD_COLORS),
  'otherTPECreditCard',
  'giftVoucherAtSale',
]);
const methodColors = new Map(Object.entries(PAYMENT_METHOD_COLORS));

/** What was paid with each way of paying. */
export function paymentMethods(found: PaymentsByTime, translate: Translate): Indicator {
  const labelOf = (name: string) => {
    if (name === 'Other') return translate(OTHER);
    return METHODS.has(name) ? translate(`pos/period/dashboard/methods/${name}`) : name;
  };
  const methods = new Map<string, StatsItem>();
  const payments = Object.values(found).flatMap((slot) => Object.values(slot));
  for (const { revenue, paymentMethodName = '' } of payments) {
    const name = labelOf(paymentMethodName);
    const { total = 0 } = methods.get(name) ?? {};
    const color = methodColors.get(paymentMethodName) ?? UI.grey400ForPie;
    methods.set(name, { name, total: total + revenue, color });
  }
  return { data: largestFirst([...methods.values()]), total: sumOf(payments.map(({ revenue }) => revenue)) };
}

const typeColors = new Map(Object.entries(REVENUE_TYPES_ELASTIC_COLORS));

/** The revenue of each kind of sales. */
export function revenueTypes(found: RevenuesByTime, translate: Translate): Indicator {
  const items = Object.entries(found).map(([type, slots]) => ({
    name: translate(`pos/period/dashboard/revenueTypesElastic/${type}`),
    total: sumOf(Object.values(slots).map(({ revenueWithVAT }) => revenueWithVAT)),
    color: typeColors.get(type) ?? UI.grey400ForPie,
  }));
  return {
    data: largestFirst(items.filter(({ total }) => total !== 0)),
    total: sumOf(items.map(({ total }) => total)),
  };
}

/** What has no colour of its own keeps the one that its id gives it. */
function colorOfId(id: string): string {
  const hash = [...id].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_003, 7);
  return COLORS[hash % COLORS.length] ?? UI.grey400;
}

const MOST_BARS = 5;

/** The best sold, and all others as one. */
function best(items: readonly StatsItem[], translate: Translate, isAlwaysWhole = false): readonly StatsItem[] {
  const sorted = largestFirst(items.filter(({ total }) => total !== 0));
  const others = sorted.slice(MOST_BARS);
  const total = sumOf(others.map((item) => item.total));
  const hasOthers = isAlwaysWhole ? others.length > 0 : total > 0;
  return [...sorted.slice(0, MOST_BARS), ...(hasOthers ? [{ name: translate(OTHER), total, color: UI.grey400 }] : [])];
}

/** Services or products. */
export function bestItems({ data, totals }: SoldSets, translate: Translate, isAlwaysWhole?: boolean): Indicator {
  const items = Object.values(data)
    .flatMap(({ children }) => children)
    .map(({ bucketId, name, revenue, color }) => ({
      name: soldName(name, translate),
      total: revenue,
      color: color || colorOfId(bucketId),
    }));
  return { data: best(items, translate, isAlwaysWhole), total: totals.totalRevenue || undefined };
}

/** Vouchers or packages. */
export function bestModels({ data, totals }: SoldAhead, translate: Translate): Indicator {
  const items = Object.entries(data).map(([id, { elementName, revenue, color }]) => ({
    name: soldName(elementName, translate),
    total: revenue,
    color: color || colorOfId(id),
  }));
  return { data: best(items, translate), total: totals.totalRevenue || undefined };
}

interface Seller {
  readonly sellerId: string;
  readonly sellerName: string;
  readonly sellerColor: string | null;
}

/** The share of everybody who sold something. */
export function sellers<Each extends Seller>(
  all: readonly Each[],
  figureOf: (seller: Each) => number,
  total: number,
  translate: Translate,
): Indicator {
  const items = all.map((seller) => ({
    name: soldName(seller.sellerName, translate),
    total: figureOf(seller),
    color: seller.sellerColor ?? (seller.sellerId === 'ClickAndCollect' ? UI.blueForClickAndCollect : UI.grey400ForPie),
  }));
  return { data: largestFirst(items.filter((item) => item.total !== 0)), total };
}
