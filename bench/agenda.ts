import type { Page } from 'playwright-core';
import { openSalon, openTablet } from '../journeys/salon';
import { BUSINESS, signIn } from '../journeys/steps';
import { type Measured, median } from './measured';

const RUNS = 15;
const SLIDE = 80;

/** Chooses a day in the calendar beside the agenda, and waits for the end of that frame. */
const redraw = (page: Page, place: number): Promise<number> =>
  page.evaluate(
    (index) =>
      new Promise<number>((resolve) => {
        const day = document.querySelectorAll<HTMLElement>('[role="grid"]:not([aria-hidden]) [role="gridcell"]')[index];
        if (!day) throw new Error('The calendar beside the agenda shows no such day.');
        const start = performance.now();
        day.click();
        requestAnimationFrame(() => {
          const { port1, port2 } = new MessageChannel();
          // Style, layout and paint of the frame are done when the message arrives.
          port1.onmessage = () => resolve(performance.now() - start);
          port2.postMessage(null);
        });
      }),
    place,
  );

/** Counts the frames that were left out while something was going on. */
async function missedFrames(page: Page, act: () => Promise<void>): Promise<number> {
  await page.evaluate(() => {
    const gaps: number[] = [];
    let last = performance.now();
    const note = (now: number) => {
      gaps.push(now - last);
      last = now;
      if (Reflect.get(window, 'frameGaps') === gaps) requestAnimationFrame(note);
    };
    Reflect.set(window, 'frameGaps', gaps);
    requestAnimationFrame(note);
  });
  await act();
  const gaps = await page.evaluate(() => {
    const noted = Reflect.get(window, 'frameGaps') as number[];
    Reflect.set(window, 'frameGaps', undefined);
    return noted.slice(1);
  });
  const usual = median(gaps);
  return gaps.reduce((missed, gap) => missed + Math.max(0, Math.round(gap / usual) - 1), 0);
}

export async function benchAgenda(): Promise<Measured[]> {
  const salon = await openSalon({ salon: 'large' });
  const { page, close } = await openTablet(salon.address);
  try {
    await signIn(page, salon.demo);
    const choice = page.getByRole('button', { name: BUSINESS });
    await choice.waitFor();
    const chosen = performance.now();
    await choice.click();
    await page.frameLocator('iframe').locator('.v').first().waitFor();
    const opening = performance.now() - chosen;
    await page.waitForTimeout(3000);

    const redraws: number[] = [];
    for (let run = 0; run < RUNS; run += 1) {
      redraws.push(await redraw(page, 15 + (run % 2)));
      await page.waitForTimeout(100);
    }

    const touch = await page.context().newCDPSession(page);
    const grid = await page.getByTestId('agenda-grid').boundingBox();
    if (!grid) throw new Error('There is no agenda.');
    const y = grid.y + grid.height / 2;
    const finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', x = 0) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x, y }] });
    const swipe = async () => {
      await finger('touchStart', grid.x + 700);
      for (let x = 680; x >= 300; x -= 20) await finger('touchMove', grid.x + x);
      await finger('touchEnd');
      await page.waitForTimeout(SLIDE);
    };
    const hold = async () => {
      await finger('touchStart', grid.x + 500);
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
      { name: 'Frames left out by a swipe', value: median(swipes), unit: '', limit: 0, better: 'less' },
      { name: 'Frames left out by a long press', value: held, unit: '', limit: 0, better: 'less' },
    ];
  } finally {
    await close();
    await salon.close();
  }
}
