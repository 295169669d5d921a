/*
 * Follows loyalty cards, gift vouchers and packages from their settings to the till, with the
 * owner's tablet changing and listing them while the reception's tablet sells and redeems. The
 * tests run in order on one salon and build on each other's state: the vouchers and packages, and
 * even the list that the owner's page was left on. What the pages show is compared with the
 * records that emitted and findSold read from the database. One test stops the server and replaces
 * the owner's page, and the last one puts access codes on the settings.
 */
import { DateTime } from 'luxon';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { formatDate } from '../src/helpers/dates';
import { inPairs } from '../src/helpers/texts';
import { openDatabase } from './database';
import { sentMessages } from './outbox';
import { openSalon, type Salon, type Tablet } from './salon';
import { addToSale, leave, openAtTill, openAtWork, openBusiness, openEntry, save } from './steps';

let salon: Salon;
/**
 * Starts as an empty list, so that the clean-up can go through it even when the set-up fails
 * before a tablet is open.
 */
let tablets: readonly Tablet[] = [];
let owner: Page;
let reception: Page;
let database: Awaited<ReturnType<typeof openDatabase>>;
let businessId: string;

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
  const opened = [await openAtWork(salon), await openAtWork(salon)] as const;
  tablets = opened;
  [owner, reception] = [opened[0].page, opened[1].page];
  // The database keeps its records under the business, so this id is needed before emitted can
  // read anything.
  businessId = await owner.evaluate(
    () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness ?? '',
  );
  await reception.getByTestId('toolbar-btn-POS').click();
});
afterAll(async () => {
  await Promise.all(tablets.map((tablet) => tablet.close()));
  await database?.close();
  await salon?.close();
});

/**
 * Takes the last match because the same label can occur more than once on the page. The helpers
 * for fields and for articles on sale both go through here.
 */
const inRow = (page: Page, label: string) => page.getByRole('group', { name: label, exact: true }).last();
const fill = (page: Page, label: string, text: string, place = 0) =>
  inRow(page, label).getByRole('textbox').nth(place).fill(text);
/**
 * A string has to be the whole name, which the code pad at the end relies on: '1' must not match a
 * longer name that contains it. A regular expression is used where the name carries an amount or
 * varies.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).last();
const definition = (page: Page, name: string) => page.getByRole('group', { name, exact: true });

/**
 * Opens the field by clicking the value it shows now, so it fails when the field does not stand at
 * the expected value. The last match is taken for the new value, as the same words may also stand
 * elsewhere on the page.
 */
async function pick(page: Page, label: string, from: string, to: string) {
  await inRow(page, label).getByText(from, { exact: true }).click();
  await page.getByText(to, { exact: true }).last().click();
}

async function chooseCustomer(page: Page, name: string) {
  await page.getByText('Chercher un client').click();
  // The keys go to whatever has the focus after the click, and the first suggestion is taken, so
  // the name must be distinctive enough to bring up the right customer first.
  await page.keyboard.type(name);
  await page.getByRole('option').first().click();
}

/** Rings something up, sold by Romane. */
async function ringUp(kind: string, item: string) {
  await addToSale(reception, kind, item);
  await inRow(reception, kind).getByText('Vendeur').click();
  await reception.getByText('Romane', { exact: true }).last().click();
}

/** Takes the money of the sale at hand by card. */
async function pay(amount: string) {
  await button(reception, new RegExp(`^encaisser *${amount}$`, 'i')).click();
  await payByCard(amount);
}

/**
 * Expects the payment step to be open already, which is what pay sees to first. A test whose
 * voucher was refused calls this directly, because it is still at that step.
 */
async function payByCard(amount: string) {
  await reception
    .getByRole('group', { name: 'Carte bancaire', exact: true })
    .getByRole('button', { name: amount.replace(' €', '\u00a0€') })
    .click();
  await button(reception, 'Sans ticket').click();
}

/**
 * The number is typed without its spaces but shown with them, so code has to be given as it is
 * displayed. This stops after confirming the voucher: the caller goes on with either the ticket or
 * the refusal.
 */
