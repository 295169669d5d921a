import type { RestrictedAction } from '../../auth/accessCodes/records';
import { type SavedStep, storedRruleFromForm, type VeventRequest } from '../../calendar/requests';
import { deepEqual } from '../../helpers/deepEqual';
import { removeEmpty } from '../../helpers/records';

/** The price of a part counts as its owner's, that of a whole service doesn't. */
const comparedStep = ({ price, serviceOriginPrice, calendars, ...step }: SavedStep) => ({
  ...step,
  calendars: calendars.toSorted(),
  price: step.serviceOrigin ? (price ?? null) : null,
});

const visitOf = ({ start, allDay, rrule, title, comment, abs, steps }: VeventRequest) => ({
  start,
  allDay: Boolean(allDay),
  rrule: rrule ? storedRruleFromForm(rrule) : null,
  title: title || null,
  comment: comment || null,
  abs: abs ?? null,
  steps: steps.map(comparedStep),
});

/** Whether the visit itself is another than the one that was loaded, whoever comes to it. */
export const hasChangedVisit = (loaded: VeventRequest, wanted: VeventRequest): boolean =>
  !deepEqual(visitOf(loaded), visitOf(wanted));

/** What a save needs; nothing was loaded of a new visit. Whoever makes a visit of an absence changes both. */
export function neededRights(loaded: VeventRequest | null, wanted: VeventRequest): RestrictedAction[] {
  if (!loaded) return wanted.abs ? ['canCreateAbsence'] : [];
  const concernsAbsence = Boolean(loaded.abs || wanted.abs);
  const concernsVisit = !(loaded.abs && wanted.abs) && hasChangedVisit(loaded, wanted);
  return [
    ...(concernsAbsence ? ['canUpdateAbsence' as const] : []),
    ...(concernsVisit ? ['canUpdateVevent' as const] : []),
  ];
}

/** What can be typed besides, and needs no right. */
const typedOf = ({ customer, selectedCalendars, steps }: VeventRequest) => ({
  customer: removeEmpty(Object.fromEntries(Object.entries(customer ?? {}).filter(([, value]) => value !== ''))),
  selectedCalendars: selectedCalendars ?? null,
  prices: steps.map(({ price, serviceOriginPrice }) => [price, serviceOriginPrice]),
});

/** Whether leaving the form would lose something. */
export const hasUnsavedChanges = (loaded: VeventRequest, wanted: VeventRequest): boolean =>
  hasChangedVisit(loaded, wanted) || !deepEqual(typedOf(loaded), typedOf(wanted));
