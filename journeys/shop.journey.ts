/*
 * Plays the online shop in a browser: orders come in, are handed over at the till, sold, refused
 * or cancelled, and the shop's settings change. The tests share one salon and two signed-in
 * tablets and depend on their order, because the third closes the first tablet and the later ones
 * use the reception's. The id that place returns finds the order's row in a list; handOver turns
 * that row into a sale, which sell or pressTogether then ends.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { sentMessages } from './outbox';
import { openSalon, type Salon, type Tablet } from './salon';
import { addToSale, openAtTill, openAtWork, pressTogether, sell } from './steps';

let salon: Salon;
let tablet: Tablet;
let reception: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  [tablet, reception] = await Promise.all([openAtWork(salon), openAtWork(salon)]);
});
afterAll(async () => {
  await Promise.all([tablet?.close(), reception?.close()]);
  await salon?.close();
});

/**
 * A string has to match the whole name, while a pattern sets its own limits. Of several matches,
 * the last in the page is taken.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).last();

const openShop = (page: Page, name: string) => openAtTill(page, 'Boutique en ligne', name);

/** The list as the server has it now. */
async function showOrders(page: Page) {
  // Going through the settings leaves the list first, so that the next step opens it anew even if
  // it was on the screen.
  await openShop(page, 'Réglages');
  await openShop(page, 'Commandes Click & Collect');
}

/** A customer orders. */
async function place(kind: 'collect' | 'ship'): Promise<string> {
  // The id is what follows the last ': ' of the answer, so 'order: abc' gives 'abc'. An answer
  // without that separator is taken whole, and an empty one throws below.
  const orderId = (await salon.control('shop', kind)).trim().split(': ').at(-1);
  if (!orderId) throw new Error('Nobody could order.');
  return orderId;
}

const order = (page: Page, orderId: string) => page.getByRole('main').getByRole('row').filter({ hasText: orderId });

/**
 * Stops short of ending the sale: once 'Sans ticket' is there, the caller has the order in hand
 * and can sell it or go back.
 */
const handOver = async (page: Page, orderId: string, name: string) => {
  await order(page, orderId).click();
  await button(page, name).click();
  await button(page, 'Sans ticket').waitFor();
};

const messages = async (): Promise<string> => (await sentMessages(salon)).join('\n');

test('a parcel that leaves is a sale that was paid online, while the sale at hand waits', async () => {
  const { page, errors } = tablet;
  await page.getByTestId('toolbar-btn-POS').click();
  // Still unsold when the parcel is taken in hand, this service has to turn up among the waiting
  // tickets at the end.
  await addToSale(page, 'Prestation', 'Shampoing, coupe et brushing');
  const orderId = await place('ship');
  expect(await messages()).toContain('La commande est à expédier');

  await openShop(page, 'Commandes à expédier');
  await handOver(page, orderId, 'LA COMMANDE A ÉTÉ EXPÉDIÉE');
  await page.getByRole('group', { name: 'Paiement en ligne' }).getByText('41,70').waitFor();
  // The message is expected before the sale is ended. It is polled because it may arrive later
  // than the form.
  await expect.poll(messages).toContain('est en route');
  await sell(page);
  await order(page, orderId).getByText('Expédiée').waitFor();
  await order(page, orderId).click();
  await page.getByText('Frais de livraison').waitFor();
  await button(page, 'Fermer').click();
  await openAtTill(page, 'Encaissement', 'Tickets en attente');
  await page.getByRole('main').getByText('Shampoing, coupe et brushing').waitFor();
  expect(errors).toEqual([]);
});

test('of two tablets that sell an order in the same moment, one does', async () => {
  const orderId = await place('collect');
  const pages = [tablet.page, reception.page];
  // Both tablets have the order in hand before either sells it; otherwise the second could not
  // even begin.
  for (const page of pages) {
    await showOrders(page);
    await handOver(page, orderId, 'LA COMMANDE A ÉTÉ RETIRÉE');
  }
  await pressTogether(...pages.map((page) => button(page, 'Sans ticket')));
  // The first tablet to show a refusal is taken, and the other's wait may fail unnoticed. If
  // neither is refused, both waits fail and the test with them.
  const refused = await Promise.any(
    pages.map(async (page) => {
      await page.getByText(/^Cette commande (est en cours|a déjà été remise)/).waitFor();
      return page;
    }),
  );
  await button(refused, 'OK').click();
  await button(refused, 'Retour').click();
  for (const page of pages) {
    await showOrders(page);
    await order(page, orderId).getByText('Récupérée').waitFor();
  }
});