async function payWithVoucher(amount: string, code: string) {
  await button(reception, new RegExp(`^encaisser *${amount}$`, 'i')).click();
  await button(reception, 'Carte cadeau').click();
  await reception.getByPlaceholder('Numéro de la carte cadeau').fill(code.replaceAll(' ', ''));
  await reception.getByText(code, { exact: true }).last().click();
  await save(reception);
}

async function openSettings(page: Page, entry: string) {
  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await openEntry(page, 'Paramètres Caisse', entry);
}

async function showList(page: Page, name: string) {
  await openAtTill(page, 'Cartes cadeaux & cures', name);
  await page.getByRole('table').waitFor();
}

test('a new loyalty card gives points and its gift in the next sale of another tablet', async () => {
  await openSettings(owner, 'Gestion de la fidélité');
  await owner.getByText('Ajouter une carte de fidélité').click();
  await fill(owner, 'NOM DE LA CARTE', 'Carte soin');
  await owner.getByText('Activer automatiquement').click();
  await pick(owner, 'TYPE', 'Points par nombre de passages', 'Points par montant dépensé');
  await fill(owner, 'POINTS', '10');
  await fill(owner, 'GAINS', '5');
  await pick(owner, 'GAINS', 'une remise', 'un cadeau personnalisé');
  // The first attempt to save lacks the name of the gift and must leave the form open, with what
  // was filled in, for the second.
  await save(owner);
  await owner.getByText('Merci de donner un nom au cadeau personnalisé').waitFor();
  await owner.getByPlaceholder('Nom du gain').fill('Un soin offert');
  await save(owner);
  await definition(owner, 'Carte soin').waitFor();

  await chooseCustomer(reception, 'marcellin');
  await ringUp('Prestation', 'Shampoing, coupe et brushing');
  // The customer has no points yet and earns 5 with this very sale, which is enough for the gift
  // to be applied before the sale is paid. The gift takes nothing off the price: 52,00 € are still
  // due.
  await reception.getByText('0 (+ 5)').waitFor();
  await button(reception, 'Appliquer la fidélité').click();
  await reception
    .getByText(/Un soin offert/)
    .last()
    .click();
  await pay('52,00 €');
  await button(reception, /^Ouvrir avec/).click();
});

test('a voucher for services stands in the list of the other tablet, and pays no shampoo', async () => {
  await openSettings(owner, 'Gestion des cartes cadeaux');
  await owner.getByText('Ajouter une carte cadeau').click();
  await fill(owner, 'NOM DE LA CARTE', 'Bon 80 €');
  await fill(owner, 'VALEUR', '80');
  // A validity of 0 has to be refused; the form stays open and is saved with 6 instead.
  await fill(owner, 'VALIDITÉ', '0');
  await save(owner);
  await owner.getByText('Merci de renseigner une durée valide').waitFor();
  await fill(owner, 'VALIDITÉ', '6');
  await pick(owner, 'RESTRICTIONS', 'Aucune', 'Prestations');
  await save(owner);
  await definition(owner, 'Bon 80 €').waitFor();

  await ringUp('Carte cadeau', 'Bon 80 €');
  await pay('80,00 €');
  const told = await reception.getByText(/Le numéro de la carte cadeau est/).innerText();
  // Drops everything before the first digit and keeps the spaces inside the number, because the
  // rows of the list are searched for it in that form.
  const code = told.replace(/^\D+/, '');
  // One question about the ticket was already answered within pay; the sale of a voucher asks once
  // more.
  await button(reception, 'Sans ticket').click();
  // The owner's page stays on this list, and the test that extends a voucher starts from it
  // without opening it again.
  await showList(owner, 'Liste des cartes cadeaux émises');
  const sold = owner.getByRole('row').filter({ hasText: code });
  await expect.poll(() => sold.innerText()).toMatch(/80,00.€\s+Prestations/);

  await ringUp('Produit', 'Shampoing douceur');
  // The voucher holds 80,00 €, far more than the 16,90 € due, so the restriction to services is
  // the one reason left for refusing it.
  await payWithVoucher('16,90 €', code);
  await reception.getByText('Cette carte cadeau ne vaut que pour des prestations.').waitFor();
  await button(reception, 'Retour').click();
  await payByCard('16,90 €');
});

/**
 * Covers both kinds of records: the tests look for a voucher by its amount, in cents, and for a
 * package by its quantity. The end is a time in milliseconds.
 */
