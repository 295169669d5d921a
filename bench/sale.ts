import type { Page } from 'playwright-core';
import { openSalon, openTablet } from '../journeys/salon';
import { BUSINESS, signIn } from '../journeys/steps';
import { frameOf, type Measured, median } from './measured';

const RUNS = 15;
const LINES = 100;
const TWO_FRAMES = 32;

/** Lines of products, as the scanner adds them. */
const addLines = (page: Page, count: number) =>
  page.evaluate((wanted) => {
    const { getState, dispatch } = Reflect.get(window, 'brivaneReduxStore');
    const { pos } = getState();
    const products = Object.values(pos.products).flatMap(({ children }) => Object.entries(children ?? {}));
    const isThere = ([, { stocks }]: (typeof products)[number]) =>
      Object.values(stocks ?? {}).some(({ quantity }) => (quantity ?? 0) > 10);
    for (const [productId, { name, price }] of products.filter(isThere).slice(0, wanted)) {
      const product = { title: name, price, vatRate: 0.2 };
      dispatch({ type: 'USER_ADDED_PRODUCT_TO_RECEIPT', payload: { productId, product } });
    }
  }, count);

export async function benchSale(): Promise<Measured[]> {
  const salon = await openSalon({ salon: 'large' });
  const { page, close } = await openTablet(salon.address);
  try {
    await signIn(page, salon.demo);
    await page.getByRole('button', { name: BUSINESS }).click();
    await page.getByTestId('toolbar-btn-POS').click();
    await page.getByRole('group', { name: 'Ajouter' }).waitFor();
    await page.waitForTimeout(3000);
    // Everything is sold by whoever sold the first line.
    await addLines(page, 1);
    await page.getByText('Vendeur').click();
    await page.getByText('Romane', { exact: true }).last().click();
    await addLines(page, LINES);
    const lines = page.getByRole('group', { name: 'Produit', exact: true });
    await lines.nth(LINES - 1).waitFor();
    const line = lines.nth(LINES / 2);

    const repeated = async (measure: (run: number) => Promise<number>) => {
      const frames: number[] = [];
      for (let run = 0; run < RUNS; run += 1) {
        frames.push(await measure(run));
        await page.waitForTimeout(100);
      }
      return median(frames);
    };
    const price = line.getByRole('textbox');
    const typing = await repeated((run) => frameOf(price, String(run + 10)));
    const counting = await repeated((run) => frameOf(line.getByLabel(run % 2 ? 'Diminuer' : 'Augmenter')));
    const adding = await repeated(async () => {
      const frame = await frameOf(page.getByRole('button', { name: 'Remise', exact: true }));
      await page.getByRole('group', { name: 'Remise' }).last().getByText('Supprimer').click();
      return frame;
    });

    const paying = await repeated(async () => {
      const frame = await frameOf(page.getByRole('button', { name: /^encaisser/i }).last());
      await page.getByRole('button', { name: 'Retour' }).click();
      return frame;
    });
    await page
      .getByRole('button', { name: /^encaisser/i })
      .last()
      .click();
    const settling = await repeated(async () => {
      // Taps that follow at once count as the same one.
      await page.waitForTimeout(500);
      const card = page.getByRole('group', { name: 'Carte bancaire', exact: true });
      const frame = await frameOf(card.getByRole('button').first());
      await card.getByRole('button', { name: 'Supprimer' }).click();
      return frame;
    });
    const opened = (name: string, value: number): Measured => ({
      ...{ name: `Sale of ${LINES} lines: ${name}`, value, unit: 'ms', limit: TWO_FRAMES, better: 'less' },
    });
    return [
      opened('a key typed into a price', typing),
      opened('another quantity', counting),
      opened('a discount is added', adding),
      opened('the payment form opens', paying),
      opened('a payment is added', settling),
    ];
  } finally {
    await close();
    await salon.close();
  }
}
