import type { Set as IdSet, Map } from 'immutable';
import type { DateTime } from 'luxon';
import {
  type CalendarType,
  type Quantities,
  quantitiesFromFormula,
  subsetsOfSize,
} from '../../catalogue/services/formulas';
import type { Service, ServiceStep } from '../../core/business/records';
import { asList } from '../../helpers/lists';
import { formatPrice } from '../../helpers/prices';
import type { Availability } from './availability';
import { PAUSE, type StepRecord, type SubStep } from './records';

/** Fills in what a chosen service needs: how long it takes, what it costs, who does it and where. */

export interface AssignmentContext {
  readonly services: { get(id: string): Service | undefined };
  readonly calendarTypes: Map<string, CalendarType | undefined>;
  readonly skills: {
    readonly services: Map<string, IdSet<string>>;
    /** The calendars of a package's pauses, by package and place. */
    readonly pauses: Map<string, Map<string, IdSet<string>>>;
  };
  readonly start: DateTime;
  readonly availabilityAt: (start: DateTime, duration: number) => Availability;
  /** The steps just before and after. */
  readonly neighbours: readonly (StepRecord | undefined)[];
}

const TYPES: readonly CalendarType[] = ['people', 'resources'];

export const serviceDefaultPrice = ({ prices }: Service): string | null => {
  const amount = prices?.default || prices?.min || prices?.max;
  return typeof amount === 'number' ? formatPrice(amount, true) : null;
};

/** The minutes that a step takes. */
export function stepDuration({ duration, steps, isSynchronous }: StepRecord): number {
  if (duration || !steps) return duration || 0;
  return isSynchronous
    ? Math.max(0, ...steps.map(({ offset = 0, duration: own }) => offset + own))
    : steps.reduce((sum, step) => sum + stepDuration(step), 0);
}

/** When a part of a step begins. */
export const startAtIndex = (
  steps: readonly SubStep[],
  index: number,
  start: DateTime,
  isSynchronous = false,
): DateTime =>
  start.plus({
    minutes: isSynchronous
      ? (steps[index]?.offset ?? 0)
      : steps.slice(0, index).reduce((sum, step) => sum + stepDuration(step), 0),
  });

/** As many of the chosen calendars as the service has use for. */
function trimmed(calendars: readonly string[], serviceId: string | undefined, context: AssignmentContext): string[] {
  if (serviceId === PAUSE) return [];
  if (!serviceId) return [...calendars];
  const required = quantitiesFromFormula(context.services.get(serviceId)?.formula, context.calendarTypes);
  return TYPES.flatMap((type) =>
    calendars.filter((id) => context.calendarTypes.get(id) === type).slice(0, required[type]),
  );
}

type Candidate = Readonly<Record<CalendarType, readonly string[]>>;

const idsOfCandidate = ({ people, resources }: Candidate): readonly string[] => [...people, ...resources];

interface Needs {
  readonly candidates: readonly Candidate[];
  readonly skilled: readonly string[];
}

/** Every choice of calendars that a step still lacks. */
function needsOf(
  step: Pick<SubStep, 'service' | 'calendars'>,
  skilled: readonly string[],
  { services, calendarTypes }: AssignmentContext,
): Needs {
  const isPause = step.service === PAUSE;
  const required: Quantities = isPause
    ? { people: 0, resources: skilled.length > 0 ? 1 : 0 }
    : quantitiesFromFormula(services.get(step.service ?? '')?.formula, calendarTypes);
  const missing = (type: CalendarType) =>
    Math.max(0, required[type] - step.calendars.filter((id) => calendarTypes.get(id) === type).length);
  if (TYPES.every((type) => missing(type) === 0)) return { candidates: [], skilled };
  const choices = (type: CalendarType) =>
    subsetsOfSize(
      skilled.filter((id) => calendarTypes.get(id) === type && !step.calendars.includes(id)),
      missing(type),
    );
  const resources = choices('resources');
  return {
    candidates: choices('people').flatMap((people) => resources.map((chosen) => ({ people, resources: chosen }))),
    skilled,
  };
}

const calendarsOfStep = (step: StepRecord | undefined): readonly string[] =>
  step?.steps ? step.steps.flatMap(({ calendars }) => calendars) : (step?.calendars ?? []);

const countFree = (candidate: Candidate, { isFree }: Availability): number =>
  idsOfCandidate(candidate).filter(isFree).length;

/** Each binding that ties a chosen person to a chosen resource speaks for a choice, every other one against it. */
const bindingScore = ({ people, resources }: Candidate, { ties }: Availability): number =>
  resources.length === 0
    ? 0
    : people.flatMap(ties).reduce((sum, tied) => sum + (tied.some((id) => resources.includes(id)) ? 1 : -1), 0);

const withCalendars = (former: readonly string[], { people, resources }: Candidate): readonly string[] => [
  ...new Set([...former, ...people, ...resources]),
];

/** Of those who are free, whoever had a part of the former service goes on first. */
function assignSimpleStep(step: StepRecord, former: readonly string[], context: AssignmentContext): StepRecord {
  const skilled = context.skills.services.get(step.service ?? '')?.toArray() ?? [];
  const { candidates } = needsOf(step, skilled, context);
  if (candidates.length === 0) return step;
  const availability = context.availabilityAt(context.start, stepDuration(step));
  const bound = new Set(step.calendars.flatMap((id) => availability.ties(id).flat()));
  const tied = candidates.filter((candidate) => idsOfCandidate(candidate).some((id) => bound.has(id)));
  const shared = new Set(context.neighbours.flatMap(calendarsOfStep));
  const rated = (tied.length > 0 ? tied : candidates).map((candidate) => ({
    candidate,
    ratings: [
      countFree(candidate, availability),
      candidate.people.filter((id) => former.includes(id)).length,
      idsOfCandidate(candidate).filter((id) => shared.has(id)).length,
      bindingScore(candidate, availability),
    ],
  }));
  const [best] = rated.sort((a, b) => {
    const decisive = a.ratings.findIndex((rating, index) => rating !== b.ratings[index]);
    return decisive < 0 ? 0 : (b.ratings[decisive] ?? 0) - (a.ratings[decisive] ?? 0);
  });
  return best ? { ...step, calendars: withCalendars(step.calendars, best.candidate) } : step;
}

