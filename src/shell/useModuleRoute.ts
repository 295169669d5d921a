import { useCallback, useEffect, useRef, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { getTabIndex, resetTabIndex } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { type CurrentRoute, keptRoute, routeAt, routeOf } from './routes/currentRoute';
import type { RouteEntry } from './routes/routeEntry';

const textOf = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined);

/**
 * Which entry of a module's menu is shown. Other parts steer it through the interface state: by the value of an entry
 * (`goToMenu`), or by the position of a section in the whole tree (`tabIndex`).
 */
export function useModuleRoute(tree: readonly RouteEntry[], menu: readonly RouteEntry[]) {
  const dispatch = useDispatch();
  const tabIndex = useSelector(getTabIndex);
  const navigateProps = useSelector(({ globalUI }: State) => globalUI.navigateProps);
  const [current, setCurrent] = useState<CurrentRoute | undefined>(() =>
    routeOf(menu, textOf(navigateProps['goToMenu'])),
  );
  const shownMenu = useRef(menu);

  useEffect(() => {
    if (shownMenu.current === menu) return;
    shownMenu.current = menu;
    setCurrent((shown) => keptRoute(menu, shown));
  }, [menu]);

  useEffect(() => {
    const value = textOf(navigateProps['goToMenu']);
    if (value) setCurrent(routeOf(shownMenu.current, value));
  }, [navigateProps]);

  useEffect(() => {
    if (tabIndex === 0) return;
    const entry = tree[tabIndex]?.children?.[0];
    const { stripeData } = navigateProps;
    const route = entry?.screen && routeOf(shownMenu.current, entry.value);
    if (route) setCurrent(stripeData ? { ...route, props: navigateProps } : route);
    dispatch(resetTabIndex());
  }, [tabIndex, navigateProps, tree, dispatch]);

  const onRouteChanged = useCallback(
    (setIndex: number, childIndex: number) => setCurrent(routeAt(shownMenu.current, setIndex, childIndex)),
    [],
  );
  return { current, onRouteChanged };
}
