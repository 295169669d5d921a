import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, type Salon } from './salon';
import { dayIn, openAtWork, showDay } from './steps';

let salon: Salon;

beforeAll(async () => {
  salon = await openSalon();
});
afterAll(() => salon?.close());

/** The hours of the last person, above the agenda. */
const hoursOfLast = (page: Page) => page.getByTestId('attendance').last();

async function openHours(page: Page) {
  const button = page.getByText('Horaires de présence');
  if (!(await button.isVisible())) await page.getByTestId('burger-menu-btn').first().click();
  await button.click();
}

test('somebody works other hours on one day of every week', async () => {
  const tablet = await openAtWork(salon);
  const { page } = tablet;

  // The salon is open on Fridays.
  const friday = dayIn(1, 4);
  await showDay(page, friday);
  await openHours(page);
  await hoursOfLast(page).click();
  await page.getByText('Horaires personnalisés').click();
  for (const [field, hour] of ['10', '16'].entries()) {
    await page
      .getByRole('button', { name: /^Heures/ })
      .nth(field)
      .click();
    await page.getByRole('radio', { name: hour, exact: true }).click();
  }
  await page.getByRole('button', { name: 'Valider' }).click();
  await page.getByText('Tous les vendredis').click();

  for (const weeks of [0, 1]) {
    await showDay(page, friday.plus({ weeks }));
    await openHours(page);
    await hoursOfLast(page).getByText('10:00 - 16:00').waitFor();
    // The panel at the left can still be on its way out, with a button of the same name.
    await page.getByText('Fermer', { exact: true }).last().click();
  }
  expect(tablet.errors).toEqual([]);
  await tablet.close();
});
