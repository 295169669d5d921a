import { times } from '../helpers/lists';

/** The sales of an hour, a day or a month: an amount for each column. */
export interface SalesRow {
  readonly start: number;
  readonly amounts: readonly number[];
}

export interface SalesTable {
  /** Of the columns with amounts. */
  readonly titles: readonly string[];
  readonly rows: readonly SalesRow[];
}

type ByStart<Entry> = Readonly<Record<string, Entry>>;

const sumOf = (amounts: readonly number[]): number => amounts.reduce((sum, amount) => sum + amount, 0);

const rowsOf = <Entry>(slots: ByStart<Entry> = {}, amountsOf: (entry: Entry, start: string) => readonly number[]) =>
  Object.entries(slots).map(([start, entry]) => ({ start: Number(start), amounts: amountsOf(entry, start) }));

export const totalsOf = ({ titles, rows }: SalesTable): readonly number[] =>
  times(titles.length, (column) => sumOf(rows.map(({ amounts }) => amounts[column] ?? 0)));

interface Revenue {
  readonly revenueWithVAT: number;
  readonly revenueWithoutVAT: number;
}

export type Revenues = Readonly<Partial<Record<'SERVICE' | 'PRODUCT' | 'OTHER', ByStart<Revenue>>>>;

export function revenueTable({ SERVICE, PRODUCT, OTHER }: Revenues, titles: readonly string[]): SalesTable {
  const rows = rowsOf(SERVICE, (services, start) => {
    const kinds = [services, PRODUCT?.[start], OTHER?.[start]];
    const withVAT = kinds.map((kind) => kind?.revenueWithVAT ?? 0);
    return [...withVAT, sumOf(kinds.map((kind) => kind?.revenueWithoutVAT ?? 0)), sumOf(withVAT)];
  });
  return { titles, rows };
}

interface VAT {
  readonly vatAmount: number;
}

export interface RevenuesByVat {
  readonly byVatId?: { readonly data?: Readonly<Record<string, { readonly data?: ByStart<VAT> }>> };
  readonly byPeriod?: { readonly data?: ByStart<VAT> };
}

/** A column for each rate, and one for all of them. */
export function vatTable(
  { byVatId, byPeriod }: RevenuesByVat,
  titleOf: (rate: string) => string,
  total: string,
): SalesTable {
  const rates = Object.entries(byVatId?.data ?? {}).sort(([one], [other]) => Number(one) - Number(other));
  return {
    titles: [...rates.map(([rate]) => titleOf(rate)), total],
    rows: rowsOf(byPeriod?.data, ({ vatAmount }, start) => [
      ...rates.map(([, { data }]) => data?.[start]?.vatAmount ?? 0),
      vatAmount,
    ]),
  };
}

export type RevenuesByPaymentMethod = ByStart<
  Readonly<Record<string, { readonly revenue: number; readonly paymentMethodName?: string | null }>>
>;

/** A column for each way of paying that was used, and one for all of them. */
export function paymentsTable(
  found: RevenuesByPaymentMethod,
  titleOf: (name: string) => string,
  total: string,
): SalesTable {
  const names = new Map(
    Object.values(found).flatMap((methods) =>
      Object.entries(methods).map(([id, { paymentMethodName }]) => [id, paymentMethodName ?? ''] as const),
    ),
  );
  return {
    titles: [...[...names.values()].map(titleOf), total],
    rows: rowsOf(found, (methods) => {
      const amounts = [...names.keys()].map((id) => methods[id]?.revenue ?? 0);
      return [...amounts, sumOf(amounts)];
    }),
  };
}
