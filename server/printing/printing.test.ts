/*
 * Sends tickets to a simulated printer and checks what arrives there: the text, the cut, the order
 * of the documents, and the errors when nothing can be printed. Both tests share one device and
 * one printer, opened once before them, so documents and device states outlast a test. That is why
 * documents are taken out with `splice(0)`, which leaves the list empty for what follows.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import type { PrintedDocument } from '../../src/pos/printer/printedDocument';
import { bytesOf, drawerPulse } from './bytes';
import { openPrinter, type Printer } from './printer';
import { paperOf, startTestPrinter } from './printer.fake';

let device: Awaited<ReturnType<typeof startTestPrinter>>;
let printer: Printer;

beforeAll(async () => {
  device = await startTestPrinter();
  printer = openPrinter(device);
});
afterAll(() => device.close());

const ticket: PrintedDocument = [
  { text: 'Maison Solvène', look: 'title' },
  { text: 'Shampoing à l’avoine     16,90\u00a0€\nBrushing — œuvre          5,00 €' },
  // Commands to the printer come from nowhere but the printer's own code.
  { text: 'Total                    21,90 \u001b\u0007€', look: 'strong' },
];

it('puts on the paper what the ticket says, accents and currency included, and cuts behind it', async () => {
  await printer.send(bytesOf(ticket));
  const [bytes = Buffer.alloc(0)] = device.documents.splice(0);
  expect(paperOf(bytes).filter(Boolean)).toEqual([
    '         Maison Solvène',
    'Shampoing à l’avoine     16,90 €',
    'Brushing — œuvre          5,00 €',
    'Total                    21,90 €',
  ]);
  expect(bytes.includes(Buffer.from([0x1b, 0x64]))).toBe(true);
  // A ticket alone must not open the drawer, so the end of the drawer's pulse may not occur in it.
  expect(bytes.includes(Buffer.from(drawerPulse()).subarray(-4))).toBe(false);
});

it('prints one after the other, and never what could not be printed at first', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const text = (word: string) => bytesOf([{ text: word }]);
  const troubles = [
    ['noPaper', 'no paper'],
    ['open', 'cover'],
    ['offline', 'offline'],
  ] as const;
  for (const [state, reason] of troubles) {
    device.become(state);
    await expect(printer.send(text('lost'))).rejects.toThrow(reason);
  }
  device.become('hangingUp');
  await expect(printer.send(text('lost'))).rejects.toThrow('ended the connection');
  // The drawer has to open without paper too. As the pulse is the only document, none of the four
  // `lost` texts was kept and sent later.
  device.become('noPaper');
  await printer.openDrawer(drawerPulse());
  expect(device.documents.splice(0)).toEqual([Buffer.from(drawerPulse())]);
  device.become('ready');
  // All three are sent without waiting for one another; the paper must still show them in the
  // order of the calls.
  await Promise.all(['one', 'two', 'three'].map((word) => printer.send(text(word))));
  device.become('silent');
  await printer.send(text('four'));
  expect(device.documents.map((bytes) => paperOf(bytes)[0])).toEqual(['one', 'two', 'three', 'four']);
  await expect(openPrinter({ host: '127.0.0.1', port: 1 }).send(text('away'))).rejects.toThrow('cannot be reached');
});
