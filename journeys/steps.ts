import type { Page } from 'playwright-core';

/** The first salon of the demo professional. */
export const BUSINESS = 'Maison Solvène';

export async function signIn(page: Page, { email, password }: { email: string; password: string }): Promise<void> {
  await page.getByLabel('Adresse e-mail').fill(email);
  await page.getByLabel('Mot de passe', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'Se connecter' }).click();
}

export async function openBusiness(page: Page): Promise<void> {
  await page.getByRole('button', { name: BUSINESS }).click();
  await page.getByTestId('toolbar-btn-CALENDAR').waitFor();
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
    .getByText(/Marcellin - 06/)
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
