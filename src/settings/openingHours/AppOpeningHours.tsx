import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { openSpan, parseOpeningHours } from '../../calendar/openingHours';
import { useRefusal } from '../../components/forms/useRefusal';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Message } from '../../components/messages/Message';
import { TimePicker } from '../../components/pickers/TimePicker';
import { colors } from '../../components/theme';
import { userUpdatedAppOpeningHours } from '../../core/business/actions';
import { businessAppOpeningHours, businessOpeningHours } from '../../core/business/selectors';
import { SavingBar } from '../SavingBar';

interface Span {
  readonly from?: number;
  readonly to?: number;
}

const WHOLE_DAY = { from: 0, to: 23 * 60 + 55 };

/** Opening hours may not lie outside of what the agenda shows. */
function problemOf({ from, to }: Span, open: Span | undefined) {
  if (from === undefined) return 'MISSING_FROM_ERROR';
  if (to === undefined) return 'MISSING_TO_ERROR';
  if (from >= to) return 'TO_BEFORE_FROM_ERROR';
  const hidesOpenHours = open?.from !== undefined && open.to !== undefined && (from > open.from || to < open.to);
  return hidesOpenHours ? 'NATURAL_HOURS_CONFLICT_ERROR' : undefined;
}

/** From when to when the agenda shows a day: without a choice, as long as the salon is open. */
export function AppOpeningHours() {
  const dispatch = useDispatch();
  const weekly = useSelector(businessOpeningHours);
  const open = useMemo(() => openSpan(parseOpeningHours(weekly)), [weekly]);
  const ofWeek = open ?? WHOLE_DAY;
  const chosen: Span = useSelector(businessAppOpeningHours) ?? ofWeek;
  const { values, isChanged, change } = useStoredFields<Span>({ from: chosen.from, to: chosen.to });
  const { from, to } = values;
  const { error, refuses } = useRefusal(problemOf(values, open));

  const save = () => {
    if (refuses() || from === undefined || to === undefined) return;
    const isOfWeek = from === ofWeek.from && to === ofWeek.to;
    dispatch(userUpdatedAppOpeningHours({ appOpeningHours: isOfWeek ? null : { from, to } }));
  };
  const renderTime = (end: keyof Span) => {
    const time = values[end] ?? 0;
    return (
      <TimePicker
        hours={Math.floor(time / 60)}
        minutes={time % 60}
        onHoursSelect={(hours) => change({ [end]: hours * 60 + (time % 60) })}
        onMinutesSelect={(minutes) => change({ [end]: time - (time % 60) + minutes })}
      />
    );
  };

  return (
    <>
      <ErrorMessage error={error} text={`appOpeningHours/errors/${error}`} />
      <Message localizedText="openingHours/appInfo" />
      <ContainerBoxShadow style={styles.box}>
        <SavingBar text="openingHours/app" isChanged={isChanged} onSubmit={save} />
        <View style={styles.row}>
          <LocalizedText path="openingHours/appInfoLabels/from" style={styles.text} />
          {renderTime('from')}
          <LocalizedText path="openingHours/appInfoLabels/to" style={styles.text} />
          {renderTime('to')}
        </View>
      </ContainerBoxShadow>
    </>
  );
}

const styles = StyleSheet.create({
  box: { padding: 20, gap: 16 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  text: { fontSize: 14, color: colors.grey900 },
});
