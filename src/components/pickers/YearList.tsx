import { ScrollView, StyleSheet } from 'react-native';
import { OpenList } from '../selects/OpenList';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

interface YearListProps {
  title: string;
  years: readonly number[];
  selected?: number | null;
  onSelect: (year: number) => void;
}

export const YearList = ({ title, years, selected, onSelect }: YearListProps) => (
  <OpenList>
    <Text style={styles.title}>{title}</Text>
    <ScrollView role="radiogroup" style={styles.list} contentContainerStyle={styles.years}>
      {years.map((year) => (
        <Touchable
          key={year}
          role="radio"
          aria-checked={year === selected}
          onPress={() => onSelect(year)}
          style={[styles.year, year === selected && styles.selectedYear]}
        >
          <Text style={[styles.text, year === selected && styles.selectedText]}>{year}</Text>
        </Touchable>
      ))}
    </ScrollView>
  </OpenList>
);

const styles = StyleSheet.create({
  title: {
    paddingVertical: 14,
    textAlign: 'center',
    fontSize: 14,
    fontWeight: UI.fontWeights.bold,
    color: colors.grey900,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  list: { maxHeight: 200 },
  years: { padding: 12, gap: 8 },
  year: {
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
  selectedYear: { borderColor: colors.green500 },
  text: { fontSize: 14, color: colors.grey900 },
  selectedText: { color: colors.green600, fontWeight: UI.fontWeights.semiBold },
});
