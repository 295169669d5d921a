import { Suspense } from 'react';
import { useSelector } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { displayOpenPOS } from '../core/business/countryGates';
import { lazyComponent } from '../core/lazyComponent';
import { currentPOSPeriodHasArrived, currentPOSPeriodId } from '../pos/periods/selectors';
import { openCashDrawer } from '../pos/printer/bridge';
import { ModuleShell } from './ModuleShell';
import { RouteContent } from './RouteContent';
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
  return (
    <ModuleShell
      menu={menu}
      route={route}
      footer={canOpenDrawer && <Link text="pos/actions/openCashDrawer" onPress={() => openCashDrawer()} />}
    >
      {hasPeriod ? (
        <RouteContent currentRoute={route.current} onRouteChanged={route.onRouteChanged} />
      ) : (
        <Suspense fallback={<ActivityIndicator />}>{hasArrived ? <POSOnboarding /> : <ActivityIndicator />}</Suspense>
      )}
    </ModuleShell>
  );
}
