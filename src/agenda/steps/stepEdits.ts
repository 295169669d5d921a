import type { CalendarType } from '../../core/business/calendars';
import { formatPrice, parsePrice } from '../../helpers/prices';
import type { StepRecord, SubStep } from './records';

type TypeOf = (calendarId: string) => CalendarType | undefined;

/** The step with one calendar of a kind in place of all of that kind. */
export const withOnly = <Step extends SubStep>(
  step: Step,
  chosen: string,
  type: CalendarType,
  typeOf: TypeOf,
): Step => ({
  ...step,
  calendars: [...step.calendars.filter((id) => typeOf(id) !== type), chosen],
});

/** A part can have a price: then the whole costs their sum. */
export function withPart(step: StepRecord, part: SubStep, index: number): StepRecord {
  const former = step.steps ?? [];
  const steps = former.map((each, place) => (place === index ? part : each));
  const isPriced = steps.some(({ price }) => typeof price === 'string');
  const hasNewPrice = isPriced && (part.price ?? '') !== (former[index]?.price ?? '');
  return {
    ...step,
    steps,
    duration: steps.reduce((sum, { duration }) => sum + duration, 0),
    ...(hasNewPrice && {
      price: formatPrice(
        steps.reduce((sum, { price }) => sum + parsePrice(price), 0),
        true,
      ),
    }),
  };
}
