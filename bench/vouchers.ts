import { join } from 'node:path';
import { openSalon } from '../journeys/salon';
import { openAtWork, openBusiness } from '../journeys/steps';
import { openDatabase } from '../server/database/database';
import { defaultDatabase } from '../server/database/names';
import { times } from '../src/helpers/lists';
import { frameOf, type Measured } from './measured';

const VOUCHERS = 5000;
const FIRST_CODE = 20_000_000;

/** Types a code and a name into the search of the vouchers that a salon has sold in years. */
export async function benchVouchers(): Promise<Measured[]> {
  const salon = await openSalon();
  const { page, close } = await openAtWork(salon);
  try {
    const businessId = await page.evaluate(
      () => Reflect.get(window, 'brivaneReduxStore').getState().globalUI.currentBusiness,
    );
    const expires = Date.now() + 1e10;
    const sold = times(VOUCHERS, (index) => [
      `sold${index}`,
      { id: FIRST_CODE + index * 7919, amount: 5000, boughtAt: index + 1, expires, customer: `Client ${index} Durand` },
    ]);
    // A tablet writes them only with their receipts.
    await salon.stop();
    const database = await openDatabase(join(salon.dataDir, 'tree'));
    await database.update(defaultDatabase, `business_emitted_gift_vouchers/${businessId}`, Object.fromEntries(sold));
    await database.close();
    await salon.start();
    await page.reload();
    await openBusiness(page);
    await page.getByTestId('toolbar-btn-POS').click();
    await page.getByText('Cartes cadeaux & cures').click();
    await page.getByText('Liste des cartes cadeaux émises').click();
    await page.getByText('Client 4999 Durand').waitFor();
    await page.waitForTimeout(2000);
    const search = page.getByRole('searchbox');
    const frames: number[] = [];
    for (const typed of ['2', '20', '20 0', '', 'c', 'cl', 'cli', 'clie', '', 'durand 49', 'durand 499']) {
      frames.push(await frameOf(search, typed));
      await page.waitForTimeout(50);
    }
    return [
      {
        name: 'a letter typed into the search of 5,000 vouchers, the slowest',
        value: Math.max(...frames),
        unit: 'ms',
        limit: 50,
        better: 'less',
      },
    ];
  } finally {
    await close();
    await salon.close();
  }
}
