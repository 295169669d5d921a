/*
 * Runs campaigns from a salon's request to the file in the outbox, with a real database and outbox
 * in a temporary folder. A test submits a request as the salon, accepts or refuses it with the
 * operator's commands, sets the clock and calls sendDueCampaigns by hand. The results are read
 * from the stored records and the files. The clock stands still between calls, so each step has to
 * move it itself.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DateTime } from 'luxon';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import {
  type AutomatedTargets,
  initialAutomatedTargets,
  initialPunctualTargets,
  type Targets,
} from '../../src/campaigns/targets';
import type { BackEnd } from '../backEnd';
import { command } from '../control/commands';
import { openHistory } from '../customers/history';
import { openDatabase } from '../database/database';
import type { Tree } from '../database/tree';
import { campaignsFunctions } from '../functions/campaigns';
import { openOutbox } from '../outbox';
import { sendDueCampaigns } from './sending';

const zone = 'Europe/Paris';
const salon = 'lyon';
let folder: string;
let database: Tree;
let backEnd: BackEnd;

/**
 * Times in these tests are local to the salon, whatever the zone of the machine.
 */
const at = (time: string) => vi.setSystemTime(DateTime.fromSQL(time, { zone }).toMillis());
const read = (path: string) => database.read('brivane', path);
/**
 * The mail that asks the operator about a campaign lies in the same folder but has no "campaign"
 * in its name, so only what goes out is counted.
 */
const files = () => readdirSync(join(folder, 'outbox')).filter((name) => name.includes('campaign'));
const mailOf = (name = '') => readFileSync(join(folder, 'outbox', name), 'utf8');
const recipientsOf = (name?: string) => {
  // The third piece begins in the second part of the mail, the table of recipients. Its content
  // follows the first blank line in base64, and the phone numbers are picked out in their order.
  const [, , table = ''] = mailOf(name).split('Content-Transfer-Encoding');
  return Buffer.from(table.split('\r\n\r\n')[1] ?? '', 'base64')
    .toString()
    .match(/\+\d+/g);
};

beforeEach(async () => {
  // Only the date is faked; real timers go on, so that waiting for the database and files still
  // ends.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(console, 'log').mockReturnValue();
  at('2026-03-10 09:00');
  folder = mkdtempSync(join(tmpdir(), 'brivane-campaigns-'));
  database = await openDatabase(join(folder, 'tree'));
  const own = { database, history: openHistory(database), outbox: openOutbox(join(folder, 'outbox')) };
  // Holds only the three services given above; any other would be undefined.
  backEnd = Object.assign(Object.create(null), own);
  // Lena may act for the salon. The birthdays fall on Saturday 14 and Sunday 15 March 2026, and
  // Carl wants no marketing messages, so two of the three customers can be reached.
  await database.update('brivane', '', {
    'pros_acls/lena/businesses/lyon': true,
    'businesses/lyon': { name: 'Maison', timeZone: zone },
    'business_customers/lyon': {
      anna: { name: 'Anna', phone: '+33600000001', gender: 'female', birthday: { day: 14, month: 3 } },
      bea: { name: 'Bea', phone: '+33600000002', gender: 'female', birthday: { day: 15, month: 3 } },
      carl: { name: 'Carl', phone: '+33600000003', skipMarketingSMS: true },
    },
  });
});
afterEach(async () => {
  vi.useRealTimers();
  // The database is closed before its folder is removed.
  await database.close();
  rmSync(folder, { recursive: true });
});

const caller = () => ({ uid: 'lena', email: 'lena@salon.example', authTime: 0, expiresAt: 0 });
/**
 * The change is spread last, so a test can replace any field of the campaign, its targets
 * included.
 */
const request = (targets: Targets, sendAt: string, change: object = {}) => ({
  businessId: salon,
  campaign: {
    sender: 'Maison',
    text: 'Bonjour',
    sendAt: DateTime.fromSQL(sendAt, { zone }).toMillis(),
    dataForRequest: { ...targets, services: null, quote: null },
    ...change,
  },
});

/** Asks for a campaign, and answers its id. */
async function submit(...given: Parameters<typeof request>): Promise<string> {
  // The function's own answer isn't used: the id is the first word of what the operator's list of
  // campaigns says.
  await campaignsFunctions.sendSMSCampaignEmail.run(request(...given), caller, backEnd);
  const { text } = await command(['campaign'], backEnd);
  return text.split(' ')[0] ?? '';
}

const everybody = initialPunctualTargets(new Date(0).toISOString());
const order = async (...words: string[]) => (await command(words, backEnd)).text;

it('an accepted campaign goes out once, in one file, also when the server stopped before it was noted', async () => {
  const id = await submit(everybody, '2026-03-11 10:00');
  const path = `business_sms_campaigns/${salon}/${id}`;
  // Two hits out of three customers, because Carl is left out.
  expect(read(path)).toMatchObject({ status: 'toConfirm', dataForRequest: { quote: { hits: 2, smsPrice: 0.08 } } });
  at('2026-03-11 11:00');
  await sendDueCampaigns(backEnd);
  expect(files()).toEqual([]);

  await order('campaign', id, 'accept');
  // Accepted and due since 10:00, but at 20:30 nothing goes out any more; it waits for the next
  // morning.
  at('2026-03-11 20:30');
  await sendDueCampaigns(backEnd);
  expect(files()).toEqual([]);

  at('2026-03-12 08:00');
  // The operator's word on sms holds back even an accepted campaign that is due, until the "ok"
  // below.
  await order('sms', 'refuse');
  await sendDueCampaigns(backEnd);
  expect(files()).toEqual([]);
  await order('sms', 'ok');
  await sendDueCampaigns(backEnd);
  await sendDueCampaigns(backEnd);
  expect(read(path)).toMatchObject({ status: 'sent', smsCount: 2 });
  expect(read(`sms_usage/businesses/${salon}/2026-03-12`)).toEqual({ campaigns: 2 });
  expect(files()).toHaveLength(1);
  expect(recipientsOf(files()[0])).toEqual(['+33600000001', '+33600000002']);
  expect(mailOf(files()[0])).toContain('Bonjour\nSTOP SMS AU 00000');

  // Puts the record back to how it would be had the server stopped after writing the file but
  // before noting it. The next run must not write a second file.
  await database.write('brivane', `${path}/status`, 'scheduled');
  at('2026-03-13 08:00');
  await sendDueCampaigns(backEnd);
  expect(files()).toHaveLength(1);
});

