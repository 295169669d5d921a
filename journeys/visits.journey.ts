/*
 * Cashes visits from the agenda on two tablets of one salon and checks that a visit is paid once,
 * that its receipt is stored with it and that the other tablet learns of it. Both tests share the
 * salon and the database connection, but open and close their own tablets. They also share the day
 * in the agenda, and stay apart through the hour and the customer's name, by which the visits and
 * receipts are found again.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { StoredReceipt } from '../src/pos/receipt';
import { openDatabase } from './database';
import { openSalon, type Salon, type Tablet } from './salon';
import { dayIn, holdCell, openAtWork, openVisit, pressTogether, save, showDay, visit } from './steps';

let salon: Salon;
let database: Awaited<ReturnType<typeof openDatabase>>;

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
});
afterAll(async () => {
  await database?.close();
  await salon?.close();
});

const tuesday = dayIn(6, 1);

async function openAgenda(): Promise<Tablet> {
  const tablet = await openAtWork(salon);
  await showDay(tablet.page, tuesday);
  return tablet;
}

/**
 * A string matches a part of the name here, and Playwright refuses to click when several buttons
 * match. That is why the amounts below, which may stand on more than one button, are narrowed with
 * first().
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** The same visit, today: some days the salon is closed, and the agenda shows another one. */
const repeatToday = (page: Page) =>
  page.evaluate(() => {
    // This function runs in the page and sees nothing of the test's own variables, so the
    // customer's name is written out again.
    const { getState, dispatch } = Reflect.get(window, 'brivaneReduxStore');
    const { service, calendars, customer } = [...getState().vevents.byId.values()].find(
      (vevent) => vevent.customer?.name === 'Zoé Testier',
    ) ?? { calendars: '' };
    // The Swedish locale writes a date as year-month-day, the form that start needs. The time zone
    // makes it the salon's day: at 23:30 UTC in winter, Paris is already on the next one.
    const start = `${new Date().toLocaleDateString('sv', { timeZone: 'Europe/Paris' })} 06:00`;
    const steps = [{ service, duration: 60, calendars: calendars.split(','), price: 5200 }];
    dispatch({ type: 'VEVENT_CREATION_REQUESTED', payload: { vevent: { start, steps, customer } } });
  });

