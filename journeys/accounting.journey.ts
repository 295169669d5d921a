import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, type Salon, type Tablet } from './salon';
import { openAtWork } from './steps';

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

test('the owner looks at the cash of a month, and is sent its archive for the tax office', async () => {
  const { page, errors } = tablet;
  await page.getByTestId('toolbar-btn-POS').click();
  await page.getByText('Données comptables').click();
  await page.getByText('Suivi espèces').last().click();

  const main = page.getByRole('main');
  await main.getByText('Jour', { exact: true }).click();
  await page.getByText('Mois', { exact: true }).last().click();
  // The month before is over on any day of the year.
  await page.getByRole('button', { name: 'Période précédente' }).click();
  const now = new Date();
  const month = new Date(Date.UTC(now.getFullYear(), now.getMonth() - 1, 15)).toISOString().slice(0, 7);
  const ofMonth = new RegExp(`^\\d\\d/${month.slice(5)} \\d\\d:\\d\\d`);
  await expect.poll(() => main.getByRole('row').nth(1).innerText()).toMatch(ofMonth);

  await page.getByText('Exporter', { exact: true }).click();
  // An address that stands in the field counts without a tap on "add".
  await page.getByPlaceholder('Ajouter une adresse email').fill('compta@cabinet.example');
  await page.getByRole('radio', { name: 'Archive fiscale' }).click();
  await page.getByRole('button', { name: 'Valider' }).click();
  const outbox = join(salon.dataDir, 'outbox');
  const sent = async () => {
    const messages = await readdir(outbox).catch(() => []);
    return (await Promise.all(messages.map((name) => readFile(join(outbox, name), 'utf8')))).join('\n');
  };
  await expect.poll(sent, { timeout: 20_000 }).toContain(`filename*=utf-8''Archive%20fiscale%20${month}.zip`);
  expect(await sent()).toContain(`To: ${salon.demo.email}, compta@cabinet.example`);
  expect(errors).toEqual([]);
});
