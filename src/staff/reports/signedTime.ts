import { formatTime } from '../../helpers/time';

/** Writes -90 as "-01:30"; nothing for a missing duration. */
export const signedTime = (minutes: number | null | undefined): string => {
  if (minutes === undefined || minutes === null) return '';
  return `${minutes < 0 ? '-' : ''}${formatTime(Math.abs(minutes))}`;
};
