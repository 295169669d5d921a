/*
 * Sells one shampoo for cash to a known customer, then cancels the sale and checks that the books
 * return to where they began. The taps go through the page, while the figures are read from the
 * database, so that the check doesn't rest on what the screen claims. The ids of the business and
 * the period come from the page's store, which links the two sides.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { StoredReceipt } from '../src/pos/receipt';
import { openDatabase } from './database';
import { openSalon, type Salon, type Tablet } from './salon';
import { openAtWork } from './steps';

let salon: Salon;
let tablet: Tablet;
let database: Awaited<ReturnType<typeof openDatabase>>;

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
  tablet = await openAtWork(salon);
  await tablet.page.getByTestId('toolbar-btn-POS').click();
});
afterAll(async () => {
  await tablet?.close();
  await database?.close();
  await salon?.close();
});

/**
 * A string has to match the whole name, a pattern sets its own limits. The last match is taken
 * when several buttons fit.
 */
const button = (name: string | RegExp) =>
  tablet.page.getByRole('button', { name, exact: typeof name === 'string' }).last();

/**
 * Products form a tree: a node may hold further products in children, and its stock is split into
 * batches under their own keys.
 */
interface Product {
  name?: string;
  children?: Record<string, Product>;
  stocks?: Record<string, { quantity: number }>;
}

/**
 * Searches depth first and returns the first node whose name begins with the text, so 'Shampoing
 * douceur' finds 'Shampoing douceur à l’avoine 250 ml'. A node that matches wins over its own
 * children; one without a name is still searched below.
 */
function find(products: Record<string, Product>, name: string): Product | undefined {
  for (const product of Object.values(products)) {
    const found = product.name?.startsWith(name) ? product : find(product.children ?? {}, name);
    if (found) return found;
  }
  return undefined;
}

/** What is left of the shampoo, what the day has taken in cash, and the points of its customer. */
async function books() {
  // Read anew on each call, because the sale itself opens a period and the id changes with it.
  const [businessId, periodId] = await tablet.page.evaluate(() => {
    const { globalUI, pos } = Reflect.get(window, 'brivaneReduxStore').getState();
    return [globalUI.currentBusiness, pos.currentPeriod.period?.id];
  });
  const products = await database.read(`business_products/${businessId}`);
  const stored = await database.read(`pos_periods/${businessId}/${periodId}/receipts`);
  const receipts = Object.values<StoredReceipt>(stored ?? {});
  // The customer is taken from the first receipt; the points are therefore those of one customer,
  // not of the whole day.
  const customerId = receipts[0]?.customer?.id;
  const loyalty = await database.read(`business_customers/${businessId}/${customerId}/loyalty`);
  // Whatever is missing counts as nothing, so a day without receipts gives a cash sum of 0 and not
  // an error.
  const batches = Object.values(find(products, 'Shampoing douceur')?.stocks ?? {});
  const payments = receipts.flatMap(({ paymentMethods }) => paymentMethods ?? []);
  return {
    stock: batches.reduce((sum, { quantity }) => sum + quantity, 0),
    cash: payments.reduce((sum, { method, amount }) => (method === 'cash' ? sum + amount : sum), 0),
    points: Object.values<{ points?: number }>(loyalty ?? {}).reduce((sum, { points = 0 }) => sum + points, 0),
  };
}

test('a cancelled sale gives back the money, the stock and the loyalty point, and can be rung up again', async () => {
  const { page, errors } = tablet;
  // The stock is compared with what it was before the sale, so the test doesn't depend on the
  // demo's quantity.
  const { stock } = await books();
  await page.getByText('Chercher un client').click();
  await page.keyboard.type('marcellin');
  await page
    .getByText(/Marcellin - 07/)
    .first()
    .click();
  await button('Produit').click();
  await page.getByPlaceholder('Chercher un produit').fill('Shampoing douceur');
  await page.getByText('Shampoing douceur').last().click();
  await page.getByText('Vendeur').click();
  await page.getByText('Romane', { exact: true }).last().click();
  await button(/^encaisser *16,90 €$/i).click();
  await button(/^20,00/).click();
  await button('Sans ticket').click();
  // The register is not open yet, so the sale stops at this question and is booked after the
  // answer.
  await button(/^Ouvrir avec/).click();
  // Amounts are in cents. The customer hands over 20,00 for 16,90, and the books must show 1690:
  // the change is not part of the takings. Polling gives the writes time to arrive.
  await expect.poll(books).toEqual({ stock: stock - 1, cash: 1690, points: 1 });

  await page.getByText('Transactions').click();
  await page.getByText('Tickets', { exact: true }).click();
  // A locator is looked up at each use, so the same one finds the new rows after the cancellation.
  const rows = page.getByRole('main').getByRole('row');
  await rows.filter({ hasText: 'Payé' }).click();
  await button('Annuler le ticket').click();
  await page.getByText("Retour d'articles").click();
  await page.getByText('- Shampoing douceur à l’avoine 250 ml : 1').waitFor();
  await button('Rembourser et modifier').click();

  // The same sale stands there again, while the first one is out of the books.
  await button(/^encaisser *16,90 €$/i).waitFor();
  // The stock is back at its first value, and the cash and the point are both at 0 again.
  await expect.poll(books).toEqual({ stock, cash: 0, points: 0 });
  await rows.filter({ hasText: 'Annulé' }).waitFor();
  await rows.filter({ hasText: 'Annulation' }).waitFor();
  expect(errors).toEqual([]);
});
