/*
 * Tells why a sale can't be stored yet, and whether a message that is shown may go after the
 * customer was edited. paymentError gives the first reason it finds, so the order of its tests
 * decides what the cashier reads. isAnswered serves the errors that the form found itself and
 * leans on isMended, which usePayment also asks about the error kept in the store. The strings tie
 * them together: a new one about the customer needs a branch here to go away by itself.
 */
import { isValidEmail } from '../../../helpers/email';
import { isAPhoneNumber } from '../../../helpers/phoneNumbers';
import type { CurrentReceiptLine, ReceiptCustomer } from '../../sale/records';

type Customer = Omit<ReceiptCustomer, 'phoneCountry'>;

interface SaleToPay {
  readonly lines: readonly CurrentReceiptLine[];
  readonly customer: Customer | null;
  readonly hasInstalments: boolean;
}

interface CustomerRules {
  readonly birthdayIsMandatory: boolean;
  readonly collectsClientInfo: boolean;
}

export interface Ticket {
  readonly print?: true;
  readonly email?: true;
  readonly sms?: true;
}

/**
 * A day of 3 without a month is half a birthday. Both or neither are fine, and so is no customer
 * at all.
 */
const hasHalfBirthday = (customer: Customer | null): boolean =>
  Boolean(customer?.birthday?.day) !== Boolean(customer?.birthday?.month);

/** What keeps the sale from being stored, or nothing: the end of a key of `pos/paymentForm/error`. */
export function paymentError(
  { lines, customer, hasInstalments }: SaleToPay,
  { birthdayIsMandatory, collectsClientInfo }: CustomerRules,
  { email, sms }: Ticket,
): string | null {
  if (hasInstalments && lines.some(({ giftVoucherId }) => giftVoucherId))
    return 'no_deferred_payment_with_gift_voucher';
  if (hasInstalments && !customer) return 'missingCustomer';
  if (hasHalfBirthday(customer)) return 'birthday';
  // Asking for the day is enough: a day without its month has been turned down one line above.
  if (customer?.name && birthdayIsMandatory && !customer.birthday?.day) return 'birthday';
  if (customer?.name && !customer.gender && collectsClientInfo) return 'missingGender';
  // Contact details are needed just for the ticket that was asked for. If both are missing, the
  // email is reported first.
  if (email && !customer?.email) return 'email/missing';
  return sms && !customer?.phone ? 'phoneNumber/missing' : null;
}

/** Whether the error of the form itself goes when the customer is changed. */
export const isAnswered = (error: string, customer: ReceiptCustomer | null, rules: CustomerRules): boolean =>
  !customer?.name ||
  !rules.collectsClientInfo ||
  isMended(error, customer) ||
  (error === 'missingGender' && Boolean(customer.gender)) ||
  (error === 'birthday' && !(rules.birthdayIsMandatory && hasHalfBirthday(customer)));

/** Whether the customer now has what was missing when the sale should be stored. */
export function isMended(error: string, customer: ReceiptCustomer): boolean {
  const { name, email, phone, phoneCountry } = customer;
  if (error === 'name/missing') return Boolean(name);
  if (error === 'email/missing') return Boolean(email);
  if (error === 'email/invalid') return isValidEmail(email);
  if (error === 'phoneNumber/missing') return Boolean(phone);
  // Errors that aren't named here, such as `birthday`, come out as not mended. A missing number is
  // checked as an empty one.
  return error === 'phoneNumber/invalid' && isAPhoneNumber({ number: phone ?? '', country: phoneCountry ?? undefined });
}
