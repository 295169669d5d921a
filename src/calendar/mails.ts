/*
 * Decides whether a customer hears of a new or a cancelled visit and, if so, gathers the data for
 * that mail from the store and the steps of the visit. Both builders give undefined when mails are
 * switched off, the customer has no email or the visit doesn't lie ahead, so the caller must
 * expect it. They read the state and send nothing themselves. The confirmation folds a composite
 * service into one entry, while the cancellation lists the steps of its source as they are.
 */
import { DateTime } from 'luxon';
import { businessAllServices } from '../catalogue/services/state';
import {
  businessHasOnlineAppointments,
  businessTimeZone,
  currentBusiness,
  getSkipMailAfterVeventCreation,
} from '../core/business/selectors';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { storedVevent } from '../data/database';
import { parseDate } from '../helpers/dates';
import type { OfCustomer } from './customerLinks';
import type { VeventRequest } from './requests';
import { customerOf, type Source } from './sources';
import type { NewVevent } from './veventRecords';
import type { BuiltStep } from './veventWrites';

/** What the server is told, so that it writes to the customer of a visit. */

/** Only salons with online booking write, and only when they have said so. */
const mailsAreSent = (state: State): boolean =>
  businessHasOnlineAppointments(state) && getSkipMailAfterVeventCreation(state) === false;

/**
 * The comparison is strict and made at the moment of the call, so a visit whose starting minute
 * has begun no longer counts.
 */
const liesAhead = (start: string): boolean => parseDate(start, 'isoMinute') > DateTime.now();

/** The steps as customers see them: a composite service is one, with its own name and length. */
const stepsForCustomer = (state: State, steps: readonly BuiltStep<NewVevent>[]) => {
  const services = businessAllServices(state);
  // The part with index 1 stands for the whole composite service: parts 1, 2 and 3 give one entry,
  // with the start of part 1.
  return steps
    .filter(({ record }) => !record.serviceOrigin || record.serviceOriginIndex === 1)
    .map(({ record }) => {
      const service = services.get(record.serviceOrigin ?? record.service ?? '');
      // The catalogue's length makes up for the parts left out: with parts of 30, 15 and 15
      // minutes and a catalogue length of 60, the entry says 60 instead of 30. If the service is
      // unknown or its length is 0, the part's own length is used.
      const duration = (record.serviceOrigin && service?.duration) || record.duration;
      return {
        service: service?.name ?? null,
        serviceOrigin: record.serviceOrigin || null,
        serviceOriginIndex: record.serviceOriginIndex || null,
        serviceOriginPrice: record.serviceOriginPrice || null,
        calendars: record.calendars,
        eventStart: record.start,
        duration,
        durationInt: duration,
        userDuration: record.userDuration || null,
        paymentMethod: null,
        price: (record.serviceOrigin ? record.serviceOriginPrice : record.price) || null,
      };
    });
};

/** The confirmation of a new visit; nothing when the customer gets none. */
export function confirmationRequest(
  state: State,
  { businessId, customerId }: OfCustomer,
  request: VeventRequest,
  steps: readonly BuiltStep<NewVevent>[],
) {
  // Built before the checks, because the start of its first entry decides whether the visit lies
  // ahead.
  const sequence = stepsForCustomer(state, steps);
  if (!mailsAreSent(state) || !request.customer?.email || !liesAhead(sequence[0]?.eventStart ?? '')) return undefined;
  // `vevents` holds the later parts of a composite service too, by id; `sequence` has them folded.
  return {
    vevents: Object.fromEntries(
      steps.map(({ id, record }) => [id, { ...storedVevent(record), ca: [record.calendars] }]),
    ),
    sequence,
    sequenceId: request.steps.map(({ service }) => service).join(','),
    businessId,
    business: currentBusiness(state),
    userId: customerId,
    user: request.customer,
    start: parseDate(request.start, 'isoMinute').toISO(),
    fromOrigin: steps[0]?.record.fromOrigin ?? request.fromOrigin ?? null,
  };
}

/** That the salon has cancelled a visit; nothing when the customer is not told. */
export function cancellationRequest(state: State, source: Source) {
  const businessId = currentBusinessId(state) ?? '';
  const customerId = customerOf(source);
  // A salon or customer that isn't in the store yields an empty object, so the check for an email
  // below ends the matter.
  const { name, email, phone } = state.customers.get(businessId)?.get(customerId ?? '') ?? {};
  if (source.isRecurring || !email || !mailsAreSent(state)) return undefined;
  const { steps } = source;
  if (!liesAhead(steps[0]?.start ?? '')) return undefined;
  // The position goes into `sort`, since the entries become an object keyed by id further down.
  const entries = steps.map(({ id, ...step }, sort) => ({
    id,
    calendars: step.calendars,
    duration: step.duration,
    sort,
    start: step.start,
    serviceOrigin: step.serviceOrigin ?? null,
    serviceOriginIndex: step.serviceOriginIndex ?? null,
    serviceId: step.service ?? null,
  }));
  const business = currentBusiness(state);
  // In `appointment` the entries overwrite the `sequence` of the first step, whose own value is
  // passed on as `sequenceId`.
  return {
    user: { id: customerId, name, email, phone },
    business: {
      businessId,
      name: business?.name,
      address: business?.address,
      location: business?.location,
      services: business?.originalServices,
      phoneNumber: business?.phoneNumber,
      slug: business?.slug,
      pictures: business?.pictures,
      timeZone: businessTimeZone(state),
      countryCode: business?.countryCode,
    },
    appointment: { ...steps[0], sequence: Object.fromEntries(entries.map(({ id, ...entry }) => [id, entry])) },
    sequenceId: steps[0]?.sequence,
    lastStep: entries.at(-1),
    lastStepTime: entries.at(-1)?.start,
    fromOrigin: 'proRequest',
  };
}
