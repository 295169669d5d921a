import type { Access } from './access';

/** What a voucher or a package is worth. */
const BALANCES = ['amount', 'quantity', 'remainingAmount'];

const isWorthMore = ({ below, record, recordAfter }: Access): boolean =>
  (below.length === 0 || BALANCES.includes(below[0] ?? '')) &&
  BALANCES.some((balance) => !(Number(recordAfter(balance) ?? 0) <= Number(record(balance) ?? 0)));

/** Whether the same write holds a new receipt, or the mark of a sale that is cancelled. Both have rights of their own. */
const comesWithReceipt = ({ tree, name, keys, writes }: Access): boolean =>
  writes.around(['pos_periods', keys['businessId'] ?? '']).some(([path]) => {
    const [, , , part, receiptId, mark] = path;
    if (part !== 'receipts' || !receiptId) return false;
    return mark === undefined ? tree.valueAt(name, path) === null : mark === 'cancelledBy';
  });

/** Vouchers and packages are sold, and get back what a cancelled sale had taken: the register's books tell of both. */
export const isBackedByReceipt = (access: Access): boolean => !isWorthMore(access) || comesWithReceipt(access);
