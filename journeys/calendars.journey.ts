/*
 * Drives two tablets of one salon through the agenda and its settings: a new person, the hours
 * shown on visits, and a cabin tied to a person. One tablet changes something and the other has to
 * show it. Salon and tablets are opened once and shared, so what a test saves is still there for
 * the next one. The last test also checks the errors that both tablets have gathered since they
 * were opened.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSalon, type Salon, type Tablet } from './salon';
import { choose, dayIn, holdCell, openAtWork, save, showDay } from './steps';

let salon: Salon;
let tablets: readonly Tablet[] = [];

beforeAll(async () => {
  salon = await openSalon();
  tablets = [await openAtWork(salon), await openAtWork(salon)];
});
afterAll(async () => {
  await Promise.all(tablets.map((tablet) => tablet.close()));
  await salon?.close();
});

/**
 * Throws when a tablet is missing, so that a failed start is named here and not by some later
 * click on undefined.
 */
const pages = () => {
  const [owner, reception] = tablets;
  if (!owner || !reception) throw new Error('The tablets did not start.');
  return { owner: owner.page, reception: reception.page };
};

async function openSetting(page: Page, name: string) {
  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await page.getByText(name, { exact: true }).first().click();
}

const friday = dayIn(6, 4);

/** How the visits in the agenda begin. */
const beginnings = (page: Page) => page.frameLocator('iframe').locator('.v span:first-of-type').allInnerTexts();
const HOURS = /^\d\d:\d\d/;

test('somebody new has a column on every tablet, and a feed for other calendar programs', async () => {
  const { owner, reception } = pages();
  await openSetting(owner, 'Gestion des agendas');
  await owner.getByText('Ajouter un agenda').first().click();
  await owner.getByRole('group', { name: 'Nom', exact: true }).getByRole('textbox').fill('Zoé');
  await save(owner);
  await reception.getByTestId('agenda-grid').getByText('Zoé', { exact: true }).first().waitFor();

  await owner.getByText('Synchroniser les partenaires').click();
  const link = owner.getByRole('group', { name: 'Camille' }).getByTestId('synchronize-link');
  // Its key comes from the server.
  await expect.poll(() => link.innerText()).toMatch(/^http/);
  const address = await link.innerText();
  const feed = await (await fetch(address)).text();
  expect(feed).toMatch(/^BEGIN:VCALENDAR/);
  expect(feed).toContain('BEGIN:VEVENT');
  // An address that ends in "a" gets "b", any other gets "a": it keeps its length and differs from
  // the real one in the last letter only.
  const wrongLetter = address.endsWith('a') ? 'b' : 'a';
  expect((await fetch(address.slice(0, -1) + wrongLetter)).ok).toBe(false);
});

test('what visits show changes for all tablets, once it is saved', async () => {
  const { owner, reception } = pages();
  await showDay(reception, friday);
  await holdCell(reception, 'Camille', '10:00');
  await reception.getByText('Ajouter un titre').click();
  await reception.getByRole('group', { name: 'Titre' }).getByRole('textbox').fill('Essai mariage');
  await save(reception);
  // There must be an hour on show before it is hidden, else the check at the end of this test
  // would prove nothing.
  await expect.poll(() => beginnings(reception)).toContainEqual(expect.stringMatching(HOURS));
  const day = await reception.getByTestId('agenda-date').innerText();
  const hideHours = async () => {
    await openSetting(owner, "Gestion de l'affichage des RDV");
    await owner.getByRole('group', { name: 'Horaires' }).getByText('Masqué').click();
    await expect.poll(() => owner.getByTestId('sample-block').innerText()).toMatch(/^Nom du client/);
  };
  // The first time nothing is saved, so the owner's own agenda has to go on showing hours.
  await hideHours();
  await owner.getByTestId('toolbar-btn-CALENDAR').click();
  await showDay(owner, friday);
  await expect.poll(() => beginnings(owner)).toContainEqual(expect.stringMatching(HOURS));

  // The second time the choice is saved. Reception touches nothing: its agenda must lose the hours
  // by itself and stay on the day noted above.
  await hideHours();
  await owner.getByText('Sauvegarder').click();
  await owner.getByText('Paramètres enregistrés').waitFor();
  await expect.poll(() => beginnings(reception)).not.toContainEqual(expect.stringMatching(HOURS));
  expect(await reception.getByTestId('agenda-date').innerText()).toBe(day);
});

test('treatments take the cabin to which their person is tied every week', async () => {
  const { owner, reception } = pages();
  await owner.getByTestId('toolbar-btn-CALENDAR').click();
  await showDay(owner, friday);
  await owner.getByRole('button', { name: 'Nouvelle affectation Inès' }).click();
  await owner.getByRole('group', { name: 'Cabines' }).getByRole('button').click();
  await choose(owner, 'Cabine Tilleul');
  await owner.keyboard.press('Escape');
  await owner.getByText('Répéter').click();
  await save(owner);
  await save(owner);

  // One week after the day that was filled in, so the cabin can only come from the repetition.
  await showDay(reception, friday.plus({ weeks: 1 }));
  await reception
    .getByText(/^CABINE TILLEUL/)
    .first()
    .waitFor();
  await holdCell(reception, 'Inès', '10:00');
  // Nobody picks a cabin here. Choosing the treatment has to bring the one to which Inès is tied.
  await reception.getByText('Choisir une prestation').click();
  await reception.getByText('Soin du visage éclat').first().click();
  await reception.getByText('Cabine Tilleul').last().waitFor();
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
});
