/*
 * Draws one period mode as a row with the inputs that belong to it. A press on the row, its
 * checkbox or a change in an input goes through choose, which returns the whole period to the
 * parent with this row's mode set. The parent owns the period, so rows given the same targets
 * agree on which one is checked.
 */
import { DateTime } from 'luxon';
import { StyleSheet } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { LocalizedText } from '../../components/LocalizedText';
import { DatePicker } from '../../components/pickers/DatePicker';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../components/theme/colors';
import { useTranslate } from '../../i18n/translation';
import { isAutomated, type PeriodMode, type TargetPeriod, type Targets, type Unit } from '../targets';
import { Duration } from './Duration';
import { stepStyles } from './stepStyles';

interface PeriodFilterRowProps {
  /** The mode that the row stands for. */
  mode: PeriodMode;
  targets: Targets;
  updatePeriod: (period: TargetPeriod) => void;
  hideCheckBox?: boolean;
}

const unitLabel = (unit: Unit) => `date/${unit}`;

/** One way to say which time counts. Whatever is filled in there is also chosen. */
export function PeriodFilterRow({ mode, targets, updatePeriod, hideCheckBox }: PeriodFilterRowProps) {
  const { period } = targets;
  const translate = useTranslate();
  // The mode is spread last, so it wins over the current one. Typing 3 in the since row while the
  // beginning row is chosen yields sinceNumber '3' and mode USER_FILTERED_SINCE_PERIOD in a single
  // update, and the dates of the other row survive.
  const choose = (change: Partial<TargetPeriod> = {}) => updatePeriod({ ...period, ...change, mode });
  // isAutomated has to come first: it narrows the targets to the kind that has a campaign.
  const isNewClient = isAutomated(targets) && targets.campaign === 'new_client';
  // The row takes presses but has no role and stays out of the tab order, so keyboard and screen
  // reader users meet the labelled checkbox instead of a second control doing the same.
  return (
    <Touchable role="none" tabIndex={-1} onPress={() => choose()} style={[stepStyles.row, styles.row]}>
      {!hideCheckBox && (
        <Checkbox
          checked={period.mode === mode}
          color={colors.grey}
          onPress={() => choose()}
          aria-label={translate(NAMES[mode])}
          wrapperStyle={styles.box}
        />
      )}
      {mode === 'USER_FILTERED_SINCE_BEGINNING' && <LocalizedText path="date/sinceBeginning" style={stepStyles.text} />}
      {mode === 'USER_FILTERED_BY_PERIOD' && (
        <>
          <LocalizedText path="date/betweenThe" style={stepStyles.text} />
          <Day instant={period.from} placeholder="date/startDate" onSelect={(from) => choose({ from })} />
          <LocalizedText path="date/andThe" style={stepStyles.text} />
          <Day instant={period.to} placeholder="date/endDate" onSelect={(to) => choose({ to })} />
        </>
      )}
      {mode === 'USER_FILTERED_SINCE_PERIOD' && (
        <>
          <LocalizedText path={isNewClient ? 'admin/smsAndEmails/send/after' : 'date/since'} style={stepStyles.text} />
          <Duration
            number={period.sinceNumber}
            unit={period.sinceType}
            unitLabel={unitLabel}
            setNumber={(sinceNumber) => choose({ sinceNumber })}
            setUnit={(sinceType) => choose({ sinceType })}
          />
        </>
      )}
    </Touchable>
  );
}

/**
 * Translation paths that name the checkboxes. The Record type makes the compiler ask for an entry
 * when a mode is added.
 */
const NAMES: Readonly<Record<PeriodMode, string>> = {
  USER_FILTERED_SINCE_BEGINNING: 'date/sinceBeginning',
  USER_FILTERED_BY_PERIOD: 'date/betweenThe',
  USER_FILTERED_SINCE_PERIOD: 'date/since',
};

interface DayProps {
  instant: string | null;
  placeholder: string;
  onSelect: (instant: string) => void;
}

/**
 * Instants are kept as ISO text in UTC and parsed back into the local zone. Midnight of 1 May 2024
 * at UTC+2 is stored as 2024-04-30T22:00:00.000Z and shows as 1 May again there. toISO gives null
 * for an invalid date, hence the fallback to text.
 */
const Day = ({ instant, placeholder, onSelect }: DayProps) => (
  <DatePicker
    date={instant ? DateTime.fromISO(instant) : null}
    format="l"
    localizedPlaceholder={placeholder}
    onSelect={(date) => onSelect(date.toUTC().toISO() ?? '')}
    style={styles.day}
  />
);

const styles = StyleSheet.create({
  row: { minHeight: 44, paddingVertical: 4, cursor: 'auto' },
  box: { paddingHorizontal: 4 },
  day: { minWidth: 130 },
});
