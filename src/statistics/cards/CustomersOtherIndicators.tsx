/*
 * Shows seven cards on bookings: one on where they were made, three by calendar and three by
 * service. The page joins three requests into one answer and passes their data to the inner
 * component, which looks up names and colours and lays the cards out in rows.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllServices } from '../../catalogue/services/state';
import { StatsCard } from '../../components/figures/StatsCard';
import { colors } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import { joinedAnswers } from '../../data/ServerAnswer';
import { chunkBy } from '../../helpers/lists';
import { formatFloatString } from '../../helpers/numbers';
import { sumOf } from '../../helpers/sums';
import { useTranslate } from '../../i18n/translation';
import type { CalendarStats, Point, ServiceStats } from '../../reports/answers';
import { FiguresPage } from '../../reports/FiguresPage';
import type { StatisticsPeriod } from '../../reports/period';
import { Notes } from '../Notes';
import { useActivity } from '../useActivity';
import { firstItems, itemsOf, WAYS } from './breakdowns';

const TEXTS = 'pos/period/customers';
const IN_A_ROW = 3;

/**
 * Adds the y values of a series; a missing series counts as 0.
 */
const valueOf = (points: readonly Point[] = []): number => sumOf(points.map(({ y }) => y));

/** How visits were booked, with whom, and for what. */
export function CustomersOtherIndicators(period: StatisticsPeriod) {
  // The order of the requests is the order in which the answer is taken apart below. Only the
  // first is restricted with honored.
  const answer = joinedAnswers(
    useActivity('getAppointmentStats', period, { honored: true }),
    useActivity('getCalendarStats', period),
    useActivity('getServiceStats', period),
  );
  return (
    <FiguresPage answer={answer} period={period} footer={<Notes />}>
      {([appointments, calendars, services]) => (
        <Cards byWeb={appointments?.byWeb ?? []} calendars={calendars?.data ?? []} services={services?.data ?? []} />
      )}
    </FiguresPage>
  );
}

interface CardsProps {
  byWeb: readonly (readonly Point[])[];
  calendars: CalendarStats['data'];
  services: ServiceStats['data'];
}

/**
 * The first series of byWeb is taken as booked in the salon, the second as online. Either may be
 * undefined when the list is short, and its total is then 0.
 */
function Cards({ byWeb: [inSalon, online], calendars, services }: CardsProps) {
  const translate = useTranslate();
  const allCalendars = useSelector(businessAllCalendars);
  const allServices = useSelector(businessAllServices);
  const unknown = translate('pos/accountingPeriod/dashboard/NA');
  // The unknown name comes first so that a calendar found under the id replaces it. Spreading
  // undefined adds nothing, so a missing calendar keeps the unknown name.
  const calendarOf = (id: string) => ({ name: unknown, ...allCalendars.get(id) });
  // Prefers the short name. A service without a colour gets one from the palette by its place in
  // the list.
  const serviceOf = (id: string) => {
    const { shortName, name, color } = allServices.get(id) ?? {};
    return { name: shortName || name || unknown, color };
  };
  // Titles have to differ from each other, as they also serve as keys. Calendars are listed in
  // full, while services are cut to the first five plus one item for the others.
  const cards = [
    {
      title: 'reservationsRates',
      names: `${TEXTS}/location`,
      data: [
        { name: translate(`${TEXTS}/offline`), total: valueOf(inSalon), color: colors.green400Hex },
        { name: translate(`${TEXTS}/online`), total: valueOf(online), color: colors.green600Hex },
      ],
    },
    ...WAYS.map((way) => ({
      title: `appointmentsByCalendar${way}`,
      names: 'pos/period/dashboard/countCalendar',
      data: itemsOf(calendars, way, calendarOf),
    })),
    ...WAYS.map((way) => ({
      title: `appointmentsByService${way}`,
      names: 'pos/period/dashboard/revenueService',
      data: firstItems(itemsOf(services, way, serviceOf), translate(`${TEXTS}/other`)),
    })),
  ];
  // A place in a row without a card is filled with an empty flexible view.
  return chunkBy(cards, IN_A_ROW, true).map((row, index) => (
    <View key={index} style={styles.row}>
      {row.map((card, place) =>
        card ? (
          <StatsCard
            key={card.title}
            title={`${TEXTS}/${card.title}`}
            header={[card.names, 'pos/period/dashboard/quantity']}
            formatAmount={formatFloatString}
            data={card.data}
          />
        ) : (
          <View key={place} style={styles.free} />
        ),
      )}
    </View>
  ));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  free: { flex: 1 },
});
