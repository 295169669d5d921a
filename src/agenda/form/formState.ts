/*
 * Keeps a visit or an absence as one immutable value, from the moment the form opens until it is
 * saved. newVisit and openedVisit build that value, the edits take it and return the next one, and
 * requestOfForm turns the last one into the request. No end is stored: it follows from the start
 * and the durations of the steps, so edits of the end or the length rewrite the duration of the
 * first step. The edits here leave customerWas and carried alone, so the request still holds what
 * was found beside what was changed.
 */
import type { DateTime } from 'luxon';
import type { Absence, RecurringVevent, Vevent } from '../../calendar/records';
import type { FormRule, NamedVisit, VeventRequest } from '../../calendar/requests';
import { storedPhone } from '../../customers/phone';
import type { Customer } from '../../customers/records';
import type { Country } from '../../helpers/countries';
import { formatDate } from '../../helpers/dates';
import type { AbsenceDuration } from '../attendance/durations';
import {
  absenceDurationOf,
  DEFAULT_ABSENCE_DURATION,
  DEFAULT_VEVENT_DURATION,
  durations,
} from '../attendance/durations';
import { minutesBetween } from '../date/duration';
import { movedRule } from '../date/ruleEdits';
import { startAtIndex, stepDuration } from '../steps/assignment';
import type { StepRecord } from '../steps/records';
import { stepsToSave } from './storedSteps';

/** What an edit hands on as it found it. */
type Carried = Pick<
  VeventRequest,
  'fromOrigin' | 'newCustomer' | 'paymentMethod' | 'chargeId' | 'userPaysFees' | 'isPrePayment' | 'isDeposit'
>;

/** A visit or an absence as the form edits it. */
export interface VeventFormState {
  readonly start: DateTime;
  readonly allDay: boolean;
  readonly rrule: FormRule | null;
  /** Never empty. */
  readonly steps: readonly StepRecord[];
  readonly customer: Customer | null;
  /** The record of the customer as it was picked. */
  readonly customerWas: Customer | null;
  readonly customerPhoneCountry: Country;
  readonly title: string | null;
  readonly comment: string | null;
  readonly showTitle: boolean;
  readonly showComment: boolean;
  /** Online booking may not exchange the calendars. */
  readonly locked: boolean;
  /**
   * False when the website created the visit with calendars already selected: that lock is not for
   * the form to lift.
   */
  readonly canToggleLock: boolean;
  /**
   * Null means that nothing was recorded yet, which is different from false.
   */
  readonly honored: boolean | null;
  /** Paid: it can be read, not edited. */
  readonly isFrozen: boolean;
  readonly bookedFromWeb: boolean;
  readonly showAbsence: boolean;
  /**
   * Can be null while showAbsence is true; absenceOf then yields no absence.
   */
  readonly reason: string | null;
  readonly absDuration: AbsenceDuration;
  /**
   * Set by pasteVisit when a cut visit moves. requestOfForm leaves it out, so whoever needs it has
   * to read it from the form.
   */
  readonly pastedFrom: NamedVisit | null;
  readonly carried: Carried;
}

type Stored = Vevent | RecurringVevent;

/**
 * Picks the fields by name, because requestOfForm spreads the result into the request: a whole
 * record would take its id, receipt and the rest along.
 */
const carriedFields = ({
  fromOrigin,
  newCustomer,
  paymentMethod,
  chargeId,
  userPaysFees,
  isPrePayment,
  isDeposit,
}: Stored): Carried => ({ fromOrigin, newCustomer, paymentMethod, chargeId, userPaysFees, isPrePayment, isDeposit });

interface New {
  readonly start: DateTime;
  readonly calendarId: string;
  readonly defaultCountry: Country;
}

/**
 * Without a calendar id the filter leaves an empty list instead of a list with an empty id.
 * stepsToSave skips such a step until somebody is chosen for it.
 */
