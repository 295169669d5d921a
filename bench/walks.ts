/*
 * Plays random tills against a salon that runs for real, then compares its books from before and
 * after. Each walk opens a salon of its own and runs one worker per tablet next to a loop of
 * faults; calm rounds then finish what is still open. The workers and the fault loop share the
 * `loading` map, through which a page that is being reloaded is left alone. Books are read only
 * while the salon is stopped, so `stop` comes before `readBooks`. Each mismatch, and each key a
 * tablet still holds without a good reason, counts as one broken sum, and the measurement allows
 * none.
 */
import type { Page, Route } from 'playwright-core';
import { connectReader, showReaders } from '../journeys/cardSteps';
import { openLine } from '../journeys/line';
import { openSalon, type Salon, type Tablet } from '../journeys/salon';
import { openAtWork, openBusiness } from '../journeys/steps';
import type { Measured } from './measured';
import { type Books, faultsBetween, readBooks } from './sums';

/**
 * Two tablets sell, cash visits and cancel, and press whatever the screen offers, while answers are lost, lines are cut and
 * pages close. Afterwards the salon's money must add up. `SEED=7 npm run bench walks` repeats one walk: its steps are the
 * same, its moments are not.
 */

const WALKS = 10;
/**
 * How many things each tablet begins in one walk. A step that throws is used up like any other.
 */
const STEPS = 7;

/**
 * Gives a number from 0 up to, but not including, 1, and moves on with each call. An extra call
 * anywhere shifts whatever is drawn after it.
 */
type Dice = () => number;

/**
 * A linear congruential generator, since Math.random can't be seeded. Seed 1 starts at state 7919,
 * and its first throw is about 0.305.
 */
