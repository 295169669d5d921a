/*
 * Rings up sales on the till of one tablet and compares what the screen shows with the receipts
 * that reach the database. Most tests note how many receipts there are, sell, and let `newReceipt`
 * wait for the next one, so they do not depend on the number of sales before them. The first test
 * is the exception: it expects the only receipt of the day and has to run first. The tests share
 * one page, and each has to leave it with an empty sale for the next. Stored amounts are in cents.
 */
import { join } from 'node:path';
import type { Locator } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { StoredReceipt } from '../src/pos/receipt';
import { browserName } from './browsers';
import { openDatabase } from './database';
import { film } from './film';
import { openSalon, type Salon, type Tablet } from './salon';
import { addToSale, openAtWork, typeOnPad } from './steps';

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
 * The till writes a no-break space before the euro sign, and the list of raw texts in the first
 * test is compared character by character.
 */
const price = (text: string) => text.replace(' €', '\u00a0€');
const button = (name: string | RegExp) =>
  tablet.page.getByRole('button', { name, exact: typeof name === 'string' }).last();
const row = (name: string): Locator => tablet.page.getByRole('group', { name, exact: true }).last();
/**
 * The label carries the total, so finding this button also checks the sum of the sale. "68,90 €"
 * matches "Encaisser 68,90 €" in capitals or small letters.
 */
const payFor = (amount: string) => button(new RegExp(`^encaisser *${amount}$`, 'i'));

async function add(kind: string, item: string, seller?: string) {
  const { page } = tablet;
  await addToSale(page, kind, item);
  if (!seller) return;
  // The last line of this kind is the one that was just added.
  await row(kind).getByText('Vendeur').click();
  await page.getByText(seller, { exact: true }).last().click();
}

const type = (digits: string) => typeOnPad(tablet.page, digits);

/** The sales of the day as they are stored, the last one at the end. */
async function receipts(): Promise<StoredReceipt[]> {
  // The receipts lie under the business and the period of the till, and only the application's own
  // store in the page knows both.
  const [businessId, periodId] = await tablet.page.evaluate(() => {
    const { globalUI, pos } = Reflect.get(window, 'brivaneReduxStore').getState();
    return [globalUI.currentBusiness, pos.currentPeriod.period?.id];
  });
  // Before the first sale nothing is stored there, which counts as no receipts.
  const stored: Record<string, StoredReceipt> =
    (await database.read(`pos_periods/${businessId}/${periodId}/receipts`)) ?? {};
  // The keys of the stored object promise nothing about time, so the order comes from the receipts
  // themselves.
  return Object.values(stored).sort((a, b) => a.createdAt - b.createdAt);
}

async function newReceipt(before: number): Promise<StoredReceipt> {
  // The screen can be ahead of the database. Exactly one more is awaited, so a sale that was
  // stored twice does not pass for one.
  await expect.poll(async () => (await receipts()).length).toBe(before + 1);
  const last = (await receipts()).at(-1);
  if (!last) throw new Error('Nothing was sold.');
  return last;
}

test('the first sale of the day: rung up, paid in cash with change, and handed over with its ticket', async () => {
  const { page, errors } = tablet;
  await add('Prestation', 'Shampoing, coupe et brushing', 'Romane');
  await add('Produit', 'Shampoing douceur');
  await payFor('68,90 €').click();
  const cash = row('Espèces').getByRole('button');
  // The exact sum comes first, then rounder ones above it that a customer may hand over.
  await expect
    .poll(() => cash.allInnerTexts())
    .toEqual([...['68,90 €', '69,00 €', '70,00 €', '100,00 €'].map(price), 'Autre montant']);
  await button(price('70,00 €')).click();
  await page.getByText(price('1,10 €'), { exact: true }).waitFor();

  // Whoever gives up the question for the register finds the sale as it was.
  await button('Ticket papier').click();
  await button(/^Ouvrir avec/).waitFor();
  await page.keyboard.press('Escape');
  // Until the question has left the page, the second round below could click the button of the
  // first.
  await button(/^Ouvrir avec/).waitFor({ state: 'detached' });
  await button('Ticket papier').click();
  await button(/^Ouvrir avec/).click();

  const ticket = page.getByTestId('ticket');
  // The middle line holds net, tax and total: 57,41 + 11,49 = 68,90.
  for (const line of [/Ticket +1-1/, /57,41 .*11,49 .*68,90/, /Espèces +70,00/, /Rendu +1,10/]) {
    await ticket.getByText(line).waitFor();
  }
  await button('Fermer').click();
  const [sale, ...others] = await receipts();
  expect(others).toEqual([]);
  // The payment is stored without the change: 70,00 were given, 1,10 went back, and 6890 remain.
  expect(sale).toMatchObject({ changeGiven: 110, vatTotal: 1149, paymentMethods: [{ method: 'cash', amount: 6890 }] });
  // The till has begun a new, empty sale.
  await payFor('0,00 €').waitFor();
  expect(errors).toEqual([]);
});

