import type { DateTime } from 'luxon';
import { atTime } from '../../calendar/floatingTime';
import type { RecurringVevent, Vevent } from '../../calendar/records';
import type { NamedVisit } from '../../calendar/requests';
import { formRuleOf, startOnDay } from '../../calendar/series';
import { sourceOf } from '../../calendar/sources';
import { recurringVeventsSelector, stepsOfVisit, veventsSelector } from '../../calendar/state';
import { calendarsFromFormula } from '../../catalogue/services/formulas';
import { businessAllServices } from '../../catalogue/services/state';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import type { AgendaItem } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { pickedCustomer } from '../../customers/prompt/customer';
import { formatDate, parseDate } from '../../helpers/dates';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import { movedRule } from '../date/ruleEdits';
import type { StepRecord } from '../steps/records';
import type { ClipboardRecord } from './clipboard';
import { newVisit, openedVisit, type VeventFormState } from './formState';
import { stepsFromStored } from './storedSteps';

type Stored = Vevent | RecurringVevent;

/** The steps that were opened, as far as they are there. */
export function storedSteps(state: State, { sequence = [], occurence }: Partial<NamedVisit>) {
  const records = occurence ? recurringVeventsSelector(state) : veventsSelector(state);
  return sequence.flatMap((id): Stored[] => {
    const step = records.get(id);
    return step ? [step] : [];
  });
}

/** Of the service that was tapped, else of another one: some can have been added while the visit was cashed. */
export const receiptOfVisit = (state: State, { id = '', sequence = [] }: AgendaItem) =>
  stepsOfVisit(state, [id, ...sequence]).find(({ receipt }) => receipt)?.receipt;

/** The customer of a visit with the stored record, which may not have come yet. */
function customerOfVisit(state: State, named: Vevent['customer']) {
  const defaultCountry = currentBusinessDefaultCountry(state);
  if (!named?.id || named.d) return { customer: null, customerWas: null, customerPhoneCountry: defaultCountry };
  const { id, name } = named;
  const stored = state.customers.get(currentBusinessId(state) ?? '')?.get(id);
  if (!stored) return { customer: { id, name }, customerWas: { id, name }, customerPhoneCountry: defaultCountry };
  const programs = businessLoyaltyPrograms(state);
  const { customer, country } = pickedCustomer(id, stored, { programs, isSale: false, defaultCountry });
  return { customer, customerWas: stored, customerPhoneCountry: country };
}

/** What the form begins with; nothing as long as the visit has not come, or when it is gone. */
export function openVisit(state: State, item: AgendaItem, former: readonly Stored[] = []): VeventFormState | null {
  const { id, sequence = [], occurence, day = '', startTime = 0, calendarId = '' } = item;
  if (!id) {
    const start = parseDate(atTime(day, startTime), 'isoMinute');
    return newVisit({ start, calendarId, defaultCountry: currentBusinessDefaultCountry(state) });
  }
  const present = storedSteps(state, item);
  const stored = present.length > 0 ? present : former;
  const [first, ...others] = stored;
  if (!first || stored.length < sequence.length) return null;
  const rule = 'rrule' in first ? first.rrule : null;
  // Whichever service was tapped, the visit begins with the first one of that day.
  const startText = 'rrule' in first ? startOnDay(first.rrule, first.rrule, occurence ?? '') : first.start;
  return openedVisit({
    stored: [first, ...others],
    start: parseDate(startText, 'isoMinute'),
    steps: stepsFromStored(stored, businessAllServices(state)),
    rrule: rule && formRuleOf(rule),
    customer: customerOfVisit(state, first.customer),
  });
}

/** A copied or cut visit, at the time and on the calendar that were pressed. */
export function pasteVisit(state: State, clipboard: ClipboardRecord, item: AgendaItem, start: DateTime) {
  const { isRecurring, isCut } = clipboard;
  const occurence = isRecurring ? (clipboard.occurence ?? formatDate(start, 'isoMinute')) : undefined;
  // As it is now: services may have been added and removed.
  const present = sourceOf(state, { ids: clipboard.sequence, occurence }).steps.map(({ id }) => id);
  const sequence = present.length > 0 ? present : clipboard.sequence;
  // A copy outlives its series.
  const source = openVisit(state, { id: sequence[0], sequence, occurence }, isCut ? [] : clipboard.steps);
  if (!source) return null;
  // What is paid stays where it is.
  const isMoved = isCut && !source.isFrozen;
  const services = businessAllServices(state);
  const { calendarId = '' } = item;
  const calendarsFor = (service: string | undefined) =>
    !service || calendarsFromFormula(services.get(service)?.formula).includes(calendarId) ? [calendarId] : [];
  const steps = source.steps.map(
    ({ id, ...step }): StepRecord => ({
      ...step,
      calendars: step.steps ? [] : calendarsFor(step.service),
      ...(step.steps && {
        steps: step.steps.map(({ id: _, ...part }) => ({ ...part, calendars: calendarsFor(part.service) })),
      }),
    }),
  );
  const { fromOrigin, newCustomer } = source.carried;
  return {
    ...source,
    start,
    steps,
    rrule: source.rrule && movedRule(source.rrule, source.start, start),
    honored: null,
    isFrozen: false,
    carried: { fromOrigin, ...(isMoved && { newCustomer }) },
    pastedFrom: isMoved ? { sequence, isRecurring, occurence: clipboard.occurence } : null,
  };
}
