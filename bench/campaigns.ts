/*
 * Measures SMS campaigns from two sides: how long the server takes to price one, and how long the
 * page is busy with each letter of a message. Pricing goes first, with a client that writes to the
 * database all the while, to show whether a long calculation holds up others. That client is gone
 * before a tablet walks through the menus to the message field, so the two parts don't disturb
 * each other.
 */
import { deleteApp } from 'firebase/app';
import { forceWebSockets, get, limitToFirst, orderByKey, query, ref } from 'firebase/database';
import { openSalon, openTablet, type Salon } from '../journeys/salon';
import { BUSINESS, signIn as signInOnTablet } from '../journeys/steps';
import { initialPunctualTargets } from '../src/campaigns/targets';
import { signIn } from './clients';
import { longestWrite, timed } from './figures';
import { type Measured, median } from './measured';

/**
 * An even number: median sorts the 30 times and takes the one at index 15, the upper of the two in
 * the middle.
 */
const LETTERS = 30;

/** The price for who came often, in a salon whose history has been read. */
async function pricing(salon: Salon): Promise<{ price: number; longest: number }> {
  const client = await signIn(salon, 'campaigns');
  const targets = initialPunctualTargets(new Date().toISOString());
  const ask = () =>
    timed(async () => {
      const reply = await fetch(`${salon.address}/functions/getSMSCampaignQuotation`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${client.token}` },
        body: JSON.stringify({
          businessId: client.salon,
          dataForRequest: { ...targets, type: 'FILTER_BY_BEST_CUSTOMERS', services: null, quote: null },
        }),
      });
      const { hits } = await reply.json();
      // An answer without hits would be quick and say nothing about the price of a large salon, so
      // it ends the measurement.
      if (!hits) throw new Error('The campaign reaches nobody.');
    });
  // This first question isn't timed, so what the server does only once stays out of the prices.
  await ask();
  const customers = ref(client.database, `business_customers/${client.salon}`);
  const [customer = ''] = Object.keys((await get(query(customers, orderByKey(), limitToFirst(1)))).val());
  let isOver = false;
  // Started without await: the writes go on beside the three questions, and look at isOver before
  // each new one.
  const writes = longestWrite(client, customer, () => isOver);
  // The elements are evaluated in order, so each question waits for the answer to the one before.
  const prices = [await ask(), await ask(), await ask()];
  // Has to come before the await below: the loop of writes ends only by this flag, and waiting
  // first would last forever.
  isOver = true;
  const longest = await writes;
  await deleteApp(client.app);
  return { price: median(prices), longest };
}

/** Types into a long message, and notes how long the page is busy with each letter. */
async function typing({ address, demo }: Salon): Promise<number> {
  const { page, close } = await openTablet(address);
  await signInOnTablet(page, demo);
  await page.getByRole('button', { name: BUSINESS }).click();
  await page.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await page.getByText('SMS & Emails').click();
  await page.getByTestId('menu-sms-newCampaign').click();
  await page.getByRole('button', { name: 'Créer une campagne' }).click();
  await page.getByText('Ponctuelle', { exact: true }).click();
  await page.getByRole('button', { name: 'Estimer le prix de la campagne' }).click();
  await page.getByRole('button', { name: 'Suivant' }).click();
  const message = page.getByPlaceholder('Texte du message');
  // 26 characters, 39 times: 1,014 before the first letter is typed.
  await message.fill('Fête de l’été, à bientôt. '.repeat(39));
  // What the opening of the salon has set going comes to its end.
  await page.waitForTimeout(3000);
  const frames: number[] = [];
  for (let letter = 0; letter < LETTERS; letter += 1) {
    frames.push(
      await message.evaluate((field) => {
        const start = performance.now();
        // The setter of the prototype goes past the one that React puts on the field. Otherwise
        // React would take the value as known and leave out its change handler.
        const { set } = Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value') ?? {};
        // Adds one letter to what is there, so the text grows from 1,014 to 1,044 characters.
        set?.call(field, `${Reflect.get(field, 'value')}a`);
        field.dispatchEvent(new InputEvent('input', { bubbles: true }));
        // React has drawn when the event is over; this also lays the page out.
        document.body.getBoundingClientRect();
        return performance.now() - start;
      }),
    );
    // What a letter puts off until later can run here, outside the time of the next one.
    await page.waitForTimeout(50);
  }
  await close();
  return median(frames);
}

export async function benchCampaigns(): Promise<Measured[]> {
  // Called before the first database is opened, because the choice of transport holds for
  // connections made afterwards.
  forceWebSockets();
  const salon = await openSalon({ salon: 'large' });
  try {
    const { price, longest } = await pricing(salon);
    const letter = await typing(salon);
    const measured = (name: string, value: number, limit: number): Measured => ({
      ...{ name: `SMS campaigns: ${name}`, value, unit: 'ms', limit, better: 'less' },
    });
    return [
      measured('the price for 20,000 customers and 60,000 visits', price, 1000),
      measured('the longest wait of a write meanwhile', longest, 100),
      measured('a letter typed into 1,000 characters', letter, 16),
    ];
  } finally {
    await salon.close();
  }
}
