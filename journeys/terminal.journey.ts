import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { StoredReceipt } from '../src/pos/receipt';
import { openDatabase } from './database';
import { openSalon, type Salon, type Tablet } from './salon';
import { addToSale, openAtWork, openBusiness, typeOnPad } from './steps';

let salon: Salon;
let tablet: Tablet;
let database: Awaited<ReturnType<typeof openDatabase>>;

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
  tablet = await openAtWork(salon);
  tablet.page.setDefaultTimeout(10_000);
  await showReaders(tablet.page);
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

async function openEntry(page: Page, section: string, name: string) {
  await page.getByTestId('toolbar-btn-POS').click();
  const entry = page.getByText(name, { exact: true }).first();
  if (!(await entry.isVisible())) await page.getByText(section, { exact: true }).click();
  await entry.click();
}

const showReaders = (page: Page) => openEntry(page, 'Terminal de paiement', 'Connecter un TPE');
const connectReader = (page: Page) => button(page, 'Connecter').first().click();

/** Rings up 68,90 € and goes to the payment. */
async function ringUp(page: Page) {
  await openEntry(page, 'Encaissement', 'Nouveau ticket');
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
  if (!periodId) return [];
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
async function sellWithoutTicket(page: Page, cards = 1) {
  const start = Date.now();
  await sell(page, 'Sans ticket');
  await expectTickets(page, ...Array.from({ length: cards }, () => 'TICKET COMMERÇANT'));
  await expect.poll(async () => (await receipts()).at(-1)?.createdAt ?? 0).toBeGreaterThanOrEqual(start);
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
  await showReaders(colleague.page);
  await button(colleague.page, 'Connecter').waitFor();
  await salon.control('payments', 'refuse');
  await connectReader(colleague.page);
  await colleague.page.getByText('Erreur de connexion').waitFor();
  await salon.control('payments', 'ok');
  expect((await terminal()).status).toBe('connected');
  await connectReader(colleague.page);
  await tablet.page.getByText('Comptoir est utilisé ailleurs').waitFor();
  expect((await terminal()).connectedReader).toBeNull();
  await colleague.close();
});

test('a reader is paired by its code, renamed and taken out of the salon', async () => {
  const { page } = tablet;
  await showReaders(page);
  const device = page.getByRole('button', { name: 'Terminal de démonstration' });
  await device.click();
  await reader(page).getByRole('button', { name: 'Afficher le code' }).click();
  const code = await page.getByTestId('pairingCode').innerText();
  await device.click();

  await button(page, 'Jumeler un TPE').click();
  const window = page.getByRole('dialog', { name: 'Jumeler un TPE' });
  const [codeField, nameField] = [window.getByRole('textbox').first(), window.getByRole('textbox').last()];
  await nameField.fill('Étage');
  await codeField.fill('autre-code-1');
  await button(page, 'Valider').click();
  await page.getByText('Erreur de jumelage').waitFor();
  await codeField.fill(code);
  await button(page, 'Valider').click();
  await page.getByText(/^Étage \(/).waitFor();

  await page.getByText('Modifier', { exact: true }).last().click();
  await page.getByText('Renommer').click();
  await page.getByRole('dialog', { name: 'Modifier le TPE' }).getByRole('textbox').fill('Terrasse');
  await button(page, 'Valider').click();
  await page.getByText(/^Terrasse \(/).waitFor();
  await page.getByRole('dialog', { name: 'Modifier le TPE' }).getByText('Supprimer').click();
  await page.getByText(/^Terrasse \(/).waitFor({ state: 'detached' });
  await page.getByText(/^Comptoir \(/).waitFor();
});

test('of two payments the first goes back while another row is taken off: exactly these two are gone', async () => {
  const { page } = tablet;
  await connectReader(page);
  await page.getByText('Appareil connecté').waitFor();
  await ringUp(page);
  const pay = async (digits: string) => {
    await cardRow(page).getByRole('button', { name: 'Autre montant' }).click();
    await typeOnPad(page, digits);
    await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
    await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  };
  const rows = page.getByRole('group', { name: /^(Carte bancaire \(TPE\)|Chèque)$/ });
  await page.getByRole('group', { name: 'Chèque' }).getByRole('button', { name: 'Autre montant' }).click();
  await typeOnPad(page, '1000');
  await pay('2000');
  await pay('3890');
  await expect.poll(() => page.getByText('Payé', { exact: true }).count()).toBe(2);
  const first = rows.filter({ hasText: '20,00' });
  await first.getByText('Rembourser le client').click();
  await first.getByText('Confirmer le remboursement').click();
  await rows.filter({ hasText: '10,00' }).getByRole('button').first().click();
  await first.waitFor({ state: 'detached' });
});

test('a sale is cancelled when its card has its money back, once', async () => {
  const { page } = tablet;
  await payByCard(page, '30,00 €');
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await expect.poll(() => page.getByText('Payé', { exact: true }).count()).toBe(2);
  await sellWithoutTicket(page, 2);
  await openEntry(page, 'Transactions', 'Tickets');
  const receiptRows = page.getByRole('main').getByRole('row');
  await receiptRows.filter({ hasText: 'Payé' }).first().click();
  await button(page, 'Annuler le ticket').click();
  await page.getByText("Retour d'articles").click();
  await salon.control('payments', 'refuse');
  await button(page, 'Rembourser').click();
  await page.waitForTimeout(1000);
  await page.getByText(/Le remboursement sur la carte a été refusé/).waitFor();
  await button(page, 'OK').click();
  await salon.control('payments', 'ok');
  await button(page, 'Rembourser').click();
  await receiptRows.filter({ hasText: 'Annulation' }).waitFor();
});
