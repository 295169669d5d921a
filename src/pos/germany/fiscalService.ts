import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { businessTimeZone, currentBusinessTaxId, currentPosDEShardIndex } from '../../core/business/selectors';
import { patiently } from '../../core/connection/patience';
import { getDeviceId } from '../../core/deviceInformation';
import { currentBusinessId, currentPromptHasChanged } from '../../core/globalUI/state';
import { EFR_ERRORS } from '../../core/vocabulary';
import { getUserToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import type { AdditionalReceiptData } from '../receipt';
import { buildPayA, buildPosA, buildTaxA, type FiscalReceipt, fiscalTotal } from './positions';
import { WarningReceipt } from './WarningReceipt';

/** What a receipt keeps of the answer. */
export type FiscalData = NonNullable<AdditionalReceiptData['de']>;

interface FiscalAnswer {
  readonly TraC: {
    readonly Result?: { readonly ErrorCode?: string | null; readonly UserMessage?: string | null } | null;
    readonly Fis?: {
      readonly TID?: string;
      readonly Code?: string;
      readonly Tag?: Readonly<Record<string, NonNullable<FiscalData['toDisplayOnReceipt']>[number]>>;
      readonly QR?: string;
    } | null;
    readonly ESR?: { readonly TN?: string | number } | null;
  };
}

const fiscalDataOf = ({ TraC: { Fis, ESR } }: FiscalAnswer): FiscalData => ({
  transactionId: Fis?.TID ?? null,
  transactionNumber: ESR?.TN ?? null,
  code: Fis?.Code ?? null,
  toDisplayOnReceipt: Object.values(Fis?.Tag ?? {}),
  QR: Fis?.QR ?? null,
});

class FiscalRefusal extends Error {
  constructor(
    readonly code: string,
    message?: string | null,
  ) {
    super(message ?? code);
  }
}

/** The service doesn't take the transaction. Only when its security device fails, the sale may go on, as the law says. */
function acceptedData(answer: FiscalAnswer): FiscalData {
  const { ErrorCode, UserMessage } = answer.TraC.Result ?? {};
  if (ErrorCode && ErrorCode !== EFR_ERRORS.TSE_ERROR) throw new FiscalRefusal(ErrorCode, UserMessage);
  return fiscalDataOf(answer);
}

/** Who reports a transaction, and what it is about. */
function* transaction(receipt: FiscalReceipt) {
  const businessId = yield* select(currentBusinessId);
  return {
    businessId,
    transactionLocation: businessId,
    taxId: yield* select(currentBusinessTaxId),
    timeZone: yield* select(businessTimeZone),
    posDEShardIndex: yield* select(currentPosDEShardIndex),
    userToken: yield* call(getUserToken),
    posA: buildPosA(receipt, yield* call(getDeviceId)),
    payA: buildPayA(receipt.paymentMethods),
    taxA: buildTaxA(receipt.vatRates, receipt.tip),
    total: fiscalTotal(receipt),
  };
}

function* send(name: string, request: object): SagaGenerator<FiscalData> {
  const answer = yield* patiently(() => call(callLambda<FiscalAnswer>, name, request, true));
  return acceptedData(answer);
}

/** Reports a sale, or money that came in for an earlier one. */
export function* runGermanyReceiptProcess(receipt: FiscalReceipt, dateTime: number): SagaGenerator<FiscalData> {
  return yield* send('signReceiptWithEFSTA', { ...(yield* transaction(receipt)), dateTime });
}

/** Reports the cancellation of a sale that the service knows under a number. */
export function* runGermanyCancelReceiptProcess(
  receipt: FiscalReceipt,
  transactionNumber: FiscalData['transactionNumber'],
): SagaGenerator<FiscalData> {
  return yield* send('cancelReceiptWithEFSTA', { ...(yield* transaction(receipt)), transactionNumber });
}

const UNKNOWN_ERROR = 'UNKNOWN_ERROR';

export function* warn(errorCode: string) {
  yield* put(currentPromptHasChanged({ component: WarningReceipt, componentProps: { errorCode } }));
}

/** What the service answers. When it refuses, people are told why, and there is nothing to store. */
export function* registered(signing: () => SagaGenerator<FiscalData>): SagaGenerator<FiscalData | undefined> {
  try {
    return yield* signing();
  } catch (error) {
    console.warn('The fiscal service has not taken a transaction.', error);
    yield* warn(error instanceof FiscalRefusal ? error.code : UNKNOWN_ERROR);
    return undefined;
  }
}
