/*
 * Drives the agenda in a real browser: holding a free hour, opening the side panel, and booking,
 * changing, repeating and deleting visits. One salon is opened for all the tests, so a visit that
 * one test leaves behind is still there for the next. The tests open their own tablets and end in
 * closeAll, which also fails on errors that a tablet gathered. Where two tablets are open, one
 * acts and the other shows whether the change arrived.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { formatDate } from '../src/helpers/dates';
import { capitalize } from '../src/helpers/texts';
import { browserName } from './browsers';
import { openSalon, type Salon, type Tablet } from './salon';
import {
  book,
  cellAt,
  confirm,
  dayIn,
  holdCell,
  openAtWork,
  openVisit,
  save,
  searchCustomer,
  showDay,
  visit,
} from './steps';

let salon: Salon;

beforeAll(async () => {
  salon = await openSalon();
});
// When openSalon fails, afterAll still runs with no salon set, hence the question mark.
afterAll(() => salon?.close());

/**
 * Worked out once when the file loads, so openAgenda and the week offsets further down start from
 * the same day.
 */
const tuesday = dayIn(6, 1);

async function openAgenda(day = tuesday): Promise<Tablet> {
  const tablet = await openAtWork(salon);
  await showDay(tablet.page, day);
  return tablet;
}

/**
 * Sets the start, the first of the hour buttons; the end follows by itself, so 10:00 - 11:00 with
 * hour 15 becomes 15:00 - 16:00. The exact name matters, because Playwright otherwise accepts a
 * part of a name.
 */
async function setHour(page: Page, hour: string) {
  await page
    .getByRole('button', { name: /^Heures/ })
    .first()
    .click();
  await page.getByRole('radio', { name: hour, exact: true }).click();
}

async function addNote(page: Page, note: string) {
  await page.getByText('Ajouter une note').click();
  await page.getByRole('group', { name: 'Note' }).getByRole('textbox').fill(note);
}

/**
 * The errors of all tablets are put in one list, so a failure shows them together. They are
 * compared before the tablets close, so noise from closing does not count.
 */
const closeAll = async (...tablets: Tablet[]) => {
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
  await Promise.all(tablets.map((tablet) => tablet.close()));
};

// Touches are sent through a CDP session, which Playwright offers for Chromium and not for
// Firefox.
test.skipIf(browserName === 'firefox')(
  'a finger held on a free hour opens an empty visit, and presses nothing in it',
  async () => {
    const tablet = await openAgenda();
    const { page } = tablet;
    const touch = await page.context().newCDPSession(page);
    // The rounds run on one page and swap between two columns, so every press after the first
    // starts from an agenda that has just come back from a form.
    for (const [person, hour] of [
      ['Camille', '09:00'],
      ['Romane', '11:00'],
      ['Camille', '12:00'],
      ['Romane', '16:00'],
    ] as const) {
      const point = await cellAt(page, person, hour);
      // The finger stays down until the tooltip shows. That wait is what makes it a hold; lifting
      // at once would be a tap.
      await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] });
      await page.getByTestId('press-tooltip').waitFor();
      // The protocol wants an empty list of points when the last finger is lifted.
      await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      await page.getByText('Chercher un client').waitFor();
      // The click that the browser makes of a lifted finger comes a moment later.
      await page.waitForTimeout(350);
      await page.getByText('Choisir une prestation').waitFor();
      // A stray click would have landed on whatever the form shows under the finger, so the fields
      // must still be untouched: no service chosen, the whole day not ticked.
      expect(await page.getByRole('checkbox', { name: 'Toute la journée' }).isChecked()).toBe(false);
      await page.getByText('Répéter', { exact: true }).waitFor();
      await page.getByText('Ajouter une absence').waitFor();
      await page.getByRole('button', { name: 'Retour' }).click();
      // The old form has to be gone first, or the next round would find its text and take it for a
      // new form.
      await page.getByText('Chercher un client').waitFor({ state: 'detached' });
    }
    await closeAll(tablet);
  },
);

