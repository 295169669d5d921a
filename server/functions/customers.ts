import { forSalon } from './function';

export const customersFunctions = {
  /** The index of this server follows the tree by itself. */
  cacheCustomerOnAlgolia: forSalon(() => ({})),
};
