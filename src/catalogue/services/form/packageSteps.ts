import type { Service, ServicePrices, ServiceStep } from '../../../core/business/records';
import { withSoundComplexServicePrices } from '../../../helpers/servicePrices';
import { sumOf } from '../../../helpers/sums';

/** A step of a package as its form holds it: its duration is always told. */
export interface DraftStep extends ServiceStep {
  readonly duration: number | null;
}

interface Services {
  get(serviceId: string): Service | undefined;
}

export const isPause = ({ serviceId }: ServiceStep): boolean => serviceId === 'PAUSE';

export const hasPrice = ({ price }: ServiceStep): boolean => price !== undefined && price !== null;

export const priceOfSteps = (steps: readonly ServiceStep[]): number => sumOf(steps.map(({ price }) => price || 0));
export const durationOfSteps = (steps: readonly DraftStep[]): number =>
  sumOf(steps.map(({ duration }) => duration || 0));

/** The steps of a stored package, or nothing for a service of its own. The list has holes where steps were removed. */
export function stepsOf({ sequence }: Service, services: Services): readonly DraftStep[] | null {
  if (!sequence) return null;
  return Object.values(sequence)
    .filter((step) => step)
    .map((step) => ({
      ...step,
      duration:
        (isPause(step) ? step.defaultDuration : (step.duration ?? services.get(step.serviceId)?.duration)) ?? null,
    }));
}

export const storedSteps = (steps: readonly DraftStep[], services: Services): readonly ServiceStep[] =>
  withSoundComplexServicePrices(
    steps.map(({ duration, ...step }): ServiceStep => {
      const length = duration || 0;
      if (isPause(step)) {
        const { serviceId, calendars = null, offset } = step;
        return {
          ...{ serviceId, calendars, defaultDuration: length, minDuration: length, maxDuration: length },
          ...(offset !== undefined && { offset }),
        };
      }
      return length === (services.get(step.serviceId)?.duration || 0) ? step : { ...step, duration: length };
    }),
  );

interface ShownPrices {
  readonly price: number | null;
  readonly minPrice: number | null;
  readonly maxPrice: number | null;
}

/** One price or a range, never both. A package whose steps have prices costs their sum. */
export function shownPrices(
  prices: ServicePrices | null | undefined,
  steps: readonly ServiceStep[] | null,
): ShownPrices {
  const { default: fixed, min, max } = prices ?? {};
  const ofSteps = priceOfSteps(steps ?? []);
  const alone = (price: number | null | undefined) => ({ price: price ?? null, minPrice: null, maxPrice: null });
  const isOnePrice = Boolean(fixed) && fixed === min && fixed === max;
  if (ofSteps) return alone(ofSteps);
  if (isOnePrice || (!min && !max)) return alone(fixed);
  const bounds = min && max ? [Math.min(min, max), Math.max(min, max)] : [min, max];
  return { price: null, minPrice: bounds[0] ?? null, maxPrice: bounds[1] ?? null };
}
