/*
 * Tells a form whether staff codes apply to one calendar set. The hook answers false at first and
 * stays there unless the set's system is 'people' and the salon's country is FR. Only then does it
 * search for the products behind the salon's EAN codes, and it turns true if one of those found
 * has a listed brand.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { businessEANCodes } from '../../catalogue/products/state';
import { getCalendarSet } from '../../core/business/calendars';
import { currentBusinessCountryCode, currentBusinessLanguage } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { searchProducts } from '../../data/search';

/** They know the staff of their French salons by codes. */
const BRANDS: readonly unknown[] = ['Atelier Avoine', 'Maison Tilleul', 'Clairbois'];

async function sellsTheirProducts(state: State): Promise<boolean> {
  const codes = businessEANCodes(state).keySeq().toArray();
  // Without codes the search is skipped, and the salon counts as not selling these brands.
  const found = codes.length > 0 && (await searchProducts(codes, currentBusinessLanguage(state)));
  return found ? found.results.some((product) => BRANDS.includes(product?.brand)) : false;
}

/** Whether staff of this set can have a code, which is looked up when the form opens. */
export function useCollaboratorCodes(calendarSetId: string): boolean {
  const store = useStore<State>();
  const [areUsed, setAreUsed] = useState(false);
  useEffect(() => {
    // Read from the store without subscribing, so later changes of the state don't repeat the
    // search.
    const state = store.getState();
    const isStaff = getCalendarSet(state, { calendarSetId })?.system === 'people';
    if (!isStaff || currentBusinessCountryCode(state) !== 'FR') return undefined;
    // An answer that arrives after unmounting or after a change of set is dropped.
    let isOpen = true;
    sellsTheirProducts(state).then((theyAre) => isOpen && setAreUsed(theyAre), console.warn);
    return () => {
      isOpen = false;
    };
  }, [store, calendarSetId]);
  return areUsed;
}
