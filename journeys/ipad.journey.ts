/*
 * Tries the application in an iPad's browser, with two windows and a way to take their storage
 * from them, which stands for the browser falling asleep. The tests are registered only if that
 * browser could be opened. They share one salon and mostly the same front window, so its sign-in
 * and its receipts carry over from one test to the next. Controls are pressed and fields filled
 * from within the page, since one window may hide the other.
 */
import { DateTime } from 'luxon';
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { formatDate } from '../src/helpers/dates';
import { capitalize } from '../src/helpers/texts';
import { openDatabase } from './database';
import { openSalon, type Salon } from './salon';
import { BUSINESS } from './steps';
import { type IPad, openIPad } from './webkit';

/** Nothing where there is no such browser, or where it doesn't start. */
const ipad = await openIPad().catch((error: unknown) => console.warn('Nothing is tried on an iPad.', String(error)));

/**
 * Both are set once the tests begin, so the helpers that read them can be used only from then on.
 */
let salon: Salon;
let database: Awaited<ReturnType<typeof openDatabase>>;

/** A window that is hidden behind another one answers to no mouse. */
const press = (control: Locator) => control.evaluate((element: HTMLElement) => element.click());

/** As the keyboard does it: a field doesn't hear of a text that a program sets. */
const write = (field: Locator, text: string) =>
  field.evaluate((element: HTMLElement, typed) => {
    // The command below writes into the field that has the focus. It inserts at the cursor and
    // doesn't clear the field first, so the field should be empty.
    element.focus();
    element.ownerDocument.execCommand('insertText', false, typed);
  }, text);

async function enterBusiness(window: Page) {
  const business = window.getByRole('button', { name: BUSINESS });
  const email = window.getByLabel('Adresse e-mail');
  // Waits for whichever comes first: the business if somebody is still signed in, the form if
  // nobody is. Both states are therefore a valid start.
  await business.or(email).first().waitFor();
  if (await email.isVisible()) {
    await write(email, salon.demo.email);
    await write(window.getByLabel('Mot de passe', { exact: true }), salon.demo.password);
    await press(window.getByRole('button', { name: 'Se connecter' }));
  }
  // This waits for the button to exist, and so also for the sign-in to go through.
  await press(business);
}

async function openBusiness(window: Page) {
  await window.goto(salon.address);
  await enterBusiness(window);
}

async function openReceipts(page: Page) {
  await press(page.getByTestId('toolbar-btn-POS'));
  await press(page.getByText('Transactions', { exact: true }));
  await press(page.getByText('Tickets', { exact: true }).last());
}

/**
 * Makes one sale for cash, with the till already open, and returns the number on its ticket:
 * "Ticket 1-2" gives "1-2". It is undefined if the ticket shows no number.
 */
async function sell(page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name }).last();
  const entry = (text: string) => page.getByText(text, { exact: true }).last();
  await press(page.getByRole('group', { name: 'Ajouter' }).getByText('Prestation', { exact: true }));
  await press(page.getByText('Shampoing, coupe et brushing').last());
  await press(entry('Vendeur'));
  await press(entry('Romane'));
  await press(button(/^encaisser/i));
  await press(page.getByRole('group', { name: 'Espèces' }).getByRole('button').first());
  await press(button('Ticket papier'));
  const ticket = page.getByTestId('ticket');
  // Either the ticket is there at once or a button has to be pressed before it. Waiting for both
  // keeps the check below from running too early.
  await ticket.or(button(/^Ouvrir avec/)).waitFor();
  if (!(await ticket.isVisible())) await press(button(/^Ouvrir avec/));
  const [, number] = /Ticket +(\S+)/.exec(await ticket.innerText()) ?? [];
  await press(button('Fermer'));
  return number;
}

