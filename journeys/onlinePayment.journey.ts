/*
 * Follows online payments through a salon's registration, its conditions and its payouts, mostly
 * with a second tablet that has to keep up. The tests share one running salon, whose modules and
 * payments are switched off and on from outside while the tablets are in use. Files and requests
 * that leave the application are looked up in the salon's sent mail.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { sentMessages } from './outbox';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { openAtTill, openAtWork, signIn } from './steps';

const GHENT = 'Kapsalon Wilgenroos';

let salon: Salon;
/**
 * Each tablet is noted when it opens, so that it is closed at the end even if its test fails
 * half-way.
 */
const tablets: Tablet[] = [];

beforeAll(async () => {
  salon = await openSalon();
});
afterAll(async () => {
  await Promise.all(tablets.map((tablet) => tablet.close()));
  await salon?.close();
});

async function atWork(): Promise<Tablet> {
  const tablet = await openAtWork(salon);
  tablets.push(tablet);
  return tablet;
}

async function inGhent(): Promise<Tablet> {
  const tablet = await openTablet(salon.address);
  tablets.push(tablet);
  await signIn(tablet.page, salon.demo);
  await tablet.page.getByRole('button', { name: GHENT }).click();
  return tablet;
}

const showPayments = (page: Page, entry: string) => openAtTill(page, 'Paiement avec Stripe', entry);

const messages = async (): Promise<string> => (await sentMessages(salon)).join('\n');

test('a salon registers for payments, and loses and gets its register while people work', async () => {
  // The second tablet does nothing by itself after opening the settings; it shows whether the
  // registration reaches it.
  const [{ page, errors }, other] = [await inGhent(), await inGhent()];
  const register = page.getByRole('button', { name: 'Créer mon compte de paiement' });
  const conditions = (at: Page) => at.getByText('Conditions du paiement en ligne');
  for (const at of [page, other.page]) await showPayments(at, 'Réglages paiement en ligne');

  // The wait begins together with the click, as the new window could otherwise open before anybody
  // listens for it.
  const [platform] = await Promise.all([page.context().waitForEvent('page'), register.click()]);
  await platform.getByRole('button', { name: 'Inschrijving voltooien' }).click();
  // The salon that has registered opens by itself, on its conditions.
  await conditions(platform).waitFor();
  for (const at of [page, other.page]) await conditions(at).waitFor();
  const [account] = await Promise.all([
    platform.context().waitForEvent('page'),
    platform.getByRole('button', { name: 'Mon compte' }).click(),
  ]);
  await account.getByText('Nog uit te betalen').waitFor();

  // A link that somebody sends later changes nothing.
  await page.getByTestId('toolbar-btn-CALENDAR').click();
  // Only the part after the # changes, so the page isn't loaded anew and the running application
  // has to deal with the address.
  await page.evaluate(() => location.assign('#connect/stranger/salon'));

  await salon.control('module', GHENT, 'pos', 'off');
  await page.getByTestId('toolbar-btn-POS_UPSELL').click();
  // Sent empty at first, to see that a missing number is asked for and the form stays open.
  await page.getByRole('button', { name: "Demander l'activation" }).click();
  await page.getByText('Entrez un numéro de téléphone valide').waitFor();
  await page.getByPlaceholder('Votre nom').fill('Lieselot');
  await page.getByPlaceholder('Numéro de téléphone').fill('0470 12 34 56');
  await page.getByRole('button', { name: "Demander l'activation" }).click();
  await page.getByText('Merci pour votre demande').waitFor();
  expect(await messages()).toContain('+320470123456');
  // The till has to appear on the open tablet without a click or a reload.
  await salon.control('module', GHENT, 'pos', 'on');
  await page.getByText('Encaissement').waitFor();
  expect([...errors, ...other.errors]).toEqual([]);
});

