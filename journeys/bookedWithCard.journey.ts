/*
 * Follows the money of visits that were booked with a card through no-shows, cancellations, sales
 * and refunds, also when a service declines, refuses or loses its answer. The tests set those
 * services with salon.control, act on the screens, and then compare the page's own store, the
 * receipts in the database and the charge that the payment call reports. The salon and its
 * database are shared, so charges and receipts outlive the test that made them. Amounts on screen
 * are in euros, those in receipts and charges in cents.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import type { Vevent } from '../src/calendar/records';
import type { Charge } from '../src/data/paymentPlatform';
import type { StoredReceipt } from '../src/pos/receipt';
import { ringUp } from './cardSteps';
import { openDatabase } from './database';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { confirm, pressTogether, sell, signIn } from './steps';

let salon: Salon;
let database: Awaited<ReturnType<typeof openDatabase>>;
/**
 * Filled by openAt. The tests do not close their tablets themselves: beforeEach closes those of
 * the test before, and afterAll the last ones.
 */
const tablets: Tablet[] = [];

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
});
// A test that failed halfway may have left the payments in another mode, so they are set back
// here. The splice empties the list while handing over its tablets, so errorsOf sees just those of
// the running test.
beforeEach(async () => {
  await salon.control('payments', 'ok');
  for (const tablet of tablets.splice(0)) await tablet.close();
});
// Closed in the reverse order of opening, as the tablets and the database connection both lean on
// the salon.
afterAll(async () => {
  for (const tablet of tablets) await tablet.close();
  await database?.close();
  await salon?.close();
});

/**
 * A text has to match the whole name, while a pattern brings its own anchors. When several buttons
 * fit, the one latest in the document is taken.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).last();
const errorsOf = () =>
  // A refused or lost answer is written to the console by the browser itself.
  tablets.flatMap(({ errors }) => errors.filter((error) => !error.includes('Failed to load resource')));

/**
 * Every call starts another tablet with its own sign-in, so two calls for one business give two
 * devices that can race each other. The toolbar shows that the business has been entered.
 */
async function openAt(business: string): Promise<Page> {
  const tablet = await openTablet(salon.address);
  tablets.push(tablet);
  await signIn(tablet.page, salon.demo);
  await button(tablet.page, business).click();
  await tablet.page.getByTestId('toolbar-btn-CALENDAR').waitFor();
  return tablet.page;
}

/** The visits that were booked with a card, the earliest first. */
async function bookedWithCard(page: Page): Promise<Vevent[]> {
  // The function runs inside the page and is repeated while it gives null, so this waits until at
  // least one such visit has been loaded. What comes back is a copy from that moment; later
  // changes have to be read with stored.
  const held = await page.waitForFunction(() => {
    const { vevents } = Reflect.get(window, 'brivaneReduxStore').getState();
    const booked = [...vevents.byId.values()].filter(({ paymentMethod }) => paymentMethod);
    return booked.length > 0 ? booked.sort((a, b) => a.start.localeCompare(b.start)) : null;
  });
  return (await held.jsonValue()) ?? [];
}

/**
 * Reads the visit afresh from the store of the given page. Asking the other tablet therefore also
 * shows that a change has travelled there.
 */
const stored = (page: Page, { id }: Vevent): Promise<Vevent | undefined> =>
  page.evaluate((key) => Reflect.get(window, 'brivaneReduxStore').getState().vevents.byId.get(key), id);

/**
 * Changes the route in the store directly, so a test reaches a screen without first finding the
 * visit's day in the agenda.
 */
const openScreen = (page: Page, name: string, props: object) =>
  page.evaluate(
    (route) => Reflect.get(window, 'brivaneReduxStore').dispatch({ type: 'ROUTE_HAS_CHANGED', payload: { route } }),
    { name, props },
  );

/**
 * In the store, sequence and calendars are texts with commas, while the form wants a list and one
 * calendar: calendars "a,b" gives calendarId "a". Waiting for the button makes sure that the form
 * is there before the next step.
 */
async function openForm(page: Page, { id, sequence, calendars }: Vevent) {
  const initialVevent = { id, sequence: sequence.split(','), calendarId: calendars.split(',')[0] };
  await openScreen(page, 'VeventForm', { initialVevent });
  await button(page, 'Venu').waitFor();
}

/**
 * Goes as far as the confirmation. A question about the fees may follow, and answering it is left
 * to the test.
 */
async function remove(page: Page) {
  await page.getByText('Supprimer', { exact: true }).last().click();
  await confirm(page.getByText(/^Confirmer/).last());
}

const businessOf = (page: Page): Promise<string | null> =>
  page.evaluate(() => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness);

