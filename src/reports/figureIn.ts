import type { Figure } from '../components/figures/figureCell';
import { capitalize } from '../helpers/texts';

const numberIn = (record: object | undefined, name: string): number | undefined => {
  const found: unknown = record && Reflect.get(record, name);
  return typeof found === 'number' ? found : undefined;
};

/** A figure of an answer, with the compared one and the change, whose names follow from its own but for a few. */
export const figureIn = (
  record: object | undefined,
  name: string,
  { previous = `previous${capitalize(name)}`, evolution = `${name}Evol` } = {},
): Figure => ({
  value: numberIn(record, name) ?? 0,
  previous: numberIn(record, previous),
  evolution: numberIn(record, evolution),
});