function journeysOn({ front: page, back, loseStorage, close }: IPad) {
  beforeAll(async () => {
    salon = await openSalon();
    database = await openDatabase(salon);
  });
  afterAll(async () => {
    await close();
    // Optional, as a start that failed half-way leaves these unset.
    await database?.close();
    await salon?.close();
  });

  test('an application whose code got lost while it was opened comes by itself', async () => {
    const code = '**/assets/index-*.js';
    await page.route(code, (route) => route.abort());
    await page.goto(salon.address);
    // The address isn't opened again after this, so the form can appear only if the page fetches
    // its code once more by itself.
    await page.unroute(code);
    await page.getByLabel('Adresse e-mail').waitFor();
  });

  test('a screen whose code got lost on its way comes when it is tried again', async () => {
    const code = '**/assets/POSReceipts-*.js';
    await page.route(code, (route) => route.abort());
    await openBusiness(page);
    await openReceipts(page);
    const tryAgain = page.getByText('Réessayer');
    await tryAgain.waitFor();
    await page.unroute(code);
    await press(tryAgain);
    // Trying again leads back to the choice of the business, so the way to the receipts is taken a
    // second time.
    await press(page.getByRole('button', { name: BUSINESS }));
    await openReceipts(page);
    await page.getByRole('main').getByRole('row').first().waitFor();
  });

  test('a browser that falls asleep while it draws goes on afterwards', async () => {
    await page.reload();
    await press(page.getByRole('button', { name: BUSINESS }));
    await page.getByTestId('toolbar-btn-POS').waitFor();
    // Nothing is waited for between this and the opening of the receipts, so the two fall close
    // together.
    loseStorage();
    await openReceipts(page);
    await page.getByRole('main').getByRole('row').first().waitFor();
  });

  test('a finger that rests on the agenda selects no text', async () => {
    await press(page.getByTestId('toolbar-btn-CALENDAR'));
    const grid = page.getByTestId('agenda-grid');
    // The agenda must have text in it first, or an empty selection would prove nothing.
    await grid.getByText('Camille').first().waitFor();
    const selected = await grid.evaluate((element) => {
      // Selects the whole grid by program; text that can't be selected is missing from the
      // resulting string.
      getSelection()?.selectAllChildren(element);
      return getSelection()?.toString();
    });
    expect(selected).toBe('');
  });

  test('a calendar stands still until somebody turns its pages', async () => {
    await press(page.getByTestId('agenda-date'));
    // Another one stands beside the agenda.
    const month = page.getByRole('grid').nth(1);
    const monthsOfNextSecond = async () => {
      const months = new Set<string | null>();
      // Reads the label without a pause for one second. The set keeps each different month once,
      // so a calendar that flips to another month and back gives two entries instead of one.
      for (const end = Date.now() + 1000; Date.now() < end; ) months.add(await month.getAttribute('aria-label'));
      return [...months];
    };
    // Taken in Paris time, so that the expected month is right on the last night of a month
    // whatever the machine's zone.
    const today = DateTime.now().setZone('Europe/Paris').setLocale('fr');
    const nameOf = (date: DateTime) => capitalize(formatDate(date, 'monthYear'));
    expect(await monthsOfNextSecond()).toEqual([nameOf(today)]);
    await press(page.getByRole('button', { name: 'Mois suivant' }).last());
    expect(await monthsOfNextSecond()).toEqual([nameOf(today.plus({ months: 1 }))]);
  });

  test('a salon sells on after the browser was asleep, and each window still numbers its own receipts', async () => {
    await press(page.getByTestId('toolbar-btn-POS'));
    expect(await sell(page)).toBe('1-1');

    loseStorage();
    // The same first number and the next second one: the window goes on with its own series after
    // the loss.
    expect(await sell(page)).toBe('1-2');

    await openBusiness(back);
    // The application's own store knows which business and period are open; their ids make up the
    // path in the database.
    const [businessId, periodId] = await page.evaluate(() => {
      const { globalUI, pos } = Reflect.get(window, 'brivaneReduxStore').getState();
      return [globalUI.currentBusiness, pos.currentPeriod.period?.id];
    });
    const holders = async () => {
      const sequences = await database.read(`pos_periods/${businessId}/${periodId}/sequences`);
      // Keeps only the number at the end of each holder: "abc-12" becomes "-12", and a holder
      // without one becomes undefined.
      return Object.values(sequences).map((holder) => /-\d+$/.exec(String(holder))?.[0]);
    };
    // A page that was loaded anew on a busy machine can stand beside its old place.
    await expect.poll(holders).toEqual([undefined, expect.any(String), expect.any(String)]);
    // The poll above accepts any two strings, even equal ones. Three different values prove that
    // no two windows hold the same place.
    expect(new Set(await holders()).size).toBe(3);
  });

  test('of two windows, neither is loaded anew when the browser falls asleep again', async () => {
    await openBusiness(page);
    await openBusiness(back);
    await page.waitForTimeout(1000);
    const loaded: string[] = [];
    // Notes the name of the window, so that a failure tells which of the two was loaded.
    for (const [name, window] of Object.entries({ page, back })) window.on('load', () => loaded.push(name));
    loseStorage();
    await page.waitForTimeout(1500);
    loseStorage();
    // So long a window waits for its place.
    await page.waitForTimeout(6000);
    expect(loaded).toEqual([]);
  });

  test('after the browser was asleep, somebody signs out and somebody else in', async () => {
    await page.reload();
    await page.getByRole('button', { name: BUSINESS }).waitFor();
    loseStorage();
    await press(page.getByText('Se déconnecter'));
    await press(page.getByText('Se déconnecter').last());
    await page.getByLabel('Adresse e-mail').waitFor();
    // Listening starts before the storage goes, since the load could otherwise be over before
    // anybody waits for it.
    const isLoadedAnew = page.waitForEvent('load');
    loseStorage();
    await isLoadedAnew;
    // Signs in on the page as it came back by itself, without opening the address again.
    await enterBusiness(page);
    await page.getByTestId('toolbar-btn-POS').waitFor();
  });
}

// Tests have to be registered while the module loads, which is why the browser is awaited at the
// top. The skipped test is there because Vitest fails a file that has none.
if (ipad) journeysOn(ipad);
else test.skip('on an iPad', () => {});
