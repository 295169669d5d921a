/*
 * Changes services, products, stocks and discounts, often from two tablets at once, and checks
 * that neither overwrites what the other did. The tests share one salon, but each opens tablets of
 * its own and closes them at the end. Changes stay in the salon from one test to the next, which
 * is why a stock that two tests use is read anew before it is compared.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openLine } from './line';
import { sentMessages } from './outbox';
import { openSalon, type Salon, type Tablet } from './salon';
import { confirm, openAtWork, save } from './steps';

let salon: Salon;

beforeAll(async () => {
  salon = await openSalon();
});
afterAll(() => salon?.close());

/**
 * The tablets are opened one after the other, and both show the wanted screen before the test goes
 * on.
 */
async function openTwoTablets(open: (page: Page) => Promise<void>): Promise<readonly [Tablet, Tablet]> {
  const tablets = [await openAtWork(salon), await openAtWork(salon)] as const;
  for (const { page } of tablets) {
    await open(page);
  }
  return tablets;
}

/**
 * The errors are compared before anything is closed, so a test that ends with this call also
 * proves that its pages ran without any up to then.
 */
async function closeAll(tablets: readonly Tablet[]): Promise<void> {
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
  await Promise.all(tablets.map((tablet) => tablet.close()));
}

/**
 * The name must match exactly, since playwright otherwise also accepts longer names that contain
 * it.
 */
const row = (page: Page, name: string) => page.getByRole('group', { name, exact: true });
const field = (page: Page, label: string) =>
  page.getByRole('dialog').getByRole('group', { name: label, exact: true }).getByRole('textbox').first();

async function openServices(page: Page): Promise<void> {
  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await page.getByText('Ajouter une prestation').first().waitFor();
}

async function openStocks(page: Page): Promise<void> {
  await page.getByTestId('toolbar-btn-POS').click();
  await page.getByText('Gestion des stocks').click();
  await page.getByText('État des stocks').click();
  await page.getByText('VALORISATION TOTALE').waitFor();
}

test('a new price and a new name of one service, from two tablets, both stay', async () => {
  const tablets = await openTwoTablets(openServices);
  const [{ page: owner }, { page: reception }] = tablets;
  // Both forms are open before either is saved, so each starts from the service as it was.
  for (const { page } of tablets) await row(page, 'Coupe femme').getByText('Modifier').click();

  await field(owner, 'Prix TTC').fill('31,50');
  await save(owner);
  await row(owner, 'Coupe femme').getByText('30min - 31,50 €').waitFor();
  await field(reception, 'Nom').fill('Coupe dame');
  // Reception's form was opened before the price changed. If saving it wrote the whole service as
  // it was then, the old price would come back, and the loop below would wait in vain for 31,50 €.
  await save(reception);
  for (const { page } of tablets) await row(page, 'Coupe dame').getByText('30min - 31,50 €').waitFor();

  // A package is made of it: it goes from the list, and the package stays whole.
  const colour = row(owner, 'Application couleur racines');
  await colour.getByText('Supprimer').click();
  await confirm(colour.getByText('Confirmer la suppression'));
  await row(reception, 'Application couleur racines').waitFor({ state: 'detached' });
  await row(reception, 'Couleur, coupe et brushing').getByText('2h 5min - 97 €').waitFor();
  await closeAll(tablets);
});

