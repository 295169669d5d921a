/*
 * Checks the phone number helpers together with the country tables and flags on which they rely,
 * with the real data of the library. Numbers go from typed text to the stored form and back to the
 * national one, and countries are looked up by calling code and by two-letter or three-letter
 * code.
 */
import { describe, expect, it } from 'vitest';
import { countries, countriesByCallingCode, countriesByCode, France, sortedCountries } from './countries';
import { getFlag } from './flags';
import { formatIncompletePhoneNumber, formatPhoneNumber, isAPhoneNumber, parsePhoneNumber } from './phoneNumbers';

const { BE: Belgium, DE: Germany } = countriesByCode;

describe('phone numbers', () => {
  it.each([
    ['06 12 34 56 78', France, '+33612345678', '06 12 34 56 78'],
    ['0470 12 34 56', Belgium, '+32470123456', '0470 12 34 56'],
    ['030 12345678', Germany, '+493012345678', '030 12345678'],
    ['+49 30 12345678', France, '+493012345678', '030 12345678'],
    ['pas de téléphone', France, '', ''],
    ['', France, '', ''],
    [null, undefined, '', ''],
  ])('writes %j for storage and for people', (number, country, stored, read) => {
    expect(formatPhoneNumber({ number, country })).toBe(stored);
    // No country is passed here: the stored form carries its calling code, which is enough to read
    // it.
    expect(formatPhoneNumber({ number: stored, format: 'NATIONAL' })).toBe(read);
    expect(isAPhoneNumber({ number, country })).toBe(stored !== '');
  });

  it.each([
    ['0470 12 34 5', Belgium],
    ['0151 1234567', Germany],
    ['06 12 34 56 7', France],
  ])('notices that %s lacks a digit', (number, country) => {
    expect(isAPhoneNumber({ number, country })).toBe(false);
  });

  it('takes a foreign number only with its calling code', () => {
    expect(isAPhoneNumber({ number: '+49 30 12345678', country: France })).toBe(true);
    // Read as a French number it has eleven digits, one too many.
    expect(isAPhoneNumber({ number: '030 12345678', country: France })).toBe(false);
  });

  it('finds the country of a stored number', () => {
    expect(parsePhoneNumber('+32470123456')).toEqual({ country: Belgium, number: '0470 12 34 56' });
    // Several territories share +44, and the lookup by calling code settles on one.
    expect(parsePhoneNumber('+447400123456').country?.countryCode).toBe('GB');
    // Without a calling code nothing is parsed, so the given country comes back with an empty
    // number.
    expect(parsePhoneNumber('0612345678', Belgium)).toEqual({ country: Belgium, number: '' });
    expect(parsePhoneNumber('')).toEqual({ country: France, number: '' });
  });

  it('groups digits while they are typed', () => {
    expect(formatIncompletePhoneNumber('06-12a3', France)).toBe('06 12 3');
    // The plus is dropped before grouping, and the digits left do not begin like a French national
    // number.
    expect(formatIncompletePhoneNumber('+33612', France)).toBe('33612');
    expect(formatIncompletePhoneNumber('abc', France)).toBe('');
  });
});

describe('countries', () => {
  it('lists the neighbours first, closed by Switzerland, and then every country that can be called', () => {
    expect(
      sortedCountries
        .slice(0, 11)
        .map(({ countryCode }) => countryCode)
        .join(),
    ).toBe('DE,AD,BE,ES,FR,IT,LU,MC,GB,CH,AF');
    // Counted from 0, so 9 is Switzerland, the tenth entry.
    expect(sortedCountries.findIndex(({ lastHeader }) => lastHeader)).toBe(9);
    // The ten at the top appear again in the full list.
    expect(sortedCountries).toHaveLength(countries.length + 10);
    expect(countriesByCode['AQ']).toBeUndefined();
    expect(countriesByCallingCode['33']).toBe(France);
  });

  it('finds a flag by the three-letter code', () => {
    expect(getFlag('bel')?.uri).toContain('BE.svg');
    // Antarctica has a flag although `countriesByCode` leaves it out.
    expect(getFlag('ATA')?.uri).toContain('AQ.svg');
    expect(getFlag('unk')?.uri).toContain('XK.svg');
    expect(getFlag()).toEqual(getFlag('FRA'));
    expect(getFlag('xyz')).toBeUndefined();
    // Comparing the filtered list with an empty one makes a failure name the countries that lack a
    // flag.
    expect(countries.filter(({ iso3 }) => !getFlag(iso3))).toEqual([]);
  });
});
