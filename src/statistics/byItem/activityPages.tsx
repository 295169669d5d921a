/*
 * Puts together four statistics pages from two layouts, by service and by calendar, each showing
 * either appointments or occupancy. A main table comes first, then a choice of one item whose
 * details appear in a table of the opposite grouping, then the notes. Main tables have a total for
 * appointments only.
 */
import { useSelector } from 'react-redux';
import { businessOrderedServicesTree } from '../../catalogue/services/state';
import { businessAllOrderedPeopleCalendars } from '../../core/business/calendars';
import { DetailChoice } from '../../reports/DetailChoice';
import { FiguresFrame } from '../../reports/FiguresPage';
import type { StatisticsPeriod } from '../../reports/period';
import { COMPUTED_AT_NIGHT, Notes } from '../Notes';
import { OCCUPANCY_NOTES } from '../occupancy/notes';
import { type ActivityTableProps, CalendarsActivity, ServicesActivity } from './ActivityTable';

/**
 * The period and the kind of figures are spread into both tables of a page, so the details cover
 * the same period as the main table.
 */
type Page = Pick<ActivityTableProps, 'period' | 'about'>;

/**
 * Occupancy has its own list of notes; appointments show a single one.
 */
const notesOf = ({ about }: Page) => (about === 'occupancy' ? OCCUPANCY_NOTES : [COMPUTED_AT_NIGHT]);

/** The figures of each service, and below them who did the one that is chosen. */
const ServicesPage = (page: Page) => (
  <FiguresFrame period={page.period}>
    <ServicesActivity {...page} hasTotal={page.about === 'appointments'} />
    <DetailChoice
      items={useSelector(businessOrderedServicesTree)}
      placeholder="pos/period/dashboard/servicesTable/details"
    >
      {(serviceId) => <CalendarsActivity {...page} serviceId={serviceId} />}
    </DetailChoice>
    <Notes texts={notesOf(page)} />
  </FiguresFrame>
);

/** The figures of each calendar, and below them what the one did that is chosen. */
const CalendarsPage = (page: Page) => (
  <FiguresFrame period={page.period}>
    <CalendarsActivity {...page} hasTotal={page.about === 'appointments'} />
    <DetailChoice
      items={useSelector(businessAllOrderedPeopleCalendars)}
      placeholder="pos/period/dashboard/calendarsTable/details"
    >
      {(calendarId) => <ServicesActivity {...page} calendarId={calendarId} hasTotal={page.about === 'appointments'} />}
    </DetailChoice>
    <Notes texts={notesOf(page)} />
  </FiguresFrame>
);

/**
 * The props of this component are the period itself, so it is passed on whole. The same holds for
 * the three pages below.
 */
export const AppointmentsServicesStats = (period: StatisticsPeriod) => (
  <ServicesPage period={period} about="appointments" />
);
export const AppointmentsCalendarsStats = (period: StatisticsPeriod) => (
  <CalendarsPage period={period} about="appointments" />
);
export const CustomersOccupationServices = (period: StatisticsPeriod) => (
  <ServicesPage period={period} about="occupancy" />
);
export const CustomersOccupationCalendars = (period: StatisticsPeriod) => (
  <CalendarsPage period={period} about="occupancy" />
);
