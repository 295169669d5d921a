/*
 * Runs the cash register through its days: opening, deposits, sales, closing, work without a
 * connection, and two tablets at one drawer. What is shown is compared with sums worked out by
 * hand, and some records are written straight into the database to play the part of other tablets.
 * The tests share one tablet and build on each other: a period that one closes or leaves open is
 * the starting point of the next. Stored amounts are in cents, those on screen in euros.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openDatabase } from './database';
import { openLine } from './line';
import { openSalon, type Salon, type Tablet } from './salon';
import { leave, openAtWork } from './steps';

let salon: Salon;
let tablet: Tablet;
let database: Awaited<ReturnType<typeof openDatabase>>;

/**
 * The salon's details are kept and just the address is replaced, so a tablet can come in by
 * another way, such as a line that can be cut. It is left on the 'Transactions' page.
 */
async function openRegister(address: string): Promise<Tablet> {
  const opened = await openAtWork({ ...salon, address });
  await opened.page.getByTestId('toolbar-btn-POS').click();
  await opened.page.getByText('Transactions').click();
  return opened;
}

beforeAll(async () => {
  salon = await openSalon();
  database = await openDatabase(salon);
  tablet = await openRegister(salon.address);
});
afterAll(async () => {
  await tablet?.close();
  await database?.close();
  await salon?.close();
});

/**
 * The page puts a non-breaking space before the euro sign; with an ordinary one the exact label
 * '50 €' would not be found.
 */
const price = (text: string) => text.replace(' €', '\u00a0€');

/** The period on screen, by the path at which it is stored. */
async function currentPeriod({ page }: Tablet): Promise<{ path: string; businessId: string | null; isOpen: boolean }> {
  // Without a period, isOpen is false and the path ends in 'undefined'. With one, it is open as
  // long as closedAt is not set.
  const [businessId, period] = await page.evaluate(() => {
    const { globalUI, pos } = Reflect.get(window, 'brivaneReduxStore').getState();
    return [globalUI.currentBusiness, pos.currentPeriod.period];
  });
  return { businessId, path: `pos_periods/${businessId}/${period?.id}`, isOpen: Boolean(period && !period.closedAt) };
}

/**
 * Puts the cells of a row on one line and turns non-breaking spaces into ordinary ones, so
 * expected rows are typed without price(). It doesn't wait for rows to appear, hence the polling
 * around its calls.
 */
async function rowsOf({ page }: Tablet): Promise<string[]> {
  const rows = await page.getByRole('main').getByRole('row').allInnerTexts();
  return rows.map((row) =>
    row
      .replace(/\s*\n\s*/g, ' ')
      .replaceAll('\u00a0', ' ')
      .trim(),
  );
}

/**
 * A receipt as stored, paid in full by one method. The number is added to the time, so receipts
 * made in the same millisecond still have different, rising times.
 */
const sold = (number: number, amount: number, method: string) => ({
  number,
  sequence: 1,
  createdAt: Date.now() + number,
  requestedAt: Date.now(),
  gdhTimestamp: '20260310100000',
  lines: [{ title: 'Coupe', serviceId: 'cut', price: amount, vatRate: 0.2 }],
  paymentMethods: [{ method, amount }],
});

