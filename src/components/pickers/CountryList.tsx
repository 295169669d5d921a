import { useCallback, useMemo } from 'react';
import { Image, ScrollView, StyleSheet } from 'react-native';
import { type Country, countries, sortedCountries } from '../../helpers/countries';
import { getFlag } from '../../helpers/flags';
import { useTranslate } from '../../i18n/translation';
import { innerOutline } from '../inputs/fieldStyles';
import type { DropdownContentProps } from '../layers/DropdownWrapper';
import { FloatingPanel } from '../layers/FloatingPanel';
import { RowsInView } from '../lists/RowsInView';
import { OpenList } from '../selects/OpenList';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

interface CountryListProps extends DropdownContentProps {
  onSelect: (country: Country) => void;
}

const ROW_HEIGHT = 50;
const HEIGHT = 700;
/** With less room below the field, the list covers it. */
const LEAST_HEIGHT = 400;

/** The neighbours first, and then every country that can be called, by its name on screen. */
export function CountryList({ onSelect, dismiss, maxHeight = HEIGHT }: CountryListProps) {
  const translate = useTranslate();
  const shown = useMemo(() => {
    const named = countries.map((country) => ({ country, name: translate(`countries/${country.countryCode}/name`) }));
    const byName = named.sort((a, b) => a.name.localeCompare(b.name)).map(({ country }) => country);
    return [...sortedCountries.slice(0, -countries.length), ...byName];
  }, [translate]);
  const renderRow = useCallback(
    (index: number) => {
      const country = shown[index];
      if (!country) return null;
      return (
        <Touchable
          onPress={() => {
            onSelect(country);
            dismiss();
          }}
          style={[styles.row, country.lastHeader && styles.lastHeader, innerOutline]}
        >
          <Image source={getFlag(country.iso3)} style={styles.flag} />
          <Text numberOfLines={1} style={styles.name}>
            {translate(`countries/${country.countryCode}/name`)}
          </Text>
          <Text style={styles.codes}>{country.callingCodes.map((code) => `+${code}`).join(', ')}</Text>
        </Touchable>
      );
    },
    [onSelect, dismiss, translate, shown],
  );
  return (
    <FloatingPanel maxHeight={Math.max(maxHeight, LEAST_HEIGHT)} style={styles.panel}>
      <OpenList style={styles.list}>
        <ScrollView>
          <RowsInView
            count={shown.length}
            keyOf={(index) => index}
            renderRow={renderRow}
            initialCount={14}
            estimatedHeight={ROW_HEIGHT}
          />
        </ScrollView>
      </OpenList>
    </FloatingPanel>
  );
}

const styles = StyleSheet.create({
  panel: { width: 400, height: HEIGHT },
  list: { flex: 1 },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 18,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: UI.borderLightColor,
  },
  lastHeader: { borderBottomColor: UI.borderColor },
  flag: { width: 22, height: 14.5 },
  name: { flexShrink: 1, fontSize: 14, color: colors.grey900 },
  codes: { fontSize: 14, color: '#aaa' },
});
