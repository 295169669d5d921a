import type { LoadedSet, Service } from '../../core/business/records';
import { action } from '../../core/store/action';

type SetFields = Omit<LoadedSet<Service>, 'children'>;

interface OfSet {
  readonly serviceSetId: string;
}
interface OfService extends OfSet {
  readonly serviceId: string;
}

export const userCreatedServiceSet = action<{ serviceSet: SetFields }>('USER_CREATED_SERVICE_SET');
/** Holds what the form changed, as the update of a service does. */
export const userUpdatedServiceSetInfo = action<OfSet & { serviceSet: SetFields }>('USER_UPDATED_SERVICE_SET_INFO');
export const userDeletedServiceSet = action<OfSet>('USER_DELETED_SERVICE_SET');
export const userRestoredServiceSet = action<OfSet>('USER_RESTORED_SERVICE_SET');
export const userSortedServiceSets = action<{ sort: readonly string[] }>('USER_SORTED_SERVICE_SETS');

export const userCreatedService = action<OfSet & { service: Partial<Service> }>('USER_CREATED_SERVICE');
export const userUpdatedServiceInfo = action<
  OfService & {
    /** The set in which the service was; `serviceSetId` is the one that was chosen. */
    initialServiceSetId: string;
    service: Partial<Service>;
  }
>('USER_UPDATED_SERVICE_INFO');
export const userDeletedService = action<OfService>('USER_DELETED_SERVICE');
export const userRestoredService = action<OfService>('USER_RESTORED_SERVICE');
export const userSortedServices = action<OfSet & { sort: readonly string[] }>('USER_SORTED_SERVICES');

/** Whether services can be bought online as gift cards. */
export const updateServiceGiftCard = action<{
  serviceIds: readonly string[];
  isGiftCard: boolean;
  businessId: string;
}>('UPDATE_SERVICE_GIFT_CARD');