test('prices that were changed, a discount over two rates, and a payment in two parts with a tip', async () => {
  const { page, errors } = tablet;
  const before = (await receipts()).length;
  await add('Prestation', 'Shampoing, coupe et brushing', 'Romane');
  await add('Produit', 'Thé vert');
  const tea = row('Produit');
  const field = tea.getByRole('textbox');

  // Three pieces for 10,00, then two of them, then three again.
  const [fewer, more] = [tea.getByLabel('Diminuer'), tea.getByLabel('Augmenter')];
  await more.click();
  await more.click();
  // The field holds the price of the whole line, here of three pieces.
  await field.fill('10');
  await fewer.click();
  // Two thirds of 10,00 are 6,67 when rounded. Going back to three must give 10 again, whereas
  // reckoning from the rounded 6,67 would give 10,005.
  await expect.poll(() => field.inputValue()).toBe('6,67');
  await more.click();
  await expect.poll(() => field.inputValue()).toBe('10');
  await field.fill('12');

  await button('Remise').click();
  await page.getByText('Choisir une remise').click();
  await page.getByText('Parrainage').click();
  await payFor('54,00 €').click();

  // The pad takes cents: 3000 is 30,00, which leaves 24,00 of the 54,00 to pay.
  await row('Carte bancaire').getByRole('button', { name: 'Autre montant' }).click();
  await type('3000');
  await page.getByText(price('24,00 €'), { exact: true }).first().waitFor();
  // A tap that follows at once would count as the same one.
  await page.waitForTimeout(500);
  // 30,00 in cash for the open 24,00 would give 6,00 back. The tip of 5,00 below is taken from
  // that, and 1,00 remains as change.
  await row('Espèces')
    .getByRole('button', { name: price('30,00 €') })
    .click();
  await button('Montant').click();
  await type('500');
  await page.getByText(price('1,00 €'), { exact: true }).waitFor();
  await button('Ticket papier').click();
  const ticket = page.getByTestId('ticket');
  for (const line of [/bancaire +30,00/, /Espèces +25,00/, /Rendu +1,00/, /Pourboire +5,00/]) {
    await ticket.getByText(line).waitFor();
  }
  await button('Fermer').click();

  const sale = await newReceipt(before);
  // The discount is spread over both lines without losing a cent: 4387 + 1013 = 5400.
  expect(sale.lines.map((line) => line.price)).toEqual([4387, 1013]);
  // Tax is contained in the reduced prices: 53 of 1013 is a rate of 5.5 %, 731 of 4387 one of 20
  // %.
  expect(sale.vatRates?.map(({ vatTotal }) => vatTotal)).toEqual([53, 731]);
  // Cash counts 30,00 less the change of 1,00, and so includes the tip: 3000 + 2900 = 5400 + 500.
  expect(sale.paymentMethods?.map(({ method, amount }) => [method, amount])).toEqual([
    ['creditCard', 3000],
    ['cash', 2900],
  ]);
  expect(sale.tip).toMatchObject({ amount: 500, paymentMethod: 'cash' });
  expect(errors).toEqual([]);
});

