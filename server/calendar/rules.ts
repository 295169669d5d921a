import type { StoredRule } from '../../src/calendar/recurrence';
import { textIn } from '../salons';

/** Whether a record holds how its series repeats. */
export const isRule = (value: unknown): value is StoredRule & { dtStart: string } =>
  textIn(value, 'dtStart') !== '' && /^(DAILY|WEEKLY|MONTHLY|YEARLY)$/.test(textIn(value, 'freq'));
