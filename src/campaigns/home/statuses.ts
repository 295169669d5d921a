import type { TagType } from '../../components/tables/Tag';
import type { AutomatedCampaign, PunctualCampaign } from '../records';

/** How a status is told: the colour of its pill and the translation key. */
interface StatusTag {
  readonly type: TagType;
  readonly localizedText: string;
  readonly localizedTextArgs?: Record<string, unknown>;
}

const PUNCTUAL: Readonly<Record<PunctualCampaign['status'], StatusTag>> = {
  toConfirm: { type: 'orange', localizedText: 'smsCampaign/validating' },
  scheduled: { type: 'blue', localizedText: 'smsCampaign/planned' },
  sent: { type: 'green', localizedText: 'smsCampaign/smsSend' },
  cancelled: { type: 'red', localizedText: 'smsCampaign/cancelled' },
};

export const punctualStatus = ({ status, smsCount = 0 }: PunctualCampaign): StatusTag | undefined =>
  PUNCTUAL[status] && { ...PUNCTUAL[status], localizedTextArgs: { smsCount } };

const AUTOMATED = {
  toConfirm: 'orange',
  planned: 'blue',
  scheduled: 'blue',
  suspended: 'orange',
  stopped: 'red',
  cancelled: 'red',
} as const satisfies Record<AutomatedCampaign['status'] | 'planned', TagType>;

/** A standing rule that was accepted is planned until it begins. */
export function automatedStatus({ status, sendAt }: AutomatedCampaign, now = Date.now()): StatusTag {
  const shown = status === 'scheduled' && sendAt > now ? 'planned' : status;
  return { type: AUTOMATED[shown], localizedText: `admin/smsAndEmails/automated/status/${shown}` };
}
