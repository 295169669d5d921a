import { type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { range } from '../../helpers/lists';
import { formatTime, pad } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { Button } from '../buttons/Button';
import { lightOutline } from '../inputs/fieldStyles';
import { FloatingPanel } from '../layers/FloatingPanel';
import { WithRelooking } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

interface TimeDialogProps {
  /** Minutes since midnight. */
  initialTime: number;
  onConfirm: (time: number) => void;
  dismiss: () => void;
}

/** Picks any minute of the day. */
export function TimeDialog({ initialTime, onConfirm, dismiss }: TimeDialogProps) {
  const [time, setTime] = useState(initialTime);
  const [hours, minutes] = [Math.floor(time / 60), time % 60];
  return (
    <View style={styles.screen}>
      <FloatingPanel style={styles.panel}>
        <Text aria-live="polite" style={styles.time}>
          {formatTime(time)}
        </Text>
        <View style={styles.columns}>
          <Column name="controls/hours" last={23} value={hours} onChange={(hour) => setTime(60 * hour + minutes)} />
          <Column
            name="controls/minutes"
            last={59}
            value={minutes}
            onChange={(minute) => setTime(60 * hours + minute)}
          />
        </View>
        <WithRelooking>
          <View style={styles.buttons}>
            <Button text="common/cancel" secondary onPress={dismiss} style={[styles.button, styles.cancel]} />
            <Button
              text="actions/validate"
              onPress={() => {
                onConfirm(time);
                dismiss();
              }}
              style={styles.button}
            />
          </View>
        </WithRelooking>
      </FloatingPanel>
    </View>
  );
}

interface ColumnProps {
  name: string;
  last: number;
  value: number;
  onChange: (value: number) => void;
}

const ROW_HEIGHT = 44;
const ROWS_IN_VIEW = 5;

function Column({ name, last, value, onChange }: ColumnProps) {
  const translate = useTranslate();
  const list = useRef<ScrollView>(null);
  const chosen = useRef<View>(null);
  const isFirst = useRef(true);
  useEffect(() => {
    const y = (value - Math.floor(ROWS_IN_VIEW / 2)) * ROW_HEIGHT;
    list.current?.scrollTo({ y: Math.max(0, y), animated: !isFirst.current });
    isFirst.current = false;
  }, [value]);

  const keyboard = {
    onKeyDown: (event: KeyboardEvent) => {
      const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
      if (!step) return;
      event.preventDefault();
      onChange((value + step + last + 1) % (last + 1));
      setTimeout(() => chosen.current?.focus());
    },
  };

  return (
    <View {...keyboard} style={styles.column}>
      <ScrollView ref={list} role="radiogroup" aria-label={translate(name)} showsVerticalScrollIndicator={false}>
        {range(0, last).map((row) => {
          const isChosen = row === value;
          return (
            <Touchable
              key={row}
              ref={isChosen ? chosen : undefined}
              role="radio"
              aria-checked={isChosen}
              tabIndex={isChosen ? 0 : -1}
              onPress={() => onChange(row)}
              style={[styles.row, isChosen && [styles.chosenRow, lightOutline]]}
            >
              <Text style={[styles.number, isChosen && styles.chosenNumber]}>{pad(row)}</Text>
            </Touchable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  panel: { width: 300, padding: 20, flexShrink: 0 },
  time: { marginBottom: 16, textAlign: 'center', fontSize: 32, fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  columns: { flexDirection: 'row', gap: 12, height: ROWS_IN_VIEW * ROW_HEIGHT },
  column: { flex: 1, borderWidth: UI.borderWidth, borderColor: colors.grey200, borderRadius: 6, overflow: 'hidden' },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  chosenRow: { backgroundColor: UI.primary },
  number: { fontSize: 16, color: UI.textColor },
  chosenNumber: { color: colors.white, fontWeight: UI.fontWeights.semiBold },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 20 },
  button: { flex: 1, height: 44, paddingHorizontal: 8 },
  cancel: { borderWidth: UI.borderWidth, borderColor: colors.grey300 },
});
