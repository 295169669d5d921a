/*
 * Measures two components of the gallery in a real page: a list of 20,000 rows while it scrolls,
 * and a select with 2,000 items while it opens. In both cases the code that watches is put into
 * the page first and the input comes from outside afterwards, so nothing is missed. The results
 * are the worst values, because a single blank or late frame can be seen.
 */
import type { Page } from 'playwright-core';
import { openSalon, openTablet } from '../journeys/salon';
import type { Measured } from './measured';

/** Shows one story of the component gallery. */
async function openStory(page: Page, address: string, group: string, story: string) {
  // Two stories differ only in the part after #, and going from one to the other would not load
  // the page again. The blank page between them forces a fresh start.
  await page.goto('about:blank');
  await page.goto(`${address}/#story/${encodeURIComponent(group)}/${encodeURIComponent(story)}`);
}

interface Frame {
  milliseconds: number;
  isBlank: boolean;
}

/** Notes, for each frame in which the list stands elsewhere than before, how long it took and whether rows are missing. */
async function scroll(page: Page): Promise<Frame[]> {
  const row = page.getByText('Client 5', { exact: true });
  await row.waitFor();
  // Returns a handle to the array at once, while the loop in the page goes on filling it.
  const frames = await row.evaluateHandle((text) => {
    let scroller = text.parentElement;
    // Climbs from the row to the nearest ancestor whose content is higher than itself, which is
    // the one that scrolls.
    while (scroller && scroller.scrollHeight <= scroller.clientHeight) scroller = scroller.parentElement;
    if (!scroller) throw new Error('Nothing scrolls.');
    const list = scroller;
    const { left, top, height } = list.getBoundingClientRect();
    const noted: Frame[] = [];
    let last = { time: performance.now(), place: list.scrollTop };
    const note = (time: number) => {
      const place = list.scrollTop;
      if (place !== last.place) {
        // Looks at five heights, 20 pixels from the left edge. With top 100 and height 600 these
        // are 112, 250, 400, 550 and 688; one place without text makes the frame blank.
        const isBlank = [0.02, 0.25, 0.5, 0.75, 0.98].some(
          (part) => !document.elementFromPoint(left + 20, top + part * height)?.textContent,
        );
        noted.push({ milliseconds: time - last.time, isBlank });
      }
      // Renewed in frames at rest too; otherwise the time before the scrolling would count as one
      // long frame.
      last = { time, place };
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    return noted;
  });
  const input = await page.context().newCDPSession(page);
  const box = await row.boundingBox();
  // A negative distance scrolls down: 24,000 pixels at 8,000 a second take about three seconds.
  await input.send('Input.synthesizeScrollGesture', {
    x: (box?.x ?? 0) + 20,
    y: 400,
    yDistance: -24_000,
    speed: 8000,
    gestureSourceType: 'mouse',
  });
  // Read only after the gesture has ended, so the array holds all of its frames.
  return frames.jsonValue();
}

/** From the press until the list is on the screen. */
async function openSelect(page: Page): Promise<number> {
  const field = page.getByRole('button', { name: 'Produit 1201' });
  await field.waitFor();
  // Not awaited yet: the listener must be in place before the click below, and the promise ends
  // only after it.
  const opened = field.evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        // The time stamp of the event has the same origin as performance.now(), so the wait before
        // the handler ran is included.
        button.addEventListener('click', ({ timeStamp }) => {
          const look = () => {
            if (!document.querySelector('[role=radio][aria-checked=true]')) return requestAnimationFrame(look);
            // The frame that holds the list is drawn before the next task.
            requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - timeStamp)));
          };
          look();
        });
      }),
  );
  await field.click();
  return opened;
}

export async function benchKit(): Promise<Measured[]> {
  const salon = await openSalon({ env: { BRIVANE_ENV: 'LAB' } });
  const { page, close } = await openTablet('about:blank');
  try {
    await openStory(page, salon.address, 'VirtualizedListImmutableMap', 'Twenty thousand rows');
    const frames = await scroll(page);
    // With hardly any movement, zero blank frames would prove nothing, so such a run fails
    // instead.
    if (frames.length < 60) throw new Error(`The list moved in ${frames.length} frames only.`);

    const openings: number[] = [];
    for (let turn = 0; turn < 5; turn++) {
      // Loads the story anew each turn, so every opening is the first one on its page.
      await openStory(page, salon.address, 'Select', 'Two thousand items');
      openings.push(await openSelect(page));
    }
    return [
      {
        name: 'frames with missing rows while 20,000 rows scroll',
        value: frames.filter(({ isBlank }) => isBlank).length,
        unit: 'frames',
        limit: 0,
        better: 'less',
      },
      {
        name: 'longest wait for a frame while 20,000 rows scroll',
        value: Math.max(...frames.map(({ milliseconds }) => milliseconds)),
        unit: 'ms',
        // Two refreshes of the screen that are missed in a row can be seen.
        limit: 50,
        better: 'less',
      },
      {
        name: 'a select with 2,000 items opens, the slowest of five',
        value: Math.max(...openings),
        unit: 'ms',
        limit: 100,
        better: 'less',
      },
    ];
  } finally {
    await close();
    await salon.close();
  }
}
