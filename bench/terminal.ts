import type { Page } from 'playwright-core';
import {
  button,
  cardRow,
  connectReader,
  holdCard,
  payByCard,
  reader,
  ringUp,
  showReaders,
} from '../journeys/cardSteps';
import { openDatabase } from '../journeys/database';
import { openSalon } from '../journeys/salon';
import { confirm, openAtWork, openBusiness, sell } from '../journeys/steps';
import { type Measured, median } from './measured';

const PAYMENTS = 7;
const CLOSINGS = 30;
/** Milliseconds in which a sale is paid by card and stored. */
const LONGEST_SALE = 1000;

/** From the card at the reader until the form says that it has paid. */
async function timeOfPayment(page: Page): Promise<number> {
  await payByCard(page, '52,00 €');
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  const card = reader(page).getByRole('button', { name: 'Carte sans contact' });
  const time = await card.evaluate(
    (element) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        const observer = new MutationObserver(() => {
          if (!document.body.textContent?.includes('Rembourser le client')) return;
          observer.disconnect();
          resolve(performance.now() - start);
        });
        observer.observe(document.body, { childList: true, subtree: true, characterData: true });
        if (element instanceof HTMLElement) element.click();
      }),
  );
  await cardRow(page).getByText('Rembourser le client').click();
  await confirm(cardRow(page).getByText('Confirmer le remboursement'));
  await page.getByText('Remboursement effectué').last().waitFor();
  await page.getByText('Reste à payer').waitFor();
  return time;
}

async function payAndSell(page: Page) {
  await payByCard(page, '52,00 €');
  await holdCard(page);
  await cardRow(page).getByText('Payé').waitFor();
  await button(page, 'Sans ticket').click();
}

const isShown = (page: Page, name: string, timeout: number) =>
  button(page, name)
    .waitFor({ timeout })
    .then(
      () => true,
      () => false,
    );

export async function benchTerminal(): Promise<Measured[]> {
  const salon = await openSalon();
  const database = await openDatabase(salon);
  const tablet = await openAtWork(salon);
  let { page } = tablet;
  const context = page.context();
  context.setDefaultTimeout(10_000);
  const businessId = await page.evaluate(
    () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
  );
  const accountId = await database.read(`stripe_relations/accounts/${businessId}`);
  const today = new Date().toISOString().slice(0, 10);

  /** What readers have taken and not given back, and what stands on receipts. */
  async function books(since: number) {
    const actions = { type: 'connect.retrieveStripe', businessId, accountId, startDate: today, endDate: '2999-01-01' };
    const { balances } = await database.call('onlinePayment', { actions });
    const taken = balances.filter(
      ({ type, created, source }: { type: string; created: number; source: { metadata: { paymentType: string } } }) =>
        type === 'charge' && created * 1000 >= since && source.metadata.paymentType === 'stripeTPE',
    );
    const periods: Record<string, { receipts?: Record<string, { createdAt: number; paymentIntentIds?: string[] }> }> =
      await database.read(`pos_periods/${businessId}`);
    const sold = Object.values(periods)
      .flatMap(({ receipts }) => Object.values(receipts ?? {}))
      .filter(({ createdAt }) => createdAt >= since)
      .flatMap(({ paymentIntentIds }) => Object.values(paymentIntentIds ?? {}));
    return { taken: taken.length, sold: sold.length, distinct: new Set(sold).size };
  }

  try {
    await showReaders(page);
    await connectReader(page);
    await page.getByText('Appareil connecté', { exact: true }).waitFor();
    await ringUp(page, false);
    const times: number[] = [];
    for (let run = 0; run < PAYMENTS; run += 1) times.push(await timeOfPayment(page));
    await payByCard(page, '52,00 €');
    await holdCard(page);
    await cardRow(page).getByText('Payé').waitFor();
    await sell(page);
    await page.getByRole('dialog', { name: 'Ticket' }).getByRole('button', { name: 'Fermer' }).click();

    const start = Math.ceil(Date.now() / 1000) * 1000;
    await page.waitForTimeout(1100);
    for (let closing = 0; closing < CLOSINGS; closing += 1) {
      await ringUp(page, false);
      const selling = payAndSell(page).catch(() => undefined);
      await page.waitForTimeout(Math.random() * LONGEST_SALE);
      await page.close();
      await selling;
      page = await context.newPage();
      await page.goto(salon.address);
      await openBusiness(page);
      if (await isShown(page, 'Créer le ticket', 3000)) {
        await button(page, 'Créer le ticket').click();
        await cardRow(page).getByText('Payé').waitFor();
        await button(page, 'Sans ticket').click();
        await page.getByRole('dialog', { name: 'Ticket' }).getByRole('button', { name: 'Fermer' }).click();
      }
      if (process.env['VERBOSE']) console.log(closing + 1, await books(start));
    }
    const { taken, sold, distinct } = await books(start);
    const lost = Math.abs(taken - distinct) + (sold - distinct);
    const less = { better: 'less' } as const;
    return [
      { name: 'From the card to "paid" on screen', value: median(times), unit: 'ms', limit: 300, ...less },
      {
        name: `Payments without their receipt after ${CLOSINGS} closed pages`,
        value: lost,
        unit: '',
        limit: 0,
        ...less,
      },
    ];
  } finally {
    await tablet.close();
    await database.close();
    await salon.close();
  }
}
