/*
 * Checks in two real browser pages that a code made on one tablet is asked for on the other, and
 * that it stops working there once it is deleted. The owner's page manages the codes while the
 * reception's page tries to delete appointments, and both talk to the same salon. The steps build
 * on each other, from the first code to the last refusal.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, type Salon } from './salon';
import { confirm, openAtWork, openFile, typeCode } from './steps';

let salon: Salon;

beforeAll(async () => {
  salon = await openSalon();
});
// `salon` is still undefined if opening it failed, and that error should be the one reported.
afterAll(() => salon?.close());

/** Fills in the form of a code that may, or must be asked to, delete appointments. */
async function saveCode(page: Page, code: string, name?: string) {
  // Without a name the field is left alone, as for the first code, which then guards the list of
  // codes itself.
  await page.getByText("Ajouter un code d'accès").click();
  if (name) await page.getByRole('group', { name: 'Nom' }).getByRole('textbox').fill(name);
  await page.getByRole('group', { name: 'Code à 4 chiffres' }).getByRole('textbox').fill(code);
  await page.getByRole('checkbox', { name: 'Suppression de rdv' }).click();
  await page.getByRole('button', { name: 'Valider' }).click();
}

/**
 * Stops at the point where a code is asked for; the caller types it.
 */
async function askToDelete(page: Page) {
  await page.getByText('Supprimer', { exact: true }).first().click();
  await confirm(page.getByText('Confirmer la suppression'));
}

test('deleting an appointment asks for a code, until the owner takes that code away', async () => {
  const tablets = [await openAtWork(salon), await openAtWork(salon)] as const;
  const [{ page: owner }, { page: reception }] = tablets;

  await owner.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await owner.getByText('Accès', { exact: true }).click();
  await owner.getByText("Gestion des codes d'accès").click();
  await saveCode(owner, '1234');
  // The codes themselves are behind the first one from now on.
  await typeCode(owner, '1234');
  await saveCode(owner, '4321', 'Sophie');
  await owner.getByRole('group', { name: 'Sophie' }).waitFor();

  await openFile(reception, 'marcellin');
  const appointments = reception.getByText('Supprimer', { exact: true });
  // More than one is needed, because a second deletion is tried at the end.
  await expect.poll(() => appointments.count()).toBeGreaterThan(1);
  const before = await appointments.count();
  await askToDelete(reception);
  await typeCode(reception, '9999');
  await reception.getByText("Code d'accès invalide").waitFor();
  // The prompt is still open after the wrong code, so the right one goes straight in.
  await typeCode(reception, '4321');
  await expect.poll(() => appointments.count()).toBe(before - 1);

  const sophie = owner.getByRole('group', { name: 'Sophie' });
  await sophie.getByText('Supprimer').click();
  await confirm(sophie.getByText('Confirmer la suppression'));
  // Only when the row is gone from the owner's page is the same code tried at the reception.
  await sophie.waitFor({ state: 'detached' });
  await askToDelete(reception);
  await typeCode(reception, '4321');
  await reception.getByText("Code d'accès invalide").waitFor();
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
  await Promise.all(tablets.map((tablet) => tablet.close()));
});
