import { type Country, countriesByCode } from '../helpers/countries';
import { formatPhoneNumber, isAPhoneNumber, parsePhoneNumber } from '../helpers/phoneNumbers';
import type { Customer } from './records';

export interface TypedPhone {
  /** As the country writes it. */
  readonly phone: string;
  readonly country: Country;
}

/** The number of a customer for a form. Older records have it without calling code; what is no number stays as it is. */
export function phoneOfCustomer({ phone, phoneCountry }: Customer, defaultCountry: Country): TypedPhone {
  if (!phone) return { phone: '', country: defaultCountry };
  const { country = defaultCountry, number } = parsePhoneNumber(phone);
  if (number) return { phone: number, country };
  const own = countriesByCode[phoneCountry ?? ''] ?? defaultCountry;
  return { phone: formatPhoneNumber({ number: phone, country: own, format: 'NATIONAL' }) || phone, country: own };
}

/** The form in which numbers are stored. */
export const storedPhone = ({ phone, country }: TypedPhone): string =>
  formatPhoneNumber({ number: phone, country }) || phone;

interface NamedPhone extends TypedPhone {
  readonly name: string;
  readonly isValid: boolean;
}

/** What somebody typed to find a customer, as name and number. */
export function nameAndPhone(text: string, defaultCountry: Country): NamedPhone {
  const typed = text.replace(/[^\d+]/g, '');
  const digits = typed.replaceAll('+', '');
  if (!digits) return { name: text.trim(), phone: '', country: defaultCountry, isValid: false };
  const name = text
    .replace(new RegExp([...digits].join('\\D*')), '')
    .replace('+', '')
    .trim();
  const { country = defaultCountry, number } = parsePhoneNumber(typed, defaultCountry);
  const isValid = isAPhoneNumber({ number: typed, country });
  const phone = number || (isValid ? formatPhoneNumber({ number: typed, country, format: 'NATIONAL' }) : typed);
  return { name, phone, country, isValid };
}