test('a visit is cashed once: its ticket is stored with it, and every tablet shows that it is paid', async () => {
  const [till, chair] = [await openAgenda(), await openAgenda()];
  const { page } = till;
  await holdCell(page, 'Camille', '14:00');
  await page.getByText('Choisir une prestation').click();
  await page.getByText('Shampoing, coupe et brushing').first().click();
  await page.getByText('Chercher un client').click();
  await page.keyboard.type('Zoé Testier 06 12 34 56 78');
  await button(page, 'Créer').click();

  // Whoever comes back from the payment finds the visit, and cashes it all the same.
  await button(page, /encaisser\s*52/i).click();
  await page.getByText('Espèces').waitFor();
  await button(page, 'Retour').click();
  await button(page, /encaisser\s*52/i).click();
  await visit(chair.page, 'Zoé Testier').waitFor();
  await openVisit(chair.page, 'Zoé Testier');
  // The form must be seen with its button before the visit is paid. Otherwise the later wait for
  // the button to vanish would also succeed if it had never been there.
  await button(chair.page, /encaisser\s*52/i).waitFor();
  // The customer hands over 70,00 € for 52,00 €, so 18,00 € go back. The stored payment is 5200
  // cents, what was owed and not what was handed over.
  await button(page, /^70,00/).click();
  await page.getByText(/^18,00/).waitFor();
  await button(page, 'Sans ticket').click();
  await button(page, /^Ouvrir avec/).click();
  await visit(page, 'Zoé Testier').waitFor();

  // The form that was open on the other tablet offers no second payment.
  await button(chair.page, /encaisser\s*52/i).waitFor({ state: 'detached' });
  // The visit in the page's store names its receipt by period and id, which together give the path
  // in the database. The receipt must point back at the visit, so the link is checked from both
  // ends.
  const [path, appointment] = await page.evaluate(() => {
    const { globalUI, vevents } = Reflect.get(window, 'brivaneReduxStore').getState();
    const cashed = [...vevents.byId.values()].find(({ customer }) => customer?.name === 'Zoé Testier');
    if (!cashed?.receipt) return [];
    const { periodId, id } = cashed.receipt;
    return [`pos_periods/${globalUI.currentBusiness}/${periodId}/receipts/${id}`, { [cashed.id]: [cashed.calendars] }];
  });
  await expect
    .poll(() => database.read(path ?? ''))
    .toMatchObject({
      appointment,
      customer: { name: 'Zoé Testier' },
      lines: [{ title: 'Shampoing, coupe et brushing', price: 5200, comingFromAppointment: true }],
      paymentMethods: [{ method: 'cash', amount: 5200 }],
    });

  // The till lists the visits of today, while the first visit lies on another day. The copy keeps
  // the customer, so both count in paid below.
  await repeatToday(page);
  await page.getByTestId('toolbar-btn-POS').click();
  await button(page, 'Rendez-vous du jour').click();
  await page.getByRole('dialog').getByText('Zoé Testier').first().click();
  await button(page, /encaisser\s*52,00/i).click();
  await button(page, /^52,00/)
    .first()
    .click();
  await button(page, 'Sans ticket').click();
  await button(page, 'Sans ticket').waitFor({ state: 'detached' });
  const paid = () =>
    page.evaluate(
      () =>
        [...Reflect.get(window, 'brivaneReduxStore').getState().vevents.byId.values()].filter(
          ({ customer, receipt }) => customer?.name === 'Zoé Testier' && receipt,
        ).length,
    );
  // One is the visit cashed from the agenda, the other its copy cashed from the till.
  await expect.poll(paid).toBe(2);
  expect([till, chair].flatMap(({ errors }) => errors)).toEqual([]);
  await Promise.all([till.close(), chair.close()]);
});

test('two tablets that cash a visit in the same moment make one receipt', async () => {
  const tablets = [await openAgenda(), await openAgenda()] as const;
  const [{ page }] = tablets;
  await holdCell(page, 'Camille', '16:00');
  await page.getByText('Choisir une prestation').click();
  await page.getByText('Shampoing, coupe et brushing').first().click();
  await page.getByText('Chercher un client').click();
  await page.keyboard.type('Lou Testier 06 12 34 56 79');
  await button(page, 'Créer').click();
  // The visit has to be saved before anything is cashed, since the second tablet can only open it
  // once it has arrived there.
  await save(page);
  // Both tablets are brought to the last button first, so that nothing but that one press is left
  // for the same moment.
  for (const tablet of tablets) {
    await visit(tablet.page, 'Lou Testier').waitFor();
    await openVisit(tablet.page, 'Lou Testier');
    await button(tablet.page, /encaisser\s*52/i).click();
    await button(tablet.page, /^52,00/)
      .first()
      .click();
    await button(tablet.page, 'Sans ticket').waitFor();
  }
  await pressTogether(...tablets.map((tablet) => button(tablet.page, 'Sans ticket')));
  const refusals = () =>
    Promise.all(tablets.map((tablet) => tablet.page.getByText(/en cours d'encaissement|déjà été encaissé/).count()));
  // Either tablet may win. Sorting the counts makes [1, 0] and [0, 1] the same result: one tablet
  // is refused, the other is not.
  await expect.poll(async () => (await refusals()).sort()).toEqual([0, 1]);
  const businessId = await page.evaluate(
    () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
  );
  // Counts in the database, over all periods of the business, so that a second receipt would be
  // noticed wherever it was filed.
  const sales = async () => {
    const periods = Object.values<{ receipts?: Record<string, StoredReceipt> }>(
      await database.read(`pos_periods/${businessId}`),
    );
    const receipts = periods.flatMap((period) => Object.values(period.receipts ?? {}));
    return receipts.filter(({ customer }) => customer?.name === 'Lou Testier').length;
  };
  await expect.poll(sales).toBe(1);
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
  await Promise.all(tablets.map((tablet) => tablet.close()));
});