test('a payment that was chosen before the sale shrank is chosen again, and nobody is paid by a sale', async () => {
  const { page, errors } = tablet;
  const before = (await receipts()).length;
  await add('Prestation', 'Shampoing, coupe et brushing', 'Romane');
  await add('Produit', 'Shampoing douceur');
  await payFor('68,90 €').click();
  const byCard = (amount: string) => row('Carte bancaire').getByRole('button', { name: price(amount) });
  await byCard('68,90 €').click();
  await button('Sans ticket').waitFor();
  // The card is chosen for 68,90 but the sale is not finished. Going back now lets the sale shrink
  // beneath its payment.
  await button('Retour').click();
  await row('Produit').getByText('Supprimer').click();
  const field = row('Prestation').getByRole('textbox');
  await field.fill('-10');
  // A total below zero gets as far as this button and is refused there.
  await payFor('-10,00 €').click();
  await page.getByText('ne peut pas être négatif').waitFor();
  await field.fill('52');
  await payFor('52,00 €').click();
  await byCard('52,00 €').click();
  await button('Sans ticket').click();
  const sale = await newReceipt(before);
  expect(sale.paymentMethods).toMatchObject([{ method: 'creditCard', amount: 5200 }]);
  // Had the old 68,90 been kept for a sale of 52,00, there would be 16,90 too much, which must not
  // turn into a tip.
  expect(sale.tip).toBeUndefined();
  expect(errors).toEqual([]);
});

test('a package pays its first visit on the sale that sells it, a voucher pays a later sale', async () => {
  const { page, errors } = tablet;
  const before = (await receipts()).length;
  await page.getByText('Chercher un client').click();
  // The keys go to whatever has the focus, so the click above has to have opened the search.
  await page.keyboard.type('marcellin');
  await page
    .getByText(/Marcellin - 07/)
    .first()
    .click();
  await add('Cure', 'Forfait 5 brushings', 'Romane');
  await add('Prestation', 'Brushing cheveux longs');
  await payFor('179,00 €').click();
  await button('Utiliser la cure').click();
  // The visit costs 34,00 by itself, but as one of five in a package of 145,00 it is worth 29,00.
  // The total therefore falls from 179,00 to 145,00 + 29,00 = 174,00.
  await page.getByText(price('174,00 €'), { exact: true }).last().waitFor();
  await page.getByPlaceholder('Adresse e-mail').last().fill('marcellin@boite.example');
  await row('Carte bancaire')
    .getByRole('button', { name: price('145,00 €') })
    .click();
  await button('Sans ticket').click();
  await page.getByText('Séances restantes : 4').waitFor();
  await button('OK').click();
  const withPackage = await newReceipt(before);
  // The package covers its first visit with 2900, and the card pays for the package itself.
  expect(withPackage.paymentMethods?.map(({ method, amount }) => [method, amount])).toEqual([
    ['cure', 2900],
    ['creditCard', 14_500],
  ]);

  await add('Carte cadeau', 'Bon cadeau 50', 'Romane');
  await payFor('50,00 €').click();
  await row('Carte bancaire')
    .getByRole('button', { name: price('50,00 €') })
    .click();
  await button('Sans ticket').click();
  // Keeps only the digits of the sentence, in case the number is shown in groups.
  const code = (await page.getByText(/Le numéro de la carte cadeau est/).innerText()).replace(/\D/g, '');
  // The question about a ticket comes a second time in a sale with a voucher.
  await button('Sans ticket').click();

  await add('Prestation', 'Brushing cheveux longs', 'Romane');
  await payFor('34,00 €').click();
  await button('Carte cadeau').click();
  await page.getByPlaceholder('Numéro de la carte cadeau').fill(code);
  await page
    .getByText(code.replace(/..(?=.)/g, '$& '), { exact: true })
    .last()
    .click();
  await button('Valider').click();
  await button('Sans ticket').click();
  // 50,00 less the visit of 34,00.
  await page.getByText('Valeur : 16 €').waitFor();
  await button('Sans ticket').click();
  // The package and the voucher were the first two sales since `before`, so this is the third.
  expect((await newReceipt(before + 2)).paymentMethods).toMatchObject([{ method: 'giftVoucher', amount: 3400 }]);
  expect(errors).toEqual([]);
});

