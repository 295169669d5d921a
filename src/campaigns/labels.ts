import type { DateTime } from 'luxon';
import { formatDate } from '../helpers/dates';
import type { Translate } from '../i18n/translation';
import type { Gender, StandingRule, TargetType, Unit } from './targets';

/** The translation keys of what can be chosen. */
export const genderLabel = (gender: Gender) => `common/gender/${gender === 'child' ? 'kids' : gender}`;
export const typeLabel = (type: TargetType) => `admin/smsAndEmails/instruction/quotation/${type}`;
export const campaignLabel = (campaign: StandingRule) => `admin/smsAndEmails/automated/type/${campaign}`;
export const unitBeforeLabel = (unit: Unit) => `date/${unit}Before`;

const blank = ' ';

/** A moment as day and time. They bring blanks of their own, so that both stand out in a sentence. */
export const momentText = (translate: Translate, moment: DateTime): string =>
  translate('admin/smsAndEmails/dateTime', {
    day: formatDate(moment, 'l') + blank,
    time: blank + formatDate(moment, 'LT'),
  });

/** The same for a column of moments. */
export const plainMomentText = (translate: Translate, moment: DateTime): string =>
  translate('admin/smsAndEmails/dateTime', { day: formatDate(moment, 'l'), time: formatDate(moment, 'LT') });
