/*
 * Drives the moderation of reviews through two tablets at work in one salon, so that what one of
 * them does can be watched on the other. Reviews are ordered with `salon.control`, handled on one
 * page, and then awaited on both by polling, since nobody reloads. The tests share the salon and
 * the place where each page was left, so they need their order: the second counts on the two
 * reviews that the first leaves waiting. The last one stops the server and has to stay last.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { sentMessages } from './outbox';
import { openSalon, type Salon, type Tablet } from './salon';
import { openAtWork } from './steps';

let salon: Salon;
let tablet: Tablet;
let other: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  [tablet, other] = await Promise.all([openAtWork(salon), openAtWork(salon)]);
});
// The question marks let this run after a failed `beforeAll`. The salon may already be stopped
// here, in which case its `close` only has the data left to remove.
afterAll(async () => {
  await Promise.all([tablet?.close(), other?.close()]);
  await salon?.close();
});

const bell = (page: Page) => page.getByTestId('notifications');
/**
 * Waits for the counter to exist. An empty one reads as 0.
 */
const unread = async (page: Page) => Number(await page.getByTestId('unread-count').textContent());
const rows = (page: Page) => page.getByTestId('review');
const menu = (page: Page, entry: string) => page.getByRole('button', { name: entry, exact: true }).click();
const dialog = (page: Page) => page.getByRole('dialog');
const submit = (page: Page, name: string) => dialog(page).getByRole('button', { name }).click();

/** How many reviews the salon's rating counts. */
const published = async (page: Page) => {
  // This moves the page to the published reviews and leaves it there, so a caller who needs
  // another list has to open it again. "12 avis" gives 12.
  await menu(page, 'Avis modérés');
  return Number.parseInt((await page.getByText(/^\d+ avis$/).textContent()) ?? '', 10);
};

test('the bell tells of a new review, which is published with an answer', async () => {
  const pages = [tablet.page, other.page];
  // What is due today may still arrive.
  await expect.poll(() => unread(other.page)).toBeGreaterThan(1);
  // Both counters are read within one attempt. A difference of 0 means that the tablets agree, so
  // that one `before` can serve for both below.
  await expect.poll(async () => (await unread(tablet.page)) - (await unread(other.page))).toBe(0);
  const before = await unread(tablet.page);
  const told = await salon.control('review', '4');
  // The order prints who gave the review, and that name finds its row later.
  const [, name = ''] = /^(.+) has given Maison Solvène 4/.exec(told) ?? [];
  for (const page of pages) await expect.poll(() => unread(page)).toBe(before + 1);

  await bell(other.page).click();
  await other.page.getByText('Gérer mes avis').click();
  await bell(tablet.page).click();
  await tablet.page.getByText('Vous avez 3 avis à modérer').click();
  for (const page of pages) await expect.poll(() => rows(page).count()).toBe(3);
  // Opening the reviews by way of the bell uses up the one notice that was added.
  await expect.poll(() => unread(tablet.page)).toBe(before);

  const count = await published(tablet.page);
  await menu(tablet.page, 'Avis à modérer');
  const row = rows(tablet.page).filter({ hasText: name }).first();
  await row.getByRole('button', { name: "Valider l'avis" }).click();
  await tablet.page.getByPlaceholder('Votre réponse ici').fill('Merci et à bientôt !');
  await submit(tablet.page, "Valider l'avis");
  // This has to come before `published`, which takes the first tablet away from this list. The
  // other tablet has not been touched and loses the row as well.
  for (const page of pages) await expect.poll(() => rows(page).count()).toBe(2);
  await expect.poll(() => published(tablet.page)).toBe(count + 1);
  const first = rows(tablet.page).first();
  await first.getByText('Voir la réponse').waitFor();
  expect(await first.textContent()).toContain(name);
});

