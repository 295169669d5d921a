import type { OrderedMap } from 'immutable';
import type { Country } from '../../helpers/countries';
import { inWholeSeconds } from '../changes';
import { initializeLoyalty } from '../loyalty';
import { nameAndPhone, phoneOfCustomer, type TypedPhone } from '../phone';
import type { Customer, CustomerProfile } from '../records';

/** Who is offered by the searches for customers, and by what they are found. */
export const isKept = ({ deletedAt }: Customer): boolean => (deletedAt ?? 0) < 1;
export const SEARCHED_FIELDS = ['name', 'phone'] as const;

/**
 * The customer of a visit or a sale, as its form holds it: `phone` stands in the national form of a country that the form
 * holds beside it. Emptied fields are empty texts, so that they are saved as such.
 */
export interface ChosenCustomer {
  readonly customer: Customer;
  readonly country: Country;
}

interface Offered {
  readonly programs: OrderedMap<string, { readonly mustSubscribe?: boolean }>;
  readonly isSale: boolean;
  readonly defaultCountry: Country;
}

const chosen = (customer: Customer, { phone, country }: TypedPhone): ChosenCustomer => ({
  customer: { ...customer, phone },
  country,
});

export const pickedCustomer = (
  id: string,
  stored: Customer,
  { programs, isSale, defaultCountry }: Offered,
): ChosenCustomer => {
  const { createdAt, name, comment, email, loyalty, cures, gender, birthday, skipReminders, skipMarketingSMS } = stored;
  return chosen(
    {
      id,
      createdAt,
      name,
      comment,
      email,
      gender,
      birthday,
      cures,
      loyalty: initializeLoyalty(loyalty, programs, isSale),
      skipReminders: Boolean(skipReminders),
      skipMarketingSMS: Boolean(skipMarketingSMS),
    } satisfies Customer & Record<Exclude<keyof CustomerProfile, 'phone'>, unknown>,
    phoneOfCustomer(stored, defaultCountry),
  );
};

/** Somebody who was looked for and not found: digits become the number, the rest the name. */
export function createdCustomer(
  text: string,
  at: number,
  { programs, isSale, defaultCountry }: Offered,
): ChosenCustomer {
  const { name, ...phone } = nameAndPhone(text, defaultCountry);
  const loyalty = initializeLoyalty(null, programs, isSale);
  return chosen({ name, email: '', loyalty, createdAt: inWholeSeconds(at), skipReminders: false }, phone);
}

const isEmpty = (value: unknown): boolean => value === undefined || value === null || value === '';

/** With a field as it was typed. Nobody is left when all of them are empty. */
export function withField(customer: Customer | null, fields: Partial<Customer>, at: number): Customer | null {
  const changed = { ...customer, ...fields };
  if (Object.values(changed).every(isEmpty)) return null;
  return fields.name && !changed.createdAt ? { ...changed, createdAt: inWholeSeconds(at) } : changed;
}
