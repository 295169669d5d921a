import { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { Caret } from '../components/buttons/Caret';
import { Checkbox } from '../components/Checkbox';
import { fieldStyles } from '../components/inputs/fieldStyles';
import { InputsRow } from '../components/inputs/InputsRow';
import { Dropdown } from '../components/layers/Dropdown';
import type { DropdownContentProps } from '../components/layers/DropdownWrapper';
import { FloatingPanel } from '../components/layers/FloatingPanel';
import { OpenList } from '../components/selects/OpenList';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { colors, globalStyles, UI } from '../components/theme';
import { formatDate } from '../helpers/dates';
import { chunkBy, range } from '../helpers/lists';
import { useTranslate } from '../i18n/translation';

interface Cell {
  readonly value: string;
  readonly name: string;
}

interface GridProps {
  cells: readonly Cell[];
  perRow: number;
  cellWidth: number;
  selected?: string | null;
  onSelect: (value: string) => void;
}

const Grid = ({
  cells,
  perRow,
  cellWidth,
  selected,
  onSelect,
  dismiss,
  maxHeight,
}: GridProps & DropdownContentProps) => (
  <FloatingPanel maxHeight={maxHeight}>
    <OpenList style={styles.grid}>
      {chunkBy(cells, perRow).map((row) => (
        <View key={row[0]?.value} style={styles.row}>
          {row.map(({ value, name }) => (
            <Touchable
              key={value}
              aria-selected={value === selected}
              onPress={() => {
                dismiss();
                onSelect(value);
              }}
              style={[styles.cell, { width: cellWidth }, value === selected && styles.selected]}
            >
              <Text style={value === selected && styles.selectedText}>{name}</Text>
            </Touchable>
          ))}
        </View>
      ))}
    </OpenList>
  </FloatingPanel>
);

function GridPicker({
  placeholder,
  shown,
  disabled,
  ...grid
}: GridProps & {
  placeholder: string;
  shown?: string;
  disabled?: boolean;
}) {
  const translate = useTranslate();
  return (
    <Dropdown component={Grid} props={grid} disabled={disabled} aria-label={shown ?? translate(placeholder)}>
      <View style={[globalStyles.input, styles.field, disabled && fieldStyles.disabled]}>
        <Text style={!shown && styles.placeholder}>{shown ?? translate(placeholder)}</Text>
        <Caret direction="down" />
      </View>
    </Dropdown>
  );
}

const DAYS = range(1, 31).map((day) => ({ value: String(day), name: String(day) }));
const monthName = (month: number, format: 'month' | 'abbreviatedMonth') =>
  formatDate(DateTime.local(2000, month), format);
const GENDERS = ['male', 'female', 'child'] as const;

interface RenderMoreInfoProps {
  hasCustomer: boolean;
  isBirthdayHidden?: boolean;
  isGenderHidden?: boolean;
  gender?: string | null;
  setGender: (gender: string) => void;
  birthDay?: string | null;
  setDay: (day: string) => void;
  birthMonth?: string | null;
  setMonth: (month: string) => void;
  readOnly?: boolean;
}

/** Gender and birthday of a customer, as far as the salon asks for them. */
export function RenderMoreInfo({
  hasCustomer,
  isBirthdayHidden,
  isGenderHidden,
  gender,
  setGender,
  birthDay,
  setDay,
  birthMonth,
  setMonth,
  readOnly,
}: RenderMoreInfoProps) {
  const translate = useTranslate();
  if (!hasCustomer || (isBirthdayHidden && isGenderHidden)) return null;
  const months = range(1, 12).map((month) => ({ value: String(month), name: monthName(month, 'abbreviatedMonth') }));
  return (
    <InputsRow rowStyle={styles.fields}>
      {!isGenderHidden && (
        <View role="radiogroup" style={styles.group}>
          {GENDERS.map((value) => (
            <Checkbox
              key={value}
              radio
              checked={gender === value}
              localizedLabel={`customer/label/gender/${value}`}
              onPress={() => setGender(value)}
              disabled={readOnly}
              style={styles.gender}
            />
          ))}
        </View>
      )}
      {!isBirthdayHidden && (
        <View role="group" aria-label={translate('customer/label/birthday')} style={styles.group}>
          <Text style={styles.label}>{translate('customer/label/birthday')}</Text>
          <GridPicker
            cells={DAYS}
            perRow={7}
            cellWidth={44}
            placeholder="customer/label/pickBirthDay"
            shown={birthDay || undefined}
            selected={birthDay}
            onSelect={setDay}
            disabled={readOnly}
          />
          <GridPicker
            cells={months}
            perRow={4}
            cellWidth={60}
            placeholder="customer/label/pickbirthMonth"
            shown={birthMonth ? monthName(Number(birthMonth), 'month') : undefined}
            selected={birthMonth}
            onSelect={setMonth}
            disabled={readOnly}
          />
        </View>
      )}
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  fields: { flexWrap: 'wrap', rowGap: 8 },
  group: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  gender: { paddingHorizontal: 8 },
  label: { color: UI.textColor, fontWeight: '500' },
  field: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 16 },
  placeholder: { color: colors.grey700 },
  grid: { padding: 8 },
  row: { flexDirection: 'row' },
  cell: {
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
  },
  selected: { backgroundColor: colors.green500 },
  selectedText: { color: colors.white },
});
