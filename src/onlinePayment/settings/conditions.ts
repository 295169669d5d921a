import type { Keyed, LoadedSet, OnlinePaymentSettings, Service } from '../../core/business/records';
import { below, removeEmpty } from '../../helpers/records';
import type { ServicesPaidOnline } from './actions';

/** No deposit is smaller. */
export const MINIMAL_DEPOSIT = 25;

type Sets = Keyed<LoadedSet<Service>>;
type Values = Readonly<Record<string, unknown>>;

/** What is kept of a deposit doesn't depend on why somebody stays away: of two rates the higher one. */
export function depositRate(cancelRate?: number | null, noShowRate?: number | null): number {
  if (typeof cancelRate !== 'number' || typeof noShowRate !== 'number') return MINIMAL_DEPOSIT;
  return Math.max(cancelRate, noShowRate, MINIMAL_DEPOSIT);
}

/** A service without a switch of its own is paid online as its set is, and that as the salon is. */
export const isPaidOnline = (
  service: Pick<Service, 'onlinePayment'>,
  set: { readonly onlinePayment?: boolean | null } | undefined,
  settings: OnlinePaymentSettings | undefined,
): boolean => service.onlinePayment ?? set?.onlinePayment ?? settings?.onlinePayment ?? false;

const everyService = (sets: Sets) =>
  Object.entries(sets).flatMap(([setId, { children = {} }]) =>
    Object.entries(children).map(([id, service]) => ({
      place: `services/${setId}/children/${id}`,
      id,
      setId,
      service,
    })),
  );

/**
 * What changes in the salon's record, and how many services have new rates: those that are paid online once it is
 * written. Without chosen services, the switch is that of the whole salon.
 */
export function changeServices(sets: Sets, change: ServicesPaidOnline): { values: Values; quantity: number } {
  const { serviceIds, isOnlinePayment, rateNoShow, rateCancel } = change;
  const isForAll = serviceIds === undefined;
  const chosen = everyService(sets).filter(({ id, setId }) => isForAll || serviceIds[setId]?.includes(id));
  const withRates = chosen.filter(({ service }) => !isForAll || (isOnlinePayment ?? service.onlinePayment === true));
  const switches = removeEmpty({ onlinePayment: isOnlinePayment });
  const rates = removeEmpty({ noshowRate: rateNoShow, cancelRate: rateCancel });
  const values = Object.assign(
    {},
    ...chosen.map(({ place }) => below(place, switches)),
    ...withRates.map(({ place }) => below(place, rates)),
    ...(isForAll ? Object.keys(sets).map((setId) => below(`services/${setId}`, switches)) : []),
    isForAll && below('settings/onlinePayment', switches),
  );
  const isInUse = ({ deletedAt, appHidden }: Service) => !deletedAt && !appHidden;
  const quantity = isForAll ? withRates.filter(({ service }) => isInUse(service)).length : chosen.length;
  return { values, quantity };
}

/** With a deposit, both rates are one, of the salon and of every service; without one they stay as they are then. */
export function changeDeposit(sets: Sets, settings: OnlinePaymentSettings | undefined, isDeposit: boolean): Values {
  const ofSalon = depositRate(settings?.lateCancellationRate, settings?.noShowRate);
  return {
    'settings/onlinePayment/isDeposit': isDeposit,
    'settings/onlinePayment/lateCancellationRate': ofSalon,
    'settings/onlinePayment/noShowRate': ofSalon,
    ...Object.fromEntries(
      everyService(sets).flatMap(({ place, service }) => {
        const rate = depositRate(service.cancelRate, service.noshowRate);
        return [
          [`${place}/cancelRate`, rate],
          [`${place}/noshowRate`, rate],
        ];
      }),
    ),
  };
}