interface Sold {
  readonly id: number;
  readonly amount?: number;
  readonly quantity?: number;
  readonly expires: number;
  readonly customerName: string;
  readonly services: object;
}

/**
 * Reads the database anew at each call, so it can be polled until a change has arrived there.
 */
const emitted = (kind: 'gift_vouchers' | 'cures'): Promise<Record<string, Sold>> =>
  database.read(`business_emitted_${kind}/${businessId}`);

/**
 * Returns the first record that fits, together with its key, so that a test can read the same
 * record again after changing it. It throws when none fits, which points to the salon's data
 * rather than to a later step.
 */
async function findSold(kind: 'gift_vouchers' | 'cures', isWanted: (sold: Sold) => boolean): Promise<[string, Sold]> {
  const found = Object.entries(await emitted(kind)).find(([, sold]) => isWanted(sold));
  if (!found) throw new Error(`The salon has no such ${kind}.`);
  return found;
}

const hasEnded = ({ expires }: Sold) => expires < Date.now();

test('a voucher is extended while the other tablet pays with it: its money is spent once', async () => {
  const isUnused = (sold: Sold) => sold.amount === 5000 && !hasEnded(sold);
  const [key, { id, expires }] = await findSold('gift_vouchers', isUnused);
  const code = inPairs(id);
  const onTablet = (page: Page) => page.getByRole('row').filter({ hasText: code });
  // The voucher is ticked while it still holds 50,00 €, and the payment on the other tablet comes
  // afterwards. The extension is thus confirmed from a selection that is older than the balance.
  await onTablet(owner).getByRole('checkbox').click();

  await ringUp('Prestation', 'Brushing cheveux longs');
  await payWithVoucher('34,00 €', code);
  await button(reception, 'Sans ticket').click();
  await button(reception, 'Sans ticket').click();
  await showList(reception, 'Liste des cartes cadeaux émises');
  // 50,00 less 34,00 leaves 16,00. The owner's list must show this before the extension is sent,
  // so that the payment surely comes first.
  await onTablet(owner).getByText('16,00').waitFor();

  await owner.getByLabel(/^Prolonger/).fill('2');
  await owner.getByText('jours', { exact: true }).click();
  await owner.getByText('mois', { exact: true }).last().click();
  await button(owner, 'Valider').click();
  // Two months are expected to count as 60 days, not as calendar months: outside leap years, an
  // end on 1 January moves to 2 March instead of 1 March.
  const end = DateTime.fromMillis(expires, { zone: 'Europe/Paris' }).plus({ days: 60 });
  for (const page of [owner, reception]) {
    await expect
      .poll(() => onTablet(page).innerText())
      .toMatch(new RegExp(`16,00.*${formatDate(end, 'dashedDate')}`, 's'));
  }
  // The extension must change the end alone. Writing back the amount known when the voucher was
  // ticked would give 5000 again, and the 34,00 € could be spent twice.
  expect((await emitted('gift_vouchers'))[key]).toMatchObject({ amount: 1600 });
});

test('packages that were sold take over a new service only when they are asked to', async () => {
  const [key, { customerName }] = await findSold('cures', ({ quantity }) => quantity === 5);
  // Saving a changed package brings up the question whether those already sold should follow. The
  // answer is the name of the button to press.
  const addService = async (service: string, answer: string) => {
    await definition(owner, 'Forfait 5 brushings').getByText('Modifier').click();
    await inRow(owner, 'PRESTATIONS').getByText(service, { exact: true }).click();
    await save(owner);
    await owner.getByRole('heading', { name: 'Appliquer les changements' }).waitFor();
    await button(owner, answer).click();
  };
  const services = async () => Object.keys((await emitted('cures'))[key]?.services ?? {}).length;
  await openSettings(owner, 'Gestion des cures');
  await addService('Coupe femme', 'Annuler');
  await definition(owner, 'Forfait 5 brushings').waitFor();
  // The sold package still has its one service, although its definition was changed.
  expect(await services()).toBe(1);
  await addService('Brushing cheveux courts', 'Valider');
  // The count goes from 1 to 3, not to 2: the sold package takes over the definition as it now
  // stands, including the service that was held back the first time.
  await expect.poll(services).toBe(3);

  await openAtTill(reception, 'Encaissement', 'Nouveau ticket');
  await chooseCustomer(reception, customerName);
  await ringUp('Prestation', 'Brushing cheveux courts');
  await button(reception, /^encaisser *26,00 €$/i).click();
  await button(reception, 'Utiliser la cure').click();
  await button(reception, 'Sans ticket').click();
  // The package had 5 sessions, and this sale uses one.
  await reception.getByText('Séances restantes : 4').waitFor();
  await button(reception, 'OK').click();
});

