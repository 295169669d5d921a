/*
 * Checks who may read and write which records, by asking a guard about a real database in a
 * temporary folder. One set of records is stored before the first test, and each test sends
 * proposed writes or reads and compares the verdict. Asking stores nothing, so cases don't disturb
 * each other and may contradict one another. Only the test about calendars and visits changes the
 * tree after the setup, and it does so past the guard. Whoever changes the stored records has to
 * look at the numbers in the cases, since many stand just beside a stored value.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { openDatabase } from './database';
import { Guard } from './guard';
import { parsePath } from './paths';
import type { Tree } from './tree';

let folder: string;
let tree: Tree;
let guard: Guard;

/**
 * The stored sales r1, r2 and r3 are made from this, so a receipt that cancels r1 or r2 has to
 * come to -4500.
 */
const sale = { createdAt: 5, lines: { 0: { title: 'Coupe', price: 4500 } } };

beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'brivane-rules-'));
  tree = await openDatabase(folder);
  // The guard is made while the database is still empty, so what it knows of salons and calendars
  // must follow from writes that come later.
  guard = new Guard(tree);
  // Lena works at lyon and nowhere else. One period has its closedAt and the other hasn't. In the
  // open one r2 uses sequence 1 while nobody has used sequence 2, r3 is already cancelled by r4,
  // and the deleted receipt is known only from deletedReceipts. The cases below lean on each of
  // these differences.
  await tree.update('brivane', '', {
    'pros_acls/lena/businesses/lyon': true,
    'businesses/lyon': { name: 'Maison', countryCode: 'FR', settings: { pos: { isHidingReceiptDeletion: true } } },
    'pos_periods/lyon': {
      closed: {
        createdAt: 1,
        closedAt: 9,
        finalAmount: 0,
        receipts: { r1: { ...sale, number: 1 } },
      },
      open: {
        createdAt: 10,
        sequences: { 0: true, 1: 'tablet', 2: 'idle' },
        operations: { o1: { amount: 500 } },
        deletedReceipts: { 0: { posPeriodId: 'closed', receiptId: 'deleted' } },
        receipts: {
          r2: { ...sale, sequence: 1, number: 1, status: 'paid', duplicateNumber: 2 },
          r3: { ...sale, number: 2, status: 'cancelled', cancelledAt: 5, cancelledBy: { receiptId: 'r4' } },
          r4: { number: 3, status: 'cancellation' },
        },
      },
    },
    'business_emitted_gift_vouchers/lyon/v1': { amount: 3400, expires: 10 },
    'business_emitted_cures/lyon/c1': { quantity: 2, remainingAmount: 5800 },
    'business_pos_technical_events/lyon/e1': { code: 80 },
    'business_stock_movements/lyon/shampoo/m1': { quantity: 3 },
    'business_deferred_payments/lyon/plan/payments': { a: { amount: 60, paidAt: 5 }, b: { amount: 60 } },
    'business_sms_campaigns_automated/lyon': { open: { status: 'scheduled' }, ended: { status: 'stopped' } },
    'business_pending_reviews/lyon': { new: { ratedAt: '2026-03-01', reviewRating: 2 } },
    'business_reviews/lyon': { published: { ratedAt: '2026-02-01', reviewRating: 3 } },
    'business_notifications/lyon/news': { type: 'global' },
    'user_buyings/anna/voucher': { businessId: 'lyon', email: 'anna@example.org', expires: 10 },
    'user_buyings/anna/other': { businessId: 'berlin', expires: 10 },
  });
});
afterAll(async () => {
  // Taken down in the reverse order of the setup: the guard stands on the tree, and the tree on
  // the folder.
  guard.close();
  await tree.close();
  rmSync(folder, { recursive: true });
});

/**
 * All paths go to the guard in one call and are judged as one write, so a right for one path can
 * depend on what another brings. That is how a voucher finds its receipt, and a mark its
 * cancellation.
 */
const mayWrite = (values: Record<string, unknown>, uid = 'lena') =>
  guard.mayWrite(
    uid,
    'brivane',
    Object.entries(values).map(([path, value]) => [parsePath(path), value]),
  );

