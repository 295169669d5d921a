/*
 * Shows the flag of the current country and a caret as a button that opens a list of countries.
 * The list receives `onChange` as its `onSelect`, so a choice goes straight to the caller. No
 * state is kept here: the flag changes once the caller passes the new `country` back.
 */
import { Image, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Country } from '../../helpers/countries';
import { getFlag } from '../../helpers/flags';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { Dropdown } from '../layers/Dropdown';
import { CountryList } from '../pickers/CountryList';
import { useLook } from '../relooking';
import { colors, globalStyles, globalStylesRelooked } from '../theme';
import { fieldStyles, innerOutline } from './fieldStyles';

export interface CountryStyles {
  readonly customCountry?: StyleProp<ViewStyle>;
  readonly customCountryError?: StyleProp<ViewStyle>;
  readonly customIcon?: StyleProp<ViewStyle>;
}

interface CountryButtonProps {
  country: Country;
  onChange: (country: Country) => void;
  disabled?: boolean;
  customStyle?: CountryStyles;
}

/** The flag of a country, and the list of countries to choose another. */
export function CountryButton({ country, onChange, disabled, customStyle = {} }: CountryButtonProps) {
  const translate = useTranslate();
  // Stands first in the style array because later entries win in React Native. The button's own
  // width and zero padding replace those of the look, and the caller's error style comes last,
  // over even the disabled one.
  const look = useLook(globalStyles.input, globalStylesRelooked.input);
  return (
    <Dropdown
      component={CountryList}
      props={{ onSelect: onChange }}
      disabled={disabled}
      aria-label={translate('controls/phoneCountry', { country: translate(`countries/${country.countryCode}/name`) })}
      style={[
        look,
        styles.button,
        innerOutline,
        disabled && fieldStyles.disabled,
        customStyle.customCountry,
        customStyle.customCountryError,
      ]}
    >
      <Image source={getFlag(country.iso3)} style={styles.flag} />
      <Icon name="caret-down-outline" size={18} color={colors.grey700} style={customStyle.customIcon} />
    </Dropdown>
  );
}

/**
 * The right border and the right corners are dropped so that a field placed directly to the right
 * joins the button as one box.
 */
const styles = StyleSheet.create({
  button: {
    width: 70,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingVertical: 0,
    paddingHorizontal: 0,
    borderRightWidth: 0,
    borderTopRightRadius: 0,
    borderBottomRightRadius: 0,
  },
  flag: { width: 22, height: 14.5, opacity: 0.75 },
});
