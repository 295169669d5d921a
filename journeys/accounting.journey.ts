/*
 * Reads the accounting screens in a real browser and compares the amounts they show, turned into
 * cents, with each other and with sales made on the way. One salon and one tablet serve the whole
 * run, so sales, chosen periods and switches carry over from test to test; `openAccounts`
 * therefore sets the period anew. Tests that cut lines or fake answers open a tablet of their own.
 * The last one puts the accounts behind access codes, so a test placed after it would meet a
 * prompt.
 */
import { DateTime } from 'luxon';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { formatDate } from '../src/helpers/dates';
import { browserName } from './browsers';
import { openDatabase } from './database';
import { openLine } from './line';
import { sentMessages } from './outbox';
import { openSalon, type Salon, type Tablet } from './salon';
import { addToSale, choose, openAtTill, openAtWork, typeCode } from './steps';

let salon: Salon;
let tablet: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  tablet = await openAtWork(salon);
});
// Either may be undefined if `beforeAll` failed halfway. The page is closed before the server it
// talks to.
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
  // Reckoned in Paris time, since the machine that runs this may already be in another month. In
  // January it gives December of the year before.
  const month = formatDate(DateTime.now().setZone('Europe/Paris').minus({ months: 1 }), 'isoMonth');
  // From "2025-03" only "03" is kept, so a row has to begin like "14/03 09:30".
  const ofMonth = new RegExp(`^\\d\\d/${month.slice(5)} \\d\\d:\\d\\d`);
  // Row 0 is the header. Polling bridges the time in which the rows of the current month are still
  // drawn.
  await expect.poll(() => main.getByRole('row').nth(1).innerText()).toMatch(ofMonth);

  await page.getByText('Exporter', { exact: true }).click();
  // An address that stands in the field counts without a tap on "add".
  await page.getByPlaceholder('Ajouter une adresse email').fill('compta@cabinet.example');
  await page.getByRole('radio', { name: 'Archive fiscale' }).click();
  await page.getByRole('button', { name: 'Valider' }).click();
  // Fetched anew at each call, because the mail arrives some time after the tap.
  const sent = async () => (await sentMessages(salon)).join('\n');
  await expect.poll(sent).toContain(`filename*=utf-8''Archive%20fiscale%20${month}.zip`);
  expect(await sent()).toContain(`To: ${salon.demo.email}, compta@cabinet.example`);
  expect(errors).toEqual([]);
});

/** The amounts that are written in a text, in cents. */
const amountsIn = (text: string): number[] =>
  [...text.matchAll(/(-?[\d\s]+)(?:,(\d\d))?\s€/g)].map(([, euros = '', cents = '00']) =>
    Number(`${euros.replaceAll(/\s/g, '')}${cents}`),
  );

const mainOf = (page: Page) => page.getByRole('main');
const openTab = (page: Page, name: string) => mainOf(page).getByRole('tab', { name, exact: true }).click();
/**
 * The first amount in the card of that label: "1 234,50 €" becomes 123450. While no amount is
 * drawn it is undefined, which is why callers poll. With a comparison switched on, a second amount
 * follows and is ignored here.
 */
const revenueOf = async (page: Page) =>
  amountsIn(await mainOf(page).getByText("Chiffre d'affaires TTC").locator('..').innerText())[0];

/** Shows the current day, or another period that holds now. */
async function openAccounts(page: Page, type = 'Jour') {
  await openAtTill(page, 'Données comptables', 'Indicateurs clés');
  await chooseType(page, type);
  // Comes after the type, so that an earlier period left by another test gives way to the one that
  // holds now.
  await mainOf(page).getByText("Aujourd'hui", { exact: true }).click();
}

async function chooseType(page: Page, type: string) {
  const field = mainOf(page).getByText(/^(Jour|Semaine|Mois|Année|Personnaliser)$/);
  // The wanted type is already set, and a tap would only open the list over the page.
  if ((await field.innerText()) === type) return;
  await field.click();
  // `.last()` takes the entry in the list that has just opened, not the same word elsewhere on the
  // page.
  await page.getByText(type, { exact: true }).last().click();
}

