import { Suspense } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { displayOpenPOS } from '../core/business/countryGates';
import { lazyComponent } from '../core/lazyComponent';
import type { State } from '../core/store/state';
import { currentPOSPeriodHasArrived, currentPOSPeriodId } from '../pos/periods/selectors';
import { openCashDrawer } from '../pos/printer/bridge';
import { userLeftTill } from '../pos/sale/actions';
import { hasCardPayment } from '../pos/sale/selectors';
import { ModuleShell } from './ModuleShell';
import { RouteContent } from './RouteContent';
import { routeAt } from './routes/currentRoute';
import { posMenu, posTree } from './routes/moduleTrees';
import { useModuleRoute } from './useModuleRoute';

const POSOnboarding = lazyComponent(() => import('../pos/periods/POSOnboarding'), 'POSOnboarding');

/** The register and what belongs to it. */
export function POSModuleShell() {
  const menu = useSelector(posMenu);
  const route = useModuleRoute(useSelector(posTree), menu);
  const hasPeriod = useSelector(currentPOSPeriodId) !== undefined;
  const hasArrived = useSelector(currentPOSPeriodHasArrived);
  const canOpenDrawer = useSelector(displayOpenPOS);
  const dispatch = useDispatch();
  const store = useStore<State>();

  const open = (setIndex: number, childIndex: number) => {
    const entry = routeAt(menu, setIndex, childIndex);
    // An online order interrupts a sale: its own takes the place at the till.
    const interrupts = entry?.isClickAndCollect || entry?.isClickAndShop;
    if (interrupts && !hasCardPayment(store.getState())) dispatch(userLeftTill());
    route.onRouteChanged(setIndex, childIndex);
  };
  return (
    <ModuleShell
      menu={menu}
      route={{ ...route, onRouteChanged: open }}
      footer={
        canOpenDrawer && <Link text="pos/actions/openCashDrawer" onPress={() => openCashDrawer({ byHand: true })} />
      }
    >
      {hasPeriod ? (
        <RouteContent currentRoute={route.current} onRouteChanged={route.onRouteChanged} />
      ) : (
        <Suspense fallback={<ActivityIndicator />}>{hasArrived ? <POSOnboarding /> : <ActivityIndicator />}</Suspense>
      )}
    </ModuleShell>
  );
}
