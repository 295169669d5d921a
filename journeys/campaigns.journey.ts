/*
 * Takes SMS campaigns from the estimate of their price to the file that goes out, with one tablet,
 * a database connection and the salon's control commands, which stand for the operator and the SMS
 * service. The tests build on each other and need their order: the third looks for the campaign
 * that the first has sent, and the last counts its file again after the server was killed.
 */
import { DateTime } from 'luxon';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { validateSendAt } from '../src/campaigns/sending';
import { openDatabase } from './database';
import { sentMessages } from './outbox';
import { openSalon, type Salon, type Tablet } from './salon';
import { openAtWork, pickDay } from './steps';

let salon: Salon;
let tablet: Tablet;
let database: Awaited<ReturnType<typeof openDatabase>>;

beforeAll(async () => {
  salon = await openSalon();
  tablet = await openAtWork(salon);

  database = await openDatabase(salon);
  await tablet.page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await tablet.page.getByText('SMS & Emails').click();
});
// The question marks matter when the start fails halfway: what was not opened yet is undefined
// then, whatever its type says.
afterAll(async () => {
  await database?.close();
  await tablet?.close();
  await salon?.close();
});

const zone = 'Europe/Paris';
const button = (name: string | RegExp) => tablet.page.getByRole('button', { name, exact: true });
const shows = (text: string | RegExp) => tablet.page.getByText(text).first().waitFor();
const goOn = () => button('Suivant').click();

const businessId = () =>
  tablet.page.evaluate(() => String(Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness));

/** Noon of the next day on which campaigns may go out at all office hours, and of a Sunday. */
function days() {
  // The noons run from 2 to 15 days ahead. Fourteen days in a row hold each weekday twice, so a
  // Sunday is among them on whatever day the test runs. In luxon Monday is 1 and Sunday 7, so
  // "below 6" leaves Monday to Friday, from which the application's own rule picks the first day
  // it has no objection to.
  const askedAt = DateTime.now().setZone(zone);
  const noons = Array.from({ length: 14 }, (_, days) => askedAt.startOf('day').plus({ days: days + 2, hours: 12 }));
  const allowed = noons.find((noon) => noon.weekday < 6 && validateSendAt(noon, { askedAt }).length === 0);
  const sunday = noons.find(({ weekday }) => weekday === 7);
  if (!allowed || !sunday) throw new Error('No day was found');
  return { allowed, sunday };
}

/**
 * The button is known only by the date it shows: a word, a number, a word and a year. Letters may
 * follow the number, as in "1er". The grid has to be there before a day can be picked in it.
 */
async function pickSendingDay(day: DateTime) {
  await tablet.page.getByRole('button', { name: /^\p{L}+ \d+\p{L}* \p{L}+ \d{4}$/u }).click();
  await tablet.page.getByRole('gridcell').first().waitFor();
  await pickDay(tablet.page, day);
}

/** Finds a campaign among those that wait for the operator. */
async function waitingId(text: string): Promise<string> {
  const lines = (await salon.control('campaign')).split('\n');
  // The id is the first word of the line above the one with the text. If the text is not found,
  // findIndex gives -1, the index becomes -2, and the result is an empty string.
  return lines[lines.findIndex((line) => line.includes(text)) - 1]?.split(' ')[0] ?? '';
}

/** What went out with a text. */
async function filesWith(text: string): Promise<string[]> {
  const files = await sentMessages(salon, '-campaign-');
  return files.filter((file) => file.includes(text));
}

/**
 * Written without the accent, as the message goes out: the test types "Fête" and finds "Fete" in
 * the table, in the operator's list and in the file.
 */
const text = 'Fete chez Solvene';