describe('a period of the register', () => {
  // The amount and the time of closing belong in one write: closedAt alone is refused below. An
  // amount of 0 is a count like any other and must not pass for a missing one.
  const closing = { 'open/operations/o2': { type: 'adjustment' }, 'open/finalAmount': 0, 'open/closedAt': 20 };
  const whole = { sequence: 1, number: 4, createdAt: 20, gdhTimestamp: '20260324100000', lines: [{ price: 100 }] };
  // The limit lies between two cases: 1000 lines are taken, 1001 refused.
  const linesOf = (count: number) => Array.from({ length: count }, () => ({ price: 100 }));
  // The marks name r5 in the open period, which is where givesBack puts its receipt. Both have to
  // change together, or the cancellations below no longer match their sales.
  const cancelled = { status: 'cancelled', cancelledAt: 20, cancelledBy: { periodId: 'open', receiptId: 'r5' } };
  // Gives one path for each field, such as open/receipts/r2/status, so the write touches the marks
  // and leaves the rest of the receipt alone. Writing the receipt whole would replace it.
  const marks = (place: string) =>
    Object.fromEntries(Object.entries(cancelled).map(([field, value]) => [`${place}/${field}`, value]));
  // The lines here take the place of the 100 from the whole receipt. With more set to -100 a
  // second line follows, and -4500 - 100 = -4600 gives back more than the 4500 that were paid.
  const givesBack = (periodId: string, receiptId: string, price = -4500, more = 0) => ({
    'open/receipts/r5': {
      ...{ ...whole, status: 'cancellation', cancelling: { periodId, receiptId } },
      lines: [{ title: 'Coupe', price, vatRate: 0.2 }, ...(more ? [{ price: more, isAdjustment: true }] : [])],
    },
  });
  // A price left out reaches givesBack as undefined and becomes -4500 there, while 0 is kept as 0.
  // The case that takes nothing back needs that difference.
  const cancellation = (periodId: string, receiptId: string, price?: number) => ({
    ...marks(`${periodId}/receipts/${receiptId}`),
    ...givesBack(periodId, receiptId, price),
  });

  // Several cases sit right at an edge. Writing duplicateNumber 2 over the 2 of r2 passes, and so
  // does a first 1 on r1, which had none. The cancellation of r3 comes without marks, because r3
  // carries those of r4 already. Sequence 2 may go since no receipt uses it.
  it.each<[string, Record<string, unknown>]>([
    ['opens', { new: { createdAt: 30, sequences: { 1: 'tablet' } } }],
    ['closes in one write', closing],
    ['takes a receipt with all that goes with it', { 'open/receipts/r5': whole }],
    ['takes a very long receipt', { 'open/receipts/r5': { ...whole, lines: linesOf(1000) } }],
    ['takes a receipt that comes late', { 'closed/receipts/r6': whole }],
    ['arrives with its receipts', { new: { createdAt: 30, receipts: { r7: whole } } }],
    ['takes a cash operation', { 'closed/operations/o3': { amount: 100 } }],
    ['marks a sale as cancelled', cancellation('open', 'r2')],
    ['marks a sale without a status as cancelled', cancellation('closed', 'r1')],
    ['takes what cancels a sale that another tablet has cancelled', givesBack('open', 'r3')],
    ['takes what cancels a sale that another tablet has deleted', givesBack('closed', 'deleted')],
    ['counts duplicates', { 'open/receipts/r2/duplicateNumber': 2, 'closed/receipts/r1/duplicateNumber': 1 }],
    ['keeps the last duplicate while it is open', { 'open/lastDuplicateSignature': null }],
    ['gives sequences out', { 'open/sequences/3': 'other' }],
    ['gives sequences out from the whole list', { 'open/sequences': { 0: true, 1: 'tablet', 2: 'idle', 3: 'other' } }],
    ['takes sequences back that nobody has used', { 'open/sequences/2': null }],
  ])('%s', (_, values) => {
    const written = Object.fromEntries(
      Object.entries(values).map(([path, value]) => [`pos_periods/lyon/${path}`, value]),
    );
    expect(mayWrite(written)).toBe(true);
    // The stranger has no salon, so the same write must fail for that reason alone. Without this
    // line a right that looks at the period but forgets who asks would pass.
    expect(mayWrite(written, 'stranger')).toBe(false);
  });

  // Many cases are the counterpart of one above. Cancelling r3 fails here because its marks would
  // be written anew, and taking back sequence 1 fails because r2 carries it. In the cancellation
  // of another sale, r2 is marked with r5, but r5 cancels r1.
  it.each<[string, Record<string, unknown>]>([
    ['opened again', { open: { createdAt: 30 } }],
    ['removed', { closed: null }],
    ['closed again', { 'closed/finalAmount': 5, 'closed/closedAt': 30 }],
    ['closed without a count', { 'open/closedAt': 30 }],
    ['opened again after its closing', { 'closed/closedAt': null, 'closed/finalAmount': null }],
    ['changed in a price', { 'closed/receipts/r1/lines/0/price': 4000 }],
    ['robbed of a receipt', { 'closed/receipts/r1': null }],
    ['robbed of all receipts', { 'closed/receipts': null }],
    ['given another receipt in the place of one', { 'open/receipts/r2': { number: 1 } }],
    ['changed in a cash operation', { 'open/operations/o1/amount': 100 }],
    ['cancelled twice in one sale', cancellation('open', 'r3')],
    ['given a cancellation that takes nothing back', cancellation('closed', 'r1', 0)],
    ['given a cancellation that gives back more', givesBack('closed', 'r1', -4500, -100)],
    ['given the cancellation of a sale that never was', givesBack('closed', 'gone')],
    ['given a receipt that takes minutes to cancel', { 'open/receipts/r5': { ...whole, lines: linesOf(1001) } }],
    ['given a sale below 0', { 'closed/receipts/r5': { ...whole, lines: [{ price: -500_000 }] } }],
    [
      'given a sale that pays out',
      { 'closed/receipts/r5': { ...whole, paymentMethods: [{ method: 'cash', amount: -500_000 }] } },
    ],
    ['given a mark without its cancellation', marks('open/receipts/r2')],
    ['given the cancellation of another sale', { ...cancellation('closed', 'r1'), ...marks('open/receipts/r2') }],
    ['told of a cancellation by its status alone', { 'open/receipts/r2/status': 'cancelled' }],
    ['given something in place of a status', { 'open/receipts/r2/status/x': 1 }],
    ['given marks where no receipt stands', { 'open/receipts/gone/duplicateNumber': 1 }],
    ['given a receipt of a day that does not exist', { 'gone/receipts/r5': whole }],
    ['given a sequence before its opening has arrived', { 'gone/sequences/2': 'other' }],
    ['given a cash operation before its opening has arrived', { 'gone/operations/o1': { amount: 100 } }],
    ['given a receipt in parts', { 'open/receipts/r5': { ...whole, lines: null } }],
    ['given a text in place of a price', { 'open/receipts/r5': { ...whole, lines: [{ price: '100' }] } }],
    ['given a text in place of a cash operation', { 'open/operations/o2': 'deposit' }],
    ['closed with a text in place of an amount', { 'open/finalAmount': '0', 'open/closedAt': 20 }],
    ['a text', { new: 'text' }],
    ['robbed of its sequences', { 'open/sequences': null }],
    ['robbed of a sequence with receipts', { 'open/sequences/1': null }],
    ['robbed of the holder of a sequence', { 'open/sequences/2': 'other' }],
    ['opened with notes of the server', { new: { createdAt: 30, deletedReceipts: { 0: { receiptId: 'r2' } } } }],
    ['opened with marks in place of receipts', { new: { createdAt: 30, receipts: { r7: { duplicateNumber: 1 } } } }],
    ['given back a cancelled sale', { 'open/receipts/r3/status': 'paid' }],
    ['given a sale in place of a cancellation', { 'open/receipts/r4/status': 'cancelled' }],
    ['set back in its duplicates', { 'open/receipts/r2/duplicateNumber': 1 }],
    ['robbed of its duplicates', { 'open/receipts/r2/duplicateNumber': null }],
    ['given another chain after its closing', { 'closed/lastDuplicateSignature': 'x' }],
    ['changed in its opening cash', { 'open/initialAmount': 0 }],
    ['told of deleted receipts by a tablet', { 'open/deletedReceipts/0': { receiptId: 'r2' } }],
  ])('is never %s', (_, values) => {
    // A refusal doesn't tell which path caused it. A new case should therefore have one thing
    // wrong and be right in all else, or it may pass for another reason.
    expect(
      mayWrite(Object.fromEntries(Object.entries(values).map(([path, value]) => [`pos_periods/lyon/${path}`, value]))),
    ).toBe(false);
  });
});