test('lists: a voucher is found by its code, those of last month by their end, and both are handed on', async () => {
  const [, { id }] = await findSold('gift_vouchers', hasEnded);
  const code = inPairs(id);
  const rows = owner.getByRole('row');
  const ended = rows.filter({ hasText: code });

  await showList(owner, 'Liste des cartes cadeaux expirées');
  // One row is there even without a voucher, so a count of 1 is an empty list and 2 means a single
  // voucher. This counts on the expired voucher having ended in the period before the current one.
  await expect.poll(() => rows.count()).toBe(1);
  await button(owner, 'Période précédente').click();
  await expect.poll(() => rows.count()).toBe(2);
  await ended.getByText('Imprimer').click();
  await owner.getByTestId('ticket').getByText(new RegExp(code)).waitFor();
  await button(owner, 'Fermer').click();

  await showList(owner, 'Liste des cartes cadeaux émises');
  // Counted before the expired vouchers are shown; exactly one may join them.
  const shown = await rows.count();
  await owner.getByText('Afficher les cartes cadeaux périmées').click();
  await expect.poll(() => rows.count()).toBe(shown + 1);
  // The first five characters, a space among them, are enough for the search. It has to leave one
  // voucher, and the next check makes sure that it is the right one.
  await owner.getByPlaceholder('Rechercher par numéro ou nom').fill(code.slice(0, 5));
  await expect.poll(() => rows.count()).toBe(2);
  await ended.waitFor();

  const other = owner.getByRole('checkbox', { name: 'comptable@cabinet.example' });
  await owner.getByText('Exporter').click();
  await owner.getByPlaceholder('Ajouter une adresse email').fill('comptable@cabinet.example');
  await button(owner, 'Ajouter').click();
  await other.click();
  await save(owner);
  const sent = () => sentMessages(salon);
  await expect.poll(async () => (await sent()).length).toBe(1);
  // The line break straight after the address rules out a second recipient behind it on that line.
  expect((await sent())[0]).toContain(`To: ${salon.demo.email}\r\n`);
  await owner.getByText('Exporter').click();
  // The added address is offered again when the export is reopened, so it was kept.
  await other.waitFor();
  await button(owner, 'Retour').click();
});

test('services become gift cards on both tablets, and what was paid online is listed by month', async () => {
  // Goes up from the service's name to the element around it, so that the mark found there belongs
  // to this service and not to another one in the list.
  const isOnline = (page: Page, service: string) =>
    page.getByText(service, { exact: true }).locator('..').getByText('Achetable en ligne', { exact: true });
  const services = ['Coupe femme', 'Brushing cheveux courts'];
  // Both tablets have the settings open before anything changes, so the reception's page has to
  // take up the change without being opened again.
  for (const page of [owner, reception]) await openSettings(page, 'Gestion des cartes cadeaux');
  for (const service of services) await owner.getByText(service, { exact: true }).click();
  await owner.getByText('Activer', { exact: true }).click();
  await button(owner, 'Appliquer').click();
  for (const page of [owner, reception]) for (const service of services) await isOnline(page, service).waitFor();
  // A service that was not ticked must stay without the mark.
  expect(await isOnline(reception, 'Retouche de frange').count()).toBe(0);

  await showList(owner, 'Liste des transactions');
  await owner.getByText('Jour', { exact: true }).click();
  await owner.getByText('Année', { exact: true }).last().click();
  const rows = owner.getByRole('table').getByRole('row');
  // Comparing the whole list fixes the number of rows and their order as well; the first row may
  // hold anything.
  await expect
    .poll(() => rows.allInnerTexts())
    .toEqual([
      expect.anything(),
      expect.stringMatching(/Payé\s+50,00/),
      expect.stringMatching(/Remboursé\s+-100,00/),
      expect.stringMatching(/^\s*50,00.€\s*$/),
    ]);
  // Leaves the owner's page on the list with the expired vouchers shown. The next test ticks one
  // of them there after the server has stopped.
  await showList(owner, 'Liste des cartes cadeaux émises');
  await owner.getByText('Afficher les cartes cadeaux périmées').click();
});

