import { type LazyExoticComponent, lazy } from 'react';
import { loadCode } from '../platform/code';
import type { AnyComponent } from './globalUI/records';

/** A component whose code comes with its first use: `lazyComponent(() => import('./Form'), 'Form')`. */
export const lazyComponent = <Name extends string, Component extends AnyComponent>(
  load: () => Promise<Readonly<Record<Name, Component>>>,
  name: Name,
): LazyExoticComponent<Component> => lazy(async () => ({ default: (await loadCode(load))[name] }));
