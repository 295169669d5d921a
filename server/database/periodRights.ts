import { CANCELLED_RECEIPT_STATUS, PAID_RECEIPT_STATUS } from '../../src/core/vocabulary';
import type { Access, Right } from './access';
import type { Path } from './paths';

const isAdded = ({ record, recordAfter }: Access, place: Path): boolean =>
  record(...place) === null && recordAfter(...place) !== null;

/** What may still be noted on a receipt that stands. */
const receiptMarks: Readonly<Record<string, Right>> = {
  status({ below, record, recordAfter }) {
    const status = record(...below);
    return (status === null || status === PAID_RECEIPT_STATUS) && recordAfter(...below) === CANCELLED_RECEIPT_STATUS;
  },
  cancelledBy: (access) => isAdded(access, access.below.slice(0, 3)),
  cancelledAt: (access) => isAdded(access, access.below),
  // Two tablets may print the same duplicate.
  duplicateNumber: ({ below, record, recordAfter }) => Number(recordAfter(...below)) >= Number(record(...below) ?? 1),
};

/** What stands in a period of the register never changes: things are only added, and it is closed once. */
export const addsToPeriod: Right = (access) => {
  const { below, record } = access;
  const [part, id, mark] = below;
  switch (part) {
    case undefined:
      return isAdded(access, []);
    case 'sequences':
      return true;
    case 'finalAmount':
    case 'closedAt':
      return isAdded(access, ['finalAmount']) && isAdded(access, ['closedAt']);
    case 'lastDuplicateSignature':
      return record('closedAt') === null;
    case 'operations':
      return id !== undefined && isAdded(access, [part, id]);
    case 'receipts':
      if (id === undefined) return false;
      if (record(part, id) === null) return isAdded(access, [part, id]);
      return mark !== undefined && Object.hasOwn(receiptMarks, mark) && receiptMarks[mark]?.(access) === true;
    default:
      return false;
  }
};
