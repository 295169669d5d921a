/*
 * Converts in both directions between the nested steps of the form and the flat list of stored
 * ones. stepsFromStored walks the records in order and gathers those with the same serviceOrigin,
 * using serviceOriginIndex and the start times to put pauses back. stepsToSave flattens them again
 * and turns free pauses into an offset and a userDuration. Both sides must agree that places count
 * from 1 and include pauses, or parts end up in the wrong service.
 */
import { timeOf } from '../../calendar/floatingTime';
import { idsOf, type RecurringVevent, type Vevent } from '../../calendar/records';
import type { SavedStep } from '../../calendar/requests';
import type { Service } from '../../core/business/records';
import { asList } from '../../helpers/lists';
import { formatPrice, parsePrice } from '../../helpers/prices';
import { serviceDefaultPrice } from '../steps/assignment';
import { PAUSE, type StepRecord, type SubStep } from '../steps/records';

/** Between the steps of the form, where a composite service is one step with parts and pauses, and those stored. */

type StoredStep = Vevent | RecurringVevent;
interface Services {
  get(id: string): Service | undefined;
}

const startTimeOf = (step: StoredStep): number =>
  'rrule' in step ? timeOf(step.rrule.dtStart ?? '') : timeOf(step.start);

/** Without a price of its own, a step shows that of its service. */
function initialPrice(price: number | undefined, serviceId: string | undefined, isPaid: boolean, services: Services) {
  // Tests the type, not the truth of the value, so that a price of 0 is shown instead of the
  // service's default.
  if (typeof price === 'number') return formatPrice(price, true);
  if (isPaid) return '0';
  const service = services.get(serviceId ?? '');
  return service ? (serviceDefaultPrice(service) ?? '0') : '';
}

const freePause = (duration: number): SubStep => ({ service: PAUSE, duration, calendars: [], pauseCalendars: null });

function partOf(step: StoredStep, services: Services): SubStep {
  const calendars = idsOf(step.calendars);
  const part = {
    id: step.id,
    duration: step.duration,
    service: step.service,
    price: typeof step.price === 'number' ? formatPrice(step.price, true) : null,
    calendars,
  };
  if (step.service !== PAUSE || calendars.length === 0) return part;
  // Places count from 1, the list from 0. Without a place this reads index -1, finds nothing, and
  // the pause's own calendars are used.
  const entry = asList(services.get(step.serviceOrigin ?? '')?.sequence)[(step.serviceOriginIndex ?? 0) - 1];
  return { ...part, pauseCalendars: entry?.calendars ? idsOf(entry.calendars) : calendars };
}

/** As soon as one part has a price, all show one, and the whole costs their sum when it has none itself. */
function withPartPrices(step: StepRecord): StepRecord {
  // Without any priced part the price of the whole stands alone, and the parts stay without one.
  if (!step.steps?.some(({ price }) => price)) return step;
  const steps = step.steps.map((part) => ({ ...part, price: part.price || '0' }));
  const sum = steps.reduce((total, { price }) => total + parsePrice(price), 0);
  // Parts of 60 and 37 give 97, but only if the whole has no price or 0; a price agreed for the
  // whole stays.
  return { ...step, steps, price: parsePrice(step.price) === 0 && sum > 0 ? formatPrice(sum, true) : step.price };
}

/** Stored steps as the form shows them: the parts of a composite service together, with the pauses between them. */
export function stepsFromStored(stored: readonly StoredStep[], services: Services): StepRecord[] {
  const isPaid = Boolean(stored[0]?.receipt);
  const built: StepRecord[] = [];
  const replaceLast = (parts: readonly SubStep[]) => {
    const last = built.at(-1);
    if (last) built[built.length - 1] = { ...last, steps: [...(last.steps ?? []), ...parts] };
  };
  for (const [index, step] of stored.entries()) {
    const before = stored[index - 1];
    // userDuration already includes the pause behind a step: from 600 with 45, the next at 645
    // leaves no gap. Counting from duration alone would add that pause twice.
    const gap = before ? startTimeOf(step) - startTimeOf(before) - (before.userDuration || before.duration) : 0;
    if (gap > 0 && built.at(-1)?.steps) replaceLast([freePause(gap)]);
    if (!step.serviceOrigin) {
      const price = initialPrice(step.price, step.service, isPaid, services);
      const calendars = idsOf(step.calendars);
      built.push({ id: step.id, duration: step.duration, service: step.service, price, calendars });
      continue;
    }
    const pause = (step.userDuration || step.duration) - step.duration;
    const parts = [partOf(step, services), ...(pause > 0 ? [freePause(pause)] : [])];
    const last = built.at(-1);
    const count = last?.steps?.length ?? 0;
    const place = step.serviceOriginIndex ?? 1;
    // count includes the pauses. When the same service is booked twice in a row, the second starts
    // at place 1 again, which is not above count, and so opens a step of its own.
    if (last?.steps && last.service === step.serviceOrigin && count < place) {
      // Pauses of 10 and 5 come back as a single one of 15. A part with place 4 then finds only
      // two before it, and the pause of 0 moves it back to place 4.
      replaceLast(count < place - 1 ? [freePause(0), ...parts] : parts);
      continue;
    }
    // The duration is provisional: the sum is taken at the end, once all parts and pauses are in.
    built.push({
      duration: 0,
      calendars: [],
      service: step.serviceOrigin,
      price: initialPrice(step.serviceOriginPrice, step.serviceOrigin, isPaid, services),
      steps: parts,
    });
  }
  return built.map((step) =>
    step.steps
      ? withPartPrices({ ...step, duration: step.steps.reduce((sum, { duration }) => sum + duration, 0) })
      : step,
  );
}

const isFreePause = ({ service, pauseCalendars }: SubStep): boolean => service === PAUSE && !pauseCalendars;

/** The steps of the form as they are saved. Free pauses are none of them: they lie between two. */
export function stepsToSave(steps: readonly StepRecord[]): SavedStep[] {
  const saved: SavedStep[] = [];
  // Minutes of free pause since the last saved step. It is not reset between services, so a pause
  // that ends one becomes the offset of the next step saved.
  let pause = 0;
  const save = (step: SavedStep) => {
    saved.push(pause > 0 ? { ...step, offset: pause } : step);
    pause = 0;
  };
  for (const { id, service, duration, calendars, price, steps: parts } of steps) {
    if (!parts) {
      // Skips before save is called, so a pause waiting here goes on to the next step.
      if (calendars.length === 0 || !duration) continue;
      save({ ...(id && { id }), ...(service && { service }), duration, calendars, price: parsePrice(price) });
      continue;
    }
    for (const [index, part] of parts.entries()) {
      if (isFreePause(part)) {
        pause += part.duration;
        const last = saved.at(-1);
        // Starts from duration each time, because pause already holds the sum: after 30 minutes,
        // pauses of 10 and 5 give 40, then 45.
        if (last && pause > 0) saved[saved.length - 1] = { ...last, userDuration: last.duration + pause };
        continue;
      }
      save({
        ...(part.id && { id: part.id }),
        ...(part.service && { service: part.service }),
        duration: part.duration,
        calendars: part.calendars,
        ...(part.price && { price: parsePrice(part.price) }),
        ...(service && { serviceOrigin: service }),
        serviceOriginIndex: index + 1,
        serviceOriginPrice: parsePrice(price),
      });
    }
  }
  return saved;
}