describe('a voucher or package', () => {
  const receipt = { ...sale, gdhTimestamp: '20260324100000', number: 9, sequence: 1 };
  const period = 'pos_periods/lyon/open/receipts';
  const sold = { [`${period}/r9`]: receipt };
  // Gives back the 4500 of r2, to which the marks in the write below point.
  const cancelling = { ...receipt, lines: [{ title: 'Coupe', price: -4500 }] };
  // The receipt names the sale and the sale names the receipt, in the same write. Without either
  // half the period would refuse it, and the test would say nothing about vouchers.
  const cancelled = {
    [`${period}/r9`]: { ...cancelling, cancelling: { periodId: 'open', receiptId: 'r2' } },
    [`${period}/r2/status`]: 'cancelled',
    [`${period}/r2/cancelledAt`]: 20,
    [`${period}/r2/cancelledBy`]: { periodId: 'open', receiptId: 'r9' },
  };
  // An increment carries a difference and no result. Whether a voucher gains shows only together
  // with what is stored: 3400 becomes 3500 with this one, and 3300 with the next.
  const more = { '.sv': { increment: 100 } };
  const less = { '.sv': { increment: -100 } };
  // Worth can grow in three ways: by an increment, by replacing the whole record, and by a new
  // record. Each has to ask for a receipt.
  const worthMore = {
    'business_emitted_gift_vouchers/lyon/v1/amount': more,
    'business_emitted_cures/lyon/c1/quantity': more,
    'business_emitted_cures/lyon/c1/remainingAmount': more,
    'business_emitted_gift_vouchers/lyon/v1': { amount: 9_999_900 },
    'business_emitted_gift_vouchers/lyon/new': { amount: 8000 },
    'business_emitted_cures/lyon/new': { quantity: 5, remainingAmount: 14_500 },
  };

  // The value stays the same in all four questions, and only what comes with it changes. A new
  // receipt backs it, whether it sells or cancels.
  it.each(Object.entries(worthMore))('is worth more only with a receipt: %s', (path, value) => {
    expect(mayWrite({ [path]: value })).toBe(false);
    expect(mayWrite({ [path]: value, ...sold })).toBe(true);
    expect(mayWrite({ [path]: value, ...cancelled })).toBe(true);
    // What is noted on another receipt tells the books nothing.
    expect(mayWrite({ [path]: value, [`${period}/r2/duplicateNumber`]: 3 })).toBe(false);
  });

  it('is spent, prolonged and taken back as before, and never written together with all others', () => {
    // None of these adds worth, so no receipt comes along: the amount falls from 3400 to 3300, the
    // quantity from 2 to 0, and the other fields aren't counted.
    const values = {
      'business_emitted_gift_vouchers/lyon/v1/amount': less,
      'business_emitted_gift_vouchers/lyon/v1/expires': 20,
      'business_emitted_cures/lyon/c1/quantity': 0,
      'business_emitted_cures/lyon/c1/services': { cut: true },
      'business_emitted_cures/lyon/c1/deletedAt': 5,
    };
    expect(mayWrite(values)).toBe(true);
    expect(mayWrite(values, 'stranger')).toBe(false);
    for (const node of ['business_emitted_gift_vouchers', 'business_emitted_cures']) {
      expect(guard.mayRead('lena', 'brivane', [node, 'lyon'])).toBe(true);
      // The list of a salon has a line of its own that lets nobody write, so even a receipt in the
      // same write doesn't help. Reading is open to the salon on both lines.
      expect(mayWrite({ [`${node}/lyon`]: { new: { amount: 8000, quantity: 5 } }, ...sold })).toBe(false);
    }
  });
});

