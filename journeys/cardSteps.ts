import type { Page } from 'playwright-core';
import { addToSale, openAtTill } from './steps';

/** What people do with a card reader and at the till. */

export const price = (text: string) => text.replace(' €', '\u00a0€');
export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).last();
export const cardRow = (page: Page) => page.getByRole('group', { name: 'Carte bancaire (TPE)' }).last();
export const reader = (page: Page) => page.getByRole('region', { name: 'Terminal de démonstration' });

export const showReaders = (page: Page) => openAtTill(page, 'Terminal de paiement', 'Connecter un TPE');
export const connectReader = (page: Page) => button(page, 'Connecter').first().click();

/** Rings up a visit for 52,00 €, and a product of which there are few, and goes to the payment. */
export async function ringUp(page: Page, hasProduct = true) {
  await openAtTill(page, 'Encaissement', 'Nouveau ticket');
  await addToSale(page, 'Prestation', 'Shampoing, coupe et brushing');
  await page.getByRole('group', { name: 'Prestation', exact: true }).last().getByText('Vendeur').click();
  await page.getByText('Romane', { exact: true }).last().click();
  if (hasProduct) await addToSale(page, 'Produit', 'Shampoing douceur');
  await button(page, hasProduct ? /^encaisser *68,90 €$/i : /^encaisser *52,00 €$/i).click();
}

export const payByCard = (page: Page, amount = '68,90 €') =>
  cardRow(page)
    .getByRole('button', { name: price(amount) })
    .click();

/** What a customer does who leaves no tip. */
export async function holdCard(page: Page) {
  await reader(page).getByRole('button', { name: 'Sans pourboire' }).click();
  await reader(page).getByRole('button', { name: 'Carte sans contact' }).click();
}

/** Reads the tickets in their order, and lays each aside. */
export async function expectTickets(page: Page, ...texts: (string | RegExp)[]) {
  const ticket = page.getByRole('dialog', { name: 'Ticket' });
  for (const text of texts) {
    await ticket.getByText(text).waitFor();
    await ticket.getByRole('button', { name: 'Fermer' }).click();
  }
}
