import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { range } from '../../helpers/lists';
import { pad } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { fieldStyles, innerOutline, useFieldFrame } from '../inputs/fieldStyles';
import { Dropdown } from '../layers/Dropdown';
import { Text } from '../Text';
import { UI } from '../theme';
import { TimeGrid } from './TimeGrid';

interface TimePickerProps {
  hours: number;
  minutes: number;
  onHoursSelect: (hours: number) => void;
  onMinutesSelect: (minutes: number) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  styleMinutes?: StyleProp<ViewStyle>;
}

const HOURS = { values: range(0, 23), height: 337 };
const MINUTES = { values: range(0, 55, 5), height: 169 };

/** A time of day in two fields, each opening a grid of its values. */
export function TimePicker({ hours, minutes, onHoursSelect, onMinutesSelect, disabled, ...props }: TimePickerProps) {
  const translate = useTranslate();
  const frame = useFieldFrame();
  const boxStyle = [frame, styles.box, innerOutline, disabled && fieldStyles.disabled, props.style];
  return (
    <View style={styles.row}>
      {[
        { name: 'hours', ...HOURS, value: hours, onSelect: onHoursSelect, style: boxStyle },
        {
          name: 'minutes',
          ...MINUTES,
          value: minutes,
          onSelect: onMinutesSelect,
          style: [boxStyle, props.styleMinutes],
        },
      ].map(({ name, values, height, value, onSelect, style }) => (
        <Dropdown
          key={name}
          component={TimeGrid}
          props={{ values, value, onSelect }}
          knownHeight={height}
          disabled={disabled}
          aria-label={`${translate(`controls/${name}`)} ${pad(value)}`}
          style={style}
        >
          <Text style={styles.text}>{pad(value)}</Text>
        </Dropdown>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  box: { width: 48, paddingHorizontal: 0, alignItems: 'center' },
  text: { fontSize: 14, lineHeight: 19, textAlign: 'center', color: UI.textColor },
});
