import { ROUTES } from '../../core/routeNames';
import { hasTimeClock } from './conditions';
import { type RouteEntry, route } from './routeEntry';

const ofTimeClocks = { when: hasTimeClock };

/** The agenda has no menu: these are the actions that an access code can allow. */
export const CALENDAR_TREE: readonly RouteEntry[] = [
  route(ROUTES.UPDATE_VEVENT, 'routes/calendar/canUpdateVevent'),
  route(ROUTES.DELETE_VEVENT, 'routes/calendar/canDeleteVevent'),
  route(ROUTES.CREATE_ABSENCE, 'routes/calendar/canCreateAbsence', ofTimeClocks),
  route(ROUTES.UPDATE_ABSENCE, 'routes/calendar/canUpdateAbsence', ofTimeClocks),
  route(ROUTES.DELETE_ABSENCE, 'routes/calendar/canDeleteAbsence', ofTimeClocks),
  route(ROUTES.OPEN_ATTENDANCE_MENU, 'routes/calendar/canOpenAttendanceMenu', ofTimeClocks),
];
