import { CANCELLED_RECEIPT_STATUS, PAID_RECEIPT_STATUS } from '../../src/core/vocabulary';
import { isReversedBy } from '../../src/pos/cancellation/reversal';
import { isReadableReceipt } from '../../src/pos/readableReceipt';
import type { Access, Right } from './access';
import { checkKey, type Path } from './paths';
import { isBranch, type Value, within } from './values';

const isAdded = ({ record, recordAfter }: Access, place: Path): boolean =>
  record(...place) === null && recordAfter(...place) !== null;

const receiptPath = ({ businessId = '' }: Access['keys'], periodId: string, receiptId: string): Path => [
  ...['pos_periods', businessId, checkKey(periodId), 'receipts', checkKey(receiptId)],
];

/** No sale comes near it. To compare the lines of a cancellation with more of them would keep everybody waiting. */
const MOST_LINES = 1000;

const isWholeReceipt = (receipt: Value): boolean =>
  isReadableReceipt(receipt) &&
  Object.keys(receipt.lines ?? {}).length <= MOST_LINES &&
  Object.values(receipt.lines ?? {}).every(({ price }) => typeof (price ?? 0) === 'number') &&
  typeof receipt.gdhTimestamp === 'string' &&
  typeof receipt.number === 'number' &&
  typeof receipt.sequence === 'number';

const sumOf = (list: Value, field: string): number =>
  Object.values(list ?? {}).reduce((sum: number, each) => sum + Number(within(each, [field])), 0);

const takesMoneyIn = (receipt: Value): boolean =>
  sumOf(within(receipt, ['lines']), 'price') >= 0 && sumOf(within(receipt, ['paymentMethods']), 'amount') >= 0;

/** Whether a sale has been deleted together with its cancellation, where the law allows it. */
const wasDeleted = ({ tree, name, keys: { businessId = '' } }: Access, receiptId: string): boolean =>
  tree
    .keys(name, `pos_periods/${businessId}`)
    .flatMap((id) => Object.values(tree.valueAt(name, ['pos_periods', businessId, id, 'deletedReceipts']) ?? {}))
    .some((deleted) => within(deleted, ['receiptId']) === receiptId);

/** Only what cancels a sale gives money back: it takes the sale back as it stands. */
function isSaleOrCancelsOne(receipt: Value, access: Access): boolean {
  const [periodId, receiptId] = ['periodId', 'receiptId'].map((field) => within(receipt, ['cancelling', field]));
  if (periodId === null && receiptId === null) return takesMoneyIn(receipt);
  if (typeof periodId !== 'string' || typeof receiptId !== 'string' || !isReadableReceipt(receipt)) return false;
  const sale = access.valueAfter(receiptPath(access.keys, periodId, receiptId));
  // Another tablet may have been faster.
  return isReadableReceipt(sale) ? isReversedBy(sale, receipt) : wasDeleted(access, receiptId);
}

/** A sale is cancelled once, by a receipt that stands and points back to it. */
const isCancelled: Right = ({ below, keys, record, recordAfter, valueAfter }) => {
  const place = below.slice(0, 2);
  const [former, marked] = [record(...place), recordAfter(...place)];
  const status = within(former, ['status']);
  const [periodId, receiptId] = ['periodId', 'receiptId'].map((field) => within(marked, ['cancelledBy', field]));
  if (typeof periodId !== 'string' || typeof receiptId !== 'string') return false;
  const cancelling = valueAfter([...receiptPath(keys, periodId, receiptId), 'cancelling']);
  return (
    (status === null || status === PAID_RECEIPT_STATUS) &&
    within(former, ['cancelledBy']) === null &&
    within(marked, ['status']) === CANCELLED_RECEIPT_STATUS &&
    typeof within(marked, ['cancelledAt']) === 'number' &&
    within(cancelling, ['periodId']) === keys['periodId'] &&
    within(cancelling, ['receiptId']) === below[1]
  );
};

const mayBeAdded = (receipt: Value, access: Access): boolean =>
  isWholeReceipt(receipt) && isSaleOrCancelsOne(receipt, access);

/** What may still be noted on a receipt that stands. */
const receiptMarks: Readonly<Record<string, Right>> = {
  status: isCancelled,
  cancelledBy: isCancelled,
  cancelledAt: isCancelled,
  // Two tablets may print the same duplicate.
  duplicateNumber({ below, record, recordAfter }) {
    const number = recordAfter(...below);
    return typeof number === 'number' && number >= Number(record(...below) ?? 1);
  },
};

/** Windows take a free sequence or give theirs back, one at a time. One that has receipts is never free again. */
const changesOneSequence: Right = ({ record, recordAfter }) => {
  const [former, next] = [record('sequences'), recordAfter('sequences')].map((held) => (isBranch(held) ? held : {}));
  const changed = Object.keys({ ...former, ...next }).filter((place) => former?.[place] !== next?.[place]);
  const [place, ...others] = changed;
  if (place === undefined) return true;
  if (others.length > 0 || !/^\d+$/.test(place)) return false;
  if (former?.[place] === undefined) return typeof next?.[place] === 'string';
  const receipts = Object.values(record('receipts') ?? {});
  return next?.[place] === undefined && !receipts.some((receipt) => within(receipt, ['sequence']) === Number(place));
};

/** What only the server writes. */
const notesOfServer = ['deletedReceipts', 'mergedInYear'];

const hasBegun: Right = ({ recordAfter }) => typeof recordAfter('createdAt') === 'number';

/** What stands in a period of the register never changes: things are only added, and it is closed once. */
export const addsToPeriod: Right = (access) => {
  const { below, record, recordAfter } = access;
  const [part, id, mark, ...inner] = below;
  // A tablet can know of a period that isn't there yet, or since a backup was put back. What it adds would keep the opening out.
  if (part !== undefined && !hasBegun(access)) return false;
  switch (part) {
    case undefined: {
      const added = recordAfter();
      return (
        isAdded(access, []) &&
        hasBegun(access) &&
        notesOfServer.every((field) => within(added, [field]) === null) &&
        Object.values(within(added, ['receipts']) ?? {}).every((receipt) => mayBeAdded(receipt, access))
      );
    }
    case 'sequences':
      return changesOneSequence(access);
    case 'finalAmount':
    case 'closedAt':
      return ['finalAmount', 'closedAt'].every(
        (field) => isAdded(access, [field]) && typeof recordAfter(field) === 'number',
      );
    case 'lastDuplicateSignature':
      return record('closedAt') === null;
    case 'operations':
      return (
        id !== undefined &&
        isAdded(access, [part, id]) &&
        isBranch(recordAfter(part, id)) &&
        typeof (recordAfter(part, id, 'amount') ?? 0) === 'number'
      );
    case 'receipts':
      if (id === undefined) return false;
      if (record(part, id) === null) return mayBeAdded(recordAfter(part, id), access);
      if (mark === undefined || inner.length > 0) return false;
      return Object.hasOwn(receiptMarks, mark) && receiptMarks[mark]?.(access) === true;
    default:
      return false;
  }
};
