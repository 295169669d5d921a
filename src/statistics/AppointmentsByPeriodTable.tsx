import { FiguresTable } from '../components/figures/FiguresTable';
import { useTranslate } from '../i18n/translation';
import type { AppointmentFigures } from '../reports/answers';
import { FiguresPage } from '../reports/FiguresPage';
import { figureIn } from '../reports/figureIn';
import { rowNamesOf } from '../reports/labels';
import type { StatisticsPeriod } from '../reports/period';
import { Notes } from './Notes';
import { useAppointments } from './useActivity';

const COLUMNS = [
  { title: 'pos/appointmentsStats/totalAppointments', kind: 'count' },
  { title: 'pos/appointmentsStats/bookInSalon', kind: 'count' },
  { title: 'pos/appointmentsStats/bookOnline', kind: 'count' },
  { title: 'pos/appointmentsStats/rateOnline', kind: 'share' },
] as const;

const figuresOf = (appointments: AppointmentFigures) => [
  figureIn(appointments, 'allAppointments'),
  figureIn(appointments, 'offline'),
  figureIn(appointments, 'online'),
  figureIn(appointments, 'onlineRate'),
];

interface AppointmentsByPeriodTableProps {
  period: StatisticsPeriod;
  /** Whether the customers came. */
  honored: boolean;
}

/** Appointments in a row for each hour, day or month. */
function AppointmentsByPeriodTable({ period, honored }: AppointmentsByPeriodTableProps) {
  const translate = useTranslate();
  const answer = useAppointments(period, honored);
  const isComparing = period.comparedWith !== undefined;
  return (
    <FiguresPage answer={answer} period={period} footer={<Notes />}>
      {({ data, totals }) => (
        <FiguresTable
          title="pos/accountingPeriod/revenue/date"
          columns={COLUMNS}
          rows={Object.entries(data).map(([start, appointments], index) => ({
            ...rowNamesOf(period, Number(start), index),
            figures: figuresOf(appointments),
          }))}
          total={{ name: translate('common/total'), figures: figuresOf(totals) }}
          isComparing={isComparing}
          figureWidth={isComparing ? 230 : undefined}
        />
      )}
    </FiguresPage>
  );
}

export const HonoredAppointmentsStats = (period: StatisticsPeriod) => (
  <AppointmentsByPeriodTable period={period} honored />
);
export const DishonoredAppointmentsStats = (period: StatisticsPeriod) => (
  <AppointmentsByPeriodTable period={period} honored={false} />
);
