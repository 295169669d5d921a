/*
 * Follows bookings between two tablets that stay open for the whole file: the reception, whose
 * connection can be cut, and the owner, whose browser runs on Tokyo time. One tablet books or
 * changes, and the other mostly shows what arrived. The tests run in order and lean on each other,
 * as a screen that one leaves open is where the next begins. They keep to different days counted
 * from one Tuesday, so their visits do not mix.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openLine } from './line';
import { sentMessages } from './outbox';
import { openSalon, type Salon, type Tablet } from './salon';
import { BUSINESS, book, confirm, dayIn, holdCell, leave, openAtWork, openVisit, save, showDay, visit } from './steps';

let salon: Salon;
let line: Awaited<ReturnType<typeof openLine>>;
let tablets: readonly Tablet[] = [];

beforeAll(async () => {
  salon = await openSalon();
  // The reception reaches the salon through this line, while the owner connects directly and stays
  // online when it is cut.
  line = await openLine(salon.port);
  // The owner looks at the agenda from a journey.
  tablets = [
    await openAtWork({ ...salon, address: line.address }),
    await openAtWork(salon, { timezoneId: 'Asia/Tokyo' }),
  ];
});
// The tablets go first, as they still use the line and the salon. If the start failed, the list is
// empty and the other two may be unset.
afterAll(async () => {
  await Promise.all(tablets.map((tablet) => tablet.close()));
  line?.close();
  await salon?.close();
});

const pages = () => {
  const [reception, owner] = tablets;
  if (!reception || !owner) throw new Error('The tablets did not start.');
  return { reception: reception.page, owner: owner.page };
};

const tuesday = dayIn(6, 1);

test('a mouse turns the pages of the agenda, again and again', async () => {
  const { owner } = pages();
  await showDay(owner, tuesday);
  // The second round starts from the day that the first one reached, so the two drags together
  // lead two days on.
  for (const days of [1, 2]) {
    await owner.mouse.move(1100, 400);
    await owner.mouse.down();
    // The way of 400 pixels is split into eight moves, so the page can follow a drag instead of
    // seeing one jump.
    await owner.mouse.move(700, 400, { steps: 8 });
    await owner.mouse.up();
    await owner
      .getByTestId('agenda-date')
      .getByText(tuesday.plus({ days }).toISODate()?.slice(-2) ?? '')
      .waitFor();
  }
});

test('one date of a weekly visit is moved by cut and paste; the others keep their hour when the clocks change', async () => {
  const { reception, owner } = pages();
  await showDay(reception, tuesday);
  await book(reception, { person: 'Camille', hour: '10:00', title: 'Mise en plis' });
  await reception.getByText('Répéter').click();
  // One save confirms the repetition and the next one stores the visit.
  await save(reception);
  await save(reception);
  await showDay(reception, tuesday.plus({ weeks: 1 }));
  await openVisit(reception, 'Mise en plis');
  await reception.getByText('Couper', { exact: true }).click();
  await showDay(reception, tuesday.plus({ weeks: 1, days: 1 }));
  await holdCell(reception, 'Camille', '15:00');
  await reception.getByText('Coller', { exact: true }).click();
  // The pasted visit still carries the weekly repetition. It is taken off here, or the visit would
  // start a second series on Wednesdays.
  await reception.getByRole('group', { name: 'Répéter' }).getByText('Supprimer').click();
  await save(reception);
  await visit(reception, '15:00 - 16:00').waitFor();

  let afterChange = tuesday;
  // Goes on week by week until the offset from UTC differs, which gives the first Tuesday after
  // the clocks change. This ends only in a zone that has summer time.
  while (afterChange.offset === tuesday.offset) afterChange = afterChange.plus({ weeks: 1 });
  // The owner's browser is in another zone, yet it must show 10:00 both before and after the
  // change.
  for (const day of [tuesday.plus({ weeks: 2 }), afterChange]) {
    await showDay(owner, day);
    await visit(owner, 'Mise en plis').waitFor();
    await visit(owner, '10:00 - 11:00').waitFor();
  }
  await showDay(owner, tuesday.plus({ weeks: 1 }));
  await visit(owner, 'Mise en plis').waitFor({ state: 'detached' });
});

test('customers are written to about a visit and its cancellation, and a cancelled visit can be put back', async () => {
  const { reception, owner } = pages();
  // Counts all messages of the salon so far, so the expected 1 and 2 hold only while the tests
  // above send none.
  const messages = async () => (await sentMessages(salon)).length;
  const thursday = tuesday.plus({ days: 2 });
  for (const page of [reception, owner]) await showDay(page, thursday);
  await book(reception, { person: 'Camille', hour: '14:00', title: 'Essai mariage' });
  await reception.getByText('Chercher un client').click();
  await reception.keyboard.type('Zoé Testier');
  await reception.getByRole('button', { name: 'Créer' }).click();
  await reception.getByPlaceholder('Adresse e-mail').fill('zoe.testier@example.org');
  await save(reception);
  await visit(owner, 'Essai mariage').waitFor();
  await expect.poll(messages).toBe(1);

  await openVisit(owner, 'Essai mariage');
  await owner.getByText('Supprimer', { exact: true }).last().click();
  await confirm(owner.getByText('Confirmer'));
  await visit(reception, 'Essai mariage').waitFor({ state: 'detached' });
  await expect.poll(messages).toBe(2);

  await owner.getByTestId('toolbar-btn-ADMIN_MENU').click();
  await owner.getByText('Corbeille RDV', { exact: true }).click();
  const row = owner.getByRole('row').filter({ hasText: 'Zoé Testier' });
  // The wheel scrolls what lies under the mouse, so the mouse is first put on a row of the list.
  await owner.getByRole('row').nth(1).hover();
  await expect
    .poll(async () => {
      // Scrolls a little further on every try, as the row may not be there until the list has been
      // scrolled to it.
      await owner.mouse.wheel(0, 2000);
      return row.count();
    })
    .toBe(1);
  expect(await row.innerText()).toMatch(/^Camille\n.* à 14:00/);
  await row.getByText('Réactiver').click();
  await visit(reception, 'Essai mariage').waitFor();
  expect(tablets.flatMap(({ errors }) => errors)).toEqual([]);
});

test('visits that were booked without a connection arrive once, though the page was closed', async () => {
  const { reception, owner } = pages();
  // The test before left the owner in the bin of deleted visits.
  await owner.getByTestId('toolbar-btn-CALENDAR').click();
  for (const page of [reception, owner]) await showDay(page, tuesday.plus({ days: 3 }));
  line.cut();
  // The app needs a moment to notice the cut. Booking earlier could test the usual way and not the
  // one without a connection.
  await reception.waitForFunction(() => !Reflect.get(window, 'brivaneReduxStore').getState().globalUI.connected);
  const titles = ['Coupe du matin', 'Coupe du soir'];
  for (const [index, title] of titles.entries()) {
    await book(reception, { person: 'Camille', hour: ['10:00', '15:00'][index] ?? '', title });
    await save(reception);
    await visit(reception, title).waitFor();
  }
  // The page is left before the line returns, so it cannot send the visits itself; they must have
  // been kept in the browser.
  await leave(reception);

  line.restore();
  // A new page in the same context shares the storage of the one that was left, and can find the
  // waiting visits there.
  const opened = await tablets[0]?.browser.contexts()[0]?.newPage();
  await opened?.goto(line.address);
  await opened?.getByRole('button', { name: BUSINESS }).waitFor();
  for (const title of titles) {
    await visit(owner, title).waitFor();
    // Sent late, but not twice.
    expect(await visit(owner, title).count()).toBe(1);
  }
});