test('sales that wait, and products that are not there in such a number', async () => {
  const { page, errors } = tablet;
  const before = (await receipts()).length;
  const park = () => page.getByText('Mettre en attente').last().click();
  for (const service of ['Coupe femme', 'Brushing cheveux courts', 'Retouche de frange']) {
    await add('Prestation', service, 'Romane');
    await park();
  }
  await page.getByText('Tickets en attente').click();
  const waiting = () =>
    page
      .getByRole('main')
      .getByText(/Coupe|Brushing|Retouche/)
      .allInnerTexts();
  // The sale that was parked last stands first.
  await expect.poll(waiting).toEqual(['Retouche de frange', 'Brushing cheveux courts', 'Coupe femme']);
  const takeUp = (place: number) => page.getByText('Modifier').nth(place).click();
  // Takes up the middle one and leaves it unchanged. That alone moves it to the top, so place 0
  // below is the short brushing.
  await takeUp(1);
  await button('Retour').click();
  await expect.poll(waiting).toEqual(['Brushing cheveux courts', 'Retouche de frange', 'Coupe femme']);

  await takeUp(0);
  await add('Produit', 'Huile de soin');
  // The line starts with one piece, and four taps make five: 26,00 + 5 × 22,50 = 138,50.
  for (let pieces = 1; pieces < 5; pieces += 1) await row('Produit').getByLabel('Augmenter').click();
  await payFor('138,50 €').click();
  await button('OK').click();
  // Cuts the line down to three pieces: 26,00 + 67,50 = 93,50.
  await button('Vendre les 3 en stock').click();
  await payFor('93,50 €').click();
  await button('OK').click();
  // Through the payment and back, the sale still knows that it was waiting.
  await button('Retour').click();
  await payFor('93,50 €').click();
  await button('OK').click();
  await row('Chèque')
    .getByRole('button', { name: price('93,50 €') })
    .click();
  await button('Sans ticket').click();
  // The price of a line covers its whole quantity: 6750 for three.
  expect((await newReceipt(before)).lines).toMatchObject([{ price: 2600 }, { price: 6750, quantity: 3 }]);
  await expect.poll(waiting).toEqual(['Retouche de frange', 'Coupe femme']);
  expect(errors).toEqual([]);
});

// Only Chromium is started with a film for its camera.
test.skipIf(browserName === 'firefox')(
  'a bar code held before the camera puts its product into the sale, which outlives a look at the agenda',
  async () => {
    const businessId = await tablet.page.evaluate(
      () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
    );
    const sets: Record<string, { children: Record<string, { name: string; eanCode: string }> }> = await database.read(
      `business_products/${businessId}`,
    );
    const wax = Object.values(sets)
      .flatMap(({ children }) => Object.values(children))
      .find(({ name }) => name.startsWith('Cire mate'));
    // The film has to be written before the browser starts, which gets its path as an argument. In
    // this folder it is removed together with the salon.
    const file = join(salon.dataDir, 'code.y4m');
    await film(file, wax?.eanCode ?? '');
    // The shared tablet runs without a camera film, so this takes a browser of its own. `add` and
    // `button` belong to the shared one and cannot be used here.
    const { page, errors, close } = await openAtWork(salon, { film: file });
    try {
      await page.getByTestId('toolbar-btn-POS').click();
      await addToSale(page, 'Prestation', 'Coupe femme');
      await addToSale(page, 'Produit', 'Thé vert');
      await page.getByRole('button', { name: 'Scanner' }).click();
      await page.getByRole('group', { name: 'Produit' }).last().getByText('Cire mate').waitFor();
      await page.getByTestId('toolbar-btn-CALENDAR').click();
      await page.getByTestId('agenda-grid').waitFor();
      await page.getByTestId('toolbar-btn-POS').click();
      await page.getByRole('button', { name: /^encaisser *56,90 €$/i }).waitFor();
      expect(errors).toEqual([]);
    } finally {
      // `afterAll` does not know this tablet, so it has to be closed here even when a step fails.
      await close();
    }
  },
);
