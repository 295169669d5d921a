import { combineReducers, type StateFromReducersMapObject } from '@reduxjs/toolkit';
import { leavesBusiness } from '../core/store/leaving';
import type { Reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import type { salonSlices } from './salonSlices';
import { earlySalonSlices, lastingSlices } from './startSlices';

type SalonSlices = typeof salonSlices;

type Slices = StateFromReducersMapObject<typeof lastingSlices & typeof earlySalonSlices & SalonSlices>;

declare module '../core/store/state' {
  interface State extends Slices {}
}

const isLasting = (name: string): boolean => Object.hasOwn(lastingSlices, name);

/**
 * The whole store. Until a salon can be opened, its slices are missing: their code comes while the professional signs
 * in. What belongs to a salon is forgotten here when it is left, whichever domain holds it.
 */
export function rootReducerWith(slices: SalonSlices | Record<never, never>): Reducer<State> {
  // Nothing reads the slices of a salon before its code is there.
  const combined = combineReducers({ ...lastingSlices, ...earlySalonSlices, ...slices }) as Reducer<Partial<State>>;
  return (state, action) => {
    const isLeft = state !== undefined && leavesBusiness(action);
    const held = isLeft ? Object.fromEntries(Object.entries(state).filter(([name]) => isLasting(name))) : state;
    return combined(held, action) as State;
  };
}
