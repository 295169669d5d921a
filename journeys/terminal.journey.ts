import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { StoredReceipt } from '../src/pos/receipt';
import { openDatabase } from './database';
import { openSalon, type Salon, type Tablet } from './salon';
import { addToSale, openAtWork, openBusiness } from './steps';

let salon: Salon;
let tablet: Tablet;
let database: Awaited<ReturnType<typeof openDatabase>>;

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
  tablet = await openAtWork(salon);
  tablet.page.setDefaultTimeout(10_000);
  await connectReader(tablet.page);
  await tablet.page.getByText('Appareil connecté').waitFor();
});
afterAll(async () => {
  await tablet?.close();
  await database?.close();
  await salon?.close();
});

const price = (text: string) => text.replace(' €', '\u00a0€');
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).last();
const cardRow = (page: Page) => page.getByRole('group', { name: 'Carte bancaire (TPE)' }).last();
const reader = (page: Page) => page.getByRole('region', { name: 'Terminal de démonstration' });

/** Finds the salon's readers, and connects the one that is switched on after whatever happens in between. */
async function connectReader(page: Page, before: () => Promise<unknown> = async () => {}) {
  const found = await page.waitForFunction(() => {
    const store = Reflect.get(window, 'brivaneReduxStore');
    const { sdkHasBeenInit, discovering, readers } = store.getState().tpe ?? {};
    if (sdkHasBeenInit && !discovering) store.dispatch({ type: 'START_DISCOVERING', payload: {} });
    return readers?.find(({ status }: { status?: string }) => status === 'online');
  });
  await before();
  await found.evaluate((each) =>
    Reflect.get(window, 'brivaneReduxStore').dispatch({ type: 'CONNECT_READER', payload: { reader: each } }),
  );
}

/** Rings up 68,90 € and goes to the payment. */
async function ringUp(page: Page) {
  await page.getByTestId('toolbar-btn-POS').click();
  await addToSale(page, 'Prestation', 'Shampoing, coupe et brushing');
  await page.getByRole('group', { name: 'Prestation', exact: true }).last().getByText('Vendeur').click();
  await page.getByText('Romane', { exact: true }).last().click();
  await addToSale(page, 'Produit', 'Shampoing douceur');
  await button(page, /^encaisser *68,90 €$/i).click();
}

const payByCard = (page: Page, amount = '68,90 €') =>
  cardRow(page)
    .getByRole('button', { name: price(amount) })
    .click();

async function sell(page: Page, ticket: string) {
  await button(page, ticket).click();
  const register = button(page, /^Ouvrir avec/);
  const isOpened = await register.waitFor({ timeout: 1500 }).then(
    () => true,
    () => false,
  );
  if (isOpened) await register.click();
}

async function receipts(): Promise<StoredReceipt[]> {
  const [businessId, periodId] = await tablet.page.evaluate(() => {
    const { globalUI, pos } = Reflect.get(window, 'brivaneReduxStore').getState();
    return [globalUI.currentBusiness, pos.currentPeriod.period?.id];
  });
  const stored: Record<string, StoredReceipt> =
    (await database.read(`pos_periods/${businessId}/${periodId}/receipts`)) ?? {};
  return Object.values(stored).sort((a, b) => a.createdAt - b.createdAt);
}

/** Reads the tickets in their order, and lays each aside. */
async function expectTickets(page: Page, ...texts: (string | RegExp)[]) {
  const ticket = page.getByRole('dialog', { name: 'Ticket' });
  for (const text of texts) {
    await ticket.getByText(text).waitFor();
    await ticket.getByRole('button', { name: 'Fermer' }).click();
  }
}

/** The salon wants its own copy, whatever the customer gets. */
async function sellWithoutTicket(page: Page) {
  const before = (await receipts()).length;
  await sell(page, 'Sans ticket');
  await expectTickets(page, 'TICKET COMMERÇANT');
  await expect.poll(async () => (await receipts()).length).toBe(before + 1);
}

const terminal = async () => {
  const { tpe } = await tablet.page.evaluate(() => Reflect.get(window, 'brivaneReduxStore').getState());
  return tpe;
};

test('a card pays on the reader, with a tip, and has tickets of its own', async () => {
  const { page, errors } = tablet;
  await ringUp(page);
  await payByCard(page);
  await reader(page).getByRole('button', { name: '5 €', exact: true }).click();
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await cardRow(page).getByText('Payé').waitFor();
  await cardRow(page).getByText(price('73,90 €')).waitFor();
  await sell(page, 'Ticket papier');
  await expectTickets(page, /Carte bancaire +68,90/, 'TICKET CLIENT', 'TICKET COMMERÇANT');
  const [sale] = await receipts();
  expect(sale).toMatchObject({ tip: { amount: 500 }, paymentIntentIds: [expect.stringMatching(/^pi_/)] });
  expect(errors).toEqual([]);
});

test('a declined card and one that never comes leave nothing behind; the third try pays once', async () => {
  const { page, errors } = tablet;
  await ringUp(page);
  await payByCard(page);
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  await reader(page).getByRole('button', { name: 'Carte refusée' }).click();
  await page.getByText('La carte a été refusée').waitFor();
  await payByCard(page);
  await button(page, 'Annuler').click();
  await page.getByText('Le paiement a été interrompu').waitFor();
  await payByCard(page);
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  await reader(page).getByRole('button', { name: 'Insérer la carte' }).click();
  await cardRow(page).getByText('Payé').waitFor();
  await sellWithoutTicket(page);
  expect(errors).toEqual([]);
});

test('while nobody knows whether a card has paid, no receipt is made', async () => {
  const { page } = tablet;
  await ringUp(page);
  await payByCard(page);
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  await salon.control('payments', 'lost');
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await cardRow(page).getByText('Vérification du paiement').waitFor();
  expect(await button(page, 'Sans ticket').isDisabled()).toBe(true);
  await salon.control('payments', 'ok');
  await cardRow(page).getByText('Payé').waitFor({ timeout: 20_000 });
  await sellWithoutTicket(page);
});

test('a page that closes after the card was read brings its sale back', async () => {
  const { page } = tablet;
  await ringUp(page);
  await payByCard(page);
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await page.reload();
  await openBusiness(page);
  await page.getByText(price('Un paiement de 68,90 €')).waitFor();
  await button(page, 'Créer le ticket').click();
  await cardRow(page).getByText('Payé').waitFor();
  await sellWithoutTicket(page);
  expect((await receipts()).at(-1)?.lines).toHaveLength(2);
});

test('a reader has one tablet: the other one is told, and a try that fails takes it from nobody', async () => {
  const colleague = await openAtWork(salon);
  await expect.poll(async () => (await terminal()).status).toBe('connected');
  await connectReader(colleague.page, () => salon.control('payments', 'refuse'));
  await colleague.page.getByText('Erreur de connexion').waitFor();
  await salon.control('payments', 'ok');
  expect((await terminal()).status).toBe('connected');
  await connectReader(colleague.page);
  await tablet.page.getByText('Comptoir est utilisé ailleurs').waitFor();
  expect((await terminal()).connectedReader).toBeNull();
  await colleague.close();
});
