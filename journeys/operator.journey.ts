/*
 * Gives a running salon the operator's commands and checks in a browser page what each one shows
 * or takes away again. One salon and one tablet serve the whole suite, so order counts: the first
 * test signs in and opens a business, and the gallery test goes on from that same page. The last
 * one leaves the page alone and speaks to the server over HTTP, after the salon's terminal has
 * been closed.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { openBusiness, signIn } from './steps';

let salon: Salon;
let tablet: Tablet;

beforeAll(async () => {
  // In the lab a tablet asks for its orders within five seconds, not within three minutes.
  salon = await openSalon({ env: { BRIVANE_ENV: 'LAB' } });
  // The address is known once the salon is open, so the two can't be opened side by side.
  tablet = await openTablet(salon.address);
});
afterAll(async () => {
  // If the setup failed halfway, one or both variables are still unset.
  await tablet?.close();
  await salon?.close();
});

test('what the operator orders shows on a tablet at work', async () => {
  const { page } = tablet;
  const shows = (text: string | RegExp) => page.getByText(text).first().waitFor();
  // An element that has left the page counts as hidden too, so this holds whether a notice is
  // removed or merely not displayed.
  const hides = (text: string | RegExp) => page.getByText(text).first().waitFor({ state: 'hidden' });
  await signIn(page, salon.demo);
  await openBusiness(page);

  await salon.control('maintenance', 'light');
  await shows('Maintenance en cours');
  await salon.control('maintenance', 'off');
  await hides('Maintenance en cours');

  await salon.control('pause', 'De retour à midi.');
  await shows('De retour à midi.');

  await salon.control('terms', '--required', '--link=https://example.org/terms');
  await shows('Nos conditions générales changent');
  await page.getByText("J'accepte").click();
  await hides('Nos conditions générales changent');

  await salon.control('release', '99.0', '--required', 'Plus rapide et plus belle.');
  await shows('Plus rapide et plus belle.');
  await salon.control('release', 'none');
  await hides('Plus rapide et plus belle.');
  expect(tablet.errors).toEqual([]);
});

test('the gallery shows pages of the administration with records of its own, and only logs what is pressed', async () => {
  const { page, errors } = tablet;
  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await page.getByText('Galerie de composants').last().click();
  const [story, calls] = [page.getByTestId('story'), page.getByRole('log')];
  const samples = {
    PaymentMethodsAdminIndex: 'Carte cadeau de Noël',
    StocksAdminIndex: 'Laque',
    ServicesAdminIndex: 'Diagnostic et soin',
    AccessCodeAdminIndex: 'Encaissement',
    ProductsAdminIndex: 'Laque',
    LoyaltyProgramsAdminIndex: 'Dix visites',
    GiftVouchersAdminIndex: 'Grand coffret',
    DiscountsAdminIndex: 'Grand jour',
    CalendarsAdminIndex: 'Hugo',
    CuresAdminIndex: 'Dix manucures',
  };
  // The search has to narrow the list to a single 'Default' link, because a click on several
  // matches fails.
  for (const [title, sample] of Object.entries(samples)) {
    await page.getByPlaceholder('Rechercher').first().fill(title);
    await page.getByRole('link', { name: 'Default' }).click();
    await story.getByText(sample, { exact: true }).waitFor();
  }
  // This needs the last entry of the samples, CuresAdminIndex, to be still open: put another one
  // behind it and there is no cure to delete.
  await story.getByText('Supprimer', { exact: true }).click();
  // A second tap at once would not count.
  await page.waitForTimeout(600);
  await story.getByText('Confirmer la suppression').click();
  await calls.getByText(/^onCureDelete/).waitFor();
  // The deletion was logged as a call, yet the record stays in the story.
  expect(await story.getByText('Dix manucures').isVisible()).toBe(true);
  expect(errors).toEqual([]);
});

test('the salon stays open when somebody closes the terminal that the server was started from', async () => {
  salon.closeTerminal();
  const body = new URLSearchParams({ email: salon.demo.email });
  // Each message is also told in the terminal.
  for (const turn of ['first', 'second', 'third']) {
    const answer = await fetch(`${salon.address}/reinitialiser-mot-de-passe`, { method: 'POST', body });
    expect(answer.ok, turn).toBe(true);
  }
});
