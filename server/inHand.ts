/** What one tablet at a time sells. */
export interface InHand {
  readonly tablet: string;
  readonly since: number;
}

/** Longer than a sale takes to be stored, and short enough for the others when it is given up. */
const LONGEST = 120_000;

export const isInOtherHands = (inHand: InHand | undefined, tablet: string, now = Date.now()): boolean =>
  inHand !== undefined && inHand.tablet !== tablet && now - inHand.since < LONGEST;
