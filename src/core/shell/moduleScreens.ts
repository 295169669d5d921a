import type { AnyComponent, ModuleTab } from '../globalUI/records';
import { lazyComponent } from '../lazyComponent';

/** The screen of each module, one line each. */
export const moduleScreens: Readonly<Partial<Record<ModuleTab, AnyComponent>>> = {
  CALENDAR: lazyComponent(() => import('../../agenda/AgendaScreen'), 'AgendaScreen'),
  POS: lazyComponent(() => import('./POSModuleShell'), 'POSModuleShell'),
  ADMIN_MENU: lazyComponent(() => import('./AdminScreen'), 'AdminScreen'),
};