/** What the payment platform says of a visit's charge. */
async function chargeOf(page: Page, visit: Vevent): Promise<Charge> {
  // The charge is found through the visit as it is now. Once a refund has taken the charge off the
  // visit, this no longer works, and the tests ask with an id they kept.
  const chargeId = (await stored(page, visit))?.chargeId;
  const actions = { type: 'charge.retrieve', chargeId, businessId: await businessOf(page) };
  return (await database.call('onlinePayment', { actions })).response;
}

/**
 * Reads the current period from the database and not from the page's store, so the list holds what
 * either tablet wrote. No receipts yet gives an empty list.
 */
async function receipts(page: Page): Promise<StoredReceipt[]> {
  const periodId = await page.evaluate(
    () => Reflect.get(window, 'brivaneReduxStore').getState().pos.currentPeriod.period?.id,
  );
  return Object.values((await database.read(`pos_periods/${await businessOf(page)}/${periodId}/receipts`)) ?? {});
}

test('money moves before a visit is deleted or marked, and never twice', async () => {
  const [page, other] = [await openAt('Maison Solvène'), await openAt('Maison Solvène')];
  const visits = await bookedWithCard(page);
  // No charge yet: the card was saved, and money is taken only if the customer stays away.
  const [savedCard] = visits.filter(({ chargeId, userPaysFees }) => !chargeId && !userPaysFees);
  // The shorter delay comes first, and a missing one counts as 0. With the shorter delay the visit
  // can still be cancelled in time; with the longer one it is already late. The filter makes a new
  // list, so sorting leaves visits as it was.
  const [inTime, late] = visits
    .filter(({ isPrePayment, isDeposit }) => isPrePayment && !isDeposit)
    .sort((a, b) => (a.lateCancellationDelay ?? 0) - (b.lateCancellationDelay ?? 0));
  if (!savedCard || !inTime || !late) throw new Error('The demo salon lacks visits that were booked with a card.');

  // Nobody came: a declined card and a lost answer leave the visit as it was.
  await openForm(page, savedCard);
  await button(page, 'Pas venu').click();
  await page.getByText('Les frais de non venu sont de 26').waitFor();
  // The message is awaited before the visit is read, so the attempt is over by then. The same form
  // stays open and is used for the next attempt.
  for (const [mode, reason] of [
    ['decline', 'La carte du client a été refusée'],
    ['lost', "Le service de paiement n'a pas répondu"],
  ] as const) {
    await salon.control('payments', mode);
    await button(page, /^prélever les frais$/i).click();
    await page.getByText(reason).waitFor();
    expect((await stored(page, savedCard))?.honored).toBeUndefined();
  }
  await salon.control('payments', 'ok');
  await button(page, /^prélever les frais$/i).click();
  await expect.poll(async () => (await stored(other, savedCard))?.honored).toBe(false);
  // The 26 euros of the question are 2600 here, and the charge is marked as a no-show.
  expect(await chargeOf(other, savedCard)).toMatchObject({
    ...{ amount: 2600, amount_refunded: 0 },
    metadata: { transactionType: 'noShow' },
  });

  // Cancelled late: a page that closes on the question changes nothing.
  await openForm(page, late);
  await remove(page);
  await button(page, /36,40.*conservez les frais/i).waitFor();
  // The page goes away while the question is open. The visit must neither be deleted nor refunded,
  // and the other tablet can start the cancellation anew.
  await page.reload();
  expect((await stored(other, late))?.deletedAt).toBeUndefined();
  expect((await chargeOf(other, late)).amount_refunded).toBe(0);
  await openForm(other, late);
  await remove(other);
  await button(other, /36,40.*conservez les frais/i).waitFor();
  // The answer is lost after the choice was made. Trying again brings the question back, so it has
  // to be answered a second time.
  await salon.control('payments', 'lost');
  await button(other, /36,40.*conservez les frais/i).click();
  await other.getByText("Le service de paiement n'a pas répondu").waitFor();
  await salon.control('payments', 'ok');
  await button(other, /^réessayer$/i).click();
  await button(other, /36,40.*conservez les frais/i).click();
  await expect.poll(async () => (await stored(other, late))?.deletedAt).toBeTruthy();
  // 36,40 goes back in all, although the refund was asked for twice.
  expect((await chargeOf(other, late)).amount_refunded).toBe(3640);

  // In time, all goes back unasked, or the visit stays.
  await openForm(other, inTime);
  // Here no question is asked, so a refusal comes straight after the confirmation. The visit must
  // outlive it, because its money has not gone back.
  await salon.control('payments', 'refuse');
  await remove(other);
  await other.getByText('Le service de paiement a refusé').waitFor();
  expect((await stored(other, inTime))?.deletedAt).toBeUndefined();
  await salon.control('payments', 'ok');
  await openForm(other, inTime);
  await remove(other);
  await expect.poll(async () => (await stored(other, inTime))?.deletedAt).toBeTruthy();
  expect((await chargeOf(other, inTime)).amount_refunded).toBe(5200);
  expect(errorsOf()).toEqual([]);
});