/** Rows are drawn as soon as they come into view. */
const showEnd = (page: Page) =>
  mainOf(page)
    .getByRole('tabpanel')
    .evaluate((panel) => {
      // The row with the total is the lowest, so it may not exist before this.
      panel.scrollTop = panel.scrollHeight;
    });

/** The amounts of the row that adds a table up. */
async function totals(page: Page) {
  const sum = mainOf(page)
    .getByRole('row')
    .filter({ has: page.getByRole('cell', { name: 'Total', exact: true }) })
    .first();
  // There has to be a table before there is an end to scroll to. `sum` is only a description until
  // then and is looked up when it is awaited.
  await mainOf(page).getByRole('table').first().waitFor();
  await showEnd(page);
  await sum.waitFor();
  // The cell "Total" holds no amount and gives undefined, so the figures start at index 1:
  // "Total", "120,00 €", "24,00 €" becomes undefined, 12000, 2400.
  return (await sum.getByRole('cell').allInnerTexts()).map((text) => amountsIn(text)[0]);
}

test('every account of a week tells the same revenue, and who sold what', async () => {
  const { page, errors } = tablet;
  await openAccounts(page, 'Semaine');
  await page.getByRole('button', { name: 'Période précédente' }).click();
  // A past week is used because its figures don't move while the tabs are compared.
  await expect.poll(() => revenueOf(page)).toBeGreaterThan(0);
  const revenue = await revenueOf(page);

  await openTab(page, "Chiffre d'affaires");
  expect((await totals(page)).at(-1)).toBe(revenue);
  await openTab(page, 'Collaborateurs');
  // The first figure is everything that was sold, the fourth what belongs neither to the services
  // nor to the products. It falls back to 0 when its cell shows no amount.
  const [, sold, , , others = 0] = await totals(page);
  expect(sold).toBe(revenue);
  await openTab(page, 'Prestations');
  const [, services = 0] = await totals(page);
  await openTab(page, 'Produits');
  const [, products = 0] = await totals(page);
  // The three parts come from three different tabs and have to make up the same revenue to the
  // cent.
  expect(services + products + others).toBe(revenue);

  const row = mainOf(page).getByRole('row').filter({ hasText: 'Shampoing douceur' });
  // The first amount in the product's row, which the table of its sellers must reach again.
  const [shampoo] = amountsIn(await row.innerText());
  await mainOf(page).getByText('Voir le détail par produit').click();
  await choose(page, 'Shampoing douceur');
  await mainOf(page).getByRole('table').nth(1).waitFor();
  await showEnd(page);
  const sellers = mainOf(page).getByRole('table').last().getByRole('row');
  // A header, at least one seller and the total make three rows.
  await expect.poll(() => sellers.count()).toBeGreaterThan(2);
  const amounts = (await sellers.allInnerTexts()).slice(1).map((text) => amountsIn(text)[0] ?? 0);
  expect(amounts.at(-1)).toBe(shampoo);
  // Without the header and the last row only the sellers remain, and together they must give that
  // total.
  expect(amounts.slice(0, -1).reduce((sum, amount) => sum + amount, 0)).toBe(shampoo);
  // Whoever follows one product through the weeks chooses it once.
  await page.getByRole('button', { name: 'Période suivante' }).click();
  await mainOf(page).getByRole('table').nth(1).waitFor();
  expect(errors).toEqual([]);
});

