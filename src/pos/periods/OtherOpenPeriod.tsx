import { DateTime } from 'luxon';
import type { StyleProp, ViewStyle } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { Message } from '../../components/messages/Message';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { userNavigatedInVisiblePOSPeriod } from './actions';
import { openPeriodsWithCash } from './openPeriods';

interface OtherOpenPeriodProps {
  /** The one that is on screen. */
  periodId?: string;
  /** Called on the way to the other one. */
  onLeave?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Money of another period lies in the same drawer: that has to be closed, too. */
export function OtherOpenPeriod({ periodId, onLeave, style }: OtherOpenPeriodProps) {
  const dispatch = useDispatch();
  const open = useSelector(openPeriodsWithCash);
  const other = open.find((period) => period.periodId !== periodId);
  if (!other) return null;
  const show = () => {
    onLeave?.();
    dispatch(userNavigatedInVisiblePOSPeriod({ periodId: other.periodId }));
  };
  return (
    <Message
      localizedText="pos/period/otherOpen/text"
      localizedArgs={{
        date: formatDate(DateTime.fromMillis(other.createdAt), 'weekdayLongMonthTime'),
        amount: formatPrice(other.cash, false, true),
      }}
      redirectionLink={<Link text="pos/period/otherOpen/show" onPress={show} />}
      style={style}
    />
  );
}
