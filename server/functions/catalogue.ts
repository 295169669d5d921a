/*
 * Checks the dates of a request and passes them to the stock module, for the state on one day or
 * the movements between two times.
 */
import { catalogueAt, movedUnits } from '../catalogue/stock';
import { Refusal } from '../http/exchange';
import { forSalon, requiredText } from './function';

export const catalogueFunctions = {
  getProductsState: forSalon((request, businessId, _caller, backEnd) => {
    const date = requiredText(request, 'date');
    // Eight digits without separators: 20240305 passes, 20241305 fails for its month.
    if (!/^\d{4}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])$/.test(date)) throw new Refusal(400, '"date" is no day.');
    return catalogueAt(backEnd, businessId, date);
  }),

  stockMovements: forSalon(({ from, to }, businessId, _caller, { database }) => {
    // Tested by type, so that 0 counts as a time.
    if (typeof from !== 'number' || typeof to !== 'number') throw new Refusal(400, '"from" or "to" is missing.');
    return movedUnits(database, businessId, from, to);
  }),
};