test('a campaign reaches those for whom its price was asked, in one file and once', async () => {
  const { page } = tablet;
  // A locator is looked up anew at each use, so it can be made before the campaign exists.
  const row = page.getByRole('row').filter({ hasText: text });
  await page.getByTestId('menu-sms-newCampaign').click();
  await button('Créer une campagne').click();
  await page.getByText('Ponctuelle', { exact: true }).click();
  await button('Tous les clients').click();
  await page.getByText('Tous les clients qui ont pris au moins une fois').click();
  await page.getByText('Toutes les prestations').click();
  await page.getByText('Couleur', { exact: true }).click();
  await page.getByRole('checkbox', { name: 'Balayage, patine et brushing' }).click();
  await button('Estimer le prix de la campagne').click();
  await shows(/Prix estimé pour un total de \d+ SMS/);

  await button('Tout type de client').click();
  await page.getByText('Femme', { exact: true }).click();
  // While the service refuses, the estimate must end in a message. The same button has to work
  // again as soon as the service does.
  await salon.control('sms', 'refuse');
  await button('Estimer le prix de la campagne').click();
  await shows("Le prix n'a pas pu être calculé");
  await salon.control('sms', 'ok');
  await button('Estimer le prix de la campagne').click();
  const price = page.getByText(/Prix estimé/);
  // The number of messages promised with the price. The cost, the operator's answer, the status,
  // the file and the recorded usage are all measured against it below.
  const [, hits = ''] = /de (\d+) SMS/.exec((await price.textContent()) ?? '') ?? [];

  // A colleague changes the catalogue.
  const id = await businessId();
  const services = `businesses/${id}/services`;
  const [setId] = Object.keys(await database.read(services));
  await database.update({ [`${services}/${setId}/name`]: 'Nouvelle saison' });
  // Waits until the colleague's change has reached this page. Only then does it mean something
  // that the price is still there.
  await shows('Nouvelle saison');
  expect(await price.textContent()).toContain(`${hits} SMS`);
  await goOn();

  const message = page.getByPlaceholder('Texte du message');
  // The preview turns "ê" into "e", but the bracket keeps the button for the next step disabled.
  await message.fill('Fête [');
  expect(await page.getByTestId('sms-preview').textContent()).toContain('Fete [');
  expect(await button('Suivant').isDisabled()).toBe(true);
  // One letter more than the 160 that fit into a single SMS. The multiplication comes before the
  // division so that it stays in whole numbers: 25 messages give 400 / 100, which is written as 4.
  await message.fill('a'.repeat(161));
  await goOn();
  await shows(`total de ${((Number(hits) * 16) / 100).toString()} € HT`);
  await button('Annuler').click();
  await message.fill('Fête chez Solvene');
  await goOn();

  const sender = page.getByPlaceholder('Expéditeur');
  await sender.fill('Salon Solvène');
  await shows('Les espaces ne sont pas autorisés');
  await sender.fill('Solvene');
  const { allowed, sunday } = days();
  // The Sunday comes first and must be turned down with a message, then the allowed day takes its
  // place.
  await pickSendingDay(sunday);
  await shows('Les campagnes peuvent être envoyées entre 8h et 20h');
  await pickSendingDay(allowed);
  await goOn();
  await button('Envoyer la demande de campagne').click();
  await row.getByText('Validation en cours').waitFor();

  expect(await salon.control('campaign', await waitingId(text), 'send')).toContain(`${hits} SMS`);
  await page.getByRole('tab', { name: 'Campagnes automatisées' }).click();
  await page.getByRole('tab', { name: 'Campagnes ponctuelles' }).click();
  await row.getByText(`Envoyée : ${hits} SMS`).waitFor();

  // A second file with this text would mean that the campaign went out twice, so the rest of the
  // list has to be empty.
  const [file = '', ...others] = await filesWith(text);
  expect(others).toEqual([]);
  expect(file).toContain(`${text}\nSTOP SMS AU 00000`);
  // The table of numbers is the first base64 part of the message and starts after the empty line
  // that ends its headers.
  const table = Buffer.from(file.split('base64\r\n\r\n')[1] ?? '', 'base64').toString();
  const numbers = table.match(/\+\d+/g) ?? [];
  // Two counts are compared: with 12 messages promised, 12 numbers must be listed and 12 of them
  // must differ, so nobody is left out and nobody is written to twice.
  expect([numbers.length, new Set(numbers).size]).toEqual([Number(hits), Number(hits)]);
  const customers: { phone: string; skipMarketingSMS?: boolean }[] = Object.values(
    await database.read(`business_customers/${id}`),
  );
  // Customers who want no advertising must not be in the table, although they may have bought the
  // service.
  const refusing = customers.filter(({ skipMarketingSMS }) => skipMarketingSMS).map(({ phone }) => phone);
  expect(numbers.filter((number) => refusing.includes(number))).toEqual([]);

  // The usage is filed under the day in Paris, which around midnight can differ from the day of
  // the machine that runs the test.
  const today = DateTime.now().setZone(zone).toISODate();
  expect(await database.read(`sms_usage/businesses/${id}/${today}/campaigns`)).toBe(Number(hits));
});