test('an order is handed over once, whoever has it in hand and whenever the page closes', async () => {
  const { page } = tablet;
  const [orderId, other] = [await place('collect'), await place('collect')];
  for (const each of [page, reception.page]) {
    await showOrders(each);
    await handOver(each, orderId, 'LA COMMANDE A ÉTÉ RETIRÉE');
  }
  // This tablet never gets to say what it has sold.
  await page.route('**/closedOrderClickAndCollect', (route) => route.abort());
  await sell(page);
  await button(page, 'Sans ticket').waitFor({ state: 'hidden' });
  // With the page gone and its request aborted, the reception can learn of the sale only from what
  // the server knows.
  await tablet.close();

  await sell(reception.page);
  await reception.page.getByText('Cette commande a déjà été remise').waitFor();
  await button(reception.page, 'OK').click();
  await button(reception.page, 'Retour').click();
  await order(reception.page, orderId).getByText('Récupérée').waitFor();

  // Taken in hand but not sold: going back has to leave the order to be fetched, and no ticket
  // waiting.
  await handOver(reception.page, other, 'LA COMMANDE A ÉTÉ RETIRÉE');
  await button(reception.page, 'Retour').click();
  await order(reception.page, other).getByText('À récupérer').waitFor();
  await openAtTill(reception.page, 'Encaissement', 'Tickets en attente');
  await reception.page.getByText('Aucun ticket en attente').waitFor();
  expect(reception.errors).toEqual([]);
});

test('a pending order is cancelled from its list, and one that was handed over with its receipt', async () => {
  const { page } = reception;
  const [orderId, sold] = [await place('collect'), await place('ship')];
  await showOrders(page);
  // A refused refund must leave the order open to a second attempt from the same form, which
  // succeeds once payments work again.
  await salon.control('payments', 'refuse');
  await order(page, orderId).click();
  await button(page, 'ANNULER LA COMMANDE').click();
  await page.getByText("La commande n'a pas pu être annulée").first().waitFor();
  await salon.control('payments', 'ok');
  await button(page, 'ANNULER LA COMMANDE').click();
  await order(page, orderId).getByText('Annulée').waitFor();

  await openShop(page, 'Commandes à expédier');
  await handOver(page, sold, 'LA COMMANDE A ÉTÉ EXPÉDIÉE');
  await sell(page);
  await order(page, sold).getByText('Expédiée').waitFor();
  await order(page, sold).click();
  await button(page, 'Annuler le ticket').click();
  await page.getByText("Retour d'articles").click();
  // All but the delivery.
  await page.getByText('Rembourser 35,80').waitFor();
  // The first test shows 41,70 paid for a parcel and the last one a delivery fee of 5,90: 41,70 -
  // 5,90 = 35,80.
  await button(page, 'Rembourser').click();
  await order(page, sold).getByText('Annulée').waitFor();
});

test('the shop keeps what it charges, and says which products customers can fetch', async () => {
  const { page } = reception;
  await openShop(page, 'Réglages');
  const delivery = page.getByRole('checkbox', { name: 'Activer la livraison' });
  const fees = page.getByRole('textbox', { name: 'Frais de livraison' });
  // Off, then on again, so the setting ends as it began. Waiting for each state keeps the second
  // click from coming before the first has taken effect.
  for (const state of [false, true]) {
    await delivery.click();
    await page.getByRole('checkbox', { name: 'Activer la livraison', checked: state }).waitFor();
  }
  expect(await fees.inputValue()).toBe('5,90');
  await page.getByText('Ajouter une adresse mail').click();
  await page.getByPlaceholder('Ajouter une adresse email').fill('Accueil@Solvene.example');
  await page.keyboard.press('Enter');
  await page.getByText('accueil@solvene.example').waitFor();

  await openShop(page, 'Produits');
  const product = page.getByRole('checkbox', { name: 'Brosse démêlante en bois' });
  await product.click();
  const choice = page.getByRole('radiogroup', { name: 'Click & Collect pour les produits cochés' });
  // Without an exact match, 'Activer' would also find a name like 'Désactiver'.
  await choice.getByRole('radio', { name: 'Activer', exact: true }).click();
  await button(page, 'Valider').click();
  const row = product.locator('..');
  // Two states stand side by side, and the one before Click & Collect has to stay off. The capital
  // A keeps the end of 'Désactivé' from passing for 'Activé'.
  await expect.poll(() => row.innerText()).toMatch(/Désactivé\s+Activé/);
});
