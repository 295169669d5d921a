import { useSelector } from 'react-redux';
import { ModuleShell } from './ModuleShell';
import { RouteContent } from './RouteContent';
import { posMenu, posTree } from './routes/moduleTrees';
import { useModuleRoute } from './useModuleRoute';

/** The register and what belongs to it. */
export function POSModuleShell() {
  const menu = useSelector(posMenu);
  const route = useModuleRoute(useSelector(posTree), menu);
  return (
    <ModuleShell menu={menu} route={route} includeParentProps={['manager']}>
      <RouteContent currentRoute={route.current} onRouteChanged={route.onRouteChanged} />
    </ModuleShell>
  );
}