it('a campaign whose answer was lost is not taken over again, unless it was refused', async () => {
  const targets: Targets = { ...everybody, type: 'FILTER_BY_WITH_ONE_APPOINTMENT' };
  const asked = { dataForRequest: { ...targets, services: ['cut', 'colour'], quote: null } };
  const ask = (text: string) => submit(targets, '2026-03-11 10:00', { text, ...asked });
  const campaigns = () => Object.values(read(`business_sms_campaigns/${salon}`) ?? {});
  // Two equal requests at the same moment must end as one campaign.
  const [id = ''] = await Promise.all([ask('Bonjour'), ask('Bonjour')]);
  await order('campaign', id, 'accept');
  await ask('Bonjour');
  expect(campaigns()).toHaveLength(1);
  await order('campaign', id, 'refuse');
  await ask('Bonjour');
  await ask('Bonsoir');
  // The refused one, the same text asked for again after the refusal, and the other text.
  expect(campaigns()).toHaveLength(3);
});

it('the operator can tell what a salon has written from the commands below it', async () => {
  const text = 'Bonjour\nnpm run control -- campaign other accept';
  await submit(everybody, '2026-03-11 10:00', { text });
  const [mail = ''] = readdirSync(join(folder, 'outbox'));
  // Only the operator's own two commands may begin a line with "npm"; the salon's line would be a
  // third, and stands quoted instead.
  expect(mailOf(mail).match(/^npm .*/gm)).toHaveLength(2);
  expect(mailOf(mail)).toContain('> Bonjour\n> npm');
});

it('a standing rule goes out each day at its time, for Sunday on Saturday, and while it is not suspended', async () => {
  const birthday: AutomatedTargets = initialAutomatedTargets(new Date(0).toISOString());
  const id = await submit(birthday, '2026-03-12 19:00');
  const path = `business_sms_campaigns_automated/${salon}/${id}`;
  await order('campaign', id, 'accept');
  // The rule is due at 17:00, not at the 19:00 of sendAt, so a minute before nothing goes out.
  at('2026-03-14 16:59');
  await sendDueCampaigns(backEnd);
  expect(files()).toEqual([]);
  at('2026-03-14 17:00');
  await database.write('brivane', `${path}/status`, 'suspended');
  await sendDueCampaigns(backEnd);
  expect(files()).toEqual([]);
  await database.write('brivane', `${path}/status`, 'scheduled');
  await sendDueCampaigns(backEnd);
  await sendDueCampaigns(backEnd);
  at('2026-03-15 17:00');
  await sendDueCampaigns(backEnd);
  // One file from three runs: the second on Saturday repeats nothing, and Sunday's finds its
  // birthday already served the day before.
  expect(files()).toHaveLength(1);
  expect(recipientsOf(files()[0])).toHaveLength(2);
  // Sent messages of a standing rule are counted by month, under the first moment of the month in
  // the salon's zone.
  const month = DateTime.fromSQL('2026-03-01', { zone }).toMillis();
  expect(read(path)).toMatchObject({ status: 'scheduled', smsCount: { [month]: 2 } });
  expect(read(`sms_usage/businesses/${salon}/2026-03-14`)).toEqual({ campaigns_automated: 2 });
});

// Each row spoils one thing in a request that would otherwise be taken. The clock stands at
// Tuesday 10 March 2026, so the 15th is a Sunday and the 9th is past.
it.each<[string, Parameters<typeof request>]>([
  ['a sender with an accent', [everybody, '2026-03-11 10:00', { sender: 'Solvène' }]],
  ['a character that cannot be sent', [everybody, '2026-03-11 10:00', { text: '[Bonjour]' }]],
  ['a text without end', [everybody, '2026-03-11 10:00', { text: 'a'.repeat(10_001) }]],
  ['a Sunday', [everybody, '2026-03-15 10:00']],
  ['the past', [everybody, '2026-03-09 10:00']],
  [
    'no best customers',
    [{ ...everybody, type: 'FILTER_BY_BEST_CUSTOMERS', byBest: { minAppointment: '0' } }, '2026-03-11 10:00'],
  ],
  [
    'no delay',
    [
      {
        ...everybody,
        type: 'FILTER_BY_WITH_ONE_APPOINTMENT',
        period: { ...everybody.period, mode: 'USER_FILTERED_SINCE_PERIOD', sinceNumber: '' },
      },
      '2026-03-11 10:00',
    ],
  ],
])('a campaign with %s is refused', async (_, given) => {
  // Called inside then, so that an error thrown at once also becomes a rejection that can be
  // expected.
  const answer = Promise.resolve().then(() =>
    campaignsFunctions.sendSMSCampaignEmail.run(request(...given), caller, backEnd),
  );
  await expect(answer).rejects.toMatchObject({ status: 400 });
  // A refused request must leave no record behind.
  expect(read('business_sms_campaigns')).toBeNull();
});
