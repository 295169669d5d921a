/*
 * Checks the statistics screens by comparing their figures with one another, with a mailed
 * spreadsheet, or with themselves before and after a change. The helpers open a screen, choose its
 * period, and turn the text of rows and indicators into numbers. The first three tests share one
 * tablet, while the later ones open their own on the same salon. The last test switches the
 * register off for a business whose register earlier tests use, so it has to stay last.
 */
import { strFromU8, unzipSync } from 'fflate';
import { DateTime } from 'luxon';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Vevent } from '../src/calendar/records';
import { openDatabase } from './database';
import { sentMessages } from './outbox';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { addToSale, choose, openAtWork, openEntry, openFile, signIn } from './steps';

const GHENT = 'Kapsalon Wilgenroos';

let salon: Salon;
let tablet: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  tablet = await openAtWork(salon);
});
afterAll(async () => {
  await tablet?.close();
  await salon?.close();
});

const mainOf = (page: Page) => page.getByRole('main');
/**
 * Exact, because 'RDV' is also the beginning of 'RDV pas venus'.
 */
const openTab = (page: Page, name: string) => mainOf(page).getByRole('tab', { name, exact: true }).click();
/**
 * Reads the first number and takes a comma for the decimal point: '12,5 %' gives 12.5. Text
 * without a digit gives NaN, which passes no comparison and so keeps a poll waiting.
 */
const numberIn = (text = ''): number => Number(/\d+(?:[.,]\d+)?/.exec(text)?.[0].replace(',', '.'));
const previous = (page: Page) => page.getByRole('button', { name: 'Période précédente' }).click();

async function openStatistics(page: Page, section: string, entry: string) {
  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await openEntry(page, section, entry);
}

/**
 * The control is found by the type it shows at present, whichever that is. The wanted type is then
 * the last such text in the page, since the list need not be inside the main part.
 */
async function chooseType(page: Page, type: string) {
  await mainOf(page)
    .getByText(/^(Jour|Semaine|Mois|Année)$/)
    .click();
  await page.getByText(type, { exact: true }).last().click();
}

/** The numbers of a row, which is drawn once it comes into view. */
async function rowOf(page: Page, name: string): Promise<number[]> {
  const cell = page.getByRole('cell', { name, exact: true });
  const row = mainOf(page).getByRole('row').filter({ has: cell }).first();
  await mainOf(page).getByRole('table').first().waitFor();
  const panel = mainOf(page).getByRole('tabpanel');
  // A row out of view is not in the page yet, so each failed look scrolls 300 pixels further down
  // until the poll finds it or gives up.
  const isDrawn = async () => {
    if (await row.isVisible()) return true;
    await panel.evaluate((element) => element.scrollBy(0, 300));
    return false;
  };
  await expect.poll(isDrawn).toBe(true);
  // The first cell is the name and is dropped, so index 0 of the result is the first figure.
  const [, ...cells] = await row.getByRole('cell').allInnerTexts();
  return cells.map(numberIn);
}

/**
 * The figure stands beside its title in the same parent, and the title is removed before the
 * number is read. The exact match keeps 'Nombre de RDV' apart from 'Nombre de RDV en ligne'.
 */
const indicator = async (page: Page, title: string): Promise<number> =>
  numberIn((await mainOf(page).getByText(title, { exact: true }).locator('..').innerText()).replace(title, ''));