it('judges each part of a large write as fast as those of a small one', () => {
  const receipt = { ...sale, gdhTimestamp: '20260324100000', number: 9, sequence: 1 };
  // Measures the processor time of this process, so waiting for other programs doesn't count. The
  // values are built before the clock starts, but parsing their paths falls within the measured
  // time.
  const timeFor = (count: number) => {
    const ids = Array.from({ length: count }, (_, id) => `business_emitted_gift_vouchers/lyon/n${id}`);
    const values = Object.fromEntries(ids.map((path) => [path, { amount: 5 }]));
    const start = process.cpuUsage();
    expect(mayWrite({ ...values, 'pos_periods/lyon/open/receipts/r9': receipt })).toBe(true);
    return process.cpuUsage(start).user;
  };
  // Warms the code up, and its time is thrown away. A slow first run as the divisor would make the
  // ratio smaller and could hide a real slowdown.
  timeFor(1000);
  // Sixteen times as many. To look through all of them for each would take 150 times as long.
  expect(timeFor(16_000) / timeFor(1000)).toBeLessThan(50);
});

it('keeps a salon from choosing the law that holds for its register, and from deciding for others', () => {
  const salon = 'businesses/lyon';
  // A right covers everything below its line, so rating/globalRating is refused by the line for
  // rating.
  for (const field of ['modules/pos', 'rating', 'rating/globalRating', 'description'])
    expect(mayWrite({ [`${salon}/${field}`]: 5 }), field).toBe(false);
  // Empty settings are refused too: they would take the stored isHidingReceiptDeletion away
  // without naming it.
  const refused = { countryCode: 'BE', db: 'other', 'settings/pos/isHidingReceiptDeletion': null, settings: {} };
  for (const [field, value] of Object.entries(refused)) expect(mayWrite({ [`${salon}/${field}`]: value })).toBe(false);
  // Here the flag lies inside a larger value. A place above a line with another right is judged
  // part by part, so the flag is still found.
  expect(mayWrite({ [`${salon}/settings/pos`]: { isHidingReceiptDeletion: false } })).toBe(false);
  // The neighbours of the refused fields stay free, since the right of the salon holds wherever no
  // lower line says otherwise.
  expect(mayWrite({ [`${salon}/settings/pos/askForTip`]: true, [`${salon}/name`]: 'Solvène' })).toBe(true);
  expect(guard.mayRead('lena', 'brivane', parsePath(salon))).toBe(true);
});

