/** Points come with every euro that is cashed, gains are euros to spend. */
export interface Kitty {
  readonly points: number;
  readonly gains: number;
}

const POINTS_FOR_A_GAIN = 125;
const GAIN = 5;

const inTenths = (value: number): number => Math.round(value * 10) / 10;
/** Differences of decimal numbers leave a rest in the last places. */
const inCents = (value: number): number => Math.round(value * 100) / 100;

/** The balance as people see it: several tills may have added points to the same kitty. */
export function settled({ points = 0, gains = 0 }: Partial<Kitty>): Kitty {
  const rounded = inTenths(points);
  const count = Math.floor(rounded / POINTS_FOR_A_GAIN);
  return { points: inTenths(rounded - count * POINTS_FOR_A_GAIN), gains: inCents(gains + count * GAIN) };
}

/** After a receipt of so many euros. */
export const afterReceipt = ({ points, gains }: Kitty, euros: number): Kitty =>
  settled({ points: points + euros, gains });

/** After so many euros were spent, or nothing when there are fewer. */
export const afterSpending = ({ points, gains }: Kitty, euros: number): Kitty | undefined =>
  euros > gains ? undefined : { points, gains: Math.max(0, inCents(gains - inTenths(euros))) };

type Stored = Partial<Kitty>;

export const difference = (kitty: Kitty, former: Stored): Kitty => ({
  points: inCents(kitty.points - (former.points ?? 0)),
  gains: inCents(kitty.gains - (former.gains ?? 0)),
});

export const withChange = (kitty: Stored, change: Kitty): Kitty => ({
  points: inCents((kitty.points ?? 0) + change.points),
  gains: inCents((kitty.gains ?? 0) + change.gains),
});
