/*
 * Drives several tablets against one running salon to check what happens when they work on the
 * same customers at once. The salon is opened once for the whole run, so what one test saves,
 * creates or merges is still there for the next. Each test opens tablets of its own, asserts that
 * they gathered no errors and closes them. Where one tablet has to catch up with another, the
 * value is polled instead of read once.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, type Salon } from './salon';
import { openAtWork, openFile, searchCustomer } from './steps';

let salon: Salon;

beforeAll(async () => {
  salon = await openSalon();
});
// If the salon didn't open, the variable is still unset, and the optional call keeps a second
// error from covering the first.
afterAll(() => salon?.close());

const ban = (page: Page) => page.getByRole('checkbox', { name: 'Empêcher ce client de prendre RDV en ligne' });

/** Saves the open file, which closes. */
async function save(page: Page) {
  await page.getByRole('button', { name: 'Valider' }).click();
  // Without this wait the next step could still find the file that is about to close.
  await page.getByRole('tablist').waitFor({ state: 'detached' });
}

test('two tablets have the file of one customer open, and neither undoes what the other one saves', async () => {
  const tablets = [await openAtWork(salon), await openAtWork(salon)] as const;
  for (const { page } of tablets) {
    await openFile(page, 'marcellin');
  }
  const [{ page: reception }, { page: chair }] = tablets;

  await chair.getByText('Ajouter un commentaire').click();
  await chair.keyboard.type('Nuance 7/1, 20 minutes');
  await ban(chair).click();
  await save(chair);

  // The box follows the ban; the comment of the open file does not, and is not written either.
  await expect.poll(() => ban(reception).getAttribute('aria-checked')).toBe('true');
  // This file was opened before the other tablet saved. Saving it changes the address and must
  // leave the newer comment and ban as they are.
  await reception.getByPlaceholder('Adresse e-mail').fill('marcellin@boite.example');
  await save(reception);

  // Both open the file anew, so the checks see what was saved and not what a form still held.
  for (const { page } of tablets) {
    await openFile(page, 'marcellin');
    await page.getByText('Nuance 7/1, 20 minutes').waitFor();
    expect(await page.getByPlaceholder('Adresse e-mail').inputValue()).toBe('marcellin@boite.example');
    expect(await ban(page).getAttribute('aria-checked')).toBe('true');
  }
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
  await Promise.all(tablets.map((tablet) => tablet.close()));
});

test('who was looked for and not found is made once, with the number that was typed', async () => {
  const tablet = await openAtWork(salon);
  const { page } = tablet;
  await searchCustomer(page, 'Zora Lindqvist 06 12 34 56 78');
  await page.getByRole('button', { name: 'Créer' }).click();
  // Some tap twice out of habit.
  await page.getByRole('button', { name: 'Valider' }).dblclick();
  await searchCustomer(page, 'zora');
  await page.getByRole('option', { name: 'Zora Lindqvist - 06 12 34 56 78' }).waitFor();
  // If the second tap had made another customer, two options would stand here.
  expect(await page.getByRole('option').count()).toBe(1);
  expect(tablet.errors).toEqual([]);
  await tablet.close();
});

test('a customer who stands twice in the file becomes one, on both tablets', async () => {
  const tablets = [await openAtWork(salon), await openAtWork(salon), await openAtWork(salon)] as const;
  const [{ page: reception }, { page: chair }, { page: till }] = tablets;

  await searchCustomer(reception, '');
  await reception.getByRole('button', { name: 'Clients', exact: true }).last().click();
  // The pattern takes in the whole text, such as "40 clients"; parseInt then reads the digits and
  // stops at the space.
  const count = reception.getByText(/^\d+ clients$/);
  const former = Number.parseInt(await count.innerText(), 10);

  await reception.getByText('Fiches en double').click();
  const choices = reception.getByRole('radio');
  const name = await choices.first().innerText();
  await searchCustomer(chair, name);
  await expect.poll(() => chair.getByRole('option').count()).toBe(2);

  // Both files are open meanwhile, and somebody writes into each.
  await searchCustomer(till, name);
  const email = (page: Page) => page.getByPlaceholder('Adresse e-mail');
  // The first option here and the last one on the other tablet: with two options, each tablet has
  // a different one of the two files open.
  await chair.getByRole('option').first().click();
  await email(chair).fill('une@boite.example');
  await till.getByRole('option').last().click();
  await email(till).fill('autre@boite.example');

  await reception.getByRole('button', { name: 'Fusionner' }).first().click();
  // The merged pair leaves the list, so another name moves up to the first place. This needs a
  // further pair in the list.
  await expect.poll(() => choices.first().innerText()).not.toBe(name);
  // The merge must not touch what has been typed but not yet saved in either file.
  expect([await email(chair).inputValue(), await email(till).inputValue()]).toEqual([
    'une@boite.example',
    'autre@boite.example',
  ]);
  // One after the other, and the order matters: the address saved last, "autre@", is the one the
  // merged customer is expected to have.
  for (const page of [chair, till]) await save(page);
  await searchCustomer(chair, name);
  await expect.poll(() => chair.getByRole('option').count()).toBe(1);
  await chair.getByRole('option').click();
  await expect.poll(() => email(chair).inputValue()).toBe('autre@boite.example');

  await reception.getByText('Fichier clients').click();
  // Two files became one, so the total falls by exactly one, from 40 to 39 for example.
  await expect.poll(() => count.innerText()).toBe(`${former - 1} clients`);
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
  await Promise.all(tablets.map((tablet) => tablet.close()));
});
