import { expect, test } from 'vitest';
import { bestItems, paymentMethods, revenueTypes, sellers } from './indicators';
import { LISTED, rowsOfSets, sellersOfItem } from './soldItems';

const translate = (key: string) => key.split('/').at(-1) ?? '';
const totals = { totalRevenue: 0, totalAmount: 0, totalDiscount: 0, totalMargin: 0 };
const categoryTotals = {
  totalRevenueCategory: 0,
  totalAmountCategory: 0,
  totalDiscountCategory: 0,
  totalMarginCategory: 0,
};
const item = (name: string, revenue: number, amount = 1) => ({
  bucketId: name,
  name,
  revenue,
  amount,
  discount: 0,
  margin: 0,
});
const sets = (...children: ReturnType<typeof item>[]) => ({
  data: { set: { name: 'Set', categoryTotals, children } },
  totals,
});
const shown = ({ data }: { data: readonly { name: string; total: number }[] }) =>
  data.map(({ name, total }) => [name, total]);

test('adds up each way of paying, the largest first', () => {
  const paid = (revenue: number, paymentMethodName: string) => ({ revenue, paymentMethodName });
  const found = { 10: { cash: paid(5, 'cash'), own: paid(20, 'constructor') }, 20: { cash: paid(10, 'cash') } };
  expect(shown(paymentMethods(found, translate))).toEqual([
    ['constructor', 20],
    ['cash', 15],
  ]);
  const revenue = (revenueWithVAT: number) => ({ revenueWithVAT, revenueWithoutVAT: 0 });
  expect(
    shown(revenueTypes({ SERVICE: { 10: revenue(1) }, PRODUCT: { 10: revenue(2) }, OTHER: {} }, translate)),
  ).toEqual([
    ['PRODUCT', 2],
    ['SERVICE', 1],
  ]);
});

test('shows the five best sold, and the others as one where they are worth it', () => {
  const sold = (last: number) => sets(...[5, 4, 3, 2, 1].map((total) => item(`${total}`, total)), item('last', last));
  expect(shown(bestItems(sold(-7), translate, true)).at(-1)).toEqual(['other', -7]);
  expect(shown(bestItems(sold(-7), translate))).toHaveLength(5);
  expect(shown(bestItems(sold(0), translate, true))).toHaveLength(5);
});

test('names what was sold by nobody, and leaves out who sold nothing', () => {
  const seller = (sellerName: string, total: number) => ({ sellerId: '', sellerName, sellerColor: null, total });
  const all = [seller('NOT_ATTRIBUTED', 1), seller('Léa', 3), seller('Inès', 0)];
  expect(shown(sellers(all, ({ total }) => total, 4, translate))).toEqual([
    ['Léa', 3],
    ['NA', 1],
  ]);
});

test('a set stays above its items, also where its sales and returns cancel out', () => {
  const services = sets(item('Cut', 10), item('Colour', -10, -1), item('Never', 0, 0));
  const names = (listed: (typeof LISTED)[keyof typeof LISTED]) =>
    rowsOfSets(services, listed).rows.map(({ name }) => name);
  expect(names(LISTED.sold)).toEqual(['Set', 'Cut', 'Colour']);
  expect(names(LISTED.all)).toEqual(['Set', 'Cut', 'Colour', 'Never']);
});

test('tells who sold an item, whichever set holds it', () => {
  const groups = (...children: ReturnType<typeof item>[]) => ({
    byService: sets(...children),
    byProduct: sets(),
    byOther: { totals },
  });
  const seller = (sellerName: string, data: ReturnType<typeof groups>) => ({
    sellerId: sellerName,
    sellerName,
    sellerColor: null,
    totals,
    data,
  });
  const found = {
    ...groups(item('Cut', 30, 3)),
    totals: { ...totals, totalPriceWithVAT: 0 },
    bySeller: [
      seller('Léa', groups(item('Cut', 20, 2))),
      seller('Inès', groups()),
      seller('Yanis', groups(item('Cut', 10))),
    ],
  };
  const { rows, total } = sellersOfItem(found, 'byService', 'Cut');
  expect(rows.map(({ name, sold }) => [name, sold.revenue.value])).toEqual([
    ['Léa', 20],
    ['Yanis', 10],
  ]);
  expect(total.amount.value).toBe(3);
  expect(sellersOfItem(found, 'byService', 'Colour')).toMatchObject({ rows: [], total: { revenue: { value: 0 } } });
});