it('lets a salon add to its notes and requests, and never change them', () => {
  const places = ['business_pos_technical_events/lyon/e1', 'business_stock_movements/lyon/shampoo/m1'];
  for (const place of places) {
    expect(mayWrite({ [place]: { code: 1 } }), place).toBe(false);
    expect(mayWrite({ [`${place}/code`]: 1 }), place).toBe(false);
    expect(mayWrite({ [place]: null }), place).toBe(false);
    // The added 0 makes a new id, such as e10, where nothing is stored yet.
    expect(mayWrite({ [`${place}0`]: { code: 1 } }), place).toBe(true);
    // A new record may also arrive field by field in one write. Both fields are judged by what was
    // there before the write, so the first doesn't block the second.
    expect(mayWrite({ [`${place}0/code`]: 1, [`${place}0/origin`]: 'pro' }), place).toBe(true);
    // Without its last part the path names the place above the record. Removing that would remove
    // the notes with it.
    expect(mayWrite({ [place.slice(0, place.lastIndexOf('/'))]: null }), place).toBe(false);
    expect(guard.mayRead('lena', 'brivane', parsePath(place.split('/').slice(0, 2).join('/'))), place).toBe(true);
  }
  // Requests can be handed in but not read back, not even by the salon that made them.
  for (const requests of ['pos_exports', 'pos_digital_receipts', 'pending_deferred_payments_notifications']) {
    expect(mayWrite({ [`${requests}/lyon/new`]: { emails: ['a@b.example'] } }), requests).toBe(true);
    expect(guard.mayRead('lena', 'brivane', [requests, 'lyon']), requests).toBe(false);
  }
});