test('a standing campaign is suspended, taken up again and ended for good', async () => {
  const { page } = tablet;
  const wish = 'Solvene vous souhaite un bel anniversaire';
  const row = page.getByRole('row').filter({ hasText: wish });
  await page.getByTestId('menu-sms-newCampaign').click();
  await button('Créer une campagne').click();
  await page.getByText('Anniversaire', { exact: true }).click();
  await button('Estimer le prix de la campagne').click();
  await shows('Prix estimé de ce type de campagne pour les 30 derniers jours');
  await goOn();
  await page.getByPlaceholder('Texte du message').fill(wish);
  await goOn();
  await page.getByPlaceholder('Expéditeur').fill('Solvene');
  await pickSendingDay(days().allowed);
  await goOn();
  await button('Envoyer la demande de campagne').click();
  await row.getByText('Validation en cours').waitFor();

  const campaignId = await waitingId(wish);
  await salon.control('campaign', campaignId, 'accept');
  await page.getByRole('tab', { name: 'Campagnes ponctuelles' }).click();
  await page.getByRole('tab', { name: 'Campagnes automatisées' }).click();
  await row.getByText('Planifiée').waitFor();
  // Each status has to be on show before the next button is pressed, since the choices under
  // "Gérer" depend on it.
  for (const [press, status] of [
    ['Suspendre', 'Suspendue'],
    ['Reprendre', 'Planifiée'],
  ] as const) {
    await row.getByText('Gérer').click();
    await button(press).click();
    await row.getByText(status).waitFor();
  }
  await row.getByText('Gérer').click();
  await button('Arrêter').click();
  await button('Valider').click();
  await row.getByText('Arrêtée').waitFor();

  // Ended for good means that the database itself refuses to plan the campaign again, over the
  // same connection that could rename a service in the first test.
  const status = `business_sms_campaigns_automated/${await businessId()}/${campaignId}/status`;
  await expect(database.update({ [status]: 'scheduled' })).rejects.toThrow(/permission/i);
  expect(tablet.errors).toEqual([]);
});

test('a tablet that has lost its network says so, and shows the campaigns once it is back', async () => {
  const context = tablet.page.context();
  await context.setOffline(true);
  // Goes to another screen first, so that the campaigns have to be opened anew, now without a
  // network.
  await tablet.page.getByTestId('menu-sms-usage').click();
  await tablet.page.getByTestId('menu-sms-newCampaign').click();
  await tablet.page.getByText("Les campagnes n'ont pas pu être chargées").waitFor();
  await context.setOffline(false);
  // Nothing is pressed after the network is back: the list has to come by itself.
  await tablet.page.getByRole('row').filter({ hasText: text }).waitFor();
});

test('what was sent is not sent again after the server was stopped', async () => {
  // SIGKILL cannot be caught, so the server gets no chance to write down what it has done before
  // it ends.
  await salon.stop('SIGKILL');
  await salon.start();
  // Gives a server that would send again the time to do so. Counting at once could miss a second
  // file.
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(await filesWith(text)).toHaveLength(1);
});
