import type { Database } from '../database/database';
import { isRecord } from '../database/values';
import { fiscalAnswer } from '../fiscal';
import { serverDatabase } from '../names';
import { type FunctionRequest, forSalon, requiredKey } from './function';

/** What the stand-in for the fiscal service answers until it is told otherwise. */
export const fiscalModes = ['ok', 'tse-error', 'refuse'] as const;
export const fiscalModePath = 'fiscal/mode';

const refusals: Readonly<Record<string, { ErrorCode: string; UserMessage: string }>> = {
  'tse-error': { ErrorCode: '#TSE_ERROR', UserMessage: 'Die technische Sicherheitseinrichtung antwortet nicht.' },
  refuse: { ErrorCode: '#DEMO_REFUSED', UserMessage: 'Die Transaktion wurde abgelehnt.' },
};

const sumOf = (entries: unknown, field = 'amount'): number =>
  Object.values(entries ?? {}).reduce(
    (sum: number, entry) => sum + (isRecord(entry) ? Number(entry[field]) || 0 : 0),
    0,
  );

/** A till that declares what doesn't add up would be fined: here it shows in the log. */
function checkSums(businessId: string, { total, posA, payA, taxA }: FunctionRequest): void {
  const sums = { positions: sumOf(posA), payments: sumOf(payA), taxGroups: sumOf(taxA) };
  if (Object.values(sums).every((sum) => sum === total)) return;
  console.warn(`A fiscal request of the salon ${businessId} doesn't add up to ${total}:`, JSON.stringify(sums));
}

async function transact(businessId: string, request: FunctionRequest, database: Database) {
  const shard = typeof request['posDEShardIndex'] === 'number' ? request['posDEShardIndex'] : 0;
  const refusal = refusals[String(database.read(serverDatabase, fiscalModePath))];
  if (refusal?.ErrorCode === '#DEMO_REFUSED') return { TraC: { Result: refusal, ESR: {}, Fis: {} } };
  checkSums(businessId, request);
  const number = await database.transact(serverDatabase, `fiscal/transactions/${shard}`, (last) => Number(last) + 1);
  const at = typeof request['dateTime'] === 'number' ? request['dateTime'] : Date.now();
  const answer = fiscalAnswer({ number: Number(number), at, total: Number(request['total']) || 0 });
  return refusal ? { TraC: { ...answer.TraC, Result: refusal } } : answer;
}

/** They stand in for the certified service that a German salon needs, so that every step can be seen and tried. */
export const germanyFunctions = {
  signReceiptWithEFSTA: forSalon((request, businessId, _caller, { database }) =>
    transact(businessId, request, database),
  ),
  cancelReceiptWithEFSTA: forSalon((request, businessId, _caller, { database }) =>
    transact(businessId, request, database),
  ),

  signDeviceToEFR: forSalon(async (request, businessId, _caller, { database }) => {
    const { brand, model, serialNumber, softwareBrand, softWareVersion } = request;
    await database.write(serverDatabase, `fiscal/devices/${businessId}/${requiredKey(request, 'id')}`, {
      ...Object.fromEntries(
        Object.entries({ brand, model, serialNumber, softwareBrand, softWareVersion }).map(([field, value]) => [
          field,
          String(value ?? ''),
        ]),
      ),
      signedAt: { '.sv': 'timestamp' },
    });
    return {};
  }),
};