test.skipIf(browserName === 'firefox')('a finger that sweeps over a form stays in it', async () => {
  const tablet = await openAgenda();
  const { page } = tablet;
  await holdCell(page, 'Camille', '09:00');
  const touch = await page.context().newCDPSession(page);
  // The listener is set before the finger moves, so no navigation is missed. Its timeout is turned
  // into false, which makes two quiet seconds the good result instead of an error.
  const isLeft = page.waitForEvent('framenavigated', { timeout: 2000 }).then(
    () => true,
    () => false,
  );
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 100, y: 500 }] });
  // Sixteen moves of 50 pixels, from 150 to 900 at one height, with a pause of about a frame
  // between them, so that the page sees a sweep and not a jump.
  for (let x = 150; x <= 900; x += 50) {
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y: 500 }] });
    await page.waitForTimeout(16);
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  expect(await isLeft).toBe(false);
  await closeAll(tablet);
});

/**
 * The left edge of the month is divided by this width: 0 to 249 gives 0, a neighbour at 250 gives
 * 1 and one at -250 gives -1. A label without a box counts as -1, so the poll goes on.
 */
const PANEL_WIDTH = 250;
const IPAD =
  'Mozilla/5.0 (iPad; CPU OS 17_5 like Mac OS X) AppleWebKit/605.1.15 Version/17.5 Mobile/15E148 Safari/604.1';

test.each([
  ['beside the agenda, and is hidden meanwhile', {}],
  ['over the agenda', { userAgent: IPAD }],
])('the month of the shown day stands in the panel that lies %s', async (_, options) => {
  const tablet = await openAtWork(salon, options);
  const { page } = tablet;
  const menu = page.getByTestId('burger-menu-btn').first();
  // The button opens and closes the panel. It is closed first if it stands open, so the day
  // changes while the panel is hidden and the next click surely opens it.
  if (await page.getByRole('navigation').isVisible()) await menu.click();
  await showDay(page, tuesday);
  await menu.click();
  const month = page.getByRole('navigation').getByText(capitalize(formatDate(tuesday, 'monthYear', 'fr')));
  // Its neighbours stand at its sides, out of sight.
  await expect.poll(async () => Math.floor(((await month.boundingBox())?.x ?? -1) / PANEL_WIDTH)).toBe(0);
  await closeAll(tablet);
});

test('the panel over the agenda turns round on its way when somebody taps fast', async () => {
  const tablet = await openAtWork(salon, { userAgent: IPAD });
  const { page } = tablet;
  const panel = page.getByRole('navigation');
  for (let taps = 0; taps < 3; taps += 1) {
    await page.getByTestId('burger-menu-btn').first().click();
    // This wait ends as soon as the panel can be seen, which may be while it still moves, so
    // Escape can meet it on its way.
    await panel.waitFor();
    await page.keyboard.press('Escape');
    await panel.waitFor({ state: 'hidden' });
  }
  await closeAll(tablet);
});

test('a visit for somebody new stands on both tablets, with price, duration and phone', async () => {
  // Both tablets show the same day before anything is booked, so the visit has to reach the second
  // one without a step there.
  const [phone, chair] = [await openAgenda(), await openAgenda()];
  const { page } = phone;
  await holdCell(page, 'Camille', '14:00');
  await page.getByText('Choisir une prestation').click();
  await page.getByText('Shampoing, coupe et brushing').first().click();
  await page.getByText('TOTAL 52').or(page.getByText('52 €')).first().waitFor();
  await page.getByText('Chercher un client').click();
  // Name and number are typed in one go; the search on the other tablet later expects them as two
  // parts with a dash between.
  await page.keyboard.type('Zoé Testier 06 12 34 56 78');
  await page.getByRole('button', { name: 'Créer' }).click();
  // Some tap twice out of habit.
  await page.getByRole('button', { name: 'Valider' }).dblclick();

  await visit(chair.page, 'Zoé Testier').waitFor();
  await visit(chair.page, '14:00 - 15:00').waitFor();
  // The double tap above must have made one visit, not two.
  expect(await visit(chair.page, 'Zoé Testier').count()).toBe(1);
  await searchCustomer(chair.page, 'testier');
  await chair.page.getByRole('option', { name: 'Zoé Testier - 06 12 34 56 78' }).waitFor();
  await closeAll(phone, chair);
});

