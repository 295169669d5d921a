import { services } from '../catalogue/services/state';
import { blacklistedNumbers } from '../customers/blacklist/state';
import { customers, searchReducer } from '../customers/state';

/** The slices of the open salon, one line each. They begin anew when the salon is left. */
export const salonSlices = {
  blacklistedNumbers,
  customers,
  searchReducer,
  services,
};
