/*
 * Changes the settings of a salon on the owner's tablet and checks what reaches a second one at
 * the reception, which is not reloaded. The tests lean on each other: the second and third begin
 * on the settings page where the test before has left the owner, and the third expects the
 * reception to be still in the agenda. Saving counts as done when the warning about unsaved
 * changes goes away. The errors of both pages are collected throughout and looked at once, at the
 * very end.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { formatDate } from '../src/helpers/dates';
import { openSalon, type Salon, type Tablet } from './salon';
import { book, dayIn, openAtWork, openEntry, pickDay, showDay } from './steps';

let salon: Salon;
let owner: Tablet;
let reception: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  [owner, reception] = await Promise.all([openAtWork(salon), openAtWork(salon)]);
});
afterAll(async () => {
  await Promise.all([owner?.close(), reception?.close()]);
  await salon?.close();
});

async function openOfSalon({ page }: Tablet, entry: string) {
  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await openEntry(page, 'Paramètres Établissement', entry);
}

const saveSettings = (page: Page) => page.getByRole('button', { name: 'Sauvegarder' }).first().click();
const unsaved = (page: Page) => page.getByText('Attention, vous avez des modifications non sauvegardées');

/** Chooses a time in fields that stand in the order hour, minutes of the start, hour, minutes of the end. */
async function pickHour(page: Page, field: number, hour: string) {
  // Only the buttons for hours are counted, not those for minutes: 0 and 1 are the start and end
  // of the first range, 2 and 3 those of the second.
  await page
    .getByRole('button', { name: /^Heures/ })
    .nth(field)
    .click();
  await page.getByRole('radio', { name: hour, exact: true }).click();
}

test('new opening hours reach an agenda in which somebody is typing', async () => {
  const { page } = owner;
  await openOfSalon(owner, 'Gestion horaires et délais');

  // On Mondays nobody has a visit yet.
  const monday = dayIn(1, 0);
  await showDay(reception.page, monday);
  const day = reception.page.getByTestId('agenda-date');
  const shown = await day.innerText();
  // The form is left open and unsaved on purpose. The new hours arrive while it is there.
  await book(reception.page, { person: 'Yanis', hour: '10:00', title: 'À moitié saisi' });

  await page.getByRole('checkbox', { name: 'Lu' }).click();
  await pickHour(page, 0, '10');
  await pickHour(page, 1, '12');
  await page.getByText("Ajouter une plage d'ouverture").first().click();
  // 11 to 18 overlaps the first range of 10 to 12, so saving is refused until the start moves to
  // 14.
  await pickHour(page, 2, '11');
  await pickHour(page, 3, '18');
  await saveSettings(page);
  await page.getByText('Merci de saisir des plages horaires valides').waitFor();
  await pickHour(page, 2, '14');
  await saveSettings(page);
  await unsaved(page).waitFor({ state: 'hidden' });

  const title = reception.page.getByRole('group', { name: 'Titre' }).getByRole('textbox');
  // What was typed has survived the new hours, and so has the chosen day behind the form.
  expect(await title.inputValue()).toBe('À moitié saisi');
  await reception.page.getByRole('button', { name: 'Retour' }).click();
  expect(await day.innerText()).toBe(shown);
  await reception.page.getByTestId('agenda-period-type').click();
  // This view leaves out closed days, as the next test shows, so the date of the Monday appears
  // because the day is open now.
  await reception.page.getByText(formatDate(monday, 'dayMonth')).waitFor();
});

