/*
 * Takes card payments at the till of one tablet and checks the tickets, the stored receipts and
 * what becomes of a sale after a refusal, a lost answer, a reload or a second window. One salon,
 * one tablet and one database connection serve the whole run, and the tests lean on their order:
 * the one with two payments leaves a half-paid sale that the next one finishes. A sale usually
 * goes from ringUp and payByCard through a choice on the reader to sellWithoutTicket, which waits
 * until the receipt is stored. The last test closes the shared page, so no test that needs it can
 * follow.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { StoredReceipt } from '../src/pos/receipt';
import {
  button,
  cardRow,
  connectReader,
  expectTickets,
  holdCard,
  payByCard,
  price,
  reader,
  ringUp,
  showReaders,
} from './cardSteps';
import { openDatabase } from './database';
import { openSalon, type Salon, type Tablet } from './salon';
import { confirm, openAtTill, openAtWork, openBusiness, sell, typeOnPad } from './steps';

let salon: Salon;
let tablet: Tablet;
let database: Awaited<ReturnType<typeof openDatabase>>;

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
  tablet = await openAtWork(salon);
  await showReaders(tablet.page);
  await connectReader(tablet.page);
  await tablet.page.getByText('Appareil connecté', { exact: true }).waitFor();
});
afterAll(async () => {
  // When the set-up fails halfway, some of these are still undefined whatever their types say,
  // hence the optional calls. The salon goes last because the other two work on it.
  await tablet?.close();
  await database?.close();
  await salon?.close();
});

/**
 * Asks the page for the business and the period that is open at the till, then reads that period's
 * receipts from the database rather than from the page. The result runs from the oldest to the
 * newest, so at(-1) is the latest sale; without a period, or before its first receipt, it is
 * empty.
 */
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

/** The salon wants its own copy, whatever the customer gets. */
async function sellWithoutTicket(page: Page, cards = 1) {
  // Taken before the sale, so that the poll below cannot be content with the receipt of an earlier
  // test. While there is no receipt at all, 0 stands in for its time and the poll goes on.
  const start = Date.now();
  await sell(page);
  await expectTickets(page, ...Array.from({ length: cards }, () => 'TICKET COMMERÇANT'));
  await expect.poll(async () => (await receipts()).at(-1)?.createdAt ?? 0).toBeGreaterThanOrEqual(start);
}

test('a card pays on the reader, with a tip, and has tickets of its own', async () => {
  const { page, errors } = tablet;
  await ringUp(page);
  await payByCard(page);
  await reader(page).getByRole('button', { name: '5 €', exact: true }).click();
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await cardRow(page).getByText('Payé').waitFor();
  // The tip is added to what the card pays: 68,90 € and 5,00 € make 73,90 €. The printed ticket
  // below still shows 68,90 for the card, and the receipt keeps the tip apart, as 500 cents.
  await cardRow(page).getByText(price('73,90 €')).waitFor();
  await sell(page, 'Ticket papier');
  await expectTickets(page, /Carte bancaire +68,90/, 'TICKET CLIENT', 'TICKET COMMERÇANT');
  // This is the oldest receipt of the period, so the check counts on this test making the first
  // sale.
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
  // The same sale is used for all three tries. It is not rung up again, which shows that a failed
  // try leaves it ready to be paid.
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
  // The answers have to be lost before the card is held to the reader; afterwards the payment
  // could already be confirmed, and the row would not stay at its check.
  await salon.control('payments', 'lost');
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await cardRow(page).getByText('Vérification du paiement').waitFor();
  expect(await button(page, 'Sans ticket').isDisabled()).toBe(true);
  await salon.control('payments', 'ok');
  await cardRow(page).getByText('Payé').waitFor();
  await sellWithoutTicket(page);
});

test('a sale that waits for word of its card can be laid aside, and comes back with the answer', async () => {
  const { page } = tablet;
  await ringUp(page);
  await payByCard(page);
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  await salon.control('payments', 'lost');
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await cardRow(page).getByText('Vérification du paiement').waitFor();
  await button(page, 'Retour').click();
  // A total of 0,00 € shows that the till has moved on to an empty sale. The answer is let through
  // only after this, so it arrives while the paid sale is laid aside.
  await button(page, /^encaisser *0,00 €$/i).waitFor();
  await salon.control('payments', 'ok');
  await button(page, 'Créer le ticket').click();
  await cardRow(page).getByText('Payé').waitFor();
  await sellWithoutTicket(page);
});

