/*
 * Takes one tablet, set to German and to Berlin time, through a day at the till, from a sale to
 * the bookings that are mailed to the accountant's format. It is a single test because the later
 * sums follow from the earlier steps: the cancellation, the cash count and the bookings all rest
 * on the first sale. The helpers work on the shared tablet, and the bookings are taken out of the
 * salon's sent mail.
 */
import { DateTime } from 'luxon';
import type { Locator } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { sentMessages } from './outbox';
import { openSalon, openTablet, type Salon, type Tablet } from './salon';
import { typeOnPad } from './steps';

let salon: Salon;
let tablet: Tablet;

beforeAll(async () => {
  salon = await openSalon();
  tablet = await openTablet(salon.address, { locale: 'de-DE', timezoneId: 'Europe/Berlin' });
  const { page } = tablet;
  await page.getByLabel('E-Mail-Adresse').fill(salon.demo.email);
  await page.getByLabel('Passwort', { exact: true }).fill(salon.demo.password);
  await page.getByRole('button', { name: 'Anmelden' }).click();
  await page.getByRole('button', { name: 'Haaratelier Lindenblau' }).click();
  await page.getByTestId('toolbar-btn-POS').click();
});
afterAll(async () => {
  await tablet?.close();
  await salon?.close();
});

/**
 * A string has to be the whole name, while a pattern can leave room, as for the amount in
 * "kassieren 63,90".
 */
const button = (name: string | RegExp) =>
  tablet.page.getByRole('button', { name, exact: typeof name === 'string' }).last();
const row = (name: string): Locator => tablet.page.getByRole('group', { name, exact: true }).last();
const show = (text: string) => tablet.page.getByText(text, { exact: true }).last().click();

async function expectTicket(...lines: RegExp[]) {
  // The ticket has to be open already, and is closed again at the end. Non-breaking spaces become
  // plain ones, so that the patterns can be written with a normal space.
  const text = await tablet.page.getByTestId('ticket').innerText();
  for (const line of lines) expect(text.replaceAll('\u00a0', ' ')).toMatch(line);
  await button('Schließen').click();
}

/** The bookings that were mailed, without their days and numbers. */
async function mailedBookings(): Promise<string[]> {
  // As long as no mail was sent, the empty defaults lead to an empty list, and the poll that calls
  // this simply tries again.
  const [message = ''] = await sentMessages(salon);
  const attached = message.split(/\r\n--\w+\r\n/).find((part) => part.includes('DATEV') && part.includes('text/csv'));
  // A blank line parts the headers of an attachment from its base64 body. The first line of the
  // decoded file is dropped.
  const [, ...lines] = Buffer.from(attached?.split('\r\n\r\n')[1] ?? '', 'base64')
    .toString()
    .split('\r\n');
  return lines.filter(Boolean).map((line) => line.split(';').slice(2).join(';'));
}

test('a German day: signed sales at two rates, a refusal, a cancellation, the closing, and its bookings', async () => {
  const { page, errors } = tablet;
  await button('Leistung').click();
  await page.getByText('Waschen, Schneiden, Föhnen').last().click();
  await row('Leistung').getByText('Verkäufer').click();
  await show('Anneke');
  await button('Produkt').click();
  await page.getByPlaceholder('Produkt suchen').fill('Kräutertee');
  await page.getByText('Kräutertee').last().click();
  // 55,00 for the service and 8,90 for the tea.
  await button(/^kassieren *63,90/i).click();
  await row('Bar')
    .getByRole('button', { name: /^70,00/ })
    .click();
  await button('Betrag').click();
  // Typed in cents: 500 is the tip of 5,00 on the ticket. With it the customer owes 68,90, which
  // the 70,00 in cash cover.
  await typeOnPad(page, '500');

  // What the fiscal service doesn't take is not sold.
  await salon.control('fiscal', 'refuse');
  await button('Beleg drucken').click();
  await button(/^Mit .* öffnen$/).click();
  await page.getByText(/Fehler ID: #DEMO_REFUSED/).waitFor();
  await salon.control('fiscal', 'ok');
  // The refused attempt is left, and the same sale is then printed again without being entered
  // anew.
  await button('Abbrechen').click();
  await button('Beleg drucken').click();
  // Net and gross at each rate: 8,90 / 1,07 = 8,32 and 55,00 / 1,19 = 46,22.
  await expectTicket(/^7,00% +8,32 .* 8,90/m, /^19,00% +46,22 .* 55,00/m, /^Trinkgeld +5,00/m, /^TID: DEMO-\d+$/m);

  await show('Transaktionen');
  await show('Belege');
  await page.getByText('Verwalten').click();
  await button('Beleg stornieren').click();
  await show('Rückgabe von Artikeln');
  await button('Erstatten').click();
  await expectTicket(/^STORNO/m, /^GESAMT +-63,90/m, /^TID: DEMO-\d+$/m);

  await show('Bargeldverwaltung');
  await button('Kasse schließen').click();
  const counted = page.getByPlaceholder(/gezählt/i);
  const expected = Number((await counted.inputValue()).replace(',', '.'));
  // Counts half a euro less than expected, 99,50 for 100,00 for example. The missing 0,50 has to
  // come back as the last of the bookings.
  await counted.fill((expected - 0.5).toFixed(2).replace('.', ','));
  await button('Bestätigen').click();
  await page.getByText('Endbestand').waitFor();

  await show('Buchhaltung');
  await show('Bargeldverwaltung');
  // The day is taken in Berlin's time, so the zone of the machine makes no difference around
  // midnight.
  await page.getByText(DateTime.now().setZone('Europe/Berlin').toFormat('dd/MM/yyyy')).waitFor();
  await show('Exportieren');
  await page.getByRole('radio', { name: 'DATEV' }).waitFor();
  await button('Bestätigen').click();
  // The mail takes a while, so it is polled. The sale and its cancellation mirror each other in H
  // and S, while the tip is booked once. The order of the lines counts, too.
  await expect
    .poll(mailedBookings)
    .toEqual([
      '1792;1000;5,00;H;0;Trinkgeld',
      '8401;1000;8,90;H;7;Kräutertee Lindenblüte 80 g',
      '8400;1000;55,00;H;19;Waschen, Schneiden, Föhnen',
      '8400;1000;55,00;S;19;Waschen, Schneiden, Föhnen',
      '8401;1000;8,90;S;7;Kräutertee Lindenblüte 80 g',
      '2309;1000;0,50;S;;Kassenfehlbetrag',
    ]);
  expect(errors).toEqual([]);
});