/** What can be chosen for one part, each choice with the number of its free calendars. */
interface Part {
  readonly index: number;
  readonly choices: readonly { readonly candidate: Candidate; readonly free: number }[];
}

interface Chosen {
  /** The free calendars of all parts, multiplied: nobody free in one part makes all choices alike. */
  readonly product: number;
  readonly best: readonly Candidate[];
  /** The first choice of all, in their order. */
  readonly first: readonly Candidate[];
}

/** The best choice for all parts together in which each of the calendars has its place. */
function choose(parts: readonly Part[], mustHave: readonly string[]): Chosen | undefined {
  const [part, ...rest] = parts;
  if (!part) return mustHave.length === 0 ? { product: 1, best: [], first: [] } : undefined;
  const known = new globalThis.Map<string, Chosen | undefined>();
  let chosen: Chosen | undefined;
  for (const { candidate, free } of part.choices) {
    const ids = idsOfCandidate(candidate);
    const left = mustHave.filter((id) => !ids.includes(id));
    const key = left.join();
    const others = known.has(key) ? known.get(key) : choose(rest, left);
    known.set(key, others);
    if (!others) continue;
    const product = free * others.product;
    if (!chosen) {
      chosen = { product, best: [candidate, ...others.best], first: [candidate, ...others.first] };
    } else if (product > chosen.product) {
      chosen = { ...chosen, product, best: [candidate, ...others.best] };
    }
  }
  return chosen;
}

function assignParts(step: StepRecord, parts: readonly SubStep[], context: AssignmentContext): StepRecord {
  const { skills, start } = context;
  const pauses = skills.pauses.get(step.service ?? '');
  const isSynchronous = step.isSynchronous === true;
  // The calendar in whose column the form was opened.
  const own = parts.every(({ calendars }) => calendars.length === 0) ? (step.calendars ?? []) : [];
  const open = parts.flatMap((part, index): (Part & { isLost: boolean })[] => {
    const skilled = part.service === PAUSE ? pauses?.get(String(index)) : skills.services.get(part.service ?? '');
    const { candidates, skilled: able } = needsOf(part, skilled?.toArray() ?? [], context);
    if (candidates.length === 0) return [];
    const kept = isSynchronous
      ? candidates
      : candidates.filter((candidate) =>
          own.every((id) => !able.includes(id) || idsOfCandidate(candidate).includes(id)),
        );
    const availability = context.availabilityAt(startAtIndex(parts, index, start, isSynchronous), stepDuration(part));
    const choices = kept.map((candidate) => ({ candidate, free: countFree(candidate, availability) }));
    return [{ index, choices, isLost: kept.length === 0 }];
  });
  const chosen = open.some(({ isLost }) => isLost) ? undefined : choose(open, isSynchronous ? own : []);
  const assigned = chosen && (chosen.product > 0 ? chosen.best : chosen.first);
  return {
    ...step,
    calendars: [],
    steps: parts.map((part, index) => {
      const candidate = assigned?.[open.findIndex((each) => each.index === index)];
      return candidate ? { ...part, calendars: withCalendars(part.calendars, candidate) } : part;
    }),
  };
}

function partOf(entry: ServiceStep, former: SubStep | undefined, context: AssignmentContext): SubStep {
  const isPause = entry.serviceId === PAUSE;
  const duration = isPause
    ? (entry.defaultDuration ?? 0)
    : (entry.duration ?? context.services.get(entry.serviceId)?.duration ?? 0);
  return {
    ...(former?.id && former.service === entry.serviceId && { id: former.id }),
    service: entry.serviceId,
    calendars: trimmed(former?.calendars ?? [], entry.serviceId, context),
    duration,
    offset: entry.offset ?? 0,
    pauseCalendars: isPause && entry.calendars ? entry.calendars.split(',').filter(Boolean) : null,
  };
}

/** The step with another service: what still fits of it stays, and what the service needs besides is filled in. */
export function selectStepCalendars(serviceId: string, step: StepRecord, context: AssignmentContext): StepRecord {
  const service = context.services.get(serviceId);
  if (!service) return step;
  const price = serviceDefaultPrice(service);
  if (!service.sequence) {
    const simple = {
      ...step,
      service: serviceId,
      duration: service.duration ?? 0,
      steps: null,
      isSynchronous: false,
      price,
      calendars: trimmed(step.calendars ?? [], serviceId, context),
    };
    return assignSimpleStep(simple, calendarsOfStep(step), context);
  }
  const sequence = asList(service.sequence);
  const isPriced = sequence.every(({ serviceId: id, price: own }) => id === PAUSE || typeof own === 'number');
  const parts = sequence.map((entry, index): SubStep => {
    const part = partOf(entry, step.steps?.[index], context);
    if (!isPriced) return part;
    return { ...part, price: typeof entry.price === 'number' ? formatPrice(entry.price, true) : '' };
  });
  const complex = {
    ...step,
    service: serviceId,
    price,
    duration: parts.reduce((sum, { duration }) => sum + duration, 0),
    isSynchronous: service.synchronous === true,
  };
  return assignParts(complex, parts, context);
}