export const newVisit = ({ start, calendarId, defaultCountry }: New): VeventFormState => ({
  start,
  allDay: false,
  rrule: null,
  steps: [{ duration: DEFAULT_VEVENT_DURATION, calendars: [calendarId].filter(Boolean) }],
  customer: null,
  customerWas: null,
  customerPhoneCountry: defaultCountry,
  title: null,
  comment: null,
  showTitle: false,
  showComment: false,
  locked: false,
  canToggleLock: true,
  honored: null,
  isFrozen: false,
  bookedFromWeb: false,
  showAbsence: false,
  reason: null,
  absDuration: 'HALF_DAY',
  pastedFrom: null,
  carried: {},
});

interface Opened {
  /**
   * Typed as never empty, so that openedVisit can read the first record without a check.
   */
  readonly stored: readonly [Stored, ...Stored[]];
  readonly start: DateTime;
  readonly steps: readonly StepRecord[];
  readonly rrule: FormRule | null;
  readonly customer: Pick<VeventFormState, 'customer' | 'customerWas' | 'customerPhoneCountry'>;
}

/**
 * Fields of the visit as a whole are read from its first step. The receipt and the origin are
 * looked for in all steps, because a single paid service is enough to freeze the visit.
 */
export const openedVisit = ({ stored, start, steps, rrule, customer }: Opened): VeventFormState => {
  const [first] = stored;
  return {
    ...customer,
    start,
    steps,
    rrule,
    allDay: Boolean(first.allDay),
    title: first.title ?? null,
    comment: first.comment ?? null,
    showTitle: Boolean(first.title),
    showComment: Boolean(first.comment),
    locked: Boolean(first.selectedCalendars),
    canToggleLock: !(first.createdBy === 'website' && first.selectedCalendars),
    honored: first.honored ?? null,
    isFrozen: stored.some(({ receipt }) => receipt),
    bookedFromWeb: stored.some(({ createdBy }) => createdBy === 'website'),
    showAbsence: Boolean(first.abs),
    reason: first.abs?.code ?? null,
    absDuration: absenceDurationOf(first.abs?.duration),
    pastedFrom: null,
    carried: carriedFields(first),
  };
};

export const totalDuration = ({ steps }: Pick<VeventFormState, 'steps'>): number =>
  steps.reduce((sum, step) => sum + stepDuration(step), 0);

export const stepStart = ({ start, steps }: VeventFormState, index: number): DateTime =>
  startAtIndex(steps, index, start);

// Edits

const withFirstDuration = (steps: readonly StepRecord[], duration: number): readonly StepRecord[] =>
  steps.map((step, index) => (index === 0 ? { ...step, duration } : step));

/** Without a service the end stays where it is, as long as the day does and it comes after the start. */
export function withStart(former: VeventFormState, start: DateTime): VeventFormState {
  // The rule is moved by comparing the old start with the new one, so it needs former.start: in
  // form the start is already replaced.
  const form = { ...former, start, rrule: former.rrule && movedRule(former.rrule, former.start, start) };
  const [first, ...others] = form.steps;
  // With a service, several steps or a whole day the durations stay as they are, and the end moves
  // along with the start.
  const keepsEnd = first && others.length === 0 && !first.service && !form.allDay && start.hasSame(former.start, 'day');
  if (!keepsEnd) return form;
  // 60 minutes from 10:00, moved to 10:20, become 40, so the end stays at 11:00. Moved to 11:00
  // they would become 0; then the 60 minutes are kept and the end moves after all.
  const duration = first.duration + minutesBetween(start, former.start);
  return duration > 0 ? { ...form, steps: withFirstDuration(form.steps, duration) } : form;
}

const MINUTES_A_DAY = 1440;

/**
 * One day is taken off a length of more than a day: 1500 minutes become 60, while exactly 1440
 * stay a full day.
 */
export const withDuration = (form: VeventFormState, minutes: number): VeventFormState => ({
  ...form,
  steps: withFirstDuration(form.steps, minutes > MINUTES_A_DAY ? minutes - MINUTES_A_DAY : minutes),
});

/** A whole day has one step. An absence that no longer takes all day needs an end. */
export function withAllDay(form: VeventFormState, allDay: boolean): VeventFormState {
  // Needed for absences: setting false a second time would otherwise reset a duration already
  // chosen to 0.
  if (allDay === form.allDay) return form;
  // The steps cut off here are gone; switching back to a timed visit does not restore them.
  const kept = allDay ? form.steps.slice(0, 1) : form.steps;
  // The 0 stands for an end still to be chosen, and stepsToSave leaves out a plain step without
  // duration. A visit without a reason keeps its duration both ways.
  return { ...form, allDay, steps: form.reason ? withFirstDuration(kept, allDay ? MINUTES_A_DAY : 0) : kept };
}

