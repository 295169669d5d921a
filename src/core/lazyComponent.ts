import { type ComponentType, createElement, lazy, useState } from 'react';
import { loadCode } from '../platform/code';

/**
 * A component whose code comes with its first use: `lazyComponent(() => import('./Form'), 'Form')`. With `preload()` it
 * comes earlier, and is then drawn at once: what React had to wait for, it shows a third of a second later.
 */
export function lazyComponent<Name extends string, Props extends object>(
  load: () => Promise<Readonly<Record<Name, ComponentType<Props>>>>,
  name: Name,
) {
  let loaded: ComponentType<Props> | undefined;
  const preload = async () => {
    loaded ??= (await loadCode(load))[name];
    return loaded;
  };
  const Awaited = lazy(async () => ({ default: await preload() }));
  // The one that was drawn first stays: another one in its place would lose what it holds.
  // biome-ignore lint/correctness/noComponentHookFactories: made once for each screen, outside of every other component
  const Component = (props: Props) => createElement(useState(() => loaded ?? Awaited)[0], props);
  return Object.assign(Component, { preload });
}