test('the appointments of a month have one sum on every page, and in the table that is mailed', async () => {
  const { page, errors } = tablet;
  await openStatistics(page, 'Statistiques RDV', 'Indicateurs clés');
  await previous(page);
  // The figures come after the screen, so the others are read only once this one is above 0.
  await expect.poll(() => indicator(page, 'Nombre de RDV')).toBeGreaterThan(0);
  const all = await indicator(page, 'Nombre de RDV');
  const online = await indicator(page, 'Nombre de RDV en ligne');
  const rate = await indicator(page, 'Taux en ligne');
  // With 0 digits, a difference below 0.5 is allowed, which leaves room for a rounded rate: 30
  // online of 120 give 25.
  expect(rate).toBeCloseTo((100 * online) / all, 0);

  await openTab(page, 'RDV');
  const total = await rowOf(page, 'Total');
  // The columns are all visits, those not booked online, and those booked online, such as 120, 90
  // and 30.
  expect(total.slice(0, 3)).toEqual([all, all - online, online]);
  await openTab(page, 'Autres indicateurs');
  const share = mainOf(page).getByText('En ligne', { exact: true }).first().locator('..');
  await expect.poll(async () => numberIn(await share.innerText())).toBeCloseTo(rate, 0);

  await mainOf(page).getByText('Exporter', { exact: true }).click();
  const send = page.getByRole('button', { name: 'Valider' });
  const own = page.getByRole('checkbox', { name: salon.demo.email });
  // Without its only recipient the export can't be sent. The second click restores the salon's own
  // address, so the message goes to both.
  await own.click();
  expect(await send.isDisabled()).toBe(true);
  await own.click();
  await page.getByPlaceholder('Ajouter une adresse email').fill('gerante@salon.example');
  await send.click();
  const sent = async () => (await sentMessages(salon)).filter((message) => message.includes('gerante@salon.example'));
  await expect.poll(async () => (await sent()).length).toBe(1);
  const [message = ''] = await sent();
  expect(message).toContain(`To: ${salon.demo.email}, gerante@salon.example`);
  // The parts of the message are separated by boundary lines that begin with two dashes; the
  // spreadsheet is known by its content type.
  const attached = message.split(/\r\n--\w+\r\n/).find((part) => part.includes('spreadsheetml'));
  // An empty line separates the headers of the part from its base64 content. An xlsx file is a zip
  // archive, from which the first sheet is read as XML.
  const files = unzipSync(Buffer.from(attached?.split('\r\n\r\n')[1] ?? '', 'base64'));
  const sheet = strFromU8(files['xl/worksheets/sheet1.xml'] ?? new Uint8Array());
  // The first piece comes before any row and the second is the heading, so the third holds the
  // sums.
  const [, , sums = ''] = sheet.split('<row>');
  expect([...sums.matchAll(/<v>(\d+)/g)].slice(0, 3).map(([, sum]) => Number(sum))).toEqual([
    all,
    all - online,
    online,
  ]);
  expect(errors).toEqual([]);
});

test('a visit that was marked as missed by mistake counts again, here and in the file of its customer', async () => {
  const { page, errors } = tablet;
  await page.getByTestId('toolbar-btn-CALENDAR').click();
  // Null keeps the wait going until the store has a fitting visit: one with a customer, without a
  // charge, whose sequence is its own id. Only false counts as missed, not a value that is absent.
  const found = await page.waitForFunction(() => {
    const { vevents } = Reflect.get(window, 'brivaneReduxStore').getState();
    const missed = [...vevents.byId.values()].filter(
      ({ honored, customer, sequence, id, chargeId }) => honored === false && customer && sequence === id && !chargeId,
    );
    return missed[0] ?? null;
  });
  const visit: Vevent | null = await found.jsonValue();
  if (!visit) throw new Error('The demo salon lacks a visit that was missed.');
  // A start on '2024-03-07' gives the month '03' and the day '07', which name the row '07/03' in
  // the tables.
  const [, month = '', day = ''] = visit.start.slice(0, 10).split('-');

  const visitsOnFile = async () => {
    await page.getByTestId('toolbar-btn-CALENDAR').click();
    await openFile(page, visit.customer?.name ?? '');
    await page.getByRole('tab', { name: 'Statistiques' }).click();
    // The last cell of the last row in the first table holds the number of visits.
    const figures = page.getByRole('table').first().getByRole('row').last().getByRole('cell');
    await figures.first().waitFor();
    const count = numberIn((await figures.allInnerTexts()).at(-1));
    await page.getByRole('button', { name: 'Retour' }).click();
    return count;
  };
  const ofDay = async (tab: string) => {
    await openTab(page, tab);
    const [count = 0] = await rowOf(page, `${day}/${month}`);
    return count;
  };
  // Can be polled, because each round begins at the calendar again and sets the period anew.
  const counts = async () => {
    const onFile = await visitsOnFile();
    await openStatistics(page, 'Statistiques RDV', 'Indicateurs clés');
    // Back to the current month first: without this, each round would start from the month where
    // the last one stopped and go back one more.
    await mainOf(page).getByText("Aujourd'hui", { exact: true }).click();
    // One step back is enough for a visit of last month; an older one would not be reached.
    if (DateTime.now().setZone('Europe/Paris').month !== Number(month)) await previous(page);
    return { came: await ofDay('RDV'), missed: await ofDay('RDV pas venus'), onFile };
  };
  const { came, missed, onFile } = await counts();

  await page.getByTestId('toolbar-btn-CALENDAR').click();
  // Calendars come as one string with commas, of which the form gets the first: 'a,b' gives 'a'.
  const initialVevent = { id: visit.id, sequence: [visit.id], calendarId: visit.calendars.split(',')[0] };
  // Opens the form through the app's own store, without looking for the visit in the agenda. The
  // route is passed as an argument because the function runs in the page.
  await page.evaluate(
    (route) => Reflect.get(window, 'brivaneReduxStore').dispatch({ type: 'ROUTE_HAS_CHANGED', payload: { route } }),
    { name: 'VeventForm', props: { initialVevent } },
  );
  // Once the button is gone, the visit counts as marked and the figures can be read again.
  const mark = page.getByRole('button', { name: 'Venu', exact: true });
  await mark.click();
  await mark.waitFor({ state: 'detached' });
  // One visit moves from missed to came, and the customer's file gains one. Polled, as the screens
  // may follow the change with a delay.
  await expect.poll(counts).toEqual({ came: came + 1, missed: missed - 1, onFile: onFile + 1 });
  expect(errors).toEqual([]);
});

