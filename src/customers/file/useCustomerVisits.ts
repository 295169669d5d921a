import { useEffect, useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { requestVevents } from '../../calendar/actions';
import { recurringVeventsSelector, veventsSelector } from '../../calendar/state';
import { hasLine } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { customerSelector } from '../state';
import { appointmentsOf, linkedVisits } from './appointments';

/** The visits of a customer as far as they are loaded, and the way to the others. */
export function useCustomerVisits(customerId: string | undefined) {
  const dispatch = useDispatch();
  const customer = useSelector((state: State) => customerSelector(state, { customerId }));
  const vevents = useSelector(veventsSelector);
  const recurringVevents = useSelector(recurringVeventsSelector);
  const loadingVevents = useSelector((state: State) => state.loadingVevents);
  const now = useSelector(({ globalUI }: State) => globalUI.currentTime);

  const visits = useMemo(
    () => linkedVisits(customer?.vevents, vevents, loadingVevents),
    [customer?.vevents, vevents, loadingVevents],
  );
  const { loaded, missing, late } = visits;
  const someTimedOut = Object.keys(late).length > 0;
  const connected = useSelector(hasLine);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what didn't come is asked for again once the connection returns
  useEffect(() => {
    if (connected && someTimedOut) dispatch(requestVevents({ veventIds: late }));
  }, [connected]);
  const appointments = useMemo(() => {
    const series = Object.keys(customer?.recurringVevents ?? {}).flatMap((id) => recurringVevents.get(id) ?? []);
    return appointmentsOf([...loaded, ...series], now);
  }, [loaded, customer?.recurringVevents, recurringVevents, now]);

  return {
    ...visits,
    someTimedOut,
    appointments,
    isSomeMissing: Object.keys(missing).length > 0,
    requestMissing: () => dispatch(requestVevents({ veventIds: missing })),
    customer,
    now,
  };
}