test('a sale on another tablet is counted at once; taken back, the day of the sale stays as it was', async () => {
  const { page, errors } = tablet;
  // The sale is made here while the shared tablet only watches, so the new figure must reach it
  // without a reload.
  const till = await openAtWork(salon);
  await openAccounts(page);
  const before = (await revenueOf(page)) ?? 0;
  // Whatever is drawn meanwhile, the figure must never be gone.
  const isSeen = await page.evaluateHandle(() => {
    // The handle keeps this object alive in the page, so the frames can go on writing to it until
    // it is read.
    const seen = { always: true };
    const look = () => {
      // `&&=` can only turn the value to false: one frame without the figure is remembered for
      // good, even if a poll would have missed it.
      seen.always &&= document.body.textContent.includes("Chiffre d'affaires TTC");
      requestAnimationFrame(look);
    };
    look();
    return seen;
  });

  await till.page.getByTestId('toolbar-btn-POS').click();
  await addToSale(till.page, 'Prestation', 'Coupe femme');
  await till.page.getByText('Vendeur').click();
  await till.page.getByText('Romane', { exact: true }).last().click();
  await till.page.getByRole('button', { name: /^encaisser/i }).click();
  await till.page
    .getByRole('button', { name: /^29,00/ })
    .first()
    .click();
  await till.page.getByRole('button', { name: 'Sans ticket' }).click();
  await till.page.getByRole('button', { name: /^Ouvrir avec/ }).click();
  // The service costs 29,00 €, which is 2900 cents on top of what was there.
  await expect.poll(() => revenueOf(page)).toBe(before + 2900);
  expect(await isSeen.evaluate(({ always }) => always)).toBe(true);

  await till.page.getByText('Transactions').click();
  await till.page.getByText('Tickets', { exact: true }).click();
  await till.page.getByRole('button', { name: 'Jour précédent' }).click();
  const sold = till.page.getByRole('main').getByRole('row').filter({ hasText: 'Payé' }).first();
  await sold.waitFor();
  // Steps back day by day until one has revenue. A day that was closed shows 0, which is falsy, so
  // `||` goes on to the day before it.
  const revenueOfLastOpenDay = async (): Promise<number> => {
    await page.getByRole('button', { name: 'Jour précédent' }).click();
    await expect.poll(() => revenueOf(page)).toBeDefined();
    return (await revenueOf(page)) || revenueOfLastOpenDay();
  };
  const dayBefore = await revenueOfLastOpenDay();
  // The last amount in the row is taken as the one that will be paid back.
  const amount = amountsIn(await sold.innerText()).at(-1) ?? 0;
  await sold.click();
  await till.page.getByRole('button', { name: 'Annuler le ticket' }).last().click();
  await till.page.getByText("Retour d'articles").click();
  await till.page.getByRole('button', { name: 'Rembourser', exact: true }).last().click();
  // `revenueOfLastOpenDay` has left the page on a past day, and the refund has to be looked for
  // today.
  await mainOf(page).getByText("Aujourd'hui", { exact: true }).click();
  // The refund lowers today's revenue, which may fall below zero: with nothing before and 45,00 €
  // given back it is -1600.
  await expect.poll(() => revenueOf(page)).toBe(before + 2900 - amount);
  // Starts from today again and so arrives at the same day as before the refund.
  expect(await revenueOfLastOpenDay()).toBe(dayBefore);
  await till.close();
  expect([...errors, ...till.errors]).toEqual([]);
});

test("last year's figures stand below this year's, and move with them", async () => {
  const { page, errors } = tablet;
  await openAccounts(page, 'Semaine');
  const main = mainOf(page);
  await main.getByText('Comparer à', { exact: true }).click();
  // Two amounts in the card mean that last year's stands beside this year's; the change is written
  // like "+4.2%".
  const shown = async () => {
    const card = await main.getByText("Chiffre d'affaires TTC").locator('..').innerText();
    return { amounts: amountsIn(card), change: /[+-][\d.]+%/.test(card) };
  };
  // Around New Year a week of last year can end in this one.
  const shownYear = DateTime.now().setZone('Europe/Paris').endOf('week').year;
  // Both periods are written as two days and a year, and the lookahead skips the one that ends in
  // the shown year.
  const compared = main.getByText(new RegExp(`^\\d\\d .* - .* (?!${shownYear})\\d{4}$`)).last();
  const before = await compared.innerText();
  // The first week of a year and one before it can be compared with the same one.
  for (let steps = 0; steps < 2; steps += 1) await page.getByRole('button', { name: 'Période précédente' }).click();
  // The text has to change first, otherwise the check below could pass on the old figures.
  await expect.poll(() => compared.innerText()).not.toBe(before);
  await expect.poll(shown).toEqual({ amounts: [expect.any(Number), expect.any(Number)], change: true });
  await main.getByText('Comparaison - Évolution du CA').waitFor();
  // The same tap switches the comparison off again; the tablet is shared, and later tests expect a
  // single amount.
  await main.getByText('Comparer à', { exact: true }).click();
  await expect.poll(async () => (await shown()).amounts).toHaveLength(1);
  expect(errors).toEqual([]);
});

