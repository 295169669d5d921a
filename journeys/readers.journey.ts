/*
 * Takes card readers through pairing, renaming, deletion, sharing between tablets and
 * reconnection, with two tablets in most cases so that what one does can be seen on the other. The
 * tests share one salon and a growing list of tablets; the second test goes on with the two pages
 * that the first has left at the reader list. Errors are gathered from the tablets and judged
 * once, after the last test.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { BUSINESS, openAtTill } from './steps';

const BLUETOOTH_BUSINESS = 'Kapsalon Wilgenroos';

let salon: Salon;
/**
 * In the order of opening, which the second test relies on: places 0 and 1 are the two tablets of
 * the pairing test.
 */
const tablets: Tablet[] = [];

beforeAll(async () => {
  salon = await openSalon();
});
afterAll(async () => {
  // The browser itself reports what the platform has refused.
  const errors = tablets.flatMap((tablet) => tablet.errors).filter((error) => !/status of 40[02]/.test(error));
  expect(errors).toEqual([]);
  await Promise.all(tablets.map((tablet) => tablet.close()));
  await salon?.close();
});

/**
 * Several buttons may bear the same name, such as 'Valider'; the last one in the document is
 * taken.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
/**
 * A plain string matches any part of the name, while a pattern such as /^Onglerie/ ties it to the
 * beginning.
 */
const row = (page: Page, name: string | RegExp) => page.getByRole('group', { name });

/** Shows an entry of the card terminal's section in the register's menu. */
const showEntry = (page: Page, entry: string, section = 'Terminal de paiement') => openAtTill(page, section, entry);

/**
 * Adds the tablet to the shared list before signing in, so that it is closed at the end even when
 * the sign-in fails.
 */
async function open(business: string, options?: Parameters<typeof openTablet>[1]): Promise<Page> {
  const tablet = await openTablet(salon.address, options);
  tablets.push(tablet);
  const { page } = tablet;
  // Whatever its language.
  await page.locator('input[type=email]').fill(salon.demo.email);
  await page.locator('input[type=password]').fill(salon.demo.password);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: business }).click();
  return page;
}

/** The device at the edge of the page. */
async function withDevice<Result>(page: Page, work: (device: ReturnType<Page['getByRole']>) => Promise<Result>) {
  const tab = page.getByRole('button', { name: 'Terminal de démonstration' });
  // The same button is tapped before and after the work. The result is therefore read while the
  // region is on show, and the page is left as it was found.
  await tab.click();
  const result = await work(page.getByRole('region', { name: 'Terminal de démonstration' }));
  await tab.click();
  return result;
}

test('a reader is paired by its code, and has its name on every tablet until it is deleted', async () => {
  const page = await open(BUSINESS);
  const colleague = await open(BUSINESS);
  for (const each of [page, colleague]) await showEntry(each, 'Connecter un TPE');
  await row(page, /^Comptoir/).waitFor();

  // The code comes from the device itself, so it has to be fetched before the pairing form is
  // opened.
  const code = await withDevice(page, async (device) => {
    await device.getByRole('button', { name: 'Afficher le code' }).click();
    return device.getByTestId('pairingCode').innerText();
  });
  await button(page, 'Jumeler un TPE').click();
  // A wrong code comes first. After the error just the code is filled in again, so the form must
  // have kept the name 'Bar à ongles'.
  await page.getByLabel('Code de jumelage').fill('faux');
  await page.getByLabel('Nom de TPE').fill('Bar à ongles');
  await button(page, 'Valider').click();
  await page.getByText('Erreur de jumelage').waitFor();
  await page.getByLabel('Code de jumelage').fill(code);
  await button(page, 'Valider').click();
  await row(page, /^Bar à ongles/).waitFor();

  await row(page, /^Bar à ongles/)
    .getByText('Modifier')
    .click();
  await button(page, 'Renommer').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Onglerie');
  await button(page, 'Valider').click();
  await page.getByText('Appareil modifié avec succès').waitFor();
  await page.getByRole('dialog').getByRole('button', { name: 'Fermer' }).click();
  const search = (each: Page) => each.getByText('Relancer la recherche').click();
  // The colleague's tablet searches again before it is expected to show the new name, which proves
  // that the name is kept by the salon and not by the tablet that gave it.
  await search(colleague);
  await row(colleague, /^Onglerie/).waitFor();

  await row(page, /^Onglerie/)
    .getByText('Modifier')
    .click();
  await button(page, 'Supprimer').click();
  await page.getByText('Appareil supprimé avec succès').waitFor();
  await search(colleague);
  // The row that stays is awaited first: a list that is still empty during the search would also
  // count zero rows of the deleted reader.
  await row(colleague, /^Comptoir/).waitFor();
  for (const each of [page, colleague]) await expect.poll(() => row(each, /^Onglerie/).count()).toBe(0);
});