test('Saturdays are fuller than Tuesdays, nothing is when the salon is closed, and everybody has a grid of their own', async () => {
  const { page, errors } = tablet;
  await openStatistics(page, "Taux d'occupation", "Vue d'ensemble");
  await chooseType(page, 'Année');
  await previous(page);
  const grid = async () => {
    await mainOf(page).getByRole('table').waitFor();
    const rows = await mainOf(page).getByRole('row').all();
    // The heading row is left out, and each other row becomes a list of numbers with one place for
    // each day of the week.
    return Promise.all(rows.slice(1).map(async (row) => (await row.getByRole('cell').allInnerTexts()).map(numberIn)));
  };
  const salonGrid = await grid();
  // Days count from Monday as 0, so 5 is Saturday, 1 is Tuesday, and the closed days are 0 and 6.
  const ofDay = (day: number) => salonGrid.reduce((sum, row) => sum + (row[day] ?? 0), 0);
  expect(ofDay(5)).toBeGreaterThan(ofDay(1));
  expect([ofDay(0), ofDay(6)]).toEqual([0, 0]);
  await mainOf(page).getByText('Tous collaborateurs').click();
  await choose(page, 'Romane');
  // The old grid may still be shown just after the choice, so the comparison is repeated until the
  // figures differ.
  await expect.poll(grid).not.toEqual(salonGrid);
  expect(errors).toEqual([]);
});

test('whoever walks in is in the advanced statistics at once, and once after the day is closed', async () => {
  const ghent = await openTablet(salon.address);
  const { page, errors } = ghent;
  await signIn(page, salon.demo);
  await page.getByRole('button', { name: GHENT }).click();
  await page.getByTestId('toolbar-btn-POS').click();
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: typeof name === 'string' }).last();

  /** Visits with a service, with and without people on no file. */
  const visits = async () => {
    // The figures are those of the moment at which the screen is opened.
    await openEntry(page, 'Encaissement', 'Nouveau ticket');
    await openEntry(page, 'Statistiques Avancées', 'Tableau de bord');
    const row = mainOf(page).getByRole('row').filter({ hasText: 'Nb visites prestations' });
    const read = async () => numberIn(await row.getByRole('cell').nth(1).innerText());
    // Read while walk-in customers are still included; the wait for the unticked box then has to
    // come before the second reading.
    const all = await read();
    await mainOf(page).getByText('Inclure les clients de passage').click();
    await mainOf(page).getByRole('checkbox', { name: 'Inclure les clients de passage', checked: false }).waitFor();
    return { all, known: await read() };
  };
  const before = await visits();

  await openEntry(page, 'Encaissement', 'Nouveau ticket');
  await addToSale(page, 'Prestation', 'Wassen, knippen en brushen');
  await button(/^encaisser/i).click();
  await page.getByRole('group', { name: 'Espèces', exact: true }).last().getByRole('button').first().click();
  await button('Sans ticket').click();
  await button(/^femme$/i).click();
  // A button for 0,00 means that a new, empty sale is on the screen, and so that the last one is
  // over.
  const isSold = button(/^encaisser 0,00/i);
  // Either the sale is over or the register has to be opened first, and only in the second case is
  // there one more button to press.
  await isSold.or(button(/^Ouvrir avec/)).waitFor();
  if (!(await isSold.isVisible())) await button(/^Ouvrir avec/).click();
  await isSold.waitFor();
  // The customer is on no file, so the visit adds to all and leaves known as it was.
  const after = { all: before.all + 1, known: before.known };
  expect(await visits()).toEqual(after);

  const [businessId, periodId] = await page.evaluate(() => {
    const { globalUI, pos } = Reflect.get(window, 'brivaneReduxStore').getState();
    return [globalUI.currentBusiness, pos.currentPeriod.period?.id];
  });
  const database = await openDatabase(salon);
  const period = `pos_periods/${businessId}/${periodId}`;
  // Closes the day directly in the database, with both values in one update, and the app has to
  // notice it by itself before the figures are read.
  await database.update({ [`${period}/finalAmount`]: 0, [`${period}/closedAt`]: Date.now() });
  await database.close();
  await page.waitForFunction(
    () => Reflect.get(window, 'brivaneReduxStore').getState().pos.currentPeriod.period?.closedAt,
  );
  // The same figures as before the closing: the visit must neither vanish nor be counted a second
  // time.
  expect(await visits()).toEqual(after);
  expect(errors).toEqual([]);
  await ghent.close();
});