test('the owner sets the conditions while a colleague does, too', async () => {
  const [{ page, errors }, other] = [await atWork(), await atWork()];
  for (const at of [page, other.page]) await showPayments(at, 'Réglages paiement en ligne');
  const field = (at: Page, title: string) => at.getByRole('group', { name: title }).getByRole('textbox').first();
  const save = (at: Page) => at.getByRole('button', { name: 'Enregistrer' }).click();

  // Typed but not saved. The colleague's 48 has to arrive in this open form without taking the 60
  // away.
  await field(page, 'Pénalité non venu').fill('60');
  await field(other.page, "Annulation gratuite jusqu'à").fill('48');
  await save(other.page);
  await expect.poll(() => field(page, "Annulation gratuite jusqu'à").inputValue()).toBe('48');
  expect(await field(page, 'Pénalité non venu').inputValue()).toBe('60');

  await page.getByRole('switch', { name: 'Demander un acompte' }).click();
  // 24 is refused with an alert, and 25 is taken and makes the alert go.
  await field(page, 'Acompte').fill('24');
  await save(page);
  await page.getByRole('alert').waitFor();
  await field(page, 'Acompte').fill('25');
  await save(page);
  await page.getByRole('alert').waitFor({ state: 'hidden' });
  await expect.poll(() => field(other.page, 'Acompte').inputValue()).toBe('25');

  const paidOnline = other.page.getByText('Activé', { exact: true });
  // Some services may be paid online already, so the check below counts three more than before
  // instead of three in all. The three ticked here must not be among them.
  const before = await paidOnline.count();
  for (const service of ['Coupe femme', 'Retouche de frange', 'Brushing cheveux longs']) {
    await page.getByRole('checkbox', { name: service }).click();
  }
  // What is set in this bar is applied to all ticked services at once.
  const bar = page.getByRole('region');
  await bar.getByRole('switch').click();
  await bar.getByRole('textbox').fill('40');
  await bar.getByRole('button', { name: 'Appliquer' }).click();
  await page.getByText('appliqués sur vos prestations').first().waitFor();
  await expect.poll(() => other.page.getByText('40 %').count()).toBe(3);
  // Read once without polling, as the three 40 % have already arrived on this tablet.
  expect(await paidOnline.count()).toBe(before + 3);
  expect([...errors, ...other.errors]).toEqual([]);
});

test('a payout is the sum of its transactions, on screen and in a file', async () => {
  const { page, errors } = await atWork();
  await showPayments(page, 'Virements hebdomadaires');
  const rows = page.getByRole('table').getByRole('row');
  // Takes the first amount with two decimals, where non-breaking spaces may group the thousands,
  // and gives an empty string if there is none.
  const amount = (text: string) => /-?[\d\u00a0]+,\d\d/.exec(text)?.[0] ?? '';
  // Row 0 is passed over; the newest payout is in the row after it.
  const newest = amount(await rows.nth(1).innerText());
  await page.getByText('Voir le détail').first().click();
  const details = page.getByRole('dialog');
  // Below the last row, which is drawn once it is in view.
  const total = async () => {
    // Done again at each poll, because rows that were drawn meanwhile push the end further down.
    await details.getByRole('table').evaluate((table) => {
      table.scrollTop = table.scrollHeight;
    });
    return details.innerText();
  };
  await details.getByRole('row').nth(1).waitFor();
  await expect.poll(total).toContain(newest);

  await details.getByText('Exporter').click();
  await page.getByRole('button', { name: 'Valider' }).click();
  await expect.poll(messages).toContain('Paiements%20par%20carte.csv');
  const [, file = ''] = (await messages()).split('Paiements%20par%20carte.csv');
  // The body starts after the blank line and ends at the "--" of the next boundary. Base64 has no
  // hyphen, so the cut can't fall inside the data.
  const [, body = ''] = file.split('\r\n\r\n');
  const list = Buffer.from(body.split('--')[0] ?? '', 'base64').toString('utf8');
  // The last line carries the sum. The screen groups thousands and the file doesn't, so "1 234,56"
  // is looked for as "1234,56".
  expect(list.trim().split('\r\n').at(-1)).toContain(newest.replaceAll(/\s/g, ''));

  await showPayments(page, 'Transactions');
  await page.getByRole('tab', { name: 'Vue globale' }).click();
  const [back, forth] = ['Période précédente', 'Période suivante'].map((name) => page.getByRole('button', { name }));
  // The month before has payments on any day.
  await back?.click();
  await rows.nth(1).waitFor();
  const first = await rows.nth(1).innerText();
  // Two months back and two forth without waiting for the answers in between. An answer that comes
  // late must not replace the list of the month on which it ends.
  for (const step of [back, back, forth, forth]) await step?.click();
  await expect.poll(() => rows.nth(1).innerText()).toBe(first);
  await salon.control('payments', 'refuse');
  await back?.click();
  await page.getByText("Les données n'ont pas pu être chargées.").waitFor();
  // The rows of the month shown before must not stay under the message, where they would pass for
  // those of the chosen one.
  expect(await page.getByRole('table').count()).toBe(0);
  await salon.control('payments', 'ok');
  // The payments answer again by now, so trying again has to take the message away.
  await page.getByText('Réessayer').click();
  await page.getByText("Les données n'ont pas pu être chargées.").waitFor({ state: 'detached' });
  // The browser notes each refusal by itself.
  expect(errors.filter((error) => !error.includes('402'))).toEqual([]);
});
