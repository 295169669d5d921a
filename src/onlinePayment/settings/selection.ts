import type { OnlinePaymentSettings, Service, Tree } from '../../core/business/records';
import type { SelectedServices } from './actions';
import { isPaidOnline } from './conditions';

/** Only such a service can be paid online. */
export const hasFixedPrice = ({ prices }: Pick<Service, 'prices'>): boolean =>
  !prices?.onQuotation && typeof (prices?.default ?? prices?.min) === 'number';

export function pressService(selected: SelectedServices, setId: string, serviceId: string): SelectedServices {
  const ids = selected[setId] ?? [];
  const changed = ids.includes(serviceId) ? ids.filter((id) => id !== serviceId) : [...ids, serviceId];
  return { ...selected, [setId]: changed };
}

/** Takes all services of a set, or leaves them again, and with a package the services that it is made of. */
export function pressSet(tree: Tree<Service>, selected: SelectedServices, setId: string): SelectedServices {
  const services = tree.get(setId)?.children;
  if (!services) return selected;
  const ids = selected[setId] ?? [];
  if (services.some((_, id) => !ids.includes(id))) return { ...selected, [setId]: [...services.keys()] };
  const steps = new Set(
    [...services.values()].flatMap(({ sequence }) => Object.values(sequence ?? {}).map((step) => step?.serviceId)),
  );
  const left = Object.entries(selected).map(([id, chosen]) => [id, chosen.filter((each) => !steps.has(each))] as const);
  return { ...Object.fromEntries(left), [setId]: [] };
}

export const countSelected = (selected: SelectedServices): number =>
  Object.values(selected).reduce((sum, ids) => sum + ids.length, 0);

export const hasSelectedAll = (tree: Tree<Service>, selected: SelectedServices): boolean =>
  countSelected(selected) === tree.reduce((sum, { children }) => sum + children.size, 0);

/** Whether customers pay all chosen services online, as far as those can be. */
export const arePaidOnline = (
  tree: Tree<Service>,
  selected: SelectedServices,
  settings: OnlinePaymentSettings | undefined,
): boolean =>
  tree.every((set, setId) =>
    set.children
      .filter((service, id) => selected[setId]?.includes(id) && hasFixedPrice(service))
      .every((service) => isPaidOnline(service, set, settings)),
  );
