import { OrderedMap } from 'immutable';
import { rateAsPercent } from '../receipt';

// German texts for German salons: they are stored as they stand, two of them with a blank at their end.
const MOTIVES: readonly (readonly [motive: string, vatRate: number])[] = [
  ['Bankentnahme', 0],
  ['Trinkgeldentnahme', 0],
  ['Trinkgeldentnahme', 0.19],
  ['Kassenbestands Korrektur (Fehlbertrag)', 0],
  ['Kassenbestands Korrektur (Plusbertrag)', 0],
  ['Entnahme privat', 0],
  ['Entnahme Wareneinkauf', 0.07],
  ['Entnahme Wareneinkauf', 0.19],
  ['Entnahme Zuwendung Arbeitnehmer ', 0.07],
  ['Entnahme Zuwendung Arbeitnehmer ', 0.19],
  ['Zeitung', 0.07],
  ['Aufmerksamkeiten', 0.07],
  ['Aufmerksamkeiten', 0.19],
  ['Werbekosten', 0.07],
  ['Werbekosten', 0.19],
  ['Divers', 0],
  ['Divers', 0.07],
  ['Divers', 0.19],
];

interface WithdrawalMotive {
  /** As it is shown. */
  readonly name: string;
  readonly vatRate: number;
  /** As it is stored. */
  readonly withdrawalType: string;
}

/** What cash can be taken out for in a German salon, by the position in the list. */
export const WITHDRAWAL_MOTIVES = OrderedMap(
  MOTIVES.map(([motive, vatRate], index): [string, WithdrawalMotive] => [
    String(index),
    {
      name: `${motive} ${rateAsPercent(vatRate)}%`,
      vatRate,
      withdrawalType: `${motive} - ${rateAsPercent(vatRate)}%`,
    },
  ]),
);
