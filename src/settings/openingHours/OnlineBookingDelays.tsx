import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { useRefusal } from '../../components/forms/useRefusal';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Select } from '../../components/selects/Select';
import { colors, UI } from '../../components/theme';
import { userUpdatedOnlineApppointmentDelays } from '../../core/business/actions';
import { businessDelays } from '../../core/business/selectors';
import { currentTimeSelector } from '../../core/globalUI/state';
import { formatDate } from '../../helpers/dates';
import { useTranslate } from '../../i18n/translation';
import { SavingBar } from '../SavingBar';
import { chosenDelays, DELAY_UNITS, type Delay, type DelayFields, delayFieldsOf, delaysProblem } from './delays';

const TEXTS = 'openingHours/bookingDelays';

/** How far ahead, and until when, customers book and cancel online. */
export function OnlineBookingDelays() {
  const dispatch = useDispatch();
  const stored = delayFieldsOf(useSelector(businessDelays));
  const { values, change } = useStoredFields<DelayFields>(stored);
  const { error, refuses } = useRefusal(delaysProblem(values));
  const [former, chosen] = [chosenDelays(stored), chosenDelays(values)];

  const save = () => {
    if (refuses()) return;
    dispatch(userUpdatedOnlineApppointmentDelays({ delays: chosen }));
    // 60 minutes come back as an hour, and would count as typed for ever.
    change(
      delayFieldsOf({
        latestDelay: chosen.latest,
        soonestDelay: chosen.soonest,
        latestCancellationDelay: chosen.cancellation,
      }),
    );
  };

  return (
    <>
      <ErrorMessage error={error} text={`openingHours/errors/${error}`} />
      <ContainerBoxShadow style={styles.box}>
        <SavingBar
          text={`${TEXTS}/titles/book`}
          isChanged={chosen.latest !== former.latest || chosen.soonest !== former.soonest}
          onSubmit={save}
        />
        <Deadline
          title="latest"
          isNone={values.tillLastMinute}
          setIsNone={(tillLastMinute) => change({ tillLastMinute })}
          delay={values.latest}
          setDelay={(latest) => change({ latest })}
        />
        <Example name="latest" delay={chosen.latest} />
        <LocalizedText path={`${TEXTS}/titles/soonest`} style={styles.title} />
        <DelayRow label="asSoonAs" checked delay={values.soonest} setDelay={(soonest) => change({ soonest })} />
        <Example name="soonest" delay={chosen.soonest} />
      </ContainerBoxShadow>
      <ContainerBoxShadow style={styles.box}>
        <SavingBar
          text={`${TEXTS}/titles/cancel`}
          isChanged={chosen.cancellation !== former.cancellation}
          onSubmit={save}
        />
        <Deadline
          title="latestCancel"
          isNone={values.cancelTillLastMinute}
          setIsNone={(cancelTillLastMinute) => change({ cancelTillLastMinute })}
          delay={values.latestCancel}
          setDelay={(latestCancel) => change({ latestCancel })}
        />
        <Example name="cancellation" delay={chosen.cancellation} />
      </ContainerBoxShadow>
    </>
  );
}

interface DelayProps {
  delay: Delay;
  setDelay: (delay: Delay) => void;
}

interface DeadlineProps extends DelayProps {
  title: 'latest' | 'latestCancel';
  isNone: boolean;
  setIsNone: (isNone: boolean) => void;
}

/** Until the last moment, or until some time before the visit. */
const Deadline = ({ title, isNone, setIsNone, ...props }: DeadlineProps) => (
  <View role="radiogroup" style={styles.choices}>
    <LocalizedText path={`${TEXTS}/titles/${title}`} style={styles.title} />
    <Checkbox
      radio
      localizedLabel={`${TEXTS}/labels/tillLastMinute`}
      checked={isNone}
      onPress={() => setIsNone(true)}
    />
    <DelayRow {...props} label="till" checked={!isNone} onPress={() => setIsNone(false)} disabled={isNone} />
  </View>
);

interface DelayRowProps extends DelayProps {
  label: 'till' | 'asSoonAs';
  checked: boolean;
  onPress?: () => void;
  disabled?: boolean;
}

function DelayRow({ label, checked, onPress, disabled, delay, setDelay }: DelayRowProps): ReactNode {
  const translate = useTranslate();
  return (
    <View style={styles.row}>
      <Checkbox radio localizedLabel={`${TEXTS}/labels/${label}`} checked={checked} onPress={onPress} />
      <IntegerInput
        onlyNumerical
        nullify
        width={80}
        aria-label={translate(`${TEXTS}/labels/${label}`)}
        disabled={disabled}
        value={delay.quantity}
        setValue={(quantity) => setDelay({ ...delay, quantity })}
      />
      <Select
        items={DELAY_UNITS}
        localizeWith="rrule/freq"
        disabled={disabled}
        selectedItem={String(delay.unit)}
        onSelect={(unit) => setDelay({ ...delay, unit: Number(unit) })}
      />
      <LocalizedText path={`${TEXTS}/labels/before`} style={styles.text} />
    </View>
  );
}

/** What a delay means for a visit in a month. */
function Example({ name, delay }: { name: 'latest' | 'soonest' | 'cancellation'; delay: number }) {
  const translate = useTranslate();
  const start = useSelector(currentTimeSelector).plus({ months: 1 }).startOf('hour');
  const [visit, end] = [start, start.minus({ minutes: delay })].map((date) =>
    translate('common/atTime', { date: formatDate(date, 'dayLongMonth'), time: formatDate(date, 'LT') }),
  );
  return (
    <LocalizedText path={`${TEXTS}/examples/${name}`} args={{ start: visit, [`${name}Ex`]: end }} style={styles.hint} />
  );
}

const styles = StyleSheet.create({
  box: { padding: 20, gap: 12 },
  choices: { gap: 8 },
  title: { marginTop: 4, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  text: { fontSize: 14, color: colors.grey900 },
  hint: { marginBottom: 8, fontSize: 13, lineHeight: 18, color: colors.grey800 },
});
