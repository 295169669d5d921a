import type { BackEnd } from './backEnd';
import { sendDueCampaigns } from './campaigns/sending';
import { closeUsageOfYesterday } from './campaigns/usage';
import { moderateReviews } from './reviews/moderation';

type Chore = (backEnd: BackEnd) => Promise<unknown>;

/** What the server does each minute. */
const chores: readonly Chore[] = [sendDueCampaigns, closeUsageOfYesterday, moderateReviews];

const minute = 60_000;

/** Does all chores now and each minute, one after the other. What one throws is logged, and the next ones are done. */
export function startClock(backEnd: BackEnd): { close(): Promise<void> } {
  let work: Promise<void> | undefined;
  let isClosed = false;

  async function doAll() {
    for (const chore of chores) {
      if (isClosed) break;
      await chore(backEnd).catch((error) => console.error('Something that is due each minute has failed:', error));
    }
    work = undefined;
  }

  const tick = () => {
    work ??= doAll();
  };
  const timer = setInterval(tick, minute);
  tick();
  return {
    async close() {
      isClosed = true;
      clearInterval(timer);
      await work;
    },
  };
}
