import { ROUTES } from '../../core/routeNames';
import { present, type RouteEntry, route } from './routeEntry';

/** The agenda has no menu: these are the actions that an access code can allow. */
export const calendarRoutes = ({ hasTimeClockEnabled }: { hasTimeClockEnabled: boolean }): RouteEntry[] =>
  present(
    route(ROUTES.UPDATE_VEVENT, 'routes/calendar/canUpdateVevent', 'Modification de rdv'),
    route(ROUTES.DELETE_VEVENT, 'routes/calendar/canDeleteVevent', 'Suppression de rdv'),
    hasTimeClockEnabled && route(ROUTES.CREATE_ABSENCE, 'routes/calendar/canCreateAbsence', "Création d'absence"),
    hasTimeClockEnabled && route(ROUTES.UPDATE_ABSENCE, 'routes/calendar/canUpdateAbsence', "Modification d'absence"),
    hasTimeClockEnabled && route(ROUTES.DELETE_ABSENCE, 'routes/calendar/canDeleteAbsence', "Suppression d'absence"),
    hasTimeClockEnabled &&
      route(ROUTES.OPEN_ATTENDANCE_MENU, 'routes/calendar/canOpenAttendanceMenu', 'Ouvrir menu horaire de présence'),
  );
