/**
 * Adds up plain numbers or the amounts of rows; empty lists give 0.
 */
export const sumOf = (numbers: readonly number[]): number => numbers.reduce((sum, each) => sum + each, 0);

export const amountOf = (rows: readonly { readonly amount: number }[]): number =>
  sumOf(rows.map(({ amount }) => amount));
