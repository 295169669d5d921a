import { createHash } from 'node:crypto';

interface Transaction {
  /** How many the same till has had, this one included. */
  readonly number: number;
  readonly at: number;
  readonly total: number;
}

/** What the fiscal service answers for a transaction. This one only stands in for it, and every id says so. */
export function fiscalAnswer({ number, at, total }: Transaction) {
  const time = `${new Date(at).toISOString().slice(0, 19)}Z`;
  const mark = createHash('sha256').update(`${number} ${time} ${total}`).digest('base64url').slice(0, 20);
  const rows = [
    { Label: 'TSE', Name: 'Nr.', Value: String(number) },
    { Label: 'TSE', Name: 'Zeit', Value: time },
    { Label: 'TSE', Name: 'Wert', Value: mark },
  ];
  return {
    TraC: {
      Result: { ResultCode: 'OK' },
      ESR: { TN: String(number) },
      Fis: {
        TID: `DEMO-${number}`,
        Code: `DEMO-${mark}`,
        Tag: Object.fromEntries(rows.map((row, index) => [String(index), row])),
        QR: `DEMO;${number};${time};${(total / 100).toFixed(2)};${mark}`,
      },
    },
  };
}

/** The part of an answer that a receipt keeps. */
export function fiscalRecord({ TraC: { ESR, Fis } }: ReturnType<typeof fiscalAnswer>) {
  return {
    transactionId: Fis.TID,
    transactionNumber: ESR.TN,
    code: Fis.Code,
    toDisplayOnReceipt: Object.values(Fis.Tag),
    QR: Fis.QR,
  };
}
