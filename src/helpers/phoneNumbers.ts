// The smaller data sets of the library take a mobile number that lacks a digit for a valid one.
import { AsYouType, type CountryCode, isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/max';
import { type Country, countriesByCallingCode, France } from './countries';
import { digitsOf } from './texts';

const regionOf = ({ countryCode }: Country): CountryCode | undefined =>
  isSupportedCountry(countryCode) ? countryCode : undefined;

interface PhoneNumber {
  readonly number?: string | null;
  /** Of a number that is written without a calling code. */
  readonly country?: Country;
}

const parsed = ({ number, country = France }: PhoneNumber) =>
  parsePhoneNumberFromString(number ?? '', regionOf(country));

const FORMATS = { E164: 'E.164', NATIONAL: 'NATIONAL' } as const;

/** E.164 is the stored form, the national form the one that people read. Empty when the text is no phone number. */
export const formatPhoneNumber = ({
  format = 'E164',
  ...phoneNumber
}: PhoneNumber & { readonly format?: keyof typeof FORMATS }): string =>
  parsed(phoneNumber)?.format(FORMATS[format]) ?? '';

export const isAPhoneNumber = (phoneNumber: PhoneNumber): boolean => parsed(phoneNumber)?.isValid() ?? false;

/** Splits a stored number into its country and its national form. A text without calling code gives an empty number. */
export function parsePhoneNumber(
  text?: string | null,
  country: Country = France,
): { readonly country: Country | undefined; readonly number: string } {
  const phoneNumber = parsePhoneNumberFromString(text ?? '');
  return phoneNumber
    ? { country: countriesByCallingCode[phoneNumber.countryCallingCode], number: phoneNumber.formatNational() }
    : { country, number: '' };
}

/** Groups the digits typed so far as the country writes them. */
export const formatIncompletePhoneNumber = (text: string, country: Country): string =>
  new AsYouType(regionOf(country)).input(digitsOf(text));
