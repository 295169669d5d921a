/*
 * Shows cancelled visits in a table, where each can be put back and the whole list can be emptied.
 * The visits are fetched into local state, not the store, and fetched again when the business or
 * its set of calendar ids changes. Putting one back writes to the database first, then tells the
 * store about each step and takes the row away. Names of calendars come from the store while
 * drawing, so they follow a renaming without another fetch.
 */
import { DateTime } from 'luxon';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Confirmation } from '../../components/buttons/Confirmation';
import { Link } from '../../components/buttons/Link';
import { LocalizedText } from '../../components/LocalizedText';
import { Sideways } from '../../components/layout/Sideways';
import { WithRelooking } from '../../components/relooking';
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { colors } from '../../components/theme/colors';
import { businessAllCalendars } from '../../core/business/calendars';
import { currentBusinessId } from '../../core/globalUI/state';
import { formatDate, parseDate } from '../../helpers/dates';
import { handleError } from '../../helpers/errors';
import { veventAddedOrUpdated } from '../actions';
import { idsOf } from '../records';
import { type CancelledVisit, emptyBin, fetchCancelledVevents, reactivate } from './cancelled';

const REACTIVATE = 'pos/accountingPeriod/cancelledVevents/reactivate';
/**
 * Ends of translation keys, in the order of the cells that `cellsOf` returns; the link to
 * reactivate follows as the eighth column. A column added or moved here must be changed there too.
 */
const TITLES = ['calendarName', 'start', 'customerName', 'isInternet', 'createdAt', 'deletedAt', 'dbyPro'];
const YES = '✔';
/** The link in the last column stays in one piece on small tablets. */
const LINK_WIDTH = 120;
/** Names need more than the equal share that moments and marks get. */
const NAME_WIDTH = '16%' as const;

const moment = (date: DateTime) => ({
  localizedText: 'pos/appointmentsStats/cancellationDate',
  args: { day: formatDate(date, 'dayShortMonth'), time: formatDate(date, 'LT') },
});

/** The visits that were cancelled lately, by the salon or by its customers. Each can be put back. */
export function CancelledVevents() {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const calendars = useSelector(businessAllCalendars);
  const [visits, setVisits] = useState<readonly CancelledVisit[]>();
  // A text and not a list, because the effect compares its dependencies by identity. A calendar
  // that gets a new name or colour leaves the text as it was, and nothing is fetched again.
  const calendarIds = calendars.keySeq().join();

  useEffect(() => {
    // Belongs to this run of the effect, so a late answer for former calendars can't replace the
    // list of the present ones.
    let isShown = true;
    fetchCancelledVevents(businessId, idsOf(calendarIds)).then(
      (cancelled) => isShown && setVisits(cancelled),
      handleError,
    );
    return () => {
      isShown = false;
    };
  }, [businessId, calendarIds]);

  const putBack = async (visit: CancelledVisit) => {
    // The steps come from the answer, as they may carry a newer name of the customer than the row
    // does. When writing fails, this throws: the store hears nothing and the row stays.
    const { steps } = await reactivate(visit, businessId);
    // Days long past hear nothing from the database.
    for (const { deletedAt, deletedBy, ...vevent } of steps) {
      // The steps still carry their marks of deletion, which are taken off above. A step in two
      // calendars is announced twice, once under each.
      for (const calendarId of idsOf(vevent.calendars)) {
        dispatch(veventAddedOrUpdated({ veventId: vevent.id, calendarId, vevent }));
      }
    }
    // Compares with the very object of the row; the visit that `reactivate` answers with may be a
    // copy and would match nothing.
    setVisits((shown) => shown?.filter((other) => other !== visit));
  };

  const cellsOf = (visit: CancelledVisit): TableCells => {
    const [first] = visit.steps;
    if (!first) return [];
    // Steps often share a calendar: those in "a" and "a,b" give a and b, each named once.
    const ids = new Set(visit.steps.flatMap((step) => idsOf(step.calendars)));
    // Without the check for an id, a visit that has neither a customer nor a `deletedBy` would
    // compare undefined with undefined and be marked as cancelled by its customer.
    const isByCustomer = Boolean(first.customer?.id) && first.deletedBy === first.customer?.id;
    return [
      { text: [...ids].map((id) => calendars.get(id)?.name).join(', ') },
      moment(parseDate(first.start, 'isoMinute')),
      { text: first.customer?.d ? '' : first.customer?.name, width: NAME_WIDTH },
      { text: first.createdBy === 'website' ? YES : '' },
      first.createdAt ? moment(DateTime.fromMillis(first.createdAt)) : {},
      moment(DateTime.fromMillis(first.deletedAt ?? 0)),
      { text: isByCustomer ? YES : '' },
      {
        text: REACTIVATE,
        width: LINK_WIDTH,
        onPress: () => void putBack(visit).catch(handleError),
      },
    ];
  };

  // Undefined means that no answer has come yet; only an empty list may say that there are no
  // cancellations.
  if (!visits) return null;
  if (visits.length === 0) {
    return (
      <View style={styles.bar}>
        <LocalizedText path="pos/appointmentsStats/noCancelationWithin30Days" style={styles.text} />
      </View>
    );
  }
  return (
    <WithRelooking>
      <View style={styles.screen}>
        <View style={styles.bar}>
          <LocalizedText path="pos/appointmentsStats/listCancelationsWithin30Days" style={styles.text} />
          <Confirmation
            initialProps={{ text: 'pos/appointmentsStats/emptyTrash' }}
            confirmProps={{ text: 'pos/appointmentsStats/confirm' }}
            onPress={() => {
              // The rows go only once the moment of emptying is stored, so a failure leaves them
              // on the screen.
              emptyBin(businessId).then(() => setVisits([]), handleError);
            }}
          >
            {(props) => <Link {...props} />}
          </Confirmation>
        </View>
        <Sideways leastWidth={768}>
          <Table
            data={visits}
            header={[
              ...TITLES.map((title) => ({
                text: `pos/accountingPeriod/cancelledVevents/${title}`,
                ...(title === 'customerName' && { width: NAME_WIDTH }),
              })),
              { text: REACTIVATE, width: LINK_WIDTH },
            ]}
            formatRow={cellsOf}
            extraData={calendars}
          />
        </Sideways>
      </View>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 61,
    paddingHorizontal: 24,
    backgroundColor: colors.white,
  },
  text: { flexShrink: 1, color: colors.grey900 },
});
