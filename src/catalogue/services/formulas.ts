import type { Map } from 'immutable';
import type { Formula, Service, ServiceStep } from '../../core/business/records';
import { asList } from '../../helpers/lists';

/** Which calendars a service needs, and how many of each kind. */

export type CalendarType = 'people' | 'resources';
type CalendarTypes = { get(calendarId: string): CalendarType | undefined };
export type Quantities = Readonly<Record<CalendarType, number>>;

const TYPES: readonly CalendarType[] = ['people', 'resources'];

/** The calendars that a formula names, in its order. */
export function calendarsFromFormula(formula: Formula | null | undefined): string[] {
  if (!formula) return [];
  if (typeof formula === 'string') return [formula];
  return asList('and' in formula ? formula.and : formula.xor?.from).flatMap(calendarsFromFormula);
}

export function quantitiesFromFormula(
  formula: Formula | null | undefined,
  calendarTypes: CalendarTypes,
  quantities: Quantities = { people: 0, resources: 0 },
): Quantities {
  if (!formula) return quantities;
  const added = (calendarId: string | undefined, count: number): Quantities => {
    const type = calendarTypes.get(calendarId ?? '');
    return type ? { ...quantities, [type]: quantities[type] + count } : quantities;
  };
  if (typeof formula === 'string') return added(formula, 1);
  if ('and' in formula) {
    return asList(formula.and).reduce<Quantities>(
      (sum, part) => quantitiesFromFormula(part, calendarTypes, sum),
      quantities,
    );
  }
  return added(calendarsFromFormula(formula)[0], formula.xor?.qty ?? 0);
}

/** Some of the chosen staff and some of the chosen resources: one of each when no quantity is given. */
export function formulaFromCalendars(
  calendarTypes: CalendarTypes,
  calendarIds: readonly string[],
  quantities?: Partial<Quantities> | null,
): Formula | null {
  const parts = TYPES.flatMap((type): Formula[] => {
    const from = calendarIds.filter((calendarId) => calendarTypes.get(calendarId) === type);
    const qty = quantities?.[type] || 1;
    const [only] = from;
    if (only === undefined) return [];
    return [from.length === 1 && qty === 1 ? only : { xor: { qty, from } }];
  });
  const [first] = parts;
  if (first === undefined) return null;
  return parts.length === 1 ? first : { and: parts };
}

const isPauseOf = ({ serviceId, calendars }: ServiceStep, calendarId: string): boolean =>
  serviceId === 'PAUSE' && (calendars ?? '').split(',').includes(calendarId);

/** The steps of a package with their places. The list has holes where steps were removed. */
export const stepsOf = ({ sequence }: Service): [index: string, step: ServiceStep][] =>
  Object.entries(sequence ?? {}).filter(([, step]) => step);

const names = (service: Service | undefined, calendarId: string): boolean =>
  calendarsFromFormula(service?.formula).includes(calendarId);

/** What the calendar is booked for: services, and the pauses of packages in which it is busy. */
export const calendarSkills = (services: Map<string, Service>, calendarId: string): string[] =>
  [...services].flatMap(([serviceId, service]) => {
    if (!service.sequence) return names(service, calendarId) ? [serviceId] : [];
    return stepsOf(service)
      .filter(([, step]) => isPauseOf(step, calendarId))
      .map(([index]) => `${serviceId}_PAUSE_${index}`);
  });

/** The services of the sets in which the calendar has a part, packages among them. */
export const skillsFromServices = (
  serviceSets: Map<string, { readonly children?: Map<string, Service> }>,
  calendarId: string,
  services: Map<string, Service>,
): string[] =>
  [...serviceSets.values()].flatMap(({ children }) =>
    [...(children ?? [])]
      .filter(
        ([serviceId, service]) =>
          names(services.get(serviceId), calendarId) ||
          stepsOf(service).some(
            ([, step]) => isPauseOf(step, calendarId) || names(services.get(step.serviceId), calendarId),
          ),
      )
      .map(([serviceId]) => serviceId),
  );

/** Every way to take one element from each list. */
export const cartesianProduct = <Item>(...lists: readonly (readonly Item[])[]): Item[][] =>
  lists.reduce<Item[][]>((chosen, list) => chosen.flatMap((items) => list.map((item) => [...items, item])), [[]]);

/** Every choice of so many elements. */
export function subsetsOfSize<Item>(list: readonly Item[], size: number): Item[][] {
  if (size <= 0) return [[]];
  return list.flatMap((item, index) => subsetsOfSize(list.slice(index + 1), size - 1).map((rest) => [item, ...rest]));
}