test('days of any length are compared with others, and each year gives an answer of its own', async () => {
  const { page, errors } = tablet;
  await openAccounts(page, 'Personnaliser');
  const main = mainOf(page);
  await main.getByText('Comparer à', { exact: true }).click();
  const now = DateTime.now().setZone('Europe/Paris').startOf('day');
  // Only the second day carries the year, as the page writes it.
  const written = (from: DateTime, to: DateTime) =>
    `${formatDate(from, 'dayShortMonth', 'fr')} - ${formatDate(to, 'dayShortMonthYear', 'fr')}`;
  // "Today" chooses today, and the days a week earlier stand beside it.
  await main.getByText(written(now, now)).waitFor();
  const weekBefore = now.minus({ weeks: 1 });
  await main.getByText(written(weekBefore, weekBefore)).waitFor();

  // Three months are drawn as the sums of four.
  await main.getByText(written(now, now)).click();
  // The 15th exists in every month, so adding three months hits the same day. In May this runs
  // from 15 February to 15 May and touches four months.
  const first = now.minus({ months: 3 }).set({ day: 15 });
  const dayOf = (date: DateTime) => page.getByRole('gridcell', { name: formatDate(date, 'llll', 'fr') }).last();
  // The calendar opens on the current month, so the first day is three steps back, and after it is
  // chosen the last day is three steps forward.
  for (let month = 0; month < 3; month += 1) await page.getByRole('button', { name: 'Mois précédent' }).last().click();
  await dayOf(first).click();
  for (let month = 0; month < 3; month += 1) await page.getByRole('button', { name: 'Mois suivant' }).last().click();
  await dayOf(first.plus({ months: 3 })).click();
  await main.getByText(written(first, first.plus({ months: 3 }))).waitFor();
  // One circle is drawn for each of the four months, though the days span only three.
  await expect.poll(() => main.getByRole('img').first().locator('circle').count()).toBe(4);

  await chooseType(page, 'Année');
  // Which year it is depends on what was shown before the chosen days.
  const both = main.getByText(/^20\d\d$/);
  const compared = both.last();
  // The shown year comes first and the compared one last; both must be there before either is
  // read.
  await expect.poll(() => both.count()).toBe(2);
  const year = Number(await both.first().innerText());
  // For 2025 these are 2024, the default, and 2023, which is then chosen by hand.
  const years = [1, 2].map((back) => String(year - back));
  await expect.poll(() => compared.innerText()).toBe(years[0]);
  await compared.click();
  await page.getByRole('radio', { name: years[1] }).click();
  await expect.poll(() => compared.innerText()).toBe(years[1]);
  // A step back to the year before: it is never compared with itself.
  await page.getByRole('button', { name: 'Période précédente' }).click();
  await expect.poll(() => revenueOf(page)).toBeDefined();
  // Switches the comparison off for the tests that follow on this tablet.
  await main.getByText('Comparer à', { exact: true }).click();
  expect(errors).toEqual([]);
});

