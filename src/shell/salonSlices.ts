import { services } from '../catalogue/services/state';
import { blacklistedNumbers } from '../customers/blacklist/state';
import { customers, searchReducer } from '../customers/state';
import { pos } from '../pos/state';

/** The slices of the open salon, one line each. They begin anew when the salon is left. */
export const salonSlices = {
  pos,
  blacklistedNumbers,
  customers,
  searchReducer,
  services,
};
