import { DateTime } from 'luxon';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { FormRelooked } from '../../components/forms/FormRelooked';
import { useErrorInView } from '../../components/forms/useErrorInView';
import { InputsRow } from '../../components/inputs/InputsRow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { WithRelooking } from '../../components/relooking';
import { Select } from '../../components/selects/Select';
import { Text } from '../../components/Text';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import type { ModalScreens } from '../../core/modalScreens';
import { formatDate } from '../../helpers/dates';
import { formatDuration } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { OpeningHoursEditorRanges } from '../../settings/openingHours/OpeningHoursEditorRanges';
import { clockedRanges, editedRanges, rangesError } from './dayEditing';

type ClockInReportingModalProps = ModalScreens['ClockInReportingModal'] & { dismiss: () => void };

/** Mends when somebody came and went on one day. */
export function ClockInReportingModal({ day, calendarId, details, onSave, dismiss }: ClockInReportingModalProps) {
  const translate = useTranslate();
  const people = useSelector(businessOrderedPeopleCalendars);
  const date = DateTime.fromMillis(Number(day));
  const [ranges, setRanges] = useState<readonly (readonly number[])[]>(() => editedRanges(details, date));
  const [hasFailed, setHasFailed] = useState(false);

  const clocked = clockedRanges(ranges, details, date);
  const error = rangesError(clocked, date);
  const total = () => {
    if (error) {
      const isRunning = date.hasSame(DateTime.now(), 'day') && ranges.some((range) => range.some((time) => !time));
      return isRunning ? translate('timeClock/calendar/clockIn/clockInProgress') : '-';
    }
    const minutes = clocked.reduce(
      (sum, [start, end]) => sum + Math.floor(end / 60_000) - Math.floor(start / 60_000),
      0,
    );
    return `${formatDuration(minutes)} ${translate('timeClock/calendar/clockIn/worked')}`;
  };
  const save = () => {
    setHasFailed(error !== null);
    if (error) return;
    onSave(clocked);
    dismiss();
  };
  const { frame, trySaving } = useErrorInView(hasFailed && error, save);
  const last = ranges.at(-1);

  return (
    <WithRelooking>
      <FormRelooked
        ref={frame}
        headerTitle="admin/clock_in_reporting/content/modifyClockIn"
        headerActions={[
          { icon: 'md-arrow-back', onPress: dismiss },
          { icon: 'md-checkmark', isMain: true, onPress: trySaving },
        ]}
      >
        <ErrorMessage error={hasFailed && error} text={`admin/openingHoursExceptions/errors/${error}`} />
        <InputsRow label="admin/clock_in_reporting/header/date">
          <Text>{formatDate(date, 'l')}</Text>
        </InputsRow>
        <InputsRow label="admin/clock_in_reporting/header/calendars">
          <Select disabled items={people} selectedItem={calendarId} />
        </InputsRow>
        <InputsRow label="timeClock/calendar/clockIn/presence">
          <View>
            <OpeningHoursEditorRanges
              hours={ranges}
              onChange={setRanges}
              onDelete={setRanges}
              useInput
              hideAddRangeLink
              allowRemoveLastRange
            />
            {(!last || last.some((time) => time > 0)) && (
              <Link
                text="admin/clock_in_reporting/content/addRange"
                onPress={() => setRanges([...ranges, [0, 0]])}
                style={styles.add}
              />
            )}
          </View>
        </InputsRow>
        <InputsRow label="timeClock/calendar/clockIn/totalDuration">
          <Text>{total()}</Text>
        </InputsRow>
      </FormRelooked>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({ add: { alignSelf: 'flex-start', paddingHorizontal: 0 } });
