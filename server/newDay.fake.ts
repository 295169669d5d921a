import { setTimeout } from 'node:timers/promises';
import { DateTime } from 'luxon';

const LONGEST = 3 * 60_000;

/** A register that was opened yesterday takes no sale of today: what would begin shortly before midnight waits for it. */
export async function awaitNewDay(): Promise<void> {
  const now = DateTime.now().setZone('Europe/Paris');
  const left = now.startOf('day').plus({ days: 1 }).diff(now).toMillis();
  if (left < LONGEST) await setTimeout(left + 1000);
}