test('what was paid online counts at the till, and one of two tablets charges a card and makes the receipt', async () => {
  const [page, other] = [await openAt('Maison Solvène'), await openAt('Maison Solvène')];
  const visits = await bookedWithCard(page);
  const deposit = visits.find(({ isDeposit }) => isDeposit);
  const withFees = visits.find(({ userPaysFees }) => userPaysFees);
  if (!deposit || !withFees) throw new Error('The demo salon lacks visits that were booked with a card.');

  const payInCash = (tablet: Page) =>
    tablet.getByRole('group', { name: 'Espèces' }).getByRole('button').first().click();
  // Which of these messages the slower tablet gets depends on how far the faster one has come, so
  // any of them will do.
  const isTold = (tablet: Page) =>
    tablet
      .getByText(/a changé entre-temps|déjà été encaissé|en cours d'encaissement|Une autre tablette traite/)
      .isVisible();
  // Two booleans differ exactly when one tablet is told and the other is not. Dialogs are closed
  // on both afterwards, so that nothing covers the next form.
  const expectOneToBeTold = async () => {
    await expect.poll(async () => (await isTold(page)) !== (await isTold(other))).toBe(true);
    for (const tablet of [page, other]) {
      const closing = tablet.getByRole('alertdialog').getByRole('button').last();
      if (await closing.isVisible()) await closing.click();
    }
  };
  // The first sale opens the register.
  await ringUp(page, false);
  await payInCash(page);
  await sell(page);

  // Both tablets are brought to the last step before either finishes, so both still believe that
  // the visit is unpaid.
  for (const tablet of [page, other]) {
    await openForm(tablet, deposit);
    await button(tablet, /reste à payer *36,40/i).click();
    await payInCash(tablet);
  }
  await pressTogether(...[page, other].map((tablet) => button(tablet, 'Sans ticket')));
  await expectOneToBeTold();
  // The first sale gives 5200. The visit then gives one receipt with 1560 paid online and 3640 in
  // cash, together 5200 again. The lengths are compared too, so a receipt from the second tablet
  // would fail here.
  await expect
    .poll(async () => (await receipts(page)).flatMap(({ paymentMethods }) => paymentMethods ?? []))
    .toMatchObject([
      { method: 'cash', amount: 5200 },
      { method: 'online', amount: 1560 },
      { method: 'cash', amount: 3640 },
    ]);

  for (const tablet of [page, other]) {
    await openForm(tablet, withFees);
    await button(tablet, /^encaisser/i).click();
    await tablet.getByText(/^53,00.*frais de service/).waitFor();
  }
  await pressTogether(...[page, other].map((tablet) => button(tablet, 'Sans ticket')));
  await expectOneToBeTold();
  // The first sale, the deposit and this visit make three; both tablets pressed, yet there is no
  // fourth.
  await expect.poll(async () => (await receipts(page)).length).toBe(3);
  const sale = (await receipts(page)).find(({ userPaysFees }) => userPaysFees);
  expect(sale).toMatchObject({ paymentMethods: [{ method: 'online', amount: 5200 }] });
  // The customer was charged 53,00, of which 1,00 is the service fee. The receipt therefore holds
  // 5200 and the charge 5300.
  expect(await chargeOf(page, withFees)).toMatchObject({ id: sale?.chargeId, amount: 5300, amount_refunded: 0 });

  // It is cancelled once its money has gone back, and that goes back once.
  const receipt = (await stored(page, withFees))?.receipt;
  // Kept from the receipt, so the charge can still be looked up after the refund without going
  // through the visit.
  const chargeId = sale?.chargeId;
  await salon.control('payments', 'refuse');
  for (const tablet of [page, other]) {
    await openScreen(tablet, 'POSReceiptCancellation', { periodId: receipt?.periodId, receiptId: receipt?.id });
    await tablet.getByText("Erreur d'encaissement").click();
  }
  await button(page, 'Rembourser').click();
  await page.getByText('Le remboursement sur la carte a été refusé').waitFor();
  await page.getByRole('alertdialog').getByRole('button').last().click();
  // A refused refund must leave every receipt without a status, so none counts as cancelled while
  // the money is still with the salon.
  expect((await receipts(page)).filter(({ status }) => status)).toEqual([]);
  await salon.control('payments', 'ok');
  await pressTogether(...[page, other].map((tablet) => button(tablet, 'Rembourser')));
  const cancelled = async () => (await receipts(page)).filter(({ status }) => status === 'cancelled').length;
  await expect.poll(cancelled).toBe(1);
  const actions = { type: 'charge.retrieve', chargeId, businessId: await businessOf(page) };
  // The price goes back once, and the fee of 1,00 is not part of it: 5200 of the 5300.
  expect((await database.call('onlinePayment', { actions })).response.amount_refunded).toBe(5200);
  expect(errorsOf()).toEqual([]);
});

test('what a German salon keeps has its receipt first, and the rest goes back although the page was closed', async () => {
  const page = await openAt('Haaratelier Lindenblau');
  const visits = await bookedWithCard(page);
  const prepaid = visits.find(({ isPrePayment }) => isPrePayment);
  const savedCard = visits.find(({ isPrePayment }) => !isPrePayment);
  if (!prepaid || !savedCard) throw new Error('The demo salon lacks visits that were booked with a card.');

  // Without a fiscal receipt there may be no sale, so the visit must end up without a charge.
  await salon.control('fiscal', 'refuse');
  await openForm(page, savedCard);
  await button(page, /^encaisser/i).click();
  await page.getByRole('group', { name: 'Paiement en ligne' }).getByRole('button').first().click();
  await sell(page);
  // A locator looks the dialog up at each use, so the same one serves for the refused no-show
  // below.
  const refused = page.getByRole('alertdialog', { name: 'Kassiervorgang nicht möglich' });
  await refused.getByRole('button').click();
  await expect.poll(async () => (await stored(page, savedCard))?.chargeId).toBeFalsy();

  await openForm(page, prepaid);
  await button(page, 'Pas venu').click();
  const keep = button(page, /27,50.*vous conservez les frais/i);
  await keep.click();
  await refused.getByRole('button').click();
  // The fiscal service still refuses. As the receipt comes first, no money may have gone back and
  // no receipt may exist.
  expect((await chargeOf(page, prepaid)).amount_refunded).toBe(0);
  expect(await receipts(page)).toEqual([]);

  await salon.control('fiscal', 'ok');
  // The platform refuses as soon as the receipt is made.
  await page.route('**/functions/onlinePayment', async (route) => {
    // The database is asked at every payment call of the page. Calls pass while there is no
    // receipt and fail from the moment there is one, which stops the work between the receipt and
    // the refund.
    if ((await receipts(page)).length === 0) await route.continue();
    else await route.fulfill({ status: 402, json: { errorMessage: 'The payment platform refuses every call.' } });
  });
  await keep.click();
  await page.getByText('Le service de paiement a refusé').waitFor();
  // The 27,50 that the salon keeps is on its receipt although the refund has just failed.
  await expect.poll(() => receipts(page)).toMatchObject([{ fromFees: true, lines: [{ price: 2750 }] }]);
  // The calls must pass again before the reload, since the page is to finish the refund by itself
  // once its business is chosen, with no button pressed for it.
  await page.unroute('**/functions/onlinePayment');
  await page.reload();
  await button(page, 'Haaratelier Lindenblau').click();
  await expect.poll(async () => (await bookedWithCard(page)).some(({ honored }) => honored === false)).toBe(true);
  expect((await chargeOf(page, prepaid)).amount_refunded).toBe(2750);
  // The work was taken up again where it stopped, without making a second receipt.
  expect(await receipts(page)).toHaveLength(1);
  expect(errorsOf()).toEqual([]);
});

test('without the register, the card of a visit is charged and refunded from its form', async () => {
  // Set before the tablet opens, so that the app starts without the register.
  await salon.control('module', 'Wilgenroos', 'pos', 'off');
  const page = await openAt('Kapsalon Wilgenroos');
  const [visit] = await bookedWithCard(page);
  if (!visit) throw new Error('The demo salon lacks a visit that was booked with a card.');
  await openForm(page, visit);
  await button(page, /^encaisser/i).click();
  const charge = button(page, /^Encaisser paiement en ligne de 54/);
  await salon.control('payments', 'lost');
  await charge.click();
  await page.getByText("Le service de paiement n'a pas répondu").waitFor();
  await salon.control('payments', 'ok');
  // The first press lost its answer, so this one repeats it. The charge must come out at 54,00,
  // and the button goes once it is done.
  await charge.click();
  await charge.waitFor({ state: 'detached' });
  // Kept for the end of the test: the refund takes the charge off the visit, and chargeOf could
  // then no longer find it.
  const made = await chargeOf(page, visit);
  expect(made).toMatchObject({ amount: 5400, amount_refunded: 0 });

  await openForm(page, visit);
  await button(page, /^rembourser$/i).click();
  await page.getByText(/^Remboursement de 54/).waitFor();
  // The first button opened the question, and this one answers it.
  await button(page, 'Rembourser').click();
  await expect.poll(async () => (await stored(page, visit))?.chargeId).toBeFalsy();
  const actions = { type: 'charge.retrieve', chargeId: made.id, businessId: await businessOf(page) };
  expect((await database.call('onlinePayment', { actions })).response.amount_refunded).toBe(5400);
  expect(errorsOf()).toEqual([]);
});