test('a day in the register: opened with counted cash, followed, and closed with a difference', async () => {
  const { page, errors } = tablet;
  const save = () => page.getByRole('button', { name: 'Valider' }).last().click();

  // The demo's last day is closed; a new salon begins with the question for its first cash.
  const first = page.getByPlaceholder('Montant dans la caisse');
  const cashMenu = page.getByText('Suivi espèces');
  await cashMenu.click();
  const opening = page.getByRole('button', { name: /ouvrir la caisse/i });
  // Waits for whichever of the two comes; without this, isVisible on the next line could answer
  // before the page was ready.
  await first.or(opening).first().waitFor();
  if (await opening.isVisible()) await opening.click();
  await page.getByText('Compter la caisse').click();
  // Two times 50, two times 20 and one 10 make the 150,00 that the first row must show.
  for (const [piece, count] of [
    ['50 €', '2'],
    ['20 €', '2'],
    ['10 €', '1'],
  ] as const) {
    await page.getByLabel(price(piece), { exact: true }).fill(count);
  }
  // The first validation takes over the count, the second opens the register with it.
  await save();
  await save();
  await expect.poll(() => rowsOf(tablet)).toEqual([expect.stringMatching(/ 150,00 €$/), 'Solde théorique 150,00 €']);

  await page.getByRole('button', { name: /dépôt en caisse/i }).click();
  await page.getByPlaceholder('Montant', { exact: true }).fill('20');
  await save();
  await page.getByRole('button', { name: /remise en banque/i }).click();
  await page.getByPlaceholder('Montant', { exact: true }).fill('50');
  await save();
  // 150 + 20 paid in - 50 taken to the bank = 120.
  await expect.poll(async () => (await rowsOf(tablet)).at(-1)).toBe('Solde théorique 120,00 €');

  const { path, businessId } = await currentPeriod(tablet);
  // These receipts don't pass through the tablet's payment form, so it has to pick them up from
  // the database while its page stands open.
  await database.update({
    [`${path}/receipts/a`]: sold(1, 4500, 'cash'),
    [`${path}/receipts/b`]: sold(2, 3000, 'cash'),
    [`${path}/receipts/c`]: sold(3, 8000, 'creditCard'),
  });
  // The two cash sales join the drawer, 120 + 45 + 30 = 195; the 80 paid by card do not.
  await expect.poll(async () => (await rowsOf(tablet)).at(-1)).toBe('Solde théorique 195,00 €');
  await page.getByText('Tickets', { exact: true }).click();
  // The list of receipts counts every method: 45 + 30 + 80 = 155 for three sales.
  await expect.poll(async () => (await rowsOf(tablet)).at(-1)).toBe('155,00 € (3)');
  await page.getByText('Règlements', { exact: true }).click();
  await expect
    .poll(async () => (await rowsOf(tablet)).at(-1))
    .toMatch(/^Total 75,00 € \(2\) 80,00 € \(1\) .* 155,00 €$/);

  await cashMenu.click();
  await page.getByRole('button', { name: /clôturer la caisse/i }).click();
  // 1,50 less than the 195,00 expected. The difference is booked as a row of its own, and the
  // final balance is the counted sum.
  await page.getByPlaceholder('Montant compté dans la caisse').fill('193,50');
  await page.getByText(price('Écart : -1,50 €')).waitFor();
  await save();
  await expect
    .poll(async () => (await rowsOf(tablet)).slice(-2))
    .toEqual(['Régularisation -1,50 €', 'Solde final 193,50 €']);

  // No printer is set: the summary of the day stands on the page.
  await page.getByText('Imprimer le ticket Z').click();
  const summary = page.getByRole('dialog');
  // With 20 % VAT included, 155,00 / 1.2 gives 129,17 before tax.
  for (const amount of [/Total TTC +155,00/, /Total HT +129,17/, /Caisse comptée +193,50/]) {
    await summary.getByText(amount).waitFor();
  }
  await summary.getByRole('button', { name: 'Fermer' }).click();
  const journal: { code: number; payload?: { periodId: string } }[] = Object.values(
    await database.read(`business_pos_technical_events/${businessId}`),
  );
  // The journal belongs to the business and may hold events of other periods, so it is narrowed
  // down to the period whose id ends the path.
  const ofPeriod = journal.filter(({ payload }) => payload && path.endsWith(payload.periodId));
  expect(ofPeriod.map(({ code }) => code)).toEqual([170, 50]);
  expect(errors).toEqual([]);
});

test('cash that a tablet noted without a connection is in its period, once, though another one closed it meanwhile', async () => {
  const { page } = tablet;
  await page.getByRole('button', { name: /ouvrir la caisse/i }).click();
  await page.getByPlaceholder('Montant dans la caisse').fill('100');
  await page.getByRole('button', { name: 'Valider' }).click();
  // The path is read after the new period is open; sooner, it could still be that of the day
  // closed in the test before.
  await expect.poll(async () => (await currentPeriod(tablet)).isOpen).toBe(true);
  const { path } = await currentPeriod(tablet);

  const line = await openLine(salon.port);
  // This tablet reaches the salon through the line, the shared one directly, so cutting the line
  // puts one of them offline.
  const other = await openRegister(line.address);
  await other.page.getByText('Suivi espèces').click();
  // The opening sum must have arrived before the cut, or the tablet would have no open period to
  // note cash in.
  await other.page.getByText(price('100,00 €')).first().waitFor();
  line.cut();
  // The cut is noticed with some delay. Deposits made before the store says so would not test work
  // without a connection.
  await other.page.waitForFunction(() => !Reflect.get(window, 'brivaneReduxStore').getState().globalUI.connected);
  for (const amount of ['35', '20']) {
    await other.page.getByRole('button', { name: /dépôt en caisse/i }).click();
    await other.page.getByPlaceholder('Montant', { exact: true }).fill(amount);
    await other.page.getByRole('button', { name: 'Valider' }).click();
  }
  // 100 + 35 + 20 = 155, known to this tablet alone for now.
  await expect.poll(async () => (await rowsOf(other)).at(-1)).toBe('Solde théorique 155,00 €');
  await leave(other.page);

  await page.getByRole('button', { name: /clôturer la caisse/i }).click();
  // Closed with the 100,00 that this tablet knows of.
  await page.getByRole('button', { name: 'Valider' }).click();
  await page.getByText('Solde final').waitFor();

  const [context] = other.browser.contexts();
  line.restore();
  // A new page in the same browser context shares the storage of the one that was left, which is
  // where the noted deposits can outlast it. The line has to be restored first, or the page could
  // not load.
  await (await context?.newPage())?.goto(line.address);
  await expect.poll(async () => (await rowsOf(tablet)).at(-1)).toBe('Solde final 155,00 €');
  const { finalAmount, operations } = await database.read(path);
  // The amount noted at closing stays 10000, though the final balance on screen has grown to
  // 155,00. Two operations mean that each deposit arrived once.
  expect([finalAmount, Object.keys(operations)]).toEqual([10000, expect.objectContaining({ length: 2 })]);
  await other.close();
  line.close();
});

