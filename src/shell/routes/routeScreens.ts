import type { AnyComponent } from '../../core/globalUI/records';
import { lazyComponent } from '../../core/lazyComponent';

/** The screens that menu entries name, one line each. */
export const routeScreens = {
  AccessCodesAdmin: lazyComponent(() => import('../../auth/accessCodes/AccessCodesAdmin'), 'AccessCodesAdmin'),
  AppointmentPreviewManagement: lazyComponent(
    () => import('../../settings/display/AppointmentPreviewManagement'),
    'AppointmentPreviewManagement',
  ),
  CalendarsAdmin: lazyComponent(() => import('../../calendar/admin/CalendarsAdmin'), 'CalendarsAdmin'),
  CancelledVevents: lazyComponent(() => import('../../calendar/admin/CancelledVevents'), 'CancelledVevents'),
  CurrentSale: lazyComponent(() => import('../../pos/screens/CurrentSale'), 'CurrentSale'),
  ComponentGallery: lazyComponent(() => import('../../gallery/ComponentGallery'), 'ComponentGallery'),
  POSOperations: lazyComponent(() => import('../../pos/periods/POSOperations'), 'POSOperations'),
  POSPayments: lazyComponent(() => import('../../pos/periods/POSPayments'), 'POSPayments'),
  POSReceipts: lazyComponent(() => import('../../pos/periods/POSReceipts'), 'POSReceipts'),
  ServicesAdmin: lazyComponent(() => import('../../catalogue/services/admin/ServicesAdmin'), 'ServicesAdmin'),
} satisfies Readonly<Record<string, AnyComponent>>;

/** The headers of periods that entries or sections name, one line each. */
export const routeManagers = {
  POSPeriodManager: lazyComponent(() => import('../../pos/periods/POSPeriodManager'), 'POSPeriodManager'),
} satisfies Readonly<Record<string, AnyComponent>>;

export type RouteScreen = keyof typeof routeScreens;
export type RouteManager = keyof typeof routeManagers;
