/*
 * Joins a country button and a text field into one field for a phone number. Both values belong to
 * the caller. Each edit is compared with the former number by `withoutDeleted`, then formatted for
 * the country and reported, and the caller passes it back as `number`. Choosing a country only
 * calls `onCountryChange`; the number is not formatted again here.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Country } from '../../helpers/countries';
import { formatIncompletePhoneNumber } from '../../helpers/phoneNumbers';
import { digitsOf } from '../../helpers/texts';
import { CountryButton, type CountryStyles } from './CountryButton';
import { type FieldStyles, TextInput } from './TextInput';

interface PhoneInputProps {
  country: Country;
  onCountryChange: (country: Country) => void;
  number: string;
  /** Receives the number as the country writes it. */
  onNumberChange: (number: string) => void;
  width?: number;
  disabled?: boolean;
  disableBorderOnFocus?: boolean;
  customStyle?: FieldStyles & CountryStyles;
  ref?: ComponentProps<typeof TextInput>['ref'];
}

/**
 * Must equal the width set in the styles of `CountryButton`. It is taken off the total, so the
 * default 270 leaves 200 for the text field.
 */
const COUNTRY_WIDTH = 70;

/** A bracket deleted from the end of "(506)" takes the digit before it along, or it would only be written again. */
const withoutDeleted = (text: string, former: string): string =>
  text !== former && former.startsWith(text) && digitsOf(text) === digitsOf(former)
    ? digitsOf(text).slice(0, -1)
    : text;

/**
 * Deleting the bracket of "(506)" gives "(506", which has the same digits, so "50" is formatted.
 * Deleting a digit changes the digits, and the text is formatted as it stands.
 */
export const PhoneInput = ({
  country,
  onCountryChange,
  number,
  onNumberChange,
  width = 270,
  disabled,
  disableBorderOnFocus,
  customStyle,
  ref,
}: PhoneInputProps) => (
  <View style={styles.row}>
    <CountryButton country={country} onChange={onCountryChange} disabled={disabled} customStyle={customStyle} />
    <TextInput
      ref={ref}
      value={number}
      onChangeText={(text) => onNumberChange(formatIncompletePhoneNumber(withoutDeleted(text, number), country))}
      width={width - COUNTRY_WIDTH}
      localizedPlaceholder="customer/placeholder/phone"
      keyboardType="numeric"
      autoComplete="off"
      disabled={disabled}
      disableBorderOnFocus={disableBorderOnFocus}
      customStyle={customStyle}
      inputWrapperStyle={styles.number}
    />
  </View>
);

/**
 * The number drops its left border and corners where the button drops its right ones.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'stretch' },
  number: { borderLeftWidth: 0, borderTopLeftRadius: 0, borderBottomLeftRadius: 0 },
});
