import type { Map } from 'immutable';
import type { Formula } from '../../../core/business/records';
import { type CalendarType, calendarsFromFormula, formulaFromCalendars, quantitiesFromFormula } from '../formulas';

/** Who can do a service, and how many of them it takes at once. */
export interface Skills {
  readonly skilledCalendars: readonly string[];
  readonly showSkillQuantities: boolean;
  /** Nothing: one, if there is any. 0 is a field that was emptied, and counts like nothing. */
  readonly neededPeopleQuantity: number | null;
  readonly neededResourcesQuantity: number | null;
}

export type CalendarTypes = Map<string, CalendarType | undefined>;

export const NEEDED = { people: 'neededPeopleQuantity', resources: 'neededResourcesQuantity' } as const;
export const CALENDAR_TYPES: readonly CalendarType[] = ['people', 'resources'];

export const countSkilled = (types: CalendarTypes, { skilledCalendars }: Skills, type: CalendarType): number =>
  skilledCalendars.filter((calendarId) => types.get(calendarId) === type).length;

export function skillsFromFormula(
  formula: Formula | null | undefined,
  types: CalendarTypes,
  isThere: (calendarId: string) => boolean,
): Skills {
  const needed = quantitiesFromFormula(formula, types);
  const several = (count: number) => (count > 1 ? count : null);
  return {
    skilledCalendars: calendarsFromFormula(formula).filter(isThere),
    showSkillQuantities: needed.people > 1 || needed.resources > 1,
    neededPeopleQuantity: several(needed.people),
    neededResourcesQuantity: several(needed.resources),
  };
}

/** Nobody is needed of a kind of which the last one was taken away. */
export function changedSkills(types: CalendarTypes, was: Skills, changes: Partial<Skills>): Skills {
  const skills = { ...was, ...changes };
  const emptied = CALENDAR_TYPES.filter(
    (type) => countSkilled(types, was, type) > 0 && countSkilled(types, skills, type) === 0,
  );
  return { ...skills, ...Object.fromEntries(emptied.map((type) => [NEEDED[type], null])) };
}

export const hasSkillQuantityError = (types: CalendarTypes, skills: Skills): boolean =>
  CALENDAR_TYPES.some((type) => (skills[NEEDED[type]] ?? 0) > countSkilled(types, skills, type));

export const formulaOf = (types: CalendarTypes, skills: Skills): Formula | null =>
  formulaFromCalendars(types, skills.skilledCalendars, {
    people: skills.neededPeopleQuantity ?? 1,
    resources: skills.neededResourcesQuantity ?? 1,
  });
