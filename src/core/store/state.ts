/** The whole state, as every selector gets it. The root reducer says what it holds. */
// biome-ignore lint/suspicious/noEmptyInterface: it is filled where the slices are joined
export interface State {}
