import type { Map } from 'immutable';
import { type CalendarType, quantitiesFromFormula } from '../../catalogue/services/formulas';
import type { Service } from '../../core/business/records';
import { storedPhone } from '../../customers/phone';
import { isValidEmail } from '../../helpers/email';
import { isAPhoneNumber } from '../../helpers/phoneNumbers';
import { endsBeforeStart } from '../date/ruleEdits';
import { PAUSE, type StepRecord, type SubStep } from '../steps/records';
import { totalDuration, type VeventFormState } from './formState';

/** What must be right before a visit is saved. */

export interface CheckContext {
  readonly services: { get(id: string): Service | undefined };
  readonly calendarTypes: Map<string, CalendarType | undefined>;
  /** The salon asks for birthday and gender. */
  readonly asksMore: boolean;
  readonly needsBirthday: boolean;
  /** One date of a series was opened. It may be moved behind the last one. */
  readonly isOccurrence: boolean;
  /** The steps as they were opened. */
  readonly booked: readonly StepRecord[];
}

/** Saved on no calendar, a step would be nowhere. */
const isUnplaced = ({ service, calendars, pauseCalendars }: SubStep): boolean =>
  calendars.length === 0 && (service !== PAUSE || Boolean(pauseCalendars));

/** As many as were booked are right, too: since then the service may have lost its cabin, or everybody who can do it. */
function lacksCalendars({ id, service, calendars, steps }: StepRecord, context: CheckContext): boolean {
  if (steps) return steps.some(isUnplaced);
  if (calendars.length === 0) return true;
  if (!service) return false;
  const { services, calendarTypes, booked } = context;
  const required = quantitiesFromFormula(services.get(service)?.formula, calendarTypes);
  const former = booked.find((step) => step.id === id && step.service === service);
  return (['people', 'resources'] as const).some((type) => {
    const count = (ids: readonly string[] = []) => ids.filter((each) => calendarTypes.get(each) === type).length;
    return count(calendars) !== required[type] && (!former || count(calendars) !== count(former.calendars));
  });
}

/** Half a birthday is none. */
function lacksBirthday({ birthday }: { birthday?: { day: number | null; month: number | null } }, isNeeded: boolean) {
  const known = [birthday?.day, birthday?.month].filter(Boolean).length;
  return known === 1 || (isNeeded && known === 0);
}

/** What stood in the customer's file before holds up no visit, whatever is thought of it today. */
function hasWrongPhone({ customer, customerWas, customerPhoneCountry: country }: VeventFormState): boolean {
  const { phone } = customer ?? {};
  if (!phone || storedPhone({ phone, country }) === customerWas?.phone) return false;
  return !isAPhoneNumber({ number: phone, country });
}

type Check = (form: VeventFormState, context: CheckContext) => boolean;

/** By the text that says what is wrong, in the order in which they are looked at. */
const CHECKS = {
  'vevent/error/negativeDuration': (form) => totalDuration(form) <= 0,
  'vevent/error/noCalendar': ({ steps }, context) => steps.some((step) => lacksCalendars(step, context)),
  'vevent/error/missingReason': ({ showAbsence, reason }) => showAbsence && !reason,
  'vevent/error/rrule/endsBeforeStart': ({ rrule, start }, { isOccurrence }) =>
    rrule !== null && !isOccurrence && endsBeforeStart(rrule, start),
  'customer/error/name': ({ customer }) => customer !== null && !customer.name?.trim(),
  'customer/error/phone': hasWrongPhone,
  'customer/error/email': ({ customer }) => Boolean(customer?.email) && !isValidEmail(customer?.email),
  'customer/error/birthday': ({ customer }, { needsBirthday }) =>
    customer !== null && lacksBirthday(customer, needsBirthday),
  'customer/error/missingGender': ({ customer }, { asksMore }) => customer !== null && asksMore && !customer.gender,
} satisfies Record<string, Check>;

export type FormError = keyof typeof CHECKS;

const ORDER = Object.keys(CHECKS) as FormError[];

/** A check that still fails. */
export const stillFails = (error: FormError, form: VeventFormState, context: CheckContext): boolean =>
  CHECKS[error](form, context);

export const firstError = (form: VeventFormState, context: CheckContext): FormError | null =>
  ORDER.find((error) => stillFails(error, form, context)) ?? null;
