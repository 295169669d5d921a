/*
 * Shows the activity of a business as a table, grouped by service set or by kind of calendar. The
 * two exported components pick the request and the grouping, and a shared table component picks
 * the columns and draws the answer once it is there. Comparison with another period follows from
 * period.comparedWith, which decides both the request and the layout.
 */
import { useSelector } from 'react-redux';
import { businessOrderedServicesTree } from '../../catalogue/services/state';
import { FiguresTable } from '../../components/figures/FiguresTable';
import { businessAllCalendars } from '../../core/business/calendars';
import { hasPOS } from '../../core/business/countryGates';
import type { Answered } from '../../data/ServerAnswer';
import { useTranslate } from '../../i18n/translation';
import type { ActivityById } from '../../reports/answers';
import { FiguresAnswer } from '../../reports/FiguresPage';
import type { StatisticsPeriod } from '../../reports/period';
import { type ActivityAnswers, useActivity } from '../useActivity';
import {
  type ActivityGroup,
  appointmentColumns,
  groupsByCalendar,
  groupsByService,
  occupancyColumns,
  rowsOfGroups,
} from './activityRows';

export interface ActivityTableProps {
  period: StatisticsPeriod;
  /** Which of the figures are shown. */
  about: 'appointments' | 'occupancy';
  /**
   * Off unless asked for.
   */
  hasTotal?: boolean;
}

interface GroupedTableProps extends ActivityTableProps {
  /**
   * Expands to four requests: services or calendars, each with or without comparison.
   */
  answer: Answered<ActivityAnswers[`get${'Service' | 'Calendar'}Stats${'' | 'Comparison'}`]>;
  /**
   * Receives the figures by id and decides which rows exist and under which heading they stand.
   */
  groupsOf: (data: ActivityById['data']) => readonly ActivityGroup[];
  grouped: 'services' | 'calendars';
  title: string;
  /** What there is in all of them. */
  count: string;
}

/**
 * Replies come in different shapes: the figures may sit under byService, under bySeller or at the
 * top level. Both the check for emptiness and the table go through here, so they look at the same
 * part.
 */
const activityIn = (reply: NonNullable<Exclude<GroupedTableProps['answer'], string>['value']>): ActivityById => {
  if ('byService' in reply) return reply.byService;
  return 'bySeller' in reply ? reply.bySeller : reply;
};

function GroupedTable({ period, about, hasTotal = false, answer, groupsOf, grouped, title, count }: GroupedTableProps) {
  const translate = useTranslate();
  const sellsElsewhere = useSelector(hasPOS);
  // The count title is used for appointments only; the occupancy columns have none. With a
  // register, both sets leave out the sales column.
  const columns =
    about === 'occupancy' ? occupancyColumns(grouped, sellsElsewhere) : appointmentColumns(count, sellsElsewhere);
  const isComparing = period.comparedWith !== undefined;
  return (
    <FiguresAnswer
      answer={answer}
      isEmpty={(reply) => Object.keys(activityIn(reply).data).length === 0}
      emptyText="customers/frequencies/noData"
    >
      {(reply) => {
        const { data, totals } = activityIn(reply);
        // Built from the totals in the reply, not by adding the rows, so it can exceed them when a
        // service is in no set. As totals is passed as a single item, an occupancy rate is divided
        // by 1 and stays as it is.
        const total = { name: translate('common/total'), figures: columns.map(({ figureOf }) => figureOf([totals])) };
        return (
          <FiguresTable
            title={title}
            columns={columns}
            rows={rowsOfGroups(groupsOf(data), columns)}
            total={hasTotal ? total : undefined}
            isComparing={isComparing}
            nameWidth={260}
            figureWidth={isComparing ? 230 : undefined}
          />
        );
      }}
    </FiguresAnswer>
  );
}

/** By service; those of one calendar when it is named. */
export function ServicesActivity({ calendarId, ...table }: ActivityTableProps & { calendarId?: string }) {
  const sets = useSelector(businessOrderedServicesTree);
  // Has to follow the same condition as in GroupedTable, or the table would lay out a comparison
  // that the request did not ask for.
  const isComparing = table.period.comparedWith !== undefined;
  return (
    <GroupedTable
      {...table}
      answer={useActivity(isComparing ? 'getServiceStatsComparison' : 'getServiceStats', table.period, { calendarId })}
      groupsOf={(data) => groupsByService(data, sets)}
      grouped="services"
      title="pos/appointmentsStats/service"
      count="totalAppointments"
    />
  );
}

/** By calendar; who did one service when it is named. */
export function CalendarsActivity({ serviceId, ...table }: ActivityTableProps & { serviceId?: string }) {
  const translate = useTranslate();
  const calendars = useSelector(businessAllCalendars);
  const isComparing = table.period.comparedWith !== undefined;
  // The first two are group headings; the third names a calendar that is not found or has no name.
  const names = {
    people: translate('pos/period/dashboard/menuTabs/calendars'),
    resources: translate('pos/appointmentsStats/resources'),
    unknown: translate('pos/accountingPeriod/dashboard/NA'),
  };
  return (
    <GroupedTable
      {...table}
      answer={useActivity(isComparing ? 'getCalendarStatsComparison' : 'getCalendarStats', table.period, { serviceId })}
      groupsOf={(data) => groupsByCalendar(data, calendars, names)}
      grouped="calendars"
      title="pos/period/dashboard/countCalendar"
      count="totalServices"
    />
  );
}