test('a day that an exception closes is closed in the agenda, and when its form is opened again', async () => {
  const { page } = owner;
  const tuesday = dayIn(5, 1);
  await page.getByRole('tab', { name: "Horaires exceptionnels de l'établissement" }).click();
  await page.getByText('Ajouter des horaires exceptionnels').click();
  await page.getByRole('button', { name: 'Date de début' }).click();
  await pickDay(page, dayIn(5, 0));
  await page.getByRole('button', { name: 'Date de fin' }).click();
  await pickDay(page, dayIn(5, 5));
  // The locator is looked up anew at each use, so it also finds the box when the form is opened
  // again below.
  const tuesdays = page.getByRole('checkbox', { name: 'Ma' });
  // Takes Tuesday out of the days from Monday to Saturday for which the exception is open.
  await tuesdays.click();
  await page.getByRole('button', { name: 'Valider' }).click();

  const exception = page.getByRole('group', { name: `Du ${formatDate(dayIn(5, 0), 'l')}` });
  await exception.getByText('Modifier').click();
  expect(await tuesdays.isChecked()).toBe(false);
  expect(await page.getByRole('checkbox', { name: 'Me' }).isChecked()).toBe(true);
  await page.getByRole('button', { name: 'Retour' }).click();

  await page.getByTestId('toolbar-btn-CALENDAR').click();
  await showDay(page, tuesday);
  await page.getByTestId('agenda-period-type').click();
  // The Friday of the same week is awaited first. Counting does not wait, and before the week is
  // drawn it would find no Tuesday either way.
  await page.getByText(formatDate(tuesday.plus({ days: 3 }), 'dayMonth')).waitFor();
  expect(await page.getByText(formatDate(tuesday, 'dayMonth')).count()).toBe(0);

  await openOfSalon(owner, 'Gestion horaires et délais');
  await page.getByRole('tab', { name: "Horaires exceptionnels de l'établissement" }).click();
  // The exception is taken back, which also leaves the owner on the page that the next test starts
  // from.
  await exception.getByText('Supprimer').click();
  await page.getByText('Êtes-vous sûr(e)').waitFor();
  // The question that was just opened has a button of the same name, and it comes last in the
  // page.
  await page.getByText('Supprimer', { exact: true }).last().click();
  await exception.waitFor({ state: 'hidden' });
});

test('the agenda may begin at midnight, and customers book at most five months ahead', async () => {
  const { page } = owner;
  await page.getByRole('tab', { name: "Horaires affichés dans l'agenda" }).click();
  await pickHour(page, 0, '00');
  await saveSettings(page);
  await unsaved(page).waitFor({ state: 'hidden' });
  // Midnight may lie outside the visible part of the grid, so it is enough that the row exists.
  await reception.page.getByTestId('agenda-grid').getByText('00:00').waitFor({ state: 'attached' });

  await page.getByRole('tab', { name: 'Délais RDV en ligne' }).click();
  const soonest = page.getByRole('textbox', { name: 'À partir de' });
  // Neither value is saved: 6 is one above the limit, and an empty field is no answer. The limit
  // itself, 5, is accepted below.
  for (const [months, refusal] of [
    ['6', "Il est possible d'ouvrir la prise de RDV jusqu'à 5 mois"],
    ['', 'Merci de saisir un délai'],
  ] as const) {
    await soonest.fill(months);
    await saveSettings(page);
    await page.getByText(refusal).waitFor();
  }
  await soonest.fill('5');
  await saveSettings(page);
  await unsaved(page).waitFor({ state: 'hidden' });
});

test('a description waits for moderation, whatever else is saved meanwhile', async () => {
  const { page } = owner;
  await openOfSalon(owner, 'Descriptif établissement');
  const text = page.getByRole('textbox', { name: 'Votre texte' });
  // This word is refused at once when saving and never gets as far as moderation.
  await text.fill('Notre pédicure');
  await saveSettings(page);
  await page.getByText('est réservé aux pédicures-podologues').waitFor();
  await text.fill('Un salon au calme');
  await saveSettings(page);
  const waits = page.getByText('Votre texte est en attente de modération');
  await waits.waitFor();

  // Another tablet saves a different setting while the text is waiting. The owner's page must go
  // on showing it as waiting.
  await openOfSalon(reception, "Gestion liste d'attente");
  await reception.page.getByRole('radio', { name: 'Désactivé' }).click();
  await reception.page.getByRole('button', { name: 'Enregistrer' }).click();
  await reception.page.getByText("Vous avez désactivé la liste d'attente.").waitFor();
  expect(await waits.isVisible()).toBe(true);

  // The decision comes from outside both tablets, and the open page has to follow without being
  // loaded again.
  await salon.control('description', 'accept');
  await waits.waitFor({ state: 'hidden' });
  expect(await text.inputValue()).toBe('Un salon au calme');

  await openOfSalon(owner, "Gestion liste d'attente");
  // The owner finds what the reception has saved.
  expect(await page.getByRole('radio', { name: 'Désactivé' }).isChecked()).toBe(true);
});

test('pictures are managed elsewhere, and the link says where', async () => {
  const { page } = owner;
  await openOfSalon(owner, 'Gestion des photos');
  // Listening starts before the click, since a window that opens earlier would be missed. It is
  // awaited only afterwards.
  const opened = page.waitForEvent('popup');
  await page.getByRole('link', { name: 'ici' }).click();
  await (await opened).getByRole('heading', { name: 'Photos du salon' }).waitFor();
  expect([...owner.errors, ...reception.errors]).toEqual([]);
});
