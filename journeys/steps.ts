import { DateTime } from 'luxon';
import type { Locator, Page } from 'playwright-core';
import { DOUBLE_TAP } from '../src/components/buttons/Confirmation';
import { formatDate } from '../src/helpers/dates';
import { openTablet, type Salon, type Tablet, type TabletOptions } from './salon';

/** The first salon of the demo professional. */
export const BUSINESS = 'Maison Solvène';

/** A day of this week or of one to come, counted from Monday. From the fifth week on, nobody has booked yet. */
export const dayIn = (weeks: number, days: number): DateTime =>
  DateTime.now().setZone('Europe/Paris').startOf('week').plus({ weeks, days });

/** Does a step until it succeeds, for a minute when each try takes two seconds. */
async function tryAgain(step: () => Promise<void>): Promise<void> {
  for (let tries = 1; ; tries++) {
    try {
      return await step();
    } catch (error) {
      if (tries === 30) throw error;
    }
  }
}

export async function signIn(page: Page, { email, password }: { email: string; password: string }): Promise<void> {
  await page.getByLabel('Adresse e-mail').fill(email);
  await page.getByLabel('Mot de passe', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'Se connecter' }).click();
}

export async function openBusiness(page: Page): Promise<void> {
  await page.getByRole('button', { name: BUSINESS }).click();
  await page.getByTestId('toolbar-btn-CALENDAR').waitFor();
}

/**
 * Chooses an entry of the menu at the left. Its section may be open already, or open by itself a moment later, with the
 * screen that is shown: each try looks anew.
 */
export async function openEntry(page: Page, section: string, name: string): Promise<void> {
  const menu = page.getByRole('navigation');
  const heading = menu.getByRole('button', { name: section, exact: true }).first();
  const entry = menu.getByText(name, { exact: true }).last();
  await tryAgain(async () => {
    if ((await heading.getAttribute('aria-expanded')) !== 'true') await heading.click();
    await entry.click({ timeout: 2000 });
  });
}

export async function openAtTill(page: Page, section: string, name: string): Promise<void> {
  await page.getByTestId('toolbar-btn-POS').click();
  await openEntry(page, section, name);
}

/** A tablet on which somebody is signed in and has opened the first salon. */
export async function openAtWork(
  { address, demo }: Pick<Salon, 'address' | 'demo'>,
  options?: TabletOptions,
): Promise<Tablet> {
  const tablet = await openTablet(address, options);
  await signIn(tablet.page, demo);
  await openBusiness(tablet.page);
  return tablet;
}

/** Leaves the search open, with what it found. */
export async function searchCustomer(page: Page, text: string): Promise<void> {
  // Where no banner covers the field.
  await page.getByText('Clients', { exact: true }).click({ position: { x: 4, y: 4 } });
  // With a customer on the phone, the letters follow the tap at once.
  await page.keyboard.type(text);
}

export async function findCustomer(page: Page): Promise<void> {
  await searchCustomer(page, 'marcellin');
  await page
    .getByText(/Marcellin - 07/)
    .first()
    .waitFor();
  await page.keyboard.press('Escape');
}

/** Opens the file of the first customer whom the search finds. */
export async function openFile(page: Page, text: string): Promise<void> {
  await searchCustomer(page, text);
  await page.getByRole('option').first().click();
  await page.getByRole('tablist').waitFor();
}

/** Shows a day in the agenda, today or later. */
export async function showDay(page: Page, date: DateTime) {
  await page.getByTestId('agenda-today').click();
  const field = page.getByTestId('agenda-date');
  await field.click();
  await field.and(page.getByRole('button', { expanded: true })).waitFor();
  await pickDay(page, date);
}

/** A tap on a day of the calendar that is open, this month or later. */
export async function pickDay(page: Page, date: DateTime) {
  // In the agenda, another calendar stands in the panel at the left.
  const day = page.getByRole('gridcell', { name: formatDate(date, 'llll', 'fr') }).last();
  const lastDay = page.getByRole('gridcell').last();
  await lastDay.waitFor();
  while (!(await day.isVisible())) {
    const shown = await lastDay.getAttribute('aria-label');
    await page.getByRole('button', { name: 'Mois suivant' }).last().click();
    // The next month is drawn a moment later: another tap before that would go past it.
    while ((await lastDay.getAttribute('aria-label')) === shown) await page.waitForTimeout(10);
  }
  await day.click();
}

/** What the agenda shows can be drawn anew at any time, and has no place in that moment. */
async function placeOf(shown: Locator) {
  for (;;) {
    await shown.waitFor();
    const place = await shown.boundingBox();
    if (place) return place;
  }
}