test.skipIf(browserName === 'firefox')(
  'however fast somebody moves, no figure stands under the title of another day',
  async () => {
    // A tablet of its own, because its answers are made up below.
    const hasty = await openAtWork(salon);
    const { page, errors } = hasty;
    // Each day takes its own number in euros, and slow answers overtake each other.
    await page.route('**/functions/getBusinessKeyIndicators', async (route) => {
      // The start of the asked period in milliseconds. Read in Paris time it gives the day that
      // the page means.
      const { gte } = route.request().postDataJSON();
      const euros = DateTime.fromMillis(gte, { zone: 'Europe/Paris' }).day;
      // The delay depends on the day: the 9th waits 230 ms and the 8th only 110, so going back,
      // the answer for the later tap can arrive first.
      await new Promise((resolve) => setTimeout(resolve, 50 + ((euros * 7) % 5) * 60));
      await route.fulfill({
        json: { revenueWithVAT: euros * 100, VATValue: 0, revenueWithoutVAT: 0, averageBasket: 0 },
      });
    });
    await openAccounts(page);
    // Looks at each drawn frame, since a wrong pair might stand for one of them only. A set is
    // enough, as it matters whether a pair occurred and not how often.
    const seen = await page.evaluateHandle(() => {
      const pairs = new Set<string>();
      const look = () => {
        const text = document.querySelector('[role=main]')?.textContent ?? '';
        const [, day] = /(\d\d)\/\d\d\/\d{4}/.exec(text) ?? [];
        const [, euros] = /TTC(\d+),00/.exec(text) ?? [];
        // `Number` turns "07" into 7, so that it equals the 7 euros of that day. Frames without a
        // figure are skipped.
        if (euros) pairs.add(`${Number(day)} ${euros}`);
        requestAnimationFrame(look);
      };
      look();
      return pairs;
    });
    // No waiting for figures between the taps: requests pile up, and that is what is being tried.
    for (let taps = 0; taps < 12; taps += 1) await page.getByRole('button', { name: 'Jour précédent' }).click();
    const last = DateTime.now().setZone('Europe/Paris').minus({ days: 12 }).day;
    await expect.poll(() => revenueOf(page)).toBe(last * 100);
    const pairs = await seen.evaluate((found) => [...found]);
    // "7 7" leaves one value in the set and is right; "7 8" leaves two and is reported.
    expect(pairs.filter((pair) => new Set(pair.split(' ')).size > 1)).toEqual([]);
    await hasty.close();
    expect(errors).toEqual([]);
  },
);

test('without a connection, what was seen stays, and another week is missing until the line is back', async () => {
  // A separate line can be cut without touching the tablet that the other tests share.
  const line = await openLine(salon.port);
  const away = await openAtWork({ address: line.address, demo: salon.demo });
  const { page } = away;
  await openAccounts(page, 'Semaine');
  await page.getByRole('button', { name: 'Période précédente' }).click();
  await expect.poll(() => revenueOf(page)).toBeGreaterThan(0);
  const seen = await revenueOf(page);
  line.cut();
  // This week has not been opened on this tablet, so there is nothing to fall back on.
  await page.getByRole('button', { name: 'Période précédente' }).click();
  await mainOf(page).getByText("Les chiffres n'ont pas pu être chargés").waitFor();
  await page.getByRole('button', { name: 'Période suivante' }).click();
  // The week before was seen while the line stood, and its figure must come back unchanged.
  await expect.poll(() => revenueOf(page)).toBe(seen);
  await page.getByRole('button', { name: 'Période précédente' }).click();
  await mainOf(page).getByText("Les chiffres n'ont pas pu être chargés").waitFor();
  line.restore();
  // Nobody taps here: the missing week has to load by itself once the line is back.
  await expect.poll(() => revenueOf(page)).toBeGreaterThan(0);

  // The live connection stays: nothing but a tap can tell that the server answers again.
  await page.route('**/functions/**', (route) => route.abort());
  // A tab that was not opened before on this tablet, so that it has to ask the server.
  await openTab(page, 'TVA');
  await mainOf(page).getByText("Les chiffres n'ont pas pu être chargés").waitFor();
  // The way has to be free before the tap, or the new attempt would fail as well.
  await page.unroute('**/functions/**');
  await mainOf(page).getByText('Réessayer').click();
  await mainOf(page).getByRole('table').waitFor();
  await away.close();
  line.close();
});