function diceOf(seed: number): Dice {
  let state = seed * 7919;
  return () => {
    // `Math.imul` keeps the low 32 bits but as a signed number, so the sum can be negative. `>>>
    // 0` brings it back between 0 and 2^32 - 1, which keeps the result below 1.
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

/**
 * Draws an item in proportion to its weight. With weights 5, 4 and 2 a throw of 0.6 gives 6.6 of
 * 11: less 5 leaves 1.6, less 4 is below zero, so the second item is taken. An empty list gives
 * undefined but still uses up a throw.
 */
function pick<Item>(dice: Dice, items: readonly (readonly [item: Item, weight: number])[]): Item | undefined {
  let place = dice() * items.reduce((sum, [, weight]) => sum + weight, 0);
  return items.find(([, weight]) => {
    place -= weight;
    return place < 0;
  })?.[0];
}

/** What people press, and how often where they have the choice. */
const BUTTONS: readonly (readonly [RegExp, number])[] = [
  [/^Sans ticket$/, 40],
  [/^(Ouvrir avec|Créer le ticket)/, 60],
  [/^encaisser/i, 30],
  [/^[\d\s]+,\d\d €$/, 6],
  [/^(Carte sans contact|Sans pourboire)$/, 12],
  [/^Carte refusée$/, 2],
  [/^Vendre/, 10],
  [/^(OK|Fermer|Ignorer|Compris|Voir le ticket|Réessayer|Continuer|Valider|Oui)/i, 8],
  [/^(Rembourser le client|Annuler|Retour|Choisir un autre moyen)/, 3],
  [/^(Confirmer|Rembourser|Annuler le ticket)/, 12],
  [/^(Retour d'articles|Erreur d'encaissement)$/, 8],
];

interface Offered {
  readonly name: string;
  /** A way of paying that asks the payment platform: that is where most can go wrong. */
  readonly isByCard: boolean;
  /**
   * The middle of the button in the viewport, in the same coordinates that `page.mouse.click`
   * takes.
   */
  readonly x: number;
  readonly y: number;
}

/** The buttons that a finger reaches: only those of a prompt while there is one. */
const offered = (page: Page): Promise<Offered[]> =>
  page.evaluate(() => {
    const found = [...document.querySelectorAll<HTMLElement>('[role=button],button,[role=radio],[role=option]')];
    const reached = found.flatMap((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      const middle = { x: x + width / 2, y: y + height / 2 };
      // The topmost element at that point, or null outside the viewport. A button that is scrolled
      // away or covered by something else therefore drops out, while one whose own icon or text
      // lies on top still counts.
      const top = document.elementFromPoint(middle.x, middle.y);
      if (element.ariaDisabled === 'true' || !top || !element.contains(top)) return [];
      // `\s` also matches no-break spaces, so these become plain ones. The pattern for amounts
      // needs that, with its plain space before the euro sign.
      const name = (element.ariaLabel || element.textContent).replace(/\s+/g, ' ').trim();
      const isByCard = /TPE|en ligne/.test(element.closest('[role=group]')?.ariaLabel ?? '');
      return [{ name, ...middle, isByCard, isPrompt: element.closest('[role=alertdialog]') !== null }];
    });
    const prompts = reached.filter(({ isPrompt }) => isPrompt);
    return prompts.length > 0 ? prompts : reached;
  });

/**
 * Hands an action straight to the store inside the page. The payload crosses into the browser as a
 * serialised copy, so functions can't travel in it.
 */
const dispatch = (page: Page, type: string, payload: object) =>
  page.evaluate(
    (action) => {
      Reflect.get(window, 'brivaneReduxStore').dispatch(action);
    },
    { type, payload },
  );

/**
 * Goes to a screen without the taps that would lead there.
 */
const openScreen = (page: Page, name: string, props: object) =>
  dispatch(page, 'ROUTE_HAS_CHANGED', { route: { name, props } });

/**
 * True when neither a screen, a prompt nor a dropdown is open. A prompt that still waits in the
 * queue counts as open, otherwise `goOn` would leave just before it appears.
 */
const isIdle = (page: Page): Promise<boolean> =>
  page.evaluate(() => {
    const { globalUI } = Reflect.get(window, 'brivaneReduxStore').getState();
    const { currentRoute, currentPrompt, currentDropdown, promptQueue } = globalUI;
    return !(currentRoute || currentPrompt || currentDropdown || promptQueue.length > 0);
  });

/** Presses what the screen offers until nothing is open any more. */
async function goOn(page: Page, dice: Dice) {
  // The pauses of 40 turns add up to something between 8 and 20 seconds, which bounds the time
  // spent on a screen that leads nowhere.
  for (let turns = 0; turns < 40; turns++) {
    // `fail` can start a reload between any two turns, so this is asked anew in each of them.
    await loading.get(page);
    if (await isIdle(page)) return;
    const choices = (await offered(page)).flatMap((button): [Offered, number][] => {
      // The first pattern that matches decides, so the order of BUTTONS matters: "Rembourser le
      // client" weighs 3 and not the 12 of the broader "Rembourser" further down. A name without a
      // pattern is never pressed.
      const weight = BUTTONS.find(([pattern]) => pattern.test(button.name))?.[1];
      // An amount under a card group weighs 48, the same amount elsewhere 6.
      return weight ? [[button, button.isByCard ? 8 * weight : weight]] : [];
    });
    const button = pick(dice, choices);
    // A press at a point, without the checks and waiting of a locator. If the screen has changed
    // since it was looked at, the press lands on whatever is there now.
    if (button) await page.mouse.click(button.x, button.y);
    await page.waitForTimeout(button ? 200 + 300 * dice() : 400);
  }
  // Somebody who doesn't get any further looks elsewhere.
  await openBusinessAnew(page);
}

/** Pages that are being loaded: nobody works there meanwhile. */
const loading = new Map<Page, Promise<void>>();

/**
 * The promise goes into `loading` before it is awaited, so the other loop sees the reload at once.
 * It stays there afterwards, as waiting for a settled promise costs next to nothing.
 */
async function openBusinessAnew(page: Page) {
  const opened = page.reload().then(() => openBusiness(page));
  loading.set(page, opened);
  await opened;
}

/** Begins a sale, a payment for a visit, or a cancellation. */
const STARTS: Readonly<Record<string, (page: Page, dice: Dice) => Promise<void>>> = {
  async sale(page, dice) {
    // The function runs in the browser and can't call the dice, so one throw is handed over. It
    // decides two things: 0.25 takes the second product and adds the voucher, 0.5 takes the third
    // and adds "Divers".
    const lines = await page.evaluate((chance) => {
      const { pos } = Reflect.get(window, 'brivaneReduxStore').getState();
      const products = Object.values<{ children?: object }>(pos.products).flatMap(({ children }) =>
        Object.entries<{ name: string; price?: number; type?: string }>({ ...children }),
      );
      const sold = products.filter(([, { type, price }]) => type === 'resale' && price);
      const [productId, { name: title = '', price = 0 } = {}] = sold[Math.floor(chance * 4)] ?? [];
      // The vouchers may be a plain object or a collection with `toJS`; both end up as a list of
      // ids.
      const [giftVoucherId] = Object.keys(pos.giftVouchers.toJS?.() ?? pos.giftVouchers);
      const product = { productId, title, price, quantity: 1, vatRate: 0.2 };
      const voucher = { giftVoucherId, title: 'Bon cadeau', price: 5000, quantity: 1, vatRate: 0 };
      return chance < 0.3 ? [product, voucher] : [product, { title: 'Divers', price: 2435, vatRate: 0.2 }];
    }, dice());
    // The payment screen gets no props, so the receipt has to be in the store before that screen
    // opens.
    await dispatch(page, 'NEW_RECEIPT_WAS_ADDED_TO_STACK', { lines });
    await openScreen(page, 'POSPayment', {});
  },
  async visit(page, dice) {
    const initialVevent = await page.evaluate((chance) => {
      const { vevents } = Reflect.get(window, 'brivaneReduxStore').getState();
      const open = [...vevents.byId.values()].filter(
        ({ service, receipt, customer }) => service && customer && !receipt,
      );
      // Those that were booked with a card come first, so that both tablets meet at them.
      const sorted = open.sort((one, other) => Number(!one.paymentMethod) - Number(!other.paymentMethod));
      // Both tablets draw from the same first four, which makes them cash the same visit now and
      // then.
      const visit = sorted[Math.floor(chance * 4)];
      return { id: visit?.id, sequence: visit?.sequence.split(','), calendarId: visit?.calendars.split(',')[0] };
    }, dice());
    await openScreen(page, 'VeventForm', { initialVevent });
    // Without such a button this throws after three seconds, and `work` goes on with its next
    // step.
    await page
      .getByRole('button', { name: /^encaisser/i })
      .last()
      .click({ timeout: 3000 });
  },
  async cancellation(page, dice) {
    const sale = await page.evaluate((chance) => {
      const { id, receipts = {} } = Reflect.get(window, 'brivaneReduxStore').getState().pos.currentPeriod.period ?? {};
      // Receipts that have a status, or whose cancellation is under way, are left out.
      const sold = Object.entries(receipts ?? {}).filter(([, { status, cancelling }]) => !status && !cancelling);
      return { periodId: id, receiptId: sold[Math.floor(chance * sold.length)]?.[0] };
    }, dice());
    // Without a receipt to cancel no screen opens, and `goOn` then finds the page idle unless
    // something else is open.
    if (sale.receiptId) await openScreen(page, 'POSReceiptCancellation', sale);
  },
};

async function work({ page }: Tablet, dice: Dice) {
  for (let steps = 0; steps < STEPS; steps++) {
    // Out of 11 starts about 5 are sales, 4 visits and 2 cancellations.
    const start = pick(dice, [['sale', 5] as const, ['visit', 4] as const, ['cancellation', 2] as const]) ?? 'sale';
    await loading.get(page);
    try {
      await STARTS[start]?.(page, dice);
      await goOn(page, dice);
    } catch {
      // The page was loaded anew under somebody's hand.
      await page.waitForTimeout(1000);
    }
  }
}

type Line = Awaited<ReturnType<typeof openLine>>;

/**
 * The path has to end after the name or go on with a query, so a longer name with the same
 * beginning isn't caught.
 */
const PLATFORM = /\/(onlinePayment|stripeTpe)(\?|$)/;

/** What goes wrong at one tablet for some seconds, or at the payment platform for both. */
async function fail(salon: Salon, { page }: Tablet, line: Line, dice: Dice) {
  const time = 2000 + 4000 * dice();
  // Catches the platform calls of this one page for the length of the fault, unlike
  // `salon.control`, which changes the platform itself.
  const hold = async (handle: (route: Route) => Promise<void>) => {
    // A reload can take the page away under a waiting handler. Its error is swallowed here, or it
    // would surface as an unhandled rejection and end the run.
    await page.route(PLATFORM, (route) => handle(route).catch(() => undefined));
    await page.waitForTimeout(time);
    // With `ignoreErrors` this doesn't wait for handlers that are still running.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  };
  const faults = {
    async lost() {
      await salon.control('payments', 'lost');
      await page.waitForTimeout(time);
      await salon.control('payments', 'ok');
    },
    async refused() {
      await salon.control('payments', 'refuse');
      await page.waitForTimeout(time);
      await salon.control('payments', 'ok');
    },
    async cut() {
      line.cut();
      await page.waitForTimeout(time);
      line.restore();
    },
    late: () =>
      hold(async (route) => {
        // Longer than the 2 to 6 seconds in which calls are caught, so a held call goes on well
        // after `hold` has returned and other faults may have begun.
        await new Promise((resolve) => setTimeout(resolve, 17_000));
        await route.continue();
      }),
    // The gateway gives up, though the work is done.
    timeout: () =>
      hold(async (route) => {
        await route.fetch();
        await route.fulfill({ status: 504, body: 'Gateway Timeout' });
      }),
    closed: () => openBusinessAnew(page),
  };
  // Each fault has the same chance, one in six.
  const name = pick(
    dice,
    Object.keys(faults).map((each) => [each as keyof typeof faults, 1] as const),
  );
  if (name) await faults[name]();
  // `walk` needs the name to know whether a line was ever cut.
  return name;
}

/** What a tablet still means to settle. */
const leftOn = (page: Page): Promise<string[]> =>
  page.evaluate(
    () =>
      new Promise<string[]>((resolve, reject) => {
        // Without a version number this opens the database as it stands, so no upgrade is started.
        const opening = indexedDB.open('brivane');
        opening.onerror = () => reject(opening.error);
        opening.onsuccess = () => {
          const keys = opening.result.transaction('settings').objectStore('settings').getAllKeys();
          keys.onsuccess = () => {
            // An open connection would block a later upgrade or deletion of the database.
            opening.result.close();
            resolve(
              keys.result.map(String).filter((key) => /pendingReceipt|cardCharge|keptFee|refundedReceipt/.test(key)),
            );
          };
        };
      }),
  );

/** What was asked of the card of a visit may wait as long as nobody has cashed that visit. */
function mayWait(key: string, { visits }: Books): boolean {
  // The visit is the second part after `cardCharge`: in "x:cardCharge:a:v7:1" it is "v7". Keys of
  // another shape give undefined, so they may never wait.
  const visitId = /:cardCharge:[^:]+:([^:]+):/.exec(key)?.[1];
  return visitId !== undefined && !visits[visitId]?.r;
}

async function walk(seed: number): Promise<string[]> {
  const salon = await openSalon();
  // Each tablet has its own line, so that one can be cut while the other stays connected.
  const lines = [await openLine(salon.port), await openLine(salon.port)];
  const tablets: Tablet[] = [];
  try {
    for (const { address } of lines) tablets.push(await openAtWork({ address, demo: salon.demo }));
    const [first] = tablets;
    const businessId = await first?.page.evaluate(
      () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
    );
    if (!first || !businessId) throw new Error('No salon is open.');
    // The tablets were opened first because the id of the business is only known from a page.
    // Their pages are loaded anew below, once the server runs again.
    await salon.stop();
    const before = await readBooks(salon.dataDir, businessId);
    await salon.start();
    for (const { page } of tablets) {
      page.setDefaultTimeout(15_000);
      await openBusinessAnew(page);
      await showReaders(page);
      await connectReader(page);
    }

    // Set when both workers are done; it is the only thing that ends the storm.
    let isOver = false;
    let wasAlwaysOnline = true;
    const storm = async () => {
      const dice = diceOf(seed + 1000);
      while (!isOver) {
        await new Promise((resolve) => setTimeout(resolve, 300 + 1200 * dice()));
        const index = dice() < 0.5 ? 0 : 1;
        const [tablet, line] = [tablets[index], lines[index]];
        // `isOver` is asked again because the workers may have finished during the pause. One
        // fault is awaited before the next begins, so each is undone before another starts.
        if (!isOver && tablet && line && (await fail(salon, tablet, line, dice)) === 'cut') wasAlwaysOnline = false;
      }
    };
    // Seed 7 gives the tablets 7 and 107 and the storm 1007: three rows of numbers that don't
    // depend on who is faster.
    const working = tablets.map((tablet, index) => work(tablet, diceOf(seed + 100 * index)));
    // `finally` also runs when a worker fails; otherwise the storm would go on for ever.
    const done = Promise.all(working).finally(() => {
      isOver = true;
    });
    // Waiting for the storm as well makes sure that the last fault is over, with the line restored
    // and the platform answering, before the calm part begins.
    await Promise.all([done, storm()]);

    // Whatever is still open is brought to its end by people who have all they need.
    const dice = diceOf(seed);
    // One tablet after the other, and then both again, so that the first also meets what the
    // second has settled.
    for (const { page } of [...tablets, ...tablets]) {
      await openBusinessAnew(page);
      // `goOn` returns at once when nothing is open, so the page first gets time to bring up
      // something by itself.
      await page.waitForTimeout(2500);
      await goOn(page, dice);
    }
    const periodId = await first.page.evaluate(() => {
      const { period } = Reflect.get(window, 'brivaneReduxStore').getState().pos.currentPeriod;
      return period && !period.closedAt ? period.id : undefined;
    });
    const closing = { type: 'validation', amount: 0, periodId };
    if (periodId) await dispatch(first.page, 'USER_REQUESTED_POS_OPENING_OPERATION', closing);
    // `dispatch` returns once the action is in the store, not when its effects have reached the
    // server.
    await first.page.waitForTimeout(1500);
    // Read while the pages are still open; which of these keys may wait can only be told from the
    // books, after the stop.
    const left = (await Promise.all(tablets.map(({ page }) => leftOn(page)))).flat();
    await salon.stop();
    const books = await readBooks(salon.dataDir, businessId);
    const unsettled = left.filter((key) => !mayWait(key, books));
    return [...faultsBetween(before, books, wasAlwaysOnline), ...unsettled.map((key) => `a tablet still keeps ${key}`)];
  } finally {
    // `tablets` holds only those that did open, so this also works after a failure halfway. Pages
    // go first, then their lines, then the salon behind them.
    await Promise.all(tablets.map((tablet) => tablet.close()));
    for (const line of lines) line.close();
    await salon.close();
  }
}

export async function benchWalks(): Promise<Measured[]> {
  // A missing SEED gives NaN and an empty one 0. Both count as none, so seeds 1 to 10 are walked.
  const one = Number(process.env['SEED']);
  const seeds = one ? [one] : Array.from({ length: WALKS }, (_, index) => index + 1);
  let broken = 0;
  // One walk at a time, each with its own salon.
  for (const seed of seeds) {
    const faults = await walk(seed);
    for (const fault of faults) console.log(`  seed ${seed}: ${fault}`);
    broken += faults.length;
  }
  const name = `sums that don't add up after ${seeds.length === 1 ? 'one random walk' : `${seeds.length} random walks`}`;
  return [{ name, value: broken, unit: 'sums', limit: 0, better: 'less' }];
}