/** Where somebody's column and an hour meet in the agenda. */
export async function cellAt(page: Page, person: string, hour: string) {
  const grid = page.getByTestId('agenda-grid');
  // The days before and after stand at its sides.
  const column = await placeOf(grid.getByText(person, { exact: true }).nth(1));
  const row = await placeOf(grid.getByText(hour, { exact: true }));
  return { x: column.x + column.width / 2, y: row.y + row.height / 2 + 3 };
}

/** Holds a free cell of the agenda until the form of a new visit opens. */
export async function holdCell(page: Page, person: string, hour: string): Promise<void> {
  const { x, y } = await cellAt(page, person, hour);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.getByTestId('press-tooltip').waitFor();
  await page.mouse.up();
  await page.getByText('Chercher un client').waitFor();
}

/** Begins a visit without a service, which its title names. */
export async function book(page: Page, { person, hour, title }: { person: string; hour: string; title: string }) {
  await holdCell(page, person, hour);
  await page.getByText('Ajouter un titre').click();
  await page.getByRole('group', { name: 'Titre' }).getByRole('textbox').fill(title);
}

/** What the agenda's picture shows of a visit. */
export const visit = (page: Page, text: string) => page.frameLocator('iframe').getByText(text);

/** A tap on the block that shows the text. */
export async function openVisit(page: Page, text: string) {
  const block = await placeOf(visit(page, text).first());
  await page.mouse.click(block.x + 8, block.y + block.height / 2);
  await page.getByText('Supprimer', { exact: true }).last().waitFor();
}

/** The second press of what can't be taken back: one that follows at once counts as a double tap. */
export async function confirm(link: Locator): Promise<void> {
  await link.waitFor();
  await new Promise((resolve) => setTimeout(resolve, DOUBLE_TAP));
  await link.click();
}

/**
 * Presses buttons on several tablets in the same moment. Whoever is quicker may take the button away from the others: their
 * press comes too late, and is none.
 */
export async function pressTogether(...buttons: readonly Locator[]): Promise<void> {
  for (const button of buttons) await button.click({ trial: true });
  await Promise.all(
    buttons.map((button) => button.evaluateAll(([found]) => found instanceof HTMLElement && found.click())),
  );
}

/** Presses the button that ends a sale, and opens the register where this is asked first. */
export async function sell(page: Page, ending = 'Sans ticket'): Promise<void> {
  const button = page.getByRole('button', { name: ending, exact: true }).last();
  const register = page.getByRole('button', { name: /^Ouvrir avec/ });
  const answer = register.or(page.getByRole('alertdialog')).or(page.getByTestId('ticket')).first();
  await button.click();
  // Without a question the payment closes.
  while ((await button.isVisible()) && !(await answer.isVisible())) await page.waitForTimeout(20);
  if (await register.isVisible()) await register.click();
}

/** Closes the page, though not in the very moment in which something was done. */
export async function leave(page: Page): Promise<void> {
  // By the page's own clock: on a busy machine it gets less done than this one.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 300)));
  await page.close();
}

export const save = (page: Page): Promise<void> => page.getByRole('button', { name: 'Valider' }).click();

/**
 * A tap on an entry of a picker that is just opening. Something of the same name can stand below it, where no tap reaches
 * it, so each try looks anew.
 */
export const choose = (page: Page, item: string): Promise<void> =>
  tryAgain(() => page.getByText(item).last().click({ timeout: 2000 }));

/** Chooses something in a picker of the sale. */
export async function addToSale(page: Page, kind: string, item: string): Promise<void> {
  await page.getByRole('group', { name: 'Ajouter' }).getByRole('button', { name: kind, exact: true }).click();
  if (kind === 'Produit') await page.getByPlaceholder('Chercher un produit').fill(item);
  await choose(page, item);
}

/** Types an amount on the pad, which takes the keyboard from the form around it a moment after both are shown. */
export async function typeOnPad(page: Page, digits: string): Promise<void> {
  const form = page.getByRole('button', { name: /^(Retour|Zurück)$/ });
  await page.locator(':focus').filter({ hasText: '00', hasNot: form }).getByText('00', { exact: true }).waitFor();
  await page.keyboard.type(digits);
  await page.keyboard.press('Enter');
}

export async function typeCode(page: Page, code: string) {
  await page.getByText("Merci de saisir le code d'accès").first().waitFor();
  for (const digit of code) await page.getByRole('button', { name: digit, exact: true }).click();
}
