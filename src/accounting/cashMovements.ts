/** What a working period of the register took and gave in cash, as it is stored. Amounts are cents. */
export interface RegisterPeriodSums {
  readonly createdAt: number;
  /** Both are missing while it is open. */
  readonly closedAt?: number;
  readonly finalAmount?: number;
  readonly initialAmount?: number;
  readonly deposit?: number;
  readonly withdrawal?: number;
  readonly exceptionalWithdrawal?: number;
  readonly cashIn?: number;
  /** The cash that was missing when it was counted. */
  readonly adjustment?: number;
}

/** Movements as they change the cash in the drawer: what leaves it is negative. */
const movementsOf = (sums: Omit<RegisterPeriodSums, 'createdAt'>) => ({
  deposit: sums.deposit ?? 0,
  withdrawal: 0 - (sums.withdrawal ?? 0),
  exceptionalWithdrawal: 0 - (sums.exceptionalWithdrawal ?? 0),
  cashIn: sums.cashIn ?? 0,
  adjustment: 0 - (sums.adjustment ?? 0),
});

type Movements = ReturnType<typeof movementsOf>;

const add = (one: Movements, other: Movements): Movements => ({
  deposit: one.deposit + other.deposit,
  withdrawal: one.withdrawal + other.withdrawal,
  exceptionalWithdrawal: one.exceptionalWithdrawal + other.exceptionalWithdrawal,
  cashIn: one.cashIn + other.cashIn,
  adjustment: one.adjustment + other.adjustment,
});

/** A row for each period, the oldest first, and the line that adds their movements up. */
export function cashMovementsTable(periods: readonly RegisterPeriodSums[]) {
  const rows = [...periods]
    .sort((one, other) => one.createdAt - other.createdAt)
    .map((period) => ({
      createdAt: period.createdAt,
      closedAt: period.closedAt,
      initialAmount: period.initialAmount ?? 0,
      finalAmount: period.finalAmount,
      ...movementsOf(period),
    }));
  return { rows, footer: { isFooter: true as const, ...rows.reduce<Movements>(add, movementsOf({})) } };
}
