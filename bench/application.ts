/*
 * Times what somebody at a tablet waits for: the sign-in form on a first visit, the main screen of
 * a large salon, and a colleague's change found by search. One salon serves all of it, but each
 * run opens a tablet of its own and closes it again. The runs follow one another, so they don't
 * compete for the machine. The colleague signs in only after the loads and openings are done.
 */
import { deleteApp } from 'firebase/app';
import { get, limitToFirst, orderByKey, query, ref, set } from 'firebase/database';
import type { Page, Request } from 'playwright-core';
import { openSalon, openTablet, type Salon } from '../journeys/salon';
import { BUSINESS, searchCustomer, signIn } from '../journeys/steps';
import { type Client, signIn as signInColleague } from './clients';
import { type Measured, median } from './measured';

/**
 * colleaguesChange needs a new name in each run, and the letters 'abcde' give just five: more runs
 * need more letters.
 */
const RUNS = 5;

async function compressedSize(address: string): Promise<number> {
  // HEAD brings the headers without the code; Content-Length then tells the size in the encoding
  // that was chosen.
  const response = await fetch(address, { method: 'HEAD', headers: { 'Accept-Encoding': 'br, gzip' } });
  const size = Number(response.headers.get('Content-Length'));
  // A missing length becomes 0 and throws as well, so an uncompressed or unknown size can't slip
  // into the sum.
  if (!size || !response.headers.get('Content-Encoding')) throw new Error(`${address} tells no compressed size.`);
  return size;
}

/** How long a new tablet waits for the sign-in form, and how much code comes over the network until then. */
async function firstLoad(salon: Salon): Promise<{ milliseconds: number; kilobytes: number }> {
  const { page, close } = await openTablet('about:blank');
  const scripts: Request[] = [];
  // Listens before the page is opened, or the first scripts would be missed.
  page.on('requestfinished', (request) => {
    if (request.url().endsWith('.js')) scripts.push(request);
  });
  const start = performance.now();
  // Returns once the answer begins to arrive; by default goto would wait for the load event, and
  // the form may be there sooner.
  await page.goto(salon.address, { waitUntil: 'commit' });
  await page.getByRole('textbox').first().waitFor();
  // Stopped before the sizes are asked for, so those requests don't count as waiting.
  const milliseconds = performance.now() - start;
  // The browser doesn't tell the size of a worker's code, so each file is asked for once more, in the same form.
  const sizes = await Promise.all([...scripts].map((script) => compressedSize(script.url())));
  await close();
  return { milliseconds, kilobytes: sizes.reduce((sum, size) => sum + size, 0) / 1000 };
}

/** Notes every task that keeps the page from answering. */
const noteLongTasks = (page: Page) =>
  page.evaluate(() => {
    const blocked: number[] = [];
    // Browsers report a task as long from 50 ms on, so shorter ones don't appear in the array.
    new PerformanceObserver((list) => {
      blocked.push(...list.getEntries().map(({ duration }) => duration));
    }).observe({ type: 'longtask' });
    return Reflect.set(window, 'blocked', blocked);
  });

async function opening(salon: Salon): Promise<{ milliseconds: number; longestTask: number }> {
  const { page, close } = await openTablet(salon.address);
  await signIn(page, salon.demo);
  const choice = page.getByRole('button', { name: BUSINESS });
  await choice.waitFor();
  // Begins after the sign-in and before the click, so only tasks of the opening are noted.
  await noteLongTasks(page);
  const start = performance.now();
  await choice.click();
  // Looks at every frame; a locator looks only twice a second.
  await page.waitForFunction(() => document.querySelector('[data-testid="toolbar-btn-CALENDAR"]')?.checkVisibility());
  const milliseconds = performance.now() - start;
  // Whatever the opening set going has come to its end by then.
  await page.waitForTimeout(2000);
  const blocked = await page.evaluate(() => Reflect.get(window, 'blocked') as number[]);
  await close();
  // The 0 stands for an opening without long tasks; Math.max of nothing would be -Infinity.
  return { milliseconds, longestTask: Math.max(0, ...blocked) };
}

/** A colleague changes a customer while a tablet opens the salon: how long after the main screen that can be found. */
async function colleaguesChange({ address, demo }: Salon, colleague: Client, name: string): Promise<number> {
  const customers = ref(colleague.database, `business_customers/${colleague.salon}`);
  // The first customer by key, thus the same one in each run, renamed every time.
  const [id] = Object.keys((await get(query(customers, orderByKey(), limitToFirst(1)))).val());
  const { page, close } = await openTablet(address);
  await signIn(page, demo);
  await page.getByRole('button', { name: BUSINESS }).click();
  // Not awaited here: the write has to be under way while the tablet is still opening the salon.
  const change = set(ref(colleague.database, `business_customers/${colleague.salon}/${id}/name`), name);
  await page.waitForFunction(() => document.querySelector('[data-testid="toolbar-btn-CALENDAR"]')?.checkVisibility());
  // The clock starts at the main screen, so the time holds the typing of the search as well as any
  // delay of the change.
  const start = performance.now();
  await searchCustomer(page, name);
  await page.getByRole('option', { name }).first().waitFor();
  const milliseconds = performance.now() - start;
  // Lets a refused write fail the run, and keeps it from reaching into the next one.
  await change;
  await close();
  return milliseconds;
}

async function repeated<Result>(measure: (run: number) => Promise<Result>): Promise<Result[]> {
  const results: Result[] = [];
  // Awaited one by one; started together, the tablets would slow each other down.
  for (let run = 0; run < RUNS; run += 1) results.push(await measure(run));
  return results;
}

/**
 * Times are given as the median of the runs, so one slow run doesn't decide. Code size and longest
 * task are given as the worst run, because their limits must hold each time.
 */
export async function benchApplication(): Promise<Measured[]> {
  const salon = await openSalon({ salon: 'large' });
  try {
    const loads = await repeated(() => firstLoad(salon));
    const openings = await repeated(() => opening(salon));
    const colleague = await signInColleague(salon, 'colleague');
    const changes = await repeated((run) => colleaguesChange(salon, colleague, `Zoltane${'abcde'[run]}`));
    // Closes the colleague's connection, which would otherwise stay open after the measurement.
    await deleteApp(colleague.app);
    return [
      {
        name: "A colleague's change to a customer, made while the large salon opens, on screen after the main screen",
        value: median(changes),
        unit: 'ms',
        limit: 1000,
        better: 'less',
      },
      {
        name: 'First load: compressed JavaScript up to the sign-in form',
        value: Math.max(...loads.map(({ kilobytes }) => kilobytes)),
        unit: 'kB',
        limit: 350,
        better: 'less',
      },
      {
        name: 'First load: sign-in form on screen',
        value: median(loads.map(({ milliseconds }) => milliseconds)),
        unit: 'ms',
        limit: 1000,
        better: 'less',
      },
      {
        name: 'Large salon: main screen after it was chosen',
        value: median(openings.map(({ milliseconds }) => milliseconds)),
        unit: 'ms',
        limit: 2000,
        better: 'less',
      },
      {
        name: 'Large salon: longest task that blocks the page',
        value: Math.max(...openings.map(({ longestTask }) => longestTask)),
        unit: 'ms',
        limit: 100,
        better: 'less',
      },
    ];
  } finally {
    await salon.close();
  }
}
