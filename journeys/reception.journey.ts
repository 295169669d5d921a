/*
 * Follows people through the door of the salon: signing in and out, changing salon, making an
 * account by invitation, and reaching the server over the network. The salon is shared, but each
 * test opens and closes a tablet of its own, so no sign-in is carried from one to the next. Wrong
 * input is tried before the right one, on the same form, to see that a refusal leaves it usable.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { networkAddresses } from '../server/http/origin';
import { browserName } from './browsers';
import { openSalon, openTablet, type Salon } from './salon';
import { BUSINESS, findCustomer, openBusiness, signIn } from './steps';

let salon: Salon;

beforeAll(async () => {
  salon = await openSalon({ env: { HOST: '0.0.0.0', BRIVANE_ENV: 'LAB' } });
});
afterAll(() => salon?.close());

const agenda = (page: Page) => page.getByTestId('toolbar-btn-CALENDAR');

/** As some do out of habit. The driver of Firefox doesn't number such clicks, as a mouse does. */
const tapTwice = (control: Locator) => (browserName === 'firefox' ? control.click() : control.dblclick());

async function chooseInAccountMenu(page: Page, entry: string, confirmation: string) {
  // The second tap of the pair must not close the menu again, or the entry below would never be
  // found.
  await tapTwice(page.getByTestId('account-menu-btn').first());
  await page.getByRole('menuitem', { name: entry }).click();
  await page.getByRole('button', { name: confirmation }).click();
}

test('a receptionist signs in, finds a customer, changes salon and leaves', async () => {
  const tablet = await openTablet(salon.address, { locale: 'de-DE' });
  const { page } = tablet;

  // The form speaks the browser's language until another one is chosen.
  await page.getByRole('button', { name: 'Anmelden', exact: true }).waitFor();
  await page.getByRole('button', { name: 'Deutsch' }).click();
  // From here on the labels are French, which the steps below rely on.
  await page.getByRole('radio', { name: 'Français' }).click();

  await signIn(page, { email: salon.demo.email, password: 'not-this-one' });
  await page.getByText('E-mail ou mot de passe incorrect.').waitFor();
  await signIn(page, salon.demo);
  await openBusiness(page);

  await findCustomer(page);

  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await page.getByText('Paramètres Agenda').waitFor();
  await agenda(page).click();

  await chooseInAccountMenu(page, "Changer d'établissement", "Changer d'établissement");
  await page.getByRole('button', { name: 'Haaratelier Lindenblau' }).click();
  await agenda(page).waitFor();

  // A page that is opened again goes on where it was, without a new sign-in.
  await page.reload();
  // The reload asks which business to open, but not for a password.
  await page.getByRole('button', { name: 'Kapsalon Wilgenroos' }).waitFor();
  await openBusiness(page);

  await chooseInAccountMenu(page, 'Se déconnecter', 'Se déconnecter');
  // Filling in the form again is the proof of having left: it has to be back for this step to
  // work.
  await signIn(page, salon.demo);
  await page.getByRole('button', { name: BUSINESS }).waitFor();
  // The browser itself reports the refused password.
  expect(tablet.errors.filter((error) => !error.includes('signInWithPassword') && !error.includes('signUp'))).toEqual(
    [],
  );
  await tablet.close();
});

test('an invited colleague makes an account, and nobody else does', async () => {
  const tablet = await openTablet(salon.address);
  const { page } = tablet;
  const signUp = async (email: string, password: string) => {
    await page.getByLabel('Adresse e-mail').fill(email);
    await page.getByLabel('Choisissez un mot de passe').fill(password);
    await page.getByLabel('Confirmez le mot de passe').fill(password);
    await page.getByRole('button', { name: 'Créer mon compte' }).click();
  };
  await tapTwice(page.getByText('Première connexion ?'));
  await page.keyboard.press('Tab');
  // One press of Tab after the double tap has to land in the first field, so the change of form
  // must leave the focus just before it.
  expect(await page.getByLabel('Adresse e-mail').evaluate((field) => field === document.activeElement)).toBe(true);
  // The terms are not accepted yet, and that is reported before the lack of an invitation.
  await signUp('stranger@brivane.example', 'secret-word');
  await page.getByText("Veuillez accepter les conditions générales d'utilisation.").waitFor();
  // Ticked once for both tries that follow, so the address is all that differs between the
  // stranger and the colleague.
  await page.getByRole('checkbox').click();
  await signUp('stranger@brivane.example', 'secret-word');
  await page.getByText("Il n'y a pas d'invitation pour cette adresse e-mail.").waitFor();
  await signUp('colleague@brivane.example', 'secret-word');
  await agenda(page).waitFor();
  await tablet.close();
});

test('a tablet reaches the salon by the address of its machine, over plain http', async () => {
  const [address] = networkAddresses();
  // A machine without a network has no such address: its own name does not count as a secure place either.
  const tablet = await openTablet(`http://${address ?? '127.0.0.2'}:${salon.port}`);
  expect(await tablet.page.evaluate(() => 'subtle' in crypto && isSecureContext)).toBe(address === undefined);
  await signIn(tablet.page, salon.demo);
  await openBusiness(tablet.page);
  expect(tablet.errors).toEqual([]);
  await tablet.close();
});