test('of two colleagues who decide about one review the first is right', async () => {
  // Two reviews were left by the test before, so this one makes three.
  await salon.control('review', '1');
  for (const { page } of [tablet, other]) {
    await menu(page, 'Avis à modérer');
    await expect.poll(() => rows(page).count()).toBe(3);
  }
  // Only opens the dialog. It stays open while the colleague refuses the same first row, and is
  // submitted after that, so this decision is the late one.
  await rows(other.page).first().getByRole('button', { name: "Valider l'avis" }).click();
  await rows(tablet.page).first().getByRole('button', { name: "Refuser l'avis" }).click();
  // Submitted once without a reason, to see that the refusal is held back until one is chosen.
  await submit(tablet.page, "Refuser l'avis");
  await tablet.page.getByText('Vous devez choisir un motif de refus').waitFor();
  await tablet.page.getByRole('radio', { name: 'Publicité' }).click();
  await submit(tablet.page, "Refuser l'avis");
  await expect.poll(() => rows(other.page).count()).toBe(2);
  await submit(other.page, "Valider l'avis");
  await other.page.getByText('modéré par un collègue').waitFor();
  await menu(other.page, 'Avis refusés');
  // One is the refusal from above, the other was there before. The late approval has changed
  // nothing.
  await expect.poll(() => rows(other.page).count()).toBe(2);

  // The whole list is compared, so a second message would fail the test too. The sentence comes
  // from the reason that was chosen.
  await expect.poll(() => sentMessages(salon)).toEqual([expect.stringContaining('Il contient de la publicité.')]);
});

test('the figures of the month count rejected reviews when they are asked to', async () => {
  const { page } = tablet;
  await menu(page, 'Statistiques des avis');
  const total = async () => {
    const counts = await page.getByRole('table').first().getByRole('row').locator('> :nth-child(2)').allTextContents();
    // Texts that are no number, such as headings, count as 0. Reading the cells does not wait for
    // them, which is why the table's page is awaited before the first call.
    return counts.reduce((sum, count) => sum + (Number(count) || 0), 0);
  };
  await page.getByText('Par collaborateur').waitFor();
  const before = await total();
  await page.getByRole('checkbox', { name: 'Inclure les avis refusés' }).click();
  await expect.poll(total).toBeGreaterThan(before);
});

test('a new answer stays when more reviews are shown, and the visit only opens to be read', async () => {
  const { page } = tablet;
  await menu(page, 'Avis modérés');
  await rows(page).first().getByRole('button', { name: 'Modifier la réponse' }).click();
  await page.getByPlaceholder('Votre réponse ici').fill('Merci mille fois !');
  await submit(page, 'Modifier la réponse');
  await dialog(page).waitFor({ state: 'hidden' });
  const shown = await rows(page).count();
  await page.getByRole('button', { name: 'Voir plus' }).click();
  await expect.poll(() => rows(page).count()).toBeGreaterThan(shown);
  // The first row must still open the new answer after the list has grown.
  await rows(page).first().getByRole('button', { name: 'Voir la réponse' }).click();
  await dialog(page).getByText('Merci mille fois !').waitFor();
  await page.keyboard.press('Escape');

  await rows(page).first().getByRole('button', { name: 'Voir le rendez-vous' }).click();
  await page.getByText('Prestation', { exact: true }).first().waitFor();
  // Counting does not wait, so the visit has to be on the screen first, as the line above makes
  // sure.
  expect(await page.getByRole('button', { name: 'Valider' }).count()).toBe(0);
  await page.getByRole('button', { name: 'Retour' }).click();
});

test('the toolbar of the agenda keeps the bell and the way back to today in view', async () => {
  const { page } = other;
  await page.getByTestId('toolbar-btn-CALENDAR').click();
  for (const width of [1280, 1024]) {
    await page.setViewportSize({ width, height: 768 });
    for (const id of ['notifications', 'agenda-today']) {
      // A button that is not visible has no box, and the attempt is repeated until it has one.
      await expect.poll(async () => (await page.getByTestId(id).boundingBox())?.width).toBeGreaterThan(44);
      const box = await page.getByTestId(id).boundingBox();
      // The right edge may touch the border but not pass it: at a width of 1024, a box of 48 may
      // begin at 976. Rounding forgives fractions of a pixel.
      expect(Math.round((box?.x ?? 0) + (box?.width ?? 0))).toBeLessThanOrEqual(width);
    }
  }
});

test('without a connection, reviews say why they have to wait', async () => {
  const { page } = tablet;
  await menu(page, 'Avis à modérer');
  // Checked before the server stops, because the failed requests after that are written to the
  // console and would be collected as errors.
  expect([tablet.errors, other.errors]).toEqual([[], []]);
  await salon.stop();
  await expect
    .poll(async () => {
      // The page needs a moment to notice the loss. Each attempt opens whatever dialog comes,
      // looks once without waiting, and closes it again, so that the next click is not blocked.
      await rows(page).first().getByRole('button', { name: "Valider l'avis" }).click();
      const isTold = await page.getByRole('alertdialog').getByText('connecté à internet').isVisible();
      await page.keyboard.press('Escape');
      return isTold;
    })
    .toBe(true);
  await menu(page, 'Avis modérés');
  await page.getByText("Les avis n'ont pas pu être chargés.").waitFor();
});