it('takes each instalment once', () => {
  const plan = 'business_deferred_payments/lyon/plan';
  const pay = (id: string) => mayWrite({ [`${plan}/payments/${id}/paidAt`]: 9 });
  // Instalment a was paid at 5, and a 9 would overwrite that. Instalment b has no paidAt yet, so
  // nothing is lost.
  expect([pay('a'), pay('b')]).toEqual([false, true]);
  // Removing the plan would take the payment of a with it, while unpaidAt leaves the payments as
  // they are.
  expect([mayWrite({ [plan]: null }), mayWrite({ [`${plan}/unpaidAt`]: 9 })]).toEqual([false, true]);
  // A plan that isn't stored has no paid instalments to keep, so it may arrive with one already
  // paid.
  expect(mayWrite({ [`${plan}2`]: { payments: { a: { paidAt: 9 } } } })).toBe(true);
});

it('lets a salon suspend a standing campaign and end it for good', () => {
  const becomes = (id: string, status: string | null) =>
    mayWrite({ [`business_sms_campaigns_automated/lyon/${id}/status`]: status });
  // The campaign stays scheduled in all three questions. The last one passes because writing the
  // same status again changes nothing.
  expect(['suspended', 'stopped', 'scheduled'].map((status) => becomes('open', status))).toEqual([true, true, true]);
  expect(['toConfirm', null].map((status) => becomes('open', status))).toEqual([false, false]);
  // A stopped campaign has no entry among the next statuses, so nothing but stopped itself is
  // taken after it.
  expect(['scheduled', 'suspended'].map((status) => becomes('ended', status))).toEqual([false, false]);
  // Without a former status there is no next one either: a salon can't start a campaign by writing
  // its status.
  expect(becomes('new', 'scheduled')).toBe(false);
  expect(mayWrite({ 'business_sms_campaigns_automated/lyon/ended': { status: 'scheduled' } })).toBe(false);
  expect(guard.mayRead('lena', 'brivane', ['business_sms_campaigns_automated', 'lyon'])).toBe(true);
  // The path fits both the line for crawledDays and the one for a salon's id. Lena works at no
  // salon of that name, so she may read it only if the written-out name goes before the
  // placeholder.
  expect(guard.mayRead('lena', 'brivane', ['sms_usage', 'businesses', 'crawledDays', '2026-03-01'])).toBe(true);
});

it('lets a salon extend what was bought of it online, while the buyer still has it', () => {
  const extend = (place: string, values: object = { expires: 20 }) =>
    mayWrite(Object.fromEntries(Object.entries(values).map(([field, value]) => [`${place}/${field}`, value])));
  expect(extend('user_buyings/anna/voucher')).toBe(true);
  expect(extend('user_buyings/anna/voucher', { email: 'x@example.org' })).toBe(false);
  expect(extend('user_buyings/anna/other')).toBe(false);
  // Nothing is stored there, and the write would leave a record with expires alone. It names no
  // salon, so it belongs to none.
  expect(extend('user_buyings/anna/gone')).toBe(false);
  expect(guard.mayRead('lena', 'brivane', parsePath('user_buyings/anna/voucher'))).toBe(false);
});