/** What only a French text holds, the key of a text, and a figure that is none. */
const WRONG = /\b(?:Prestations?|Collaborateurs?|Clients?|RDV|Visites|Pris en)\b|\b[a-z]\w+\/[a-z]\w+|NaN|undefined/;

// Each case names a business, the locale of the tablet, and its screens as toolbar button, menu
// section and entry.
test.each([
  {
    business: 'Haaratelier Lindenblau',
    locale: 'de-DE',
    screens: [
      ['ADMIN_MENU', 'Terminstatistik', 'Kennzahlen'],
      ['ADMIN_MENU', 'Auslastung', 'Übersicht'],
      ['POS', 'Buchhaltung', 'Kennzahlen'],
    ],
  },
  {
    business: GHENT,
    locale: 'nl-BE',
    screens: [
      ['ADMIN_MENU', 'Afsprakenstatistiek', 'Kengetallen'],
      ['ADMIN_MENU', 'Bezettingsgraad', 'Overzicht'],
      ['POS', 'Boekhouding', 'Kengetallen'],
      ...['Dashboard', 'Medewerkers', 'Klantenanalyse', 'Ritme & penetratie'].map(
        (entry) => ['POS', 'Uitgebreide statistiek', entry] as const,
      ),
    ],
  },
])('$business reads all of its figures in its own language', async ({ business, locale, screens }) => {
  const own = await openTablet(salon.address, { locale });
  const { page, errors } = own;
  // signIn looks for French labels, which this tablet may not show, so the fields are found by
  // their type.
  await page.locator('input[type=email]').fill(salon.demo.email);
  await page.locator('input[type=password]').fill(salon.demo.password);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: business }).click();
  const main = mainOf(page);
  const read = async () => {
    // Text read while something still loads would prove nothing, so the progress bars have to go
    // first.
    await expect.poll(() => main.getByRole('progressbar').count()).toBe(0);
    const text = await main.innerText();
    expect(text).not.toMatch(WRONG);
    // An empty screen holds no wrong word either, so a minimum of text is required.
    expect(text.length).toBeGreaterThan(100);
  };
  for (const [part, section, entry] of screens) {
    await page.getByTestId(`toolbar-btn-${part}`).click();
    await openEntry(page, section, entry);
    await read();
    const tabs = await main.getByRole('tab').all();
    if (tabs.length > 0) await main.getByRole('checkbox').first().click();
    for (const tab of tabs) {
      await tab.click();
      await read();
    }
  }
  expect(errors).toEqual([]);
  await own.close();
});

test('a salon without a register sees its sales beside its appointments', async () => {
  // Changes the salon itself and is not undone, so a tablet opened from here on finds this
  // business without a register.
  await salon.control('module', 'Wilgenroos', 'pos', 'off');
  const ghent = await openTablet(salon.address);
  const { page, errors } = ghent;
  await signIn(page, salon.demo);
  await page.getByRole('button', { name: GHENT }).click();
  for (const [section, entry] of [
    ['Statistiques RDV', 'Indicateurs clés'],
    ["Taux d'occupation", "Vue d'ensemble"],
  ] as const) {
    await openStatistics(page, section, entry);
    await previous(page);
    await openTab(page, 'Prestations');
    await mainOf(page).getByRole('columnheader', { name: 'Total des ventes*' }).waitFor();
    // The first row below the heading, with the sales in its last cell.
    const amounts = await mainOf(page).getByRole('row').nth(1).getByRole('cell').last().innerText();
    // Beginning with a digit from 1 to 9 rules out '0,00 €', so there has to be a real amount.
    expect(amounts).toMatch(/^[1-9].*€$/);
  }
  await expect.poll(() => page.getByTestId('toolbar-btn-POS').count()).toBe(0);
  expect(errors).toEqual([]);
  await ghent.close();
});
