import { expect, it, vi } from 'vitest';
import { computeFees, getDefaultFees, getFinalFees, type PaymentFees, type PaymentFeesTable } from './paymentFees';

vi.mock('../core/environment', () => ({
  env: { brivane_fee: 1.58, brivane_flat: 18, stripe_fee: 0, stripe_flat: 0 },
  waitEnvToBeDefined: async () => 'LAB',
}));

const fees = (brivane_fee: number): PaymentFees => ({ brivane_fee, brivane_flat: 0, stripe_fee: 0, stripe_flat: 0 });

it('takes the fees of the country and type, else the next more general ones', async () => {
  const table: PaymentFeesTable = { FR: { card: fees(1), tpe: fees(2) }, BE: { card: fees(3) }, DE: { tpe: fees(4) } };
  const rate = async (country: string | null | undefined, type: string, from?: PaymentFeesTable | null) =>
    (await getFinalFees(from, country, type)).brivane_fee;
  expect(await rate('fr', 'TPE', table)).toBe(2);
  expect(await rate(undefined, 'card', table)).toBe(1);
  expect(await rate('LU', 'tpe', table)).toBe(2);
  expect(await rate('BE', 'bancontact', table)).toBe(3);
  expect(await rate('DE', 'card', table)).toBe(1.58);
  expect(await rate('FR', 'card', null)).toBe(1.58);
});

it('rounds a fee to whole cents, half a cent upwards', async () => {
  expect(computeFees({ amount: 10_000, stripeFees: await getDefaultFees() })).toBe(176);
  expect(computeFees({ amount: 150, stripeFees: { ...fees(1), stripe_flat: 0.25 } })).toBe(27);
});
