import { COMPUTED_AT_NIGHT } from '../Notes';

const TEXTS = 'pos/appointmentsStats';

/** What a rate is. */
export const OCCUPANCY_NOTES = [
  `${TEXTS}/averageOccupancyRate`,
  `${TEXTS}/averageOccupancyText1`,
  `${TEXTS}/averageOccupancyText2`,
  COMPUTED_AT_NIGHT,
] as const;

/** What stands beside it when two periods are compared. */
export const COMPARISON_NOTES = [
  ...OCCUPANCY_NOTES.slice(0, -1),
  'occupancy/percentagePoints',
  'occupancy/percentagePointsExample',
  COMPUTED_AT_NIGHT,
] as const;
