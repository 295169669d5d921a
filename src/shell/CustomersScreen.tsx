/*
 * Takes the customers' menu and tree from the store and lets useModuleRoute make one route of
 * them; the shell shows it and RouteContent draws it and reports changes back.
 */
import { useSelector } from 'react-redux';
import { ModuleShell } from './ModuleShell';
import { RouteContent } from './RouteContent';
import { customersMenu, customersTree } from './routes/moduleTrees';
import { useModuleRoute } from './useModuleRoute';

/** The file of customers and what belongs to it. */
export function CustomersScreen() {
  const menu = useSelector(customersMenu);
  const route = useModuleRoute(useSelector(customersTree), menu);
  return (
    <ModuleShell menu={menu} route={route}>
      <RouteContent currentRoute={route.current} onRouteChanged={route.onRouteChanged} />
    </ModuleShell>
  );
}
