import type { Map } from 'immutable';
import { calendarsFromFormula, formulaFromCalendars, quantitiesFromFormula } from '../../catalogue/services/formulas';
import type { CalendarType } from '../../core/business/calendars';
import type { Formula, Service, Tree } from '../../core/business/records';

interface Chosen {
  /** Every service of the salon, in its order. */
  readonly services: Tree<Service>;
  readonly calendarTypes: Map<string, CalendarType | undefined>;
  readonly calendarId: string;
  /** Ids of services; whatever else is named has no formula to change. */
  readonly skills: readonly string[];
}

interface FormulaUpdate {
  readonly serviceSetId: string;
  readonly serviceId: string;
  readonly formula: Formula | undefined;
  readonly formulaWas: Formula | null;
}

/** The services that win or lose a calendar. How many people and resources they need stays. */
export const skillUpdates = ({ services, calendarTypes, calendarId, skills }: Chosen): FormulaUpdate[] =>
  [...services].flatMap(([serviceSetId, { children }]) =>
    [...children].flatMap(([serviceId, { sequence, formula }]): FormulaUpdate[] => {
      const named = calendarsFromFormula(formula);
      const isChosen = skills.includes(serviceId);
      if (sequence || named.includes(calendarId) === isChosen) return [];
      const calendars = isChosen ? [...named, calendarId] : named.filter((id) => id !== calendarId);
      const quantities = quantitiesFromFormula(formula, calendarTypes);
      const changed = formulaFromCalendars(calendarTypes, calendars, quantities) ?? undefined;
      return [{ serviceSetId, serviceId, formula: changed, formulaWas: formula ?? null }];
    }),
  );