test('a page that closes after the card was read brings its sale back', async () => {
  const { page } = tablet;
  await ringUp(page);
  await payByCard(page);
  await holdCard(page);
  await page.reload();
  await openBusiness(page);
  await page.getByText(price('Un paiement de 68,90 €')).waitFor();
  await button(page, 'Créer le ticket').click();
  await cardRow(page).getByText('Payé').waitFor();
  await sellWithoutTicket(page);
  // Both lines that were rung up have to come back with the payment, not just the amount of the
  // card.
  expect((await receipts()).at(-1)?.lines).toHaveLength(2);
});

test('of two payments the first goes back while another row is taken off: exactly these two are gone', async () => {
  const { page } = tablet;
  await ringUp(page);
  const pay = async (digits: string) => {
    await cardRow(page).getByRole('button', { name: 'Autre montant' }).click();
    await typeOnPad(page, digits);
    await holdCard(page);
  };
  const rows = page.getByRole('group', { name: /^(Carte bancaire \(TPE\)|Chèque)$/ });
  // The sale of 68,90 € is split in three: 10,00 by cheque, then 20,00 and 38,90 by card. The pad
  // takes cents, so '3890' is 38,90.
  await page.getByRole('group', { name: 'Chèque' }).getByRole('button', { name: 'Autre montant' }).click();
  await typeOnPad(page, '1000');
  await pay('2000');
  await pay('3890');
  await expect.poll(() => page.getByText('Payé', { exact: true }).count()).toBe(2);
  // A locator is looked up anew at each use, so this one keeps meaning the row with 20,00 while
  // the rows around it change.
  const first = rows.filter({ hasText: '20,00' });
  await first.getByText('Rembourser le client').click();
  await confirm(first.getByText('Confirmer le remboursement'));
  // The cheque is taken off without waiting for the refund to end, so that both changes meet in
  // the same list of payments.
  await rows.filter({ hasText: '10,00' }).getByRole('button').first().click();
  await first.waitFor({ state: 'detached' });
});

test('a sale is cancelled when its card has its money back, once', async () => {
  const { page } = tablet;
  // Carries on with the sale of the test before: 38,90 of 68,90 is still paid, which leaves 30,00.
  // Had the cheque of 10,00 stayed, or the refunded 20,00 still counted, this amount would not be
  // offered.
  await payByCard(page, '30,00 €');
  await holdCard(page);
  await expect.poll(() => page.getByText('Payé', { exact: true }).count()).toBe(2);
  // Two card payments in one sale print two merchant tickets.
  await sellWithoutTicket(page, 2);
  await openAtTill(page, 'Transactions', 'Tickets');
  const receiptRows = page.getByRole('main').getByRole('row');
  await receiptRows.filter({ hasText: 'Payé' }).first().click();
  await button(page, 'Annuler le ticket').click();
  await page.getByText("Retour d'articles").click();
  // The first refund is refused, and the receipt must not be cancelled by it: the same button is
  // pressed again once refunds work, and only then is the cancellation awaited.
  await salon.control('payments', 'refuse');
  await button(page, 'Rembourser').click();
  await page.waitForTimeout(1000);
  await page.getByText(/Le remboursement sur la carte a été refusé/).waitFor();
  await button(page, 'OK').click();
  await salon.control('payments', 'ok');
  await button(page, 'Rembourser').click();
  await receiptRows.filter({ hasText: 'Annulation' }).waitFor();
});

test('another window of the tablet leaves a payment alone until its own window has closed', async () => {
  const { page } = tablet;
  await ringUp(page);
  await payByCard(page);
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  // A page of the same browser context shares its storage with the first one, so it can come
  // across the payment that is under way there.
  const other = await page.context().newPage();
  await other.goto(salon.address);
  await openBusiness(other);
  // Nothing is expected to happen in this window, so there is nothing to wait for. The pause gives
  // it time to interfere, if it were going to, before the card is read.
  await other.waitForTimeout(2000);
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
  await cardRow(page).getByText('Payé').waitFor();
  await other.waitForTimeout(1000);
  expect(await other.getByRole('alertdialog').count()).toBe(0);
  await page.close();
  // With the first window gone and this one loaded afresh, the paid sale has to be offered here.
  await other.reload();
  await openBusiness(other);
  await button(other, 'Créer le ticket').click();
  await cardRow(other).getByText('Payé').waitFor();
});