export const withStep = (form: VeventFormState, step: StepRecord, index: number): VeventFormState => ({
  ...form,
  steps: form.steps.map((former, place) => (place === index ? step : former)),
});

/**
 * Removing the last remaining step puts the given empty one in its place, which keeps the list
 * from running empty.
 */
export const withoutStep = (form: VeventFormState, index: number, empty: StepRecord): VeventFormState => {
  const steps = form.steps.filter((_, place) => place !== index);
  return { ...form, steps: steps.length > 0 ? steps : [empty] };
};

/**
 * Runs for each choice of a reason, so choosing another one also sets the duration back to the
 * default.
 */
export const withAbsence = (form: VeventFormState, reason: string | null): VeventFormState => ({
  ...form,
  showAbsence: true,
  reason,
  steps: withFirstDuration(form.steps, DEFAULT_ABSENCE_DURATION),
});

/**
 * absDuration keeps its value; absenceOf ignores it once showAbsence is false.
 */
export const withoutAbsence = (form: VeventFormState): VeventFormState => ({
  ...form,
  allDay: false,
  showAbsence: false,
  reason: null,
  steps: withFirstDuration(form.steps, DEFAULT_VEVENT_DURATION),
});

/** Who does the step before goes on: its first person and its first resource. */
export function proposedCalendars(steps: readonly StepRecord[], typeOf: (id: string) => string | undefined): string[] {
  // Goes backwards and skips steps that have nobody yet. In a composite service the calendars
  // belong to the parts, so these are searched from the last one, too.
  for (const { calendars, steps: parts } of steps.toReversed()) {
    const ids = parts ? parts.toReversed().flatMap((part) => part.calendars) : calendars;
    // Takes at most one id of each type, the person first: of two people and a cabin, the first
    // person and the cabin remain. Ids of an unknown type drop out.
    const found = ['people', 'resources'].flatMap((type) => ids.find((id) => typeOf(id) === type) ?? []);
    if (found.length > 0) return found;
  }
  return [];
}

/**
 * Looks at the last step only: it needs a service before another can follow.
 */
export const canAddStep = ({ allDay, steps }: VeventFormState): boolean => !allDay && Boolean(steps.at(-1)?.service);

// Saving

const absenceOf = ({ showAbsence, reason, absDuration }: VeventFormState): Absence | null =>
  showAbsence && reason ? { code: reason, duration: durations.get(absDuration)?.value } : null;

/**
 * The stored phone depends on the country chosen beside it. A missing phone is sent as an empty
 * text.
 */
const savedCustomerOf = ({ customer, customerPhoneCountry: country }: VeventFormState): Customer | null =>
  customer && { ...customer, phone: customer.phone ? storedPhone({ phone: customer.phone, country }) : '' };

export function requestOfForm(form: VeventFormState): VeventRequest {
  // Steps can drop out here, so the request may have none although the form has at least one.
  const saved = stepsToSave(form.steps);
  // A whole day is saved as 1440 minutes from midnight, whatever duration the step had in the
  // form.
  const steps = form.allDay ? saved.map((step, index) => (index === 0 ? { ...step, duration: 1440 } : step)) : saved;
  // The locked calendars are gathered from the saved steps, each id once: steps with ana, then ana
  // and red, give "ana,red".
  return {
    ...form.carried,
    start: form.allDay ? `${formatDate(form.start, 'isoDay')} 00:00` : formatDate(form.start, 'isoMinute'),
    steps,
    rrule: form.rrule,
    customer: savedCustomerOf(form),
    customerWas: form.customerWas,
    title: form.title,
    comment: form.comment,
    allDay: form.allDay,
    honored: form.honored,
    selectedCalendars: form.locked ? [...new Set(steps.flatMap(({ calendars }) => calendars))].join(',') : null,
    abs: absenceOf(form),
  };
}
