/*
 * Plays the time clock and its report in a browser, with one salon for both tests and tablets that
 * each test opens and closes itself. The first test clocks a person in while the connection is
 * cut, closes the page, and follows that clock to a new page and to another tablet. The second
 * changes a past day in the report and compares the row before and after a reload. Running clocks
 * are read from the app's store, those of the report from the text of its row.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openLine } from './line';
import { openSalon, type Salon } from './salon';
import { leave, openAtWork, openBusiness, openEntry, save } from './steps';

let salon: Salon;

beforeAll(async () => {
  salon = await openSalon();
});
afterAll(() => salon?.close());

/**
 * The last digit sends the code, with no button to confirm it, so callers wait for the answer
 * themselves.
 */
async function typeCode(page: Page, code: string) {
  await page.getByTestId('clock-in-btn').click();
  await page.getByText('Rentrez votre code de pointage').waitFor();
  for (const digit of code) await page.getByRole('dialog').getByText(digit, { exact: true }).click();
}

/**
 * Gives a locator and not an answer, so that callers can look at once, wait for the mark, or wait
 * until it is gone.
 */
const isIn = (page: Page, person: string) =>
  page.getByRole('checkbox', { name: person }).getByRole('img', { name: 'Entrée pointée' });

const told = (page: Page, text: string) => page.getByText(text).waitFor();

async function openReport(page: Page, name: string) {
  await page.getByText('Paramètres', { exact: true }).click();
  await openEntry(page, 'Gestion Temps de Travail', name);
}

test('staff come and go on any tablet, also without a connection, and each clock stands once', async () => {
  // Only the first tablet reaches the salon through this line; the other keeps its connection when
  // the line is cut.
  const line = await openLine(salon.port);
  const [away, other] = await Promise.all([openAtWork({ ...salon, address: line.address }), openAtWork(salon)]);
  const { page } = away;
  // During opening hours the demo has her in already.
  await page.waitForFunction(() => Reflect.get(window, 'brivaneReduxStore').getState().timeClocks.data !== null);
  // isVisible doesn't wait, hence the wait for the clocks above. If she were in unnoticed, the
  // code typed offline would clock her out instead of in.
  if (await isIn(page, 'Camille').isVisible()) {
    await typeCode(page, '1204');
    await told(page, 'Camille a pointé une sortie');
  }
  await typeCode(page, '9999');
  await told(page, 'Code pointage inconnu');
  await page.keyboard.press('Escape');

  line.cut();
  // The app has to know that it is offline before the code is typed.
  await page.waitForFunction(() => !Reflect.get(window, 'brivaneReduxStore').getState().globalUI.connected);
  await typeCode(page, '1204');
  await told(page, 'Camille a pointé une entrée');
  await isIn(page, 'Camille').waitFor();
  // Running clocks are those without an end, each written as its id and start, so that a clock
  // made anew under another id would not match. The inner function runs in the page and can use
  // nothing from out here.
  const clocksOf = (tablet: Page) =>
    tablet.evaluate(() => {
      const { data } = Reflect.get(window, 'brivaneReduxStore').getState().timeClocks;
      return [...(data ?? [])].filter(([, { end }]) => !end).map(([id, { start }]) => `${id} ${start}`);
    });
  const running = await clocksOf(page);
  await leave(page);
  // The line comes back only after the page is closed, so the clock has to outlive that page to
  // reach the server.
  line.restore();

  // A page in the same browser context shares the storage of the closed one, which is why nobody
  // signs in again.
  const again = await away.browser.contexts()[0]?.newPage();
  if (!again) throw new Error('The tablet is gone');
  await again.goto(line.address);
  await openBusiness(again);
  for (const tablet of [again, other.page]) {
    await isIn(tablet, 'Camille').waitFor();
    // Others may be in as well, so the clocks from the offline tablet need only be among those
    // found.
    expect(await clocksOf(tablet)).toEqual(expect.arrayContaining(running));
  }
  await typeCode(other.page, '1204');
  await told(other.page, 'Camille a pointé une sortie');
  // One exit has to be enough to take her mark away on the other tablet too.
  await isIn(again, 'Camille').waitFor({ state: 'detached' });
  expect(other.errors).toEqual([]);
  await Promise.all([away.close(), other.close()]);
  line.close();
});

test('the manager mends a day of two weeks ago, and nothing counts twice', async () => {
  const tablet = await openAtWork(salon);
  const { page } = tablet;
  await openReport(page, 'Pointages');
  await page.getByText('Jour', { exact: true }).click();
  await page.getByText('Semaine', { exact: true }).last().click();
  const before = page.getByRole('button', { name: /précédent/i }).first();
  await before.click();
  await before.click();
  // Somebody who came, made a break, and went
  const worked = page
    .getByRole('row')
    .filter({ hasText: /(\d\d:\d\d){3}/ })
    .first();
  // The day and the name up to the first time, as in '03/06Camille' from '03/06Camille09:00'. They
  // find the row again after its times have changed, when the pattern above could match another.
  const [whose = ''] = /^\d\d\/\d\d[^\d]+/.exec((await worked.textContent()) ?? '') ?? [];
  const row = page.getByRole('row').filter({ hasText: whose });
  const clocks = async () => (await row.textContent())?.match(/\d\d:\d\d/g) ?? [];

  // Takes the first time still at 00:00: the first call sets the start to 22:00, which leaves the
  // end as the first 00:00 for the second call.
  const pickTime = async (hour: string) => {
    await page.getByRole('button', { name: '00:00' }).first().click();
    const hours = page.getByRole('radiogroup', { name: 'Heures' });
    await hours.getByRole('radio', { name: hour, exact: true }).click();
    await page.getByRole('radiogroup', { name: 'Minutes' }).getByRole('radio', { name: '00', exact: true }).click();
    await page.getByText('Valider', { exact: true }).click();
  };
  await row.getByText('Modifier').click();
  await page.getByText('Ajouter une plage').click();
  await pickTime('22');
  await pickTime('23');
  await save(page);
  await row.getByText('Détails').click();
  await expect.poll(clocks).toContain('22:00');
  const [start] = await clocks();

  await row.getByText('Modifier').click();
  // Counted from 0, this is the second range, the one after the break; the first and the new one
  // from 22:00 to 23:00 remain.
  await page.getByRole('button', { name: 'Supprimer' }).nth(1).click();
  await save(page);
  // The beginning of the day, that of each clock, then the ends
  await expect.poll(async () => (await clocks()).slice(0, 4)).toEqual([start, start, '22:00', '23:00']);
  // Holds each time in the row, not just the four checked above, for the comparison after the
  // reload.
  const corrected = await clocks();

  // The server counts the same.
  await page.reload();
  await openBusiness(page);
  await openReport(page, 'Pointages');
  await page.getByText('Jour', { exact: true }).click();
  await page.getByText('Semaine', { exact: true }).last().click();
  // The reload has lost the chosen week, so the way back is repeated. The locators look anew at
  // each use and still serve.
  await before.click();
  await before.click();
  await row.getByText('Détails').click();
  await expect.poll(clocks).toEqual(corrected);
  expect(tablet.errors).toEqual([]);
  await tablet.close();
});
