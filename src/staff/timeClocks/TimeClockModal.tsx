/*
 * Clocks staff in and out with a single code pad. A typed code leads to a calendar, and whether
 * that calendar has a running clock decides between ending it and starting a new one. The modal
 * closes right after the dispatch, while the write and its toast are left to the side effects. The
 * pad appears only once the codes have come, since before that every code would be refused.
 */
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { CodePad } from '../../auth/accessCodes/CodePad';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { Modal } from '../../components/layers/Modal';
import { colors } from '../../components/theme';
import { businessOrderedPeopleCalendarsIncludingHidden } from '../../core/business/calendars';
import type { State } from '../../core/store/state';
import { calendarOfCode } from './clocks';
import {
  businessTimeClocksCodes,
  createTimeClock,
  getRunningClock,
  timeClocksCodesHaveCome,
  updateTimeClock,
} from './state';

/** Staff come and go by typing their codes. The fourth digit closes it: nobody goes by typing one too many. */
export function TimeClockModal({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const hasCodes = useSelector(timeClocksCodesHaveCome);

  // Returns the path of an error text for the pad to show, or undefined when the code was
  // accepted.
  const clock = (code: string) => {
    // Read when the code is complete, not at render, so the choice between coming and going rests
    // on the latest clocks.
    const state = store.getState();
    const calendarId = calendarOfCode(businessTimeClocksCodes(state), code);
    if (!calendarId) return 'timeClock/calendar/clockIn/error/code';
    // Hidden staff can clock in too, so their names are looked up as well.
    const name = businessOrderedPeopleCalendarsIncludingHidden(state)?.get(calendarId)?.name;
    // Cut down to whole seconds: 5 987 ms becomes 5 000 ms.
    const now = Math.floor(Date.now() / 1000) * 1000;
    const running = getRunningClock(state, { calendarId });
    dispatch(
      running
        ? updateTimeClock({ timeClockId: running.id, timeClock: { end: now, updatedAt: now }, name })
        : createTimeClock({ timeClock: { calendar: calendarId, start: now, createdAt: now, updatedAt: now }, name }),
    );
    dismiss();
    return undefined;
  };

  return (
    <Modal
      titlePath="timeClock/calendar/clockIn/presence"
      dismiss={dismiss}
      style={styles.card}
      childrenStyle={styles.body}
    >
      {hasCodes ? (
        <CodePad invitation="timeClock/calendar/clockIn/code" onCode={clock} refusalStays />
      ) : (
        <ActivityIndicator discrete inline color={colors.green500} />
      )}
    </Modal>
  );
}

const styles = StyleSheet.create({
  // On a low screen the last row of the pad needs all of its height.
  card: { width: 580, maxHeight: '100%' },
  body: { paddingTop: 24 },
});
