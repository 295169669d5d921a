import { createContext, type ReactNode } from 'react';

export const RowsAreDense = createContext(false);

/** Its rows of inputs stand close together, where much has to be seen at once. */
export const DenseRows = ({ children }: { children: ReactNode }) => (
  <RowsAreDense.Provider value={true}>{children}</RowsAreDense.Provider>
);
