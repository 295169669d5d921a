import { useEffect, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { cleanVevenState } from '../../calendar/actions';
import { Link } from '../../components/buttons/Link';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { colors } from '../../components/theme/colors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { GreyNote } from '../../data/ServerAnswer';
import { CustomerVeventItem } from './CustomerVeventItem';
import { useCustomerVisits } from './useCustomerVisits';

interface CustomerVeventsProps {
  customerId?: string;
  canLeave: (proceed: () => void) => void;
  readOnly?: boolean;
}

/** Earlier visits are not kept within reach. */
const FIRST_DAY = '2019-09-01';
const FIRST_DAY_STARTS = Date.parse(FIRST_DAY);

/** What the customer had and still has to come, the latest on top. */
export function CustomerVevents({ customerId, canLeave, readOnly = false }: CustomerVeventsProps) {
  const dispatch = useDispatch();
  const visits = useCustomerVisits(customerId);
  const { appointments, isLoading, isSomeMissing, someTimedOut, customer } = visits;

  const begin = useRef(() => {
    if (appointments.length === 0 && !isLoading && isSomeMissing) visits.requestMissing();
  });
  useEffect(() => {
    begin.current();
    return () => void dispatch(cleanVevenState());
  }, [dispatch]);

  const hasFailed = someTimedOut && !isLoading;
  useEffect(() => {
    if (hasFailed) dispatch(currentPromptHasChanged({ localizedText: 'vevent/error/timeout' }));
  }, [hasFailed, dispatch]);

  const mayHaveEarlierOnes =
    !isSomeMissing &&
    (customer?.createdAt ?? Date.now()) < FIRST_DAY_STARTS &&
    !appointments.some(({ start }) => start < FIRST_DAY);
  return (
    <>
      {appointments.map((appointment) => (
        <CustomerVeventItem key={appointment.id} {...{ appointment, canLeave, readOnly }} now={visits.now} />
      ))}
      {isLoading && <ActivityIndicator discrete inline color={colors.green500} />}
      {!isLoading && isSomeMissing && <Link text="actions/loadMoreAppointements" onPress={visits.requestMissing} />}
      {!isLoading && !isSomeMissing && appointments.length === 0 && <GreyNote text="customer/label/noAppointments" />}
      {mayHaveEarlierOnes && <GreyNote text="customers/vevent/appointementsNotAvailable" />}
    </>
  );
}