it('leaves a calendar, and a visit that names no salon, to whom they belonged first', async () => {
  // The visit carries no businessId, so only the customer list of lyon ties it to a salon.
  await tree.update('brivane', '', {
    'pros_acls/bert/businesses/berlin': true,
    'businesses/lyon/calendars/staff/children/lea': { name: 'Léa' },
    'business_customers/lyon/anna/name': 'Anna',
    'user_vevents/anna/v1': { status: 'booked' },
  });
  const mayReadVisits = (uid: string) => guard.mayRead(uid, 'brivane', parsePath('calendar_vevents/lea'));
  const mayReadCopy = (uid: string) => guard.mayRead(uid, 'brivane', parsePath('user_vevents/anna/v1'));
  expect([mayReadVisits('lena'), mayReadCopy('lena')]).toEqual([true, true]);
  // Written straight to the tree, past the guard. From here on no salon lists the calendar, yet it
  // must not be free for the next one to claim.
  await tree.write('brivane', 'businesses/lyon/calendars/staff/children/lea', null);
  expect(mayWrite({ 'businesses/berlin/calendars/staff/children/lea': { name: 'Mine' } }, 'bert')).toBe(false);
  // Now both salons know the customer. Bert works at only one of them, and a visit without a salon
  // opens only to somebody who works at all that know its customer.
  await tree.write('brivane', 'business_customers/berlin/anna/name', 'Mine');
  expect([mayReadVisits('bert'), mayReadCopy('bert'), mayReadVisits('lena')]).toEqual([false, false, true]);
  // Also after a new start.
  await new Promise(setImmediate);
  // A second guard on the same tree has seen none of the earlier writes happen, so that the
  // calendar was lyon's must come from what the tree holds.
  const later = new Guard(tree);
  expect(later.mayRead('bert', 'brivane', parsePath('calendar_vevents/lea'))).toBe(false);
  later.close();
});

it('lets a salon decide once about a review, and never change what the customer wrote', () => {
  const words = { ratedAt: '2026-03-01', reviewRating: 2 };
  // Moves a review in one write, out of the waiting ones and into the place of the decision. The
  // right for the new place compares it with the waiting review as it was before the write.
  const decide = (node: string, review: object, id = 'new') =>
    mayWrite({ [`business_pending_reviews/lyon/${id}`]: null, [`${node}/lyon/${id}`]: review });
  const answered = { ...words, wasApproved: true, reviewAnswer: 'Merci' };
  expect(decide('business_reviews', answered)).toBe(true);
  expect(decide('business_rejected_reviews', { ...words, rejectionReason: 'spam' })).toBe(true);
  // No review waits under this id and none is published, so there are no words to compare with and
  // the answer is no.
  expect(decide('business_reviews', answered, 'moderated')).toBe(false);
  expect(decide('business_reviews', { ...answered, reviewRating: 5 })).toBe(false);
  // The waiting review has no reviewBody. Adding one changes what the customer wrote just as much
  // as altering the rating does.
  expect(decide('business_reviews', { ...answered, reviewBody: 'Parfait' })).toBe(false);

  const published = 'business_reviews/lyon/published';
  // A write below a decided review is compared by the customer's words alone, and an answer isn't
  // one of them.
  expect(mayWrite({ [`${published}/reviewAnswer`]: 'Merci' })).toBe(true);
  // A second decision, and the first one again.
  const first = { ratedAt: '2026-02-01', reviewRating: 3 };
  // A whole review over a decided one must equal it in every field. The added answer makes it
  // another decision, while the next line repeats the stored one exactly.
  expect(decide('business_reviews', { ...first, reviewAnswer: 'Merci' }, 'published')).toBe(false);
  expect(decide('business_reviews', first, 'published')).toBe(true);
  expect(mayWrite({ [`${published}/reviewRating`]: 5 })).toBe(false);
  expect(mayWrite({ [published]: null })).toBe(false);
  // A salon may only remove from the waiting reviews. If it could add one, it could then publish
  // words that no customer wrote.
  expect(mayWrite({ 'business_pending_reviews/lyon/more': { ...words } })).toBe(false);
});

it('lets people note for themselves that they have read a notification, while it is there', () => {
  const read = (id: string, reader: string) =>
    mayWrite({ [`business_notifications/lyon/${id}/readBy/${reader}`]: true });
  // Lena may note only her own name, and only where the notification is stored. Otherwise the note
  // itself would create a record.
  expect([read('news', 'lena'), read('news', 'max'), read('gone', 'lena')]).toEqual([true, false, false]);
  expect(mayWrite({ 'business_notifications/lyon/news': null })).toBe(true);
  expect(mayWrite({ 'business_notifications/lyon/news/payload/text': 'x' })).toBe(false);
  expect(mayWrite({ 'business_notifications/lyon/own': { type: 'global' } })).toBe(false);
});
