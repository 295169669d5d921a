import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { pickedCustomer } from '../../customers/prompt/customer';
import { customerSelector } from '../../customers/state';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import type { ReceiptCustomer } from './records';

/** A customer of the file, as the till holds him. */
export function customerAtTill(state: State, customerId: string | null | undefined): ReceiptCustomer | undefined {
  const stored = customerSelector(state, { customerId });
  if (!customerId || !stored) return undefined;
  const [programs, defaultCountry] = [businessLoyaltyPrograms(state), currentBusinessDefaultCountry(state)];
  const { customer, country } = pickedCustomer(customerId, stored, { programs, isSale: true, defaultCountry });
  return { ...customer, phoneCountry: country };
}
