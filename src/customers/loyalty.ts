import type { OrderedMap } from 'immutable';
import type { Cards, CustomerLoyalty } from './records';

/** The programs of the salon, as far as it matters who takes part in them. */
type Programs = OrderedMap<string, { readonly mustSubscribe?: boolean }>;

const newCard = (): CustomerLoyalty => ({ amount: 0, points: 0, visits: 0, createdAt: null });

/** The cards that a form edits. A sale also offers the programs that need no subscription. */
export const initializeLoyalty = (loyalty: Cards | null | undefined, programs?: Programs, isSale = false): Cards => ({
  ...(isSale &&
    programs
      ?.filter(({ mustSubscribe }) => !mustSubscribe)
      .map(newCard)
      .toObject()),
  ...loyalty,
});
