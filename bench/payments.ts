import type { Locator } from 'playwright-core';
import { openSalon } from '../journeys/salon';
import { openAtWork } from '../journeys/steps';
import { frameOf, type Measured } from './measured';

/** Presses a control and waits for the frame that shows the rows of a table. */
const untilTable = (control: Locator): Promise<number> =>
  control.evaluate(
    (element) =>
      new Promise<number>((resolve, reject) => {
        const start = performance.now();
        setTimeout(() => reject(new Error('No row came.')), 20_000);
        const look = () => {
          const rows = document.querySelectorAll('[role=table] [role=cell]');
          if (rows.length > 0) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        if (element instanceof HTMLElement) element.click();
        // The rows of the former period leave with the tap.
        requestAnimationFrame(look);
      }),
  );

/** A month of card payments: opened, and shown by another tab. */
export async function benchTransactions(): Promise<Measured[]> {
  const salon = await openSalon({ salon: 'large' });
  const { page, close } = await openAtWork(salon);
  try {
    let transactions = 0;
    page.on('response', async (response) => {
      if (!response.url().endsWith('/onlinePayment')) return;
      const { balances = [] } = await response.json().catch(() => ({}));
      transactions = Math.max(transactions, balances.length);
    });
    await page.getByTestId('toolbar-btn-POS').click();
    await page.getByText('Paiement avec Stripe').click();
    await page.getByText('Virements hebdomadaires').waitFor();
    await page.waitForTimeout(2000);
    await page.getByText('Transactions', { exact: true }).last().click();
    await page.getByRole('tab', { name: 'Vue globale' }).click();
    await page.waitForTimeout(1000);
    // The salon has them in the month before this one.
    const opening = await untilTable(page.getByRole('button', { name: 'Période précédente' }));
    await page.waitForTimeout(1000);
    const tabs: number[] = [];
    for (const name of ['Vue globale', 'Terminal de paiement', 'En ligne', 'Vue globale']) {
      tabs.push(await frameOf(page.getByRole('tab', { name })));
      await page.waitForTimeout(200);
    }
    const month = `a month of ${transactions.toLocaleString('en')} transactions`;
    return [
      { name: `${month}, from the tap to the table`, value: opening, unit: 'ms', limit: 1000, better: 'less' },
      {
        name: `another tab of ${month}, the slowest`,
        value: Math.max(...tabs),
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
