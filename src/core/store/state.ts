/** The whole state, as every selector gets it. */
export type { State } from '../../shell/rootReducer';
