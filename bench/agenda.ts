/*
 * Measures how quickly the agenda of a large demo salon opens, redraws a day and follows a finger,
 * all on one tablet page against one server. The page is signed in and left to settle; then come
 * the redraws, the clocking in, the passing minute, the swipes and the long press, each on the
 * state that the step before left behind. What happens inside the page is kept in arrays on
 * window, so that a later evaluate call can fetch what an earlier one began to collect.
 */
import type { Page } from 'playwright-core';
import { openSalon, openTablet } from '../journeys/salon';
import { BUSINESS, signIn } from '../journeys/steps';
import { lyon } from '../server/demo/salons/lyon';
import { dayOf, isHoliday } from '../server/demo/time';
import { type Measured, median } from './measured';

/**
 * An odd number, so the median is a real middle value, and the last run, number 14, is even and
 * ends on today.
 */
const RUNS = 15;
/**
 * Milliseconds still waited inside the counted span after a minute or a swipe, so that frames left
 * out just afterwards count too.
 */
const SLIDE = 80;

/**
 * Positions found with this selector are used again by redraw, so both must ask for the same
 * cells.
 */
const DAYS = '[role="grid"]:not([aria-hidden]) [role="gridcell"]';

/** How far ahead the next day lies on which the salon is open, in milliseconds: 0, unless it is closed today. */
function untilOpen(): number {
  const now = new Date();
  // Relies on the salon having some open day that is no holiday, as nothing else ends the loop.
  // Closed today and a holiday tomorrow gives ahead = 2, thus 172,800,000.
  for (let ahead = 0; ; ahead++) {
    const { date, open } = dayOf(lyon, now, ahead);
    if (open.length > 0 && !isHoliday(date, lyon.holidays)) return ahead * 86_400_000;
  }
}

/** Chooses a day in the calendar beside the agenda, and waits for the end of that frame. */
const redraw = (page: Page, place: number): Promise<number> =>
  page.evaluate(
    ([days, index]) =>
      new Promise<number>((resolve) => {
        const day = document.querySelectorAll<HTMLElement>(days)[index];
        if (!day) throw new Error('The calendar beside the agenda shows no such day.');
        // Taken before the click, so the work that its handlers do at once is part of the time.
        const start = performance.now();
        day.click();
        requestAnimationFrame(() => {
          const { port1, port2 } = new MessageChannel();
          // Style, layout and paint of the frame are done when the message arrives.
          port1.onmessage = () => resolve(performance.now() - start);
          port2.postMessage(null);
        });
      }),
    [DAYS, place] as const,
  );

/** Counts the frames that were left out while something was going on. */
async function missedFrames(page: Page, act: () => Promise<void>): Promise<number> {
  await page.evaluate(() => {
    const gaps: number[] = [];
    let last = performance.now();
    const note = (now: number) => {
      gaps.push(now - last);
      last = now;
      // The loop lives only as long as its own array is on window: taking the array away stops it
      // at the next frame.
      if (Reflect.get(window, 'frameGaps') === gaps) requestAnimationFrame(note);
    };
    Reflect.set(window, 'frameGaps', gaps);
    requestAnimationFrame(note);
  });
  await act();
  const gaps = await page.evaluate(() => {
    const noted = Reflect.get(window, 'frameGaps') as number[];
    Reflect.set(window, 'frameGaps', undefined);
    // The first gap runs from the call to the first frame, not from frame to frame, and is
    // dropped.
    return noted.slice(1);
  });
  // The median gap stands for one refresh, whatever the rate of the screen. Gaps of 16, 17 and 50
  // ms give 17; 50 / 17 rounds to 3, so two frames were left out.
  const usual = median(gaps);
  return gaps.reduce((missed, gap) => missed + Math.max(0, Math.round(gap / usual) - 1), 0);
}

/** Has all staff clocked in for almost a minute, as other tablets would tell it. */
const clockEverybodyIn = (page: Page): Promise<number> =>
  page.evaluate(() => {
    const { dispatch, getState } = Reflect.get(window, 'brivaneReduxStore');
    // Copied into an array, so the loop keeps to the entries that were there before the first
    // dispatch.
    const codes = [...(getState().timeClocks.timeclocksCodes ?? [])];
    for (const [calendar] of codes) {
      // One second short of a minute: the wait of 1.5 s after this carries each clock past 60 s,
      // and passMinute can then wait for 00:01.
      const timeclock = { calendar, start: Date.now() - 59_000 };
      const payload = { timeclockId: calendar, timeclock };
      dispatch({ type: 'TIMECLOCK_ADDED_OR_UPDATED', payload });
    }
    return codes.length;
  });

