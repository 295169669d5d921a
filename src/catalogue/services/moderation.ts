import type { Service } from '../../core/business/records';

interface Services {
  get(serviceId: string): Service | undefined;
}

const isBlocked = (service: Service | undefined): boolean => service?.moderationStatus === 'FORBIDDEN';

/** The service, or one that the package is made of, may not be shown online. */
export const isForbidden = (service: Service, services: Services): boolean =>
  isBlocked(service) ||
  Object.values(service.sequence ?? {}).some((step) => step && isBlocked(services.get(step.serviceId)));