test('the hour that comes twice when the clocks go back has two rows', async () => {
  const { page, errors } = tablet;
  const now = DateTime.now().setZone('Europe/Paris').startOf('day');
  // The latest end of October that is certainly past: this year's from November on, otherwise last
  // year's.
  const endOfOctober = now.set({ month: 10, day: 31 }).minus({ years: now.month > 10 ? 0 : 1 });
  // Back to the last Sunday, when the clocks go back in Europe. Luxon counts Sunday as 7, which `%
  // 7` turns into 0. In 2025 the 31st is a Friday, 5, which leads to the 26th.
  const night = endOfOctober.minus({ days: endOfOctober.weekday % 7 });
  const businessId = await page.evaluate(
    () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
  );
  // Luxon adds hours as time that really passes. Two hours after midnight it is 02:00 for the
  // first time, three hours after it is 02:00 again, so both sales carry the same clock time.
  const saleAt = (number: number, hours: number) => {
    const createdAt = night.plus({ hours }).toMillis();
    return {
      ...{ number, sequence: 9, createdAt, requestedAt: createdAt, gdhTimestamp: '20261025020000' },
      lines: [{ title: 'Coupe', serviceId: 'cut', price: number * 1000, vatRate: 0.2 }],
      paymentMethods: [{ method: 'cash', amount: number * 1000 }],
    };
  };
  const database = await openDatabase(salon);
  const period = {
    createdAt: night.toMillis(),
    closedAt: night.plus({ hours: 5 }).toMillis(),
    finalAmount: 0,
    receipts: { first: saleAt(1, 2), second: saleAt(2, 3) },
  };
  // Written straight into the database, since no till could sell in a night that is over.
  await database.update({ [`pos_periods/${businessId}/clocks`]: period });
  await database.close();

  await openAccounts(page);
  await mainOf(page).getByText(formatDate(now, 'l'), { exact: true }).click();
  const day = page.getByRole('gridcell', { name: formatDate(night, 'llll', 'fr') }).last();
  // The calendar opens on today's month, and how many steps lead back depends on when this runs.
  while (!(await day.isVisible())) await page.getByRole('button', { name: 'Mois précédent' }).last().click();
  await day.click();
  await openTab(page, "Chiffre d'affaires");
  const rows = mainOf(page).getByRole('row').filter({ hasText: '02:00' });
  // One row for both hours would show 3000; two rows in the order of time show 1000 and 2000.
  await expect.poll(async () => (await rows.allInnerTexts()).map((row) => amountsIn(row)[0])).toEqual([1000, 2000]);
  expect(errors).toEqual([]);
});

test('a code that may not look back shows today alone, and a better one opens the day before in its place', async () => {
  const { page } = tablet;
  // Opened before there are any codes, so the way here is free and the prompt appears over
  // accounts already on screen.
  await openAccounts(page);
  const businessId = await page.evaluate(
    () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
  );
  // Both codes may open the accounts. They differ only in `hasTemporalAccess`, so the different
  // outcome below comes from that.
  const allowedPaths = ['accounting-menu'];
  const database = await openDatabase(salon);
  await database.update({
    [`business_access_codes/${businessId}`]: {
      posAdmin: '1234',
      adminSettings: { restrictedRoutes: allowedPaths },
      children: {
        lea: { accessCode: '4321', name: 'Léa', allowedPaths, hasTemporalAccess: false },
        ines: { accessCode: '8765', name: 'Inès', allowedPaths, hasTemporalAccess: true },
      },
    },
  });
  await database.close();
  await typeCode(page, '4321');
  await expect.poll(() => revenueOf(page)).toBeDefined();
  expect(await mainOf(page).getByText('Exporter').count()).toBe(0);
  // The first code doesn't reach this far, so another one is asked for instead of showing the day.
  await page.getByRole('button', { name: 'Jour précédent' }).click();
  await typeCode(page, '8765');
  // After the better code the figure is there without a second tap on the day before.
  await expect.poll(() => revenueOf(page)).toBeDefined();
});
