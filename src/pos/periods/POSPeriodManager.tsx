/*
 * Connects the period picker to the store and decides what stands below it: a gate for an access
 * code, a loading indicator or the given screen. The visible period, its dates and its neighbours
 * are read from the store, and each move of the user is dispatched as an action, so the component
 * changes nothing itself and redraws when the store has another visible period. The screen doesn't
 * look up the period; it receives the id as a prop.
 */
import { DateTime } from 'luxon';
import { cloneElement, type ReactElement, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { AccessCodeGate } from '../../auth/accessCodes/AccessCodeGate';
import { hasTemporalAccess } from '../../auth/accessCodes/selectors';
import { ButtonWithIcon } from '../../components/buttons/ButtonWithIcon';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { PrintIcon } from '../../components/indicators/icons';
import { PeriodManager } from '../../components/pickers/PeriodManager';
import { Tag } from '../../components/tables/Tag';
import type { State } from '../../core/store/state';
import { formatDate } from '../../helpers/dates';
import { useTranslate } from '../../i18n/translation';
import { userNavigatedInVisiblePOSPeriod, userNavigatedToAbsolutePOSPeriod, userRequestedZReceipt } from './actions';
import type { Direction } from './records';
import {
  currentPOSPeriodId,
  visiblePeriodClosingDate,
  visiblePeriodDate,
  visiblePeriodHighlightDates,
  visiblePeriodId,
  visiblePeriodIsLoading,
  visiblePeriodIsOpen,
} from './selectors';
import { nextPosPeriodIdSelector, prevPosPeriodIdSelector } from './state';

interface POSPeriodManagerProps {
  /**
   * Its value is used only to ask whether the user has been granted temporary access to this
   * route.
   */
  currentRoute?: { readonly value?: string };
  /** The screen, which is given the period. */
  children: ReactElement<{ periodId?: string }>;
}

/**
 * Made once for the module, so their identity is stable without `useMemo`, and all mounted
 * managers share them.
 */
const previousIdOf = prevPosPeriodIdSelector();
const nextIdOf = nextPosPeriodIdSelector();

/** When the period was opened and, where it is, closed. */
function titleOf(opened: DateTime, closed: DateTime | null): string {
  // A period opened and closed on the same day gets only the time for its end, as the date would
  // be repeated; one closed on a later day gets day and month too. While `closed` is null the
  // second part is filtered out, and no dash follows the opening.
  const from = formatDate(opened, 'weekdayLongMonthTime');
  const to = closed && formatDate(closed, closed.hasSame(opened, 'day') ? 'LT' : 'dayLongMonthTime');
  return [from, to].filter(Boolean).join(' - ').toLocaleUpperCase();
}

/** The header in which a period of the register is chosen, and its screen below. */
export function POSPeriodManager({ currentRoute, children }: POSPeriodManagerProps) {
  const dispatch = useDispatch();
  // Names of days and months change with the language.
  useTranslate();
  const periodId = useSelector(visiblePeriodId);
  const currentPeriodId = useSelector(currentPOSPeriodId);
  const previousId = useSelector((state: State) => previousIdOf(state, { periodId }));
  const nextId = useSelector((state: State) => nextIdOf(state, { periodId }));
  const isLoading = useSelector(visiblePeriodIsLoading);
  const isOpen = useSelector(visiblePeriodIsOpen);
  const opened = useSelector(visiblePeriodDate);
  const closed = useSelector(visiblePeriodClosingDate);
  const highlightDates = useSelector(visiblePeriodHighlightDates);
  const seesPast = useSelector((state: State) => hasTemporalAccess(state, currentRoute?.value));
  const title = useMemo(() => (opened ? titleOf(opened, closed) : undefined), [opened, closed]);
  // Has to stay below the hooks: React needs the same hooks in the same order at each render, and
  // the id can arrive later than the first one.
  if (!periodId) return null;

  const isCurrent = periodId === currentPeriodId;
  // One reason is enough: the period is the latest, was opened today, is still open, or the user
  // has access to the past. A closed period of yesterday that is no longer the latest therefore
  // needs that access. Without an opening date the comparison gives undefined and the other
  // reasons decide.
  const mayBeShown = isCurrent || opened?.hasSame(DateTime.now(), 'day') || seesPast || isOpen;
  // Null and undefined differ here. Null means that there is no neighbour, and no handler is
  // returned. An id is navigated to directly. Undefined means that the neighbour isn't known, so
  // only the direction is sent, such as `{ rel: 'prev' }`.
  const step = (rel: Direction, neighbour: string | null | undefined) =>
    neighbour === null
      ? undefined
      : () => dispatch(userNavigatedInVisiblePOSPeriod(neighbour ? { periodId: neighbour } : { rel }));

  // The gate comes before the indicator, so a locked period shows the gate even while it loads.
  // The key makes React mount the screen anew for another period, which drops local state that
  // belonged to the previous one. `children` has to be a single element for `cloneElement`.
  const renderBody = () => {
    if (!mayBeShown) return <AccessCodeGate />;
    if (isLoading) return <ActivityIndicator />;
    return cloneElement(children, { key: periodId, periodId });
  };

  // The picker stays above the gate, so a user without access can still move on to another period.
  // Printing depends on the same permission as the screen, and is offered only once the period is
  // closed. There is no step forward from the latest period.
  return (
    <View style={styles.screen}>
      <PeriodManager
        date={opened}
        displayedValue={title}
        highlightDates={highlightDates}
        navToPast={step('prev', previousId)}
        navToFuture={isCurrent ? undefined : step('next', nextId)}
        navToToday={() => dispatch(userNavigatedInVisiblePOSPeriod({ periodId: currentPeriodId }))}
        navToDate={(date) => dispatch(userNavigatedToAbsolutePOSPeriod({ date }))}
        status={
          <Tag
            type={isOpen ? 'blue' : 'red'}
            localizedText={`pos/period/manager/${isOpen ? 'open' : 'closed'}`}
            style={styles.status}
          />
        }
      >
        {mayBeShown && !isOpen && (
          <ButtonWithIcon
            icon={<PrintIcon />}
            localizedText="pos/period/manager/printZticket"
            onPress={() => dispatch(userRequestedZReceipt({ periodId }))}
            style={{ container: styles.print }}
          />
        )}
      </PeriodManager>
      {renderBody()}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  status: { alignSelf: 'center', marginRight: 12 },
  print: { height: '100%', paddingLeft: 20 },
});
