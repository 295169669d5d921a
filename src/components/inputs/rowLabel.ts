import { createContext } from 'react';

/** The label of the row of a form: it names the text fields there that have no label of their own. */
export const RowLabel = createContext<string | undefined>(undefined);
