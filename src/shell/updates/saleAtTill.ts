import type { State } from '../../core/store/state';

/**
 * Whether something is being sold or parked: a restart would forget it, so an update that can wait does. Before a salon's
 * code is there, it has no till.
 */
export const hasSaleAtTill = ({ pos }: Partial<State>): boolean =>
  pos !== undefined &&
  [pos.receiptsStack.currentReceipt, ...pos.receiptsStack.stack].some((sale) => sale && sale.lines.length > 0);