/** Lets the application look at its clock, as it does when the page comes back, and counts what changes in the columns. */
async function passMinute(page: Page): Promise<{ missed: number; redrawn: number }> {
  await page.evaluate(() => {
    const changes: unknown[] = [];
    const columns = document.querySelector('iframe')?.contentDocument;
    if (!columns) throw new Error('There are no columns.');
    const all = { subtree: true, childList: true, attributes: true, characterData: true };
    // Watches from before the event on; the records go into the same array that is read through
    // window at the end.
    new MutationObserver((found) => changes.push(...found)).observe(columns, all);
    Reflect.set(window, 'columnChanges', changes);
  });
  const missed = await missedFrames(page, async () => {
    // The event is sent inside the counted span, so the minute passes at a chosen moment and not
    // at some time before.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await page.getByText('00:01', { exact: true }).first().waitFor();
    await page.waitForTimeout(SLIDE);
  });
  return { missed, redrawn: await page.evaluate(() => Reflect.get(window, 'columnChanges').length) };
}

export async function benchAgenda(): Promise<Measured[]> {
  const salon = await openSalon({ salon: 'large' });
  // Starts on a blank page because the shifted clock has to be in place before the application's
  // first script runs.
  const { page, close } = await openTablet('about:blank');
  try {
    // A day without visits says nothing: then the tablet takes the next one for today.
    await page.addInitScript((ahead) => {
      // Keeps the original function, since the new one calls it: time goes on as usual, only moved
      // ahead.
      const { now } = Date;
      Date.now = () => now() + ahead;
    }, untilOpen());
    await page.goto(salon.address);
    await signIn(page, salon.demo);
    const choice = page.getByRole('button', { name: BUSINESS });
    await choice.waitFor();
    const chosen = performance.now();
    await choice.click();
    await page.frameLocator('iframe').locator('.v').first().waitFor();
    const opening = performance.now() - chosen;
    await page.waitForTimeout(3000);

    // Only today has the badges of the staff. It is the last one, too.
    const today = await page
      .locator(DAYS)
      .evaluateAll((days) => days.findIndex((day) => day.getAttribute('aria-current') === 'date'));
    // A neighbour that is surely another day: position 12 gives 11, and 0 gives 1. If no day is
    // marked, today is -1 and redraw throws.
    const other = today === 0 ? 1 : today - 1;
    const redraws: number[] = [];
    for (let run = 0; run < RUNS; run += 1) {
      redraws.push(await redraw(page, run % 2 === 0 ? today : other));
      await page.waitForTimeout(100);
    }

    const people = await clockEverybodyIn(page);
    await page.waitForTimeout(1500);
    const minute = await passMinute(page);

    const touch = await page.context().newCDPSession(page);
    const grid = await page.getByTestId('agenda-grid').boundingBox();
    if (!grid) throw new Error('There is no agenda.');
    const y = grid.y + grid.height / 2;
    // The protocol wants an empty list of points when the last finger is lifted, so x counts for
    // the other types only.
    const finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', x = 0) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x, y }] });
    const swipe = async () => {
      await finger('touchStart', grid.x + 700);
      // Twenty moves of 20 pixels, from 680 to 300, each awaited so that they arrive in order.
      for (let x = 680; x >= 300; x -= 20) await finger('touchMove', grid.x + x);
      await finger('touchEnd');
      await page.waitForTimeout(SLIDE);
    };
    const hold = async () => {
      await finger('touchStart', grid.x + 500);
      // The finger rests until the tooltip shows that the press counts as a long one; only then is
      // it dragged to the left edge.
      await page.getByTestId('press-tooltip').waitFor();
      await finger('touchMove', grid.x + 2);
      await finger('touchEnd');
    };
    const swipes: number[] = [];
    for (let run = 0; run < 5; run += 1) {
      swipes.push(await missedFrames(page, swipe));
      await page.waitForTimeout(300);
    }
    const held = await missedFrames(page, hold);
    return [
      { name: 'Large salon: visits of today on screen', value: opening, unit: 'ms', limit: 2000, better: 'less' },
      { name: 'A day of 40 staff, redrawn', value: median(redraws), unit: 'ms', limit: 32, better: 'less' },
      {
        name: `Frames left out by a minute, ${people} clocked in`,
        value: minute.missed,
        unit: '',
        limit: 0,
        better: 'less',
      },
      { name: 'Changes in the columns meanwhile', value: minute.redrawn, unit: '', limit: 0, better: 'less' },
      { name: 'Frames left out by a swipe', value: median(swipes), unit: '', limit: 0, better: 'less' },
      { name: 'Frames left out by a long press', value: held, unit: '', limit: 0, better: 'less' },
    ];
  } finally {
    await close();
    await salon.close();
  }
}
