/*
 * Puts campaigns before the operator and carries out the answer. askOperator mails a campaign with
 * the commands that answer it, listCampaigns shows those still to be confirmed, and answerCampaign
 * takes the answer. The stored status decides what an answer may do: accepting and refusing write
 * a new status, while sending goes through sendNow, which has its own reasons to decline. What
 * happened comes back as a sentence for the operator.
 */
import type { BackEnd } from '../backEnd';
import type { Database } from '../database/database';
import { textIn } from '../salons';
import { allCampaigns, type StoredCampaign, smsServiceAnswers, todayIn } from './campaigns';
import { hasGoneOutToday, isClosed, sendOnce } from './sending';

/** Who looks at campaigns before they go out, and calls salons back. */
export const operatorAddress = 'operator@brivane.example';

interface Asking {
  /**
   * Ends up in both commands of the mail, and answerCampaign looks the campaign up by it.
   */
  readonly id: string;
  readonly salon: string;
  readonly sender: string;
  readonly text: string;
  readonly hits: number;
  readonly from: string;
}

export const askOperator = ({ outbox }: BackEnd, { id, salon, sender, text, hits, from }: Asking) =>
  outbox.send({
    to: operatorAddress,
    subject: `SMS campaign of ${salon}`,
    text: [
      `${from} asks for an SMS campaign to ${hits} customers, sent by "${sender}":`,
      '',
      // Commands are copied from below: what a salon has written must not look like one.
      text.replace(/^/gm, '> '),
      '',
      `npm run control -- campaign ${id} accept`,
      `npm run control -- campaign ${id} refuse`,
    ].join('\n'),
  });

/**
 * The Swedish format puts the year first, as in "2026-03-14 10:00:00", and 16 characters of it end
 * with the minutes. A missing or unreadable time counts as 0 and shows as a day around the start
 * of 1970.
 */
const timeOf = ({ record, salon }: StoredCampaign) =>
  new Date(Number(record['sendAt']) || 0).toLocaleString('sv', { timeZone: salon.timeZone }).slice(0, 16);

export function listCampaigns(database: Database): string {
  const waiting = allCampaigns(database).filter(({ record }) => record['status'] === 'toConfirm');
  if (waiting.length === 0) return 'No campaign waits.';
  return waiting
    .map((campaign) => {
      const { id, salon, isAutomated, record } = campaign;
      const kind = isAutomated ? 'standing rule from' : 'for';
      // Line breaks in the text become spaces, so that a campaign keeps to two lines of the list.
      return `${id}  ${salon.name}, ${kind} ${timeOf(campaign)}\n    ${textIn(record, 'text').replaceAll('\n', ' ')}`;
    })
    .join('\n');
}

async function sendNow(backEnd: BackEnd, campaign: StoredCampaign): Promise<string> {
  const { id, isAutomated } = campaign;
  // Asked before sendOnce, so that a refusing service leaves the campaign as it was.
  if (!smsServiceAnswers(backEnd.database))
    return 'The SMS service refuses everything. First: npm run control -- sms ok';
  // recipientsToday adds those due on the closed days that follow, so a standing rule has nobody
  // left to meet on such a day. Other campaigns pass this check.
  if (isAutomated && isClosed(todayIn(campaign.salon))) {
    return `Today's messages of the campaign ${id} went out on the last working day.`;
  }
  if (isAutomated && hasGoneOutToday(campaign)) return `The campaign ${id} has gone out today.`;
  const count = await sendOnce(backEnd, campaign);
  // Compared with undefined because 0 is a real count and is told as "0 SMS".
  return count === undefined ? `The campaign ${id} is being sent.` : `The campaign ${id} was sent: ${count} SMS.`;
}

/** Does what the operator wants of a campaign, and tells what came of it. */
export async function answerCampaign(backEnd: BackEnd, id: string, answer: string): Promise<string | undefined> {
  const campaign = allCampaigns(backEnd.database).find((each) => each.id === id);
  if (!campaign) return `There is no campaign ${id}.`;
  const { salon, path, record } = campaign;
  const status = textIn(record, 'status');
  const becomes = async (next: string, told: string) => {
    await backEnd.database.write(salon.database, `${path}/status`, next);
    return `The campaign ${id} is ${told}.`;
  };
  // An unknown answer gives undefined instead of a sentence, but an unknown campaign is told
  // first.
  if (!['accept', 'refuse', 'send'].includes(answer)) return undefined;
  // A campaign to be confirmed takes all three answers. A scheduled one can still be refused or
  // sent, but not accepted again, and any other status closes it.
  const isOpen = status === 'toConfirm' || (answer !== 'accept' && status === 'scheduled');
  if (!isOpen) return `The campaign ${id} is "${status}": nothing was changed.`;
  if (answer === 'accept') return becomes('scheduled', 'accepted');
  if (answer === 'refuse') return becomes('cancelled', 'refused');
  return sendNow(backEnd, campaign);
}