test('without the server, a new card, a changed package and an extension wait until it is there again', async () => {
  const [tablet] = tablets;
  // The context is kept because the owner's page is left behind later on. A new page in the same
  // context shares its storage, where changes can outlast the page that made them.
  const context = tablet?.browser.contexts()[0];
  if (!context) throw new Error('No tablet is open.');
  // Read before the server stops, so that the old end is at hand for the comparison.
  const [key, { id, expires }] = await findSold('gift_vouchers', hasEnded);
  await salon.stop('SIGKILL');
  await owner
    .getByRole('row')
    .filter({ hasText: inPairs(id) })
    .getByRole('checkbox')
    .click();
  await button(owner, 'Valider').click();
  await openSettings(owner, 'Gestion de la fidélité');
  await owner.getByText('Ajouter une carte de fidélité').click();
  await fill(owner, 'NOM DE LA CARTE', 'Carte sans réseau');
  await save(owner);
  await definition(owner, 'Carte sans réseau').waitFor();
  await openSettings(owner, 'Gestion des cures');
  await definition(owner, 'Forfait 5 brushings').getByText('Modifier').click();
  await fill(owner, 'PRIX', '150');
  await save(owner);
  await definition(owner, 'Forfait 5 brushings').waitFor();
  await leave(owner);

  await salon.start();
  // From here on owner is another page, and the last test goes on with it.
  owner = await context.newPage();
  await owner.goto(salon.address);
  await openBusiness(owner);
  await openSettings(owner, 'Gestion de la fidélité');
  await definition(owner, 'Carte sans réseau').waitFor();
  // The extension was confirmed as the form offered it, which is expected to be one day, or
  // 86,400,000 ms. The old end is first cut to whole seconds: 1,700,000,000,123 becomes
  // 1,700,000,000,000, and the new end is 1,700,086,400,000.
  const extended = Math.floor(expires / 1000) * 1000 + 86_400_000;
  await expect.poll(async () => (await emitted('gift_vouchers'))[key]?.expires).toBe(extended);
  const stored = async (name: string): Promise<{ name: string; price?: number }[]> =>
    Object.values(await database.read(`business_${name}/${businessId}`));
  // Exactly one: the card that waited must not be created a second time when it is finally sent.
  expect((await stored('loyalty_programs')).filter(({ name }) => name === 'Carte sans réseau')).toHaveLength(1);
  // The price was typed as 150 and is stored in cents. The list has a single entry, so the change
  // went to the existing package and made no new one.
  await expect.poll(async () => (await stored('cures')).map(({ price }) => price)).toEqual([15_000]);
});

test('a code that opens the packages does not open a new one', async () => {
  // Both the list of packages and the form for a new one are restricted, but the staff code is
  // allowed into the list alone. From here on the packages ask for a code, which would stop a
  // later test that opens them.
  await database.update({
    [`business_access_codes/${businessId}`]: {
      posAdmin: '1234',
      adminSettings: { restrictedRoutes: ['cures', 'cures-new'] },
      children: { staff: { name: 'Sophie', accessCode: '4321', allowedPaths: ['cures'] } },
    },
  });
  const type = async (code: string) => {
    // Waits for the prompt before pressing the digits one by one, since the second code is wanted
    // only after the first has opened the list.
    await owner.getByText("Merci de saisir le code d'accès").last().waitFor();
    for (const digit of code) await button(owner, digit).click();
  };
  await openSettings(owner, 'Gestion des cures');
  await type('4321');
  await owner.getByText('Ajouter une cure').click();
  // The staff code was accepted a moment ago, yet the new package asks again, and the
  // administrator's code opens it.
  await type('1234');
  await owner.getByText('NOM DE LA CURE').waitFor();
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
});