test('one reader serves one tablet, and a try that fails takes it from nobody', async () => {
  // Both pages still show 'Connecter un TPE' from the test before, so this one can't run by
  // itself.
  const [page, colleague] = tablets.map((tablet) => tablet.page) as [Page, Page];
  const disconnect = (each: Page) => each.getByText('Déconnecter', { exact: true }).first();
  await button(page, 'Connecter').click();
  await disconnect(page).waitFor();
  // The refusal has to be in force before the colleague taps, and is lifted before the second try
  // below.
  await salon.control('payments', 'refuse');
  await button(colleague, 'Connecter').click();
  await colleague.getByText('Erreur de connexion').waitFor();
  await salon.control('payments', 'ok');
  // isVisible answers at once without waiting. The colleague's error has been shown by now, so the
  // first tablet would already have had its chance to lose the reader.
  expect(await disconnect(page).isVisible()).toBe(true);
  await button(colleague, 'Connecter').click();
  // This time the try succeeds: the first tablet is told that the reader is in use elsewhere, and
  // its button to disconnect goes.
  await page.getByText('Comptoir est utilisé ailleurs').waitFor();
  await disconnect(colleague).waitFor();
  expect(await disconnect(page).isVisible()).toBe(false);
});

test('a salon accepts the terms, gets its account, and connects a reader nearby that comes back by itself', async () => {
  const page = await open(BLUETOOTH_BUSINESS);
  const colleague = await open(BLUETOOTH_BUSINESS);
  for (const each of [page, colleague]) await showEntry(each, 'CGS');
  await button(page, 'Accepter').click();
  // The colleague has accepted nothing here; the step appears because the other tablet did.
  await button(colleague, 'Créer mon compte de paiement').waitFor();

  // Listening starts before the click, since a page that opens faster than the next line runs
  // would be missed.
  const opened = page.context().waitForEvent('page');
  await button(page, 'Créer mon compte de paiement').click();
  const registration = await opened;
  await registration.getByRole('button').click();
  for (const each of [page, colleague]) await each.getByText('Réglages du terminal de paiement').waitFor();
  await registration.close();

  // The device's Bluetooth is switched on first, then the page's own, and after that the reader
  // nearby can be listed.
  await withDevice(page, (device) => device.getByRole('switch', { name: 'Bluetooth activé' }).click());
  await page.getByRole('navigation').getByText('Connecter un TPE', { exact: true }).click();
  await button(page, 'Activer le Bluetooth').click();
  await row(page, 'BRV-20-1093').getByRole('button', { name: 'Associer' }).click();
  await row(page, 'BRV-20-1093').getByText('50 %').waitFor();
  await page.getByText('Mettre à jour', { exact: true }).click();
  // Seen first, then awaited to be gone: the second wait alone would be met before the update had
  // begun.
  await page.getByText('Mise à jour en cours').waitFor();
  await page.getByText('Mise à jour en cours').waitFor({ state: 'detached' });
  expect(await page.getByText('1 mise à jour disponible').isVisible()).toBe(false);

  const account = () =>
    page.evaluate(() => Reflect.get(window, 'brivaneReduxStore').getState().stripeId as string | null);
  const before = await account();
  // A reload empties the store in the page's memory. After it nobody taps 'Associer', so a button
  // to disconnect means that the reader came back by itself.
  await page.reload();
  await page.getByRole('button', { name: BLUETOOTH_BUSINESS }).click();
  await showEntry(page, 'Connecter un TPE');
  await row(page, 'BRV-20-1093').getByText('Déconnecter').waitFor();
  await page.evaluate(() => {
    const businessId = Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness;
    // A connect address that no registration has led to, with the real business in it, must not
    // change the account.
    location.hash = `#connect/0123456789abcdef/${businessId}`;
  });
  // Nothing on the page would tell that the address was ignored, so there is no event to wait for,
  // just a fixed pause.
  await page.waitForTimeout(500);
  expect(await account()).toBe(before);
});

// Each row gives the browser's locale, the name of the menu section in that language, and the
// entries to open in it.
test.each([
  ['de-DE', 'Kartenterminal', ['Kartenterminal verbinden', 'Einstellungen']],
  ['nl-BE', 'Betaalterminal', ['Betaalterminal verbinden', 'Instellingen']],
])('the terminal speaks %s on a small tablet', async (locale, section, entries) => {
  const page = await open(BUSINESS, { locale, viewport: { width: 1024, height: 600 } });
  await page.getByTestId('toolbar-btn-POS').click();
  for (const entry of entries) {
    await showEntry(page, entry, section);
    await page.getByRole('main').getByRole('heading').first().waitFor();
    // Looks for words joined by two slashes, as in 'pos/reader/title': a text key shown in place
    // of its translation would look like that. A single slash, as in 'a/b', passes.
    expect(await page.getByRole('main').innerText()).not.toMatch(/\w\/\w+\/\w/);
  }
});
