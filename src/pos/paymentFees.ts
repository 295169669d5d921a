import { env, waitEnvToBeDefined } from '../core/environment';

export const PAYMENT_TYPE_CARD = 'card';
export const PAYMENT_TYPE_TPE = 'tpe';
export const PAYMENT_TYPE_KLARNA = 'klarna';
export const PAYMENT_TYPE_GIROPAY = 'giropay';
export const PAYMENT_TYPE_BANCONTACT = 'bancontact';

/** What an online payment costs the salon. */
export interface PaymentFees {
  /** In percent. */
  readonly brivane_fee: number;
  /** In cents. */
  readonly brivane_flat: number;
  /** In percent. */
  readonly stripe_fee: number;
  /** In euros. */
  readonly stripe_flat: number;
}

/** By country in upper case, then by payment type in lower case. */
export type PaymentFeesTable = Readonly<Record<string, Readonly<Record<string, PaymentFees>>>>;

export async function getDefaultFees(): Promise<PaymentFees> {
  await waitEnvToBeDefined();
  const { brivane_fee = 0, brivane_flat = 0, stripe_fee = 0, stripe_flat = 0 } = env;
  return { brivane_fee, brivane_flat, stripe_fee, stripe_flat };
}

/** The fees of a payment in a country: those of its type, else of a card payment, else the general ones. */
export async function getFinalFees(
  table: PaymentFeesTable | null | undefined,
  country: string | null | undefined,
  paymentType: string,
): Promise<PaymentFees> {
  const byType = table?.[(country ?? 'FR').toUpperCase()] ?? table?.['FR'];
  return byType?.[paymentType.toLowerCase()] ?? byType?.[PAYMENT_TYPE_CARD] ?? (await getDefaultFees());
}

/** The fee of an amount, both in cents. */
export const computeFees = ({ amount, stripeFees }: { amount: number; stripeFees: PaymentFees }): number =>
  Math.round(
    (amount * (stripeFees.brivane_fee + stripeFees.stripe_fee)) / 100 +
      stripeFees.brivane_flat +
      100 * stripeFees.stripe_flat,
  );
