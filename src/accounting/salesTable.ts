import { type Figure, sumOfFigures } from '../components/figures/figureCell';
import { times } from '../helpers/lists';
import type { PaymentsByTime, RevenuesByTime, VatByTime, VatFigures } from '../reports/answers';
import { figureIn } from '../reports/figureIn';

/** The sales of an hour, a day or a month: an amount for each column. */
export interface SalesRow {
  readonly start: number;
  readonly figures: readonly Figure[];
}

export interface SalesTable {
  /** Of the columns with amounts. */
  readonly titles: readonly string[];
  readonly rows: readonly SalesRow[];
  readonly totals: readonly Figure[];
}

const NOTHING: Figure = { value: 0 };

const totalsOf = (rows: readonly SalesRow[], columns: number): readonly Figure[] =>
  times(columns, (column) => sumOfFigures(rows.map(({ figures }) => figures[column] ?? NOTHING)));

export function revenueTable({ SERVICE, PRODUCT, OTHER }: RevenuesByTime, titles: readonly string[]): SalesTable {
  const rows = Object.entries(SERVICE).map(([start, services]) => {
    const kinds = [services, PRODUCT[start], OTHER[start]];
    const revenues = kinds.map((kind) => figureIn(kind, 'revenueWithVAT', { evolution: 'revenueEvol' }));
    return {
      start: Number(start),
      figures: [
        ...revenues,
        sumOfFigures(kinds.map((kind) => figureIn(kind, 'revenueWithoutVAT'))),
        sumOfFigures(revenues),
      ],
    };
  });
  return { titles, rows, totals: totalsOf(rows, titles.length) };
}

const vatOf = (vat?: VatFigures): Figure => figureIn(vat, 'vatAmount');

/** A column for each rate, and one for all of them. */
export function vatTable(
  { byVatId, byPeriod }: VatByTime,
  titleOf: (rate: string) => string,
  total: string,
): SalesTable {
  const rates = Object.entries(byVatId.data);
  return {
    titles: [...rates.map(([rate]) => titleOf(rate)), total],
    rows: Object.entries(byPeriod.data).map(([start, all]) => ({
      start: Number(start),
      figures: [...rates.map(([, { data }]) => vatOf(data[start])), vatOf(all)],
    })),
    totals: [...rates.map(([, { totals }]) => vatOf(totals)), vatOf(byVatId.totals)],
  };
}

/** A column for each way of paying that was used, and one for all of them. */
export function paymentsTable(found: PaymentsByTime, titleOf: (name: string) => string, total: string): SalesTable {
  const names = new Map(
    Object.values(found).flatMap((methods) =>
      Object.entries(methods).map(([id, { paymentMethodName = '' }]) => [id, paymentMethodName] as const),
    ),
  );
  const rows = Object.entries(found).map(([start, methods]) => {
    const figures = [...names.keys()].map((id) => figureIn(methods[id], 'revenue'));
    return { start: Number(start), figures: [...figures, sumOfFigures(figures)] };
  });
  return { titles: [...[...names.values()].map(titleOf), total], rows, totals: totalsOf(rows, names.size + 1) };
}
