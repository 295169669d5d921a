import type { DateTime } from 'luxon';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { valuesOf } from '../../calendar/recurrence';
import type { FormRule } from '../../calendar/requests';
import { Checkbox } from '../../components/Checkbox';
import { InputsRow } from '../../components/inputs/InputsRow';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { LocalizedText } from '../../components/LocalizedText';
import { DatePicker } from '../../components/pickers/DatePicker';
import { Toggle } from '../../components/pickers/Toggle';
import { Select } from '../../components/selects/Select';
import { colors } from '../../components/theme/colors';
import { rruleConfig } from '../../components/theme/rruleConfig';
import { formatDate, parseDate } from '../../helpers/dates';
import { toggled } from './ruleEdits';

interface FieldsProps {
  rrule: FormRule;
  updateRrule: (change: Partial<FormRule>) => void;
}

export function RruleWeeklyFields({ rrule, updateRrule }: FieldsProps) {
  const days = valuesOf(rrule.byDay);
  return (
    <InputsRow label="rrule/label/onWeekDays">
      <Toggle
        items={rruleConfig.weekDays}
        isSelected={(day) => days.includes(day)}
        toggle={(day) => updateRrule({ byDay: toggled(days, day) })}
        localizeWith="rrule/weekDays"
      />
    </InputsRow>
  );
}

/** Such as the last working day. */
function PositionSelects({ rrule, updateRrule, disabled }: FieldsProps & { disabled?: boolean }) {
  return (
    <View style={styles.line}>
      <Select
        items={rruleConfig.setPos}
        selectedItem={rrule.bySetPos ? String(rrule.bySetPos) : null}
        onSelect={(bySetPos) => updateRrule({ bySetPos, byDay: valuesOf(rrule.byDay).join() || EVERY_DAY })}
        localizedPlaceholder="rrule/setPos/first"
        localizeWith="rrule/setPos"
        label="label"
        disabled={disabled}
      />
      <Select
        items={rruleConfig.setPosUnit}
        selectedItem={valuesOf(rrule.byDay).join() || null}
        onSelect={(byDay) => updateRrule({ byDay, bySetPos: rrule.bySetPos || '1' })}
        localizedPlaceholder="rrule/setPosUnit/day"
        localizeWith="rrule/setPosUnit"
        label="label"
        disabled={disabled}
      />
    </View>
  );
}

const EVERY_DAY = 'MO,TU,WE,TH,FR,SA,SU';

export function RruleMonthlyFields({ rrule, updateRrule }: FieldsProps) {
  const [isByPosition, setIsByPosition] = useState(Boolean(rrule.bySetPos));
  const days = valuesOf(rrule.byMonthDay);
  const choose = (byPosition: boolean) => {
    if (byPosition === isByPosition) return;
    setIsByPosition(byPosition);
    updateRrule(byPosition ? { bySetPos: '1', byDay: EVERY_DAY, byMonthDay: [] } : { bySetPos: null, byDay: null });
  };
  return (
    <InputsRow>
      <View style={styles.options}>
        <View style={styles.option}>
          <Checkbox
            radio
            checked={!isByPosition}
            localizedLabel="rrule/label/onMonthDays"
            onPress={() => choose(false)}
          />
          <Toggle
            items={rruleConfig.monthDays}
            isSelected={(day) => days.includes(day)}
            toggle={(day) => updateRrule({ byMonthDay: toggled(days, day) })}
            groupItemsBy={7}
            disabled={isByPosition}
          />
        </View>
        <View style={styles.option}>
          <Checkbox radio checked={isByPosition} localizedLabel="rrule/label/onDay" onPress={() => choose(true)} />
          <PositionSelects rrule={rrule} updateRrule={updateRrule} disabled={!isByPosition} />
        </View>
      </View>
    </InputsRow>
  );
}

export function RruleYearlyFields({ rrule, updateRrule }: FieldsProps) {
  const months = valuesOf(rrule.byMonth);
  return (
    <>
      <InputsRow label="rrule/label/onMonths">
        <Toggle
          items={rruleConfig.months}
          isSelected={(month) => months.includes(month)}
          toggle={(month) => updateRrule({ byMonth: toggled(months, month) })}
          groupItemsBy={4}
          localizeWith="rrule/months"
        />
      </InputsRow>
      <InputsRow label="rrule/label/onDay">
        <PositionSelects rrule={rrule} updateRrule={updateRrule} />
      </InputsRow>
    </>
  );
}

type End = 'never' | 'count' | 'until';

export function RruleUntilFields({ rrule, updateRrule, start }: FieldsProps & { start: DateTime }) {
  const { count, until } = rrule;
  const [chosen, setChosen] = useState<End>('never');
  const end: End = until ? 'until' : count ? 'count' : chosen;
  const choose = (option: End) => {
    if (option === end) return;
    setChosen(option);
    updateRrule({ ...(option !== 'count' && { count: null }), ...(option !== 'until' && { until: null }) });
  };
  return (
    <InputsRow label="rrule/label/until">
      <View style={[styles.options, styles.besideLabel]}>
        <Checkbox
          radio
          checked={end === 'never'}
          localizedLabel="rrule/label/untilNever"
          onPress={() => choose('never')}
        />
        <View style={styles.line}>
          <Checkbox
            radio
            checked={end === 'count'}
            localizedLabel="rrule/label/untilCountPrep"
            onPress={() => choose('count')}
          />
          <IntegerInput
            value={Number(count) || null}
            setValue={(typed) => {
              setChosen('count');
              updateRrule({ count: typed && typed > 0 ? typed : '', until: null });
            }}
            nullify
            width={60}
            centered
            keyboardType="numeric"
          />
          <LocalizedText path="rruleForm/labels/untilAfterXOccurrencesUnit" />
        </View>
        <View style={styles.line}>
          <Checkbox
            radio
            checked={end === 'until'}
            localizedLabel="rrule/label/untilDate"
            onPress={() => choose('until')}
          />
          <DatePicker
            date={until ? parseDate(until.slice(0, 10), 'isoDay') : null}
            initialDate={start}
            onSelect={(date) => updateRrule({ until: formatDate(date, 'isoDay'), count: null })}
            localizedPlaceholder="rrule/label/endDate"
            placeholderStyle={!until && styles.placeholder}
          />
        </View>
      </View>
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  options: { gap: 12 },
  besideLabel: { paddingTop: 10 },
  placeholder: { color: colors.grey700 },
  option: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