test('two people change one visit, and neither undoes what the other did', async () => {
  const tablets = [await openAgenda(), await openAgenda()] as const;
  const [{ page: first }, { page: second }] = tablets;
  await book(first, { person: 'Camille', hour: '10:00', title: 'Essai mariage' });
  await save(first);
  // Both forms are open before either is saved, so the second one still holds 10:00 when the first
  // moves the visit to 15:00.
  for (const { page } of tablets) await openVisit(page, 'Essai mariage');
  await setHour(first, '15');
  await save(first);
  await visit(first, '15:00 - 16:00').waitFor();
  await addNote(second, 'Apporte le voile');
  await save(second);
  // The second form saved a note and not an hour. Had it written back all that it held, the visit
  // would be at 10:00 again.
  await visit(second, '15:00 - 16:00').waitFor();

  for (const { page } of tablets) {
    await openVisit(page, 'Essai mariage');
    await page.getByText('Apporte le voile').waitFor();
  }
  await first.getByText('Supprimer', { exact: true }).last().click();
  await confirm(first.getByText('Confirmer'));
  await visit(first, 'Essai mariage').waitFor({ state: 'detached' });
  // The second form is still open on a visit that the first tablet has just deleted. Saving must
  // tell so and must not bring the visit back.
  await setHour(second, '11');
  await save(second);
  await second.getByText('supprimé').first().waitFor();
  await visit(second, 'Essai mariage').waitFor({ state: 'detached' });
  await closeAll(...tablets);
});

test('a weekly visit keeps the dates that were cancelled and moved', async () => {
  const tablet = await openAgenda();
  const { page } = tablet;
  const week = (count: number) => tuesday.plus({ weeks: count });
  await book(page, { person: 'Camille', hour: '10:00', title: 'Mise en plis' });
  await page.getByText('Répéter').click();
  // Two saves are needed: this one confirms the repetition, whose rule then shows in the form, and
  // the next one stores the visit.
  await save(page);
  await page.getByText('Toutes les semaines').or(page.getByText('Chaque mardi')).first().waitFor();
  await save(page);

  await showDay(page, week(1));
  await openVisit(page, 'Mise en plis');
  await page.getByText('Supprimer', { exact: true }).last().click();
  await confirm(page.getByText('Confirmer'));
  await page.getByText('Celui-ci uniquement').click();
  await visit(page, 'Mise en plis').waitFor({ state: 'detached' });

  await showDay(page, week(2));
  await openVisit(page, 'Mise en plis');
  await setHour(page, '16');
  await save(page);
  await page.getByText('Celui-ci uniquement').click();
  await visit(page, '16:00 - 17:00').waitFor();

  // Changing the whole series from its fifth date must also reach back to the first, yet leave
  // alone the date that was cancelled and the one moved to 16:00.
  await showDay(page, week(4));
  await openVisit(page, 'Mise en plis');
  await setHour(page, '11');
  await save(page);
  await page.getByText('Tous les rendez-vous').click();
  await visit(page, '11:00 - 12:00').waitFor();

  await showDay(page, week(0));
  await visit(page, '11:00 - 12:00').waitFor();
  await showDay(page, week(1));
  await visit(page, 'Mise en plis').waitFor({ state: 'detached' });
  await showDay(page, week(2));
  await visit(page, '16:00 - 17:00').waitFor();
  // If the moved date had lost its tie to the series, this day would show a second visit at 11:00.
  expect(await visit(page, 'Mise en plis').count()).toBe(1);
  await closeAll(tablet);
});