/** All keys at once, as a scanner types them, into whatever has the focus. */
const scan = (page: Page, code: string) =>
  page.evaluate(
    (keys) => {
      // The events are made beforehand and sent without a pause, which is faster than anybody
      // types.
      const events = keys.map((key) => new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
      for (const event of events) {
        // The focus is asked for at each key, because a listener may move it in the middle of a
        // code.
        const target = document.activeElement ?? document.body;
        // Events made by a script type nothing by themselves, so the character is inserted here.
        // dispatchEvent returns false when a listener has prevented the key, and then nothing is
        // inserted, just as with a real keyboard.
        if (target.dispatchEvent(event) && event.key !== 'Enter') document.execCommand('insertText', false, event.key);
      }
    },
    [...code, 'Enter'],
  );

test('deliveries and removals of two tablets add up, and a scan leaves a typed quantity alone', async () => {
  const tablets = await openTwoTablets(openStocks);
  const [{ page: shelf }, { page: desk }] = tablets;
  const product = 'Masque réparateur au karité 200 ml';
  const stock = (page: Page) => row(page, product).getByTestId('quantity-value-container').innerText();
  const before = Number(await stock(shelf));

  // Both tablets begin from the same stock, and the removal is confirmed while the delivery is
  // still being typed.
  await row(shelf, product).getByTestId('quantity-plus-container').click();
  await row(desk, product).getByTestId('quantity-minus-container').click();
  await desk.getByLabel('Quantité à retirer').last().fill('3');
  await desk.getByText('Valider', { exact: true }).click();

  const quantity = shelf.getByLabel('Quantité à ajouter').last();
  await quantity.fill('5');
  // The quantity has the focus from being filled in. If the scan were taken for typing, its digits
  // would end up in the field beside the 5.
  await scan(shelf, '4006381333931');
  expect(await quantity.inputValue()).toBe('5');
  await shelf.getByText('Valider', { exact: true }).click();

  // Five come and three go: a stock of 10 would have to be 12 on both tablets. If one had written
  // its own result over the other's, it would be 15 or 7.
  for (const { page } of tablets) await expect.poll(() => stock(page)).toBe(String(before + 2));
  await row(desk, product).getByText('Historique').click();
  await desk.getByRole('cell', { name: '+ 5' }).waitFor();
  await desk.getByRole('cell', { name: '- 3' }).waitFor();
  await closeAll(tablets);
});

test('a product that changes its category without a connection keeps what was taken from its stock meanwhile', async () => {
  // Only the first tablet reaches the salon through this line, so cutting it leaves the second one
  // connected.
  const line = await openLine(salon.port);
  const tablets = [await openAtWork({ address: line.address, demo: salon.demo }), await openAtWork(salon)] as const;
  const [{ page: away }, { page: shelf }] = tablets;
  const product = 'Masque réparateur au karité 200 ml';
  const openProducts = async (page: Page) => {
    await openServices(page);
    await page.getByText('Paramètres Caisse').click();
    await page.getByText('Gestion des produits').click();
    await row(page, product).waitFor();
  };
  for (const page of [away, shelf]) await openProducts(page);
  // Without a number in the row this gives NaN, and the text expected at the end would then never
  // appear.
  const stockOf = async (page: Page) => Number(/(\d+) en stock/.exec(await row(page, product).innerText())?.[1]);
  const before = await stockOf(shelf);
  await row(away, product).getByText('Modifier').click();
  // Its code can still be on the way.
  await field(away, 'Prix TTC').waitFor();
  line.cut();
  await away.getByRole('button', { name: 'Shampoings et soins' }).last().click();
  await away.getByRole('radio', { name: 'Coiffage et barbe' }).click();
  // Saved while the line is cut: the new category has to wait on this tablet.
  await save(away);

  // Meanwhile the other tablet takes three from the stock and changes the price of the same
  // product, which it still sees in its old category.
  await row(shelf, product).getByText('Modifier').click();
  await shelf.getByTestId('quantity-minus-container').click();
  await shelf.getByLabel('Quantité à retirer').last().fill('3');
  await shelf.getByText('Valider', { exact: true }).click();
  await field(shelf, 'Prix TTC').fill('31,50');
  await save(shelf);
  await row(shelf, product).getByText('31,50 €').waitFor();

  // Now the waiting change goes out. It may bring the category only: price and stock have to stay
  // as the other tablet left them, on both.
  line.restore();
  for (const page of [away, shelf]) {
    await row(page, product)
      .getByText(`31,50 € - ${before - 3} en stock`)
      .waitFor();
    // The row does not settle the category, so the form is opened to read it.
    await row(page, product).getByText('Modifier').click();
    await page.getByRole('button', { name: 'Coiffage et barbe' }).last().waitFor();
  }
  await Promise.all(tablets.map((tablet) => tablet.close()));
  line.close();
});

test('a delivery and a removal of today leave the stock of yesterday as it was, also in its export', async () => {
  const tablet = await openAtWork(salon);
  const { page } = tablet;
  await openStocks(page);
  // The total stands beside its label, so the text of the parent is read. The pattern lets spaces
  // through because they separate thousands, and may therefore also catch one in front of the
  // number.
  const total = async () =>
    /[\d\s]+,\d\d/.exec(await page.getByText('VALORISATION TOTALE').locator('..').innerText())?.[0];
  await page.getByLabel('Jour précédent').click();
  const shampoo = row(page, 'Shampoing douceur à l’avoine 250 ml');
  // Only today has a button to add. Its absence shows that the day has really changed, which the
  // stock alone could not tell, as it is 14 on both days.
  await shampoo.getByTestId('quantity-plus-container').waitFor({ state: 'detached' });
  await shampoo.getByText('106,40 € - 14 en stock').waitFor();
  const before = await total();

  await page.getByLabel('Jour suivant').click();
  await shampoo.getByTestId('quantity-plus-container').click();
  await page.getByLabel('Quantité à ajouter').last().fill('5');
  // Fourteen at 7,60 € are 106,40 €. Five more at 6,84 € add 34,20 €, which makes 140,60 €.
  await page.getByRole('textbox', { name: /Prix d.achat/ }).fill('6,84');
  await page.getByText('Valider', { exact: true }).click();
  await shampoo.getByText('140,60 € - 19 en stock').waitFor();
  await shampoo.getByTestId('quantity-minus-container').click();
  // The oldest go first: all 14 at 7,60 € and two of the new ones. Three at 6,84 € remain, which
  // is 20,52 €.
  await page.getByLabel('Quantité à retirer').last().fill('16');
  await page.getByText('Valider', { exact: true }).click();
  await shampoo.getByText('20,52 € - 3 en stock').waitFor();

  await page.getByLabel('Jour précédent').click();
  await shampoo.getByText('106,40 € - 14 en stock').waitFor();
  expect(await total()).toBe(before);
  await page.getByText('Exporter').click();
  await page.getByText('CSV').click();
  await save(page);
  await expect.poll(async () => (await sentMessages(salon)).length).toBe(1);
  const [message] = await sentMessages(salon);
  // The table is the last base64 part of the message. It ends at the line that separates the
  // parts, which begins with two hyphens, and these cannot occur in base64.
  const table = Buffer.from(message?.split('base64\r\n\r\n').at(-1)?.split('--')[0] ?? '', 'base64').toString();
  // The export has to carry yesterday's total at the end of a line, without the space that the
  // pattern above may have caught.
  expect(table).toContain(`;${before?.trim()}\r\n`);
  await closeAll([tablet]);
});

test('a new discount takes its place in the order, from which one that is deleted can come back', async () => {
  const tablet = await openAtWork(salon);
  const { page } = tablet;
  await openServices(page);
  await page.getByText('Paramètres Caisse').click();
  await page.getByText('Gestion des remises').click();
  await page.getByText('Ajouter une remise').click();
  // Saving without a name must only bring a message. The form stays open and is filled in
  // afterwards.
  await save(page);
  await page.getByText('Merci de saisir un nom').waitFor();
  await row(page, 'NOM').getByRole('textbox').fill('Voisins');
  await row(page, 'VALEUR').getByRole('textbox').fill('7,5');
  await page.getByRole('radio', { name: '€' }).click();
  await save(page);
  await row(page, 'Voisins').getByText('-7,50 €').waitFor();

  const names = () => page.getByTestId('adminIndexItem-title-container').allInnerTexts();
  const before = await names();
  expect(before.at(-1)).toBe('Voisins');
  await page.getByText('Trier').click();
  await page.getByLabel('Monter Voisins').click();
  await save(page);
  // The new discount changes places with the one before it: A, B, C, Voisins becomes A, B,
  // Voisins, C.
  const after = [...before.slice(0, -2), 'Voisins', ...before.slice(-2, -1)];
  await expect.poll(names).toEqual(after);

  await row(page, 'Voisins').getByText('Supprimer').click();
  await confirm(row(page, 'Voisins').getByText('Confirmer la suppression'));
  await row(page, 'Voisins').waitFor({ state: 'detached' });
  await page.getByText('Afficher les remises supprimées').click();
  await row(page, 'Voisins').getByText('Restaurer').click();
  await row(page, 'Voisins').getByText('Modifier').click();
  await page.getByRole('button', { name: 'Valider' }).click();
  // After being deleted and restored, the discount must stand where it was moved to and not at the
  // end.
  await expect.poll(names).toEqual(after);
  await closeAll([tablet]);
});