/** Sells something for cash, as the payment form does. */
const sell = ({ page }: Tablet, amount: number) =>
  page.evaluate((price) => {
    // This function runs inside the page and can't see variables of the test, which is why the
    // amount is handed over as an argument. The order matters: something to pay, its payment, then
    // the validation.
    const { dispatch } = Reflect.get(window, 'brivaneReduxStore');
    const paymentMethod = { method: 'cash', amount: price };
    dispatch({ type: 'USER_ADDED_AMOUNT_TO_RECEIPT', payload: { amount: price, title: 'Coupe', vatRate: 0.2 } });
    dispatch({ type: 'PAYMENT_METHOD_WAS_ADDED_TO_RECEIPT', payload: { paymentMethod } });
    dispatch({ type: 'USER_VALIDATED_RECEIPT', payload: {} });
  }, amount);

test('two tablets that need an open register get one: who opens it answers for both, and both sales go on', async () => {
  const other = await openRegister(salon.address);
  // Waits until the new tablet knows the last period to be closed, so that the path kept below is
  // that of the old day.
  await other.page.waitForFunction(
    () => Reflect.get(window, 'brivaneReduxStore').getState().pos.currentPeriod.period?.closedAt,
  );
  const closed = await currentPeriod(other);
  const question = ({ page }: Tablet) => page.getByRole('button', { name: /^Ouvrir avec/ });
  // Both sell before either has answered, so each tablet holds back a sale behind its own
  // question.
  await Promise.all([sell(tablet, 2500), sell(other, 4000)]);
  await Promise.all([question(tablet).waitFor(), question(other).waitFor()]);
  await question(other).click();
  // Nobody answers on this tablet: its question goes away because the other one has opened the
  // register.
  await question(tablet).waitFor({ state: 'detached' });

  await expect.poll(async () => (await currentPeriod(tablet)).path).not.toBe(closed.path);
  const { path } = await currentPeriod(tablet);
  const sales = async () => {
    const receipts: { sequence: number; number: number; lines: { price: number }[] }[] = Object.values(
      (await database.read(`${path}/receipts`)) ?? {},
    );
    // Written as sequence-number: price, and sorted, since the order of the keys says nothing
    // here.
    return receipts.map(({ sequence, number, lines }) => `${sequence}-${number}: ${lines[0]?.price}`).sort();
  };
  // Each tablet numbers its sales within a sequence of its own, so both begin at 1 without a
  // clash. The one that opened the register, with 4000, has sequence 1.
  await expect.poll(sales).toEqual(['1-1: 4000', '2-1: 2500']);
  await other.close();
});

test('a day that another tablet has opened is pointed out, and closed with its part of the drawer', async () => {
  const { page, errors } = tablet;
  // Needs the period that the test before has left open.
  const { businessId, path } = await currentPeriod(tablet);
  const { createdAt, initialAmount } = await database.read(path);
  const other = `pos_periods/${businessId}/other`;
  const deposit = { type: 'deposit', amount: 3300, createdAt };
  // A second open period with the same opening sum, made one millisecond earlier, so that the
  // current one remains the latest.
  await database.update({ [other]: { createdAt: createdAt - 1, initialAmount, operations: { deposit } } });
  await page.getByText('Suivi espèces').click();
  await page.getByRole('button', { name: /clôturer la caisse/i }).click();
  // Just the deposit of 33,00 is named: the opening sum is the same cash in the same drawer and
  // belongs to the day that stays open.
  await page
    .getByText(/Une autre journée .* avec 33,00/)
    .last()
    .waitFor();
  await page.getByText('Voir cette journée').last().click();
  await page.getByRole('button', { name: /clôturer la caisse/i }).click();
  // The other day is therefore expected to hold 33,00, and closing it with that part leaves no
  // difference.
  await page.getByText(price('Écart : 0,00 €')).waitFor();
  await page.getByRole('button', { name: 'Valider' }).click();
  await expect.poll(async () => (await rowsOf(tablet)).at(-1)).toBe('Solde final 33,00 €');
  // Back on the current day, which must still be open and no longer point to another one.
  await page.getByText("Aujourd'hui").last().click();
  await page.getByRole('button', { name: /clôturer la caisse/i }).waitFor();
  await page.getByText(/Une autre journée/).waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});
