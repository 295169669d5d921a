import { lazy } from 'react';
import type { AnyComponent, ModuleTab } from '../globalUI/records';

/** The screen of each module, one line each. */
export const moduleScreens: Readonly<Partial<Record<ModuleTab, AnyComponent>>> = {
  CALENDAR: lazy(() => import('../../agenda/AgendaScreen').then((module) => ({ default: module.AgendaScreen }))),
  POS: lazy(() => import('./POSModuleShell').then((module) => ({ default: module.POSModuleShell }))),
  ADMIN_MENU: lazy(() => import('./AdminScreen').then((module) => ({ default: module.AdminScreen }))),
};
