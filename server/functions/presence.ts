/*
 * Takes in a new description of a salon, gives back the one that is waiting, and lists the
 * products of its online shop by set. Descriptions are checked for type and length before they are
 * handed on; products are read from the salon's own database and reduced to id and name.
 */
import { productsForSale } from '../../src/catalogue/products/state';
import { Refusal } from '../http/exchange';
import { submitDescription, waitingDescription } from '../presence/descriptions';
import { databaseOfSalon } from '../salons';
import { forSalon } from './function';

/**
 * Measured as the `length` of the string; exactly 20,000 still passes.
 */
const LONGEST_DESCRIPTION = 20_000;

/** What customers see of a salon online. */
export const presenceFunctions = {
  createBusinessDescriptionRequest: forSalon(async ({ description }, businessId, _caller, { database }) => {
    if (typeof description !== 'string' || description.length > LONGEST_DESCRIPTION) {
      throw new Refusal(400, '"description" is missing or too long.');
    }
    await submitDescription(database, businessId, description);
    return {};
  }),

  getBusinessDescriptionRequest: forSalon((_request, businessId, _caller, { database }) =>
    waitingDescription(database, businessId),
  ),

  getEshopProducts: forSalon((_request, businessId, _caller, { database }) => {
    const sets: unknown = database.read(databaseOfSalon(database, businessId), `business_products/${businessId}`);
    // `Object` turns a missing record into an empty one, so a salon without products gets an empty
    // answer.
    const products = productsForSale(Object(sets))
      .toList()
      .flatMap(({ name = '', children }) =>
        children.map((product, id) => ({ set: name, id, productName: product.name ?? '' })).toList(),
      );
    // Grouped by name, not by id: two sets of the same name come out as one group.
    return products.groupBy(({ set }) => set).map((ofSet) => ofSet.map(({ id, productName }) => ({ id, productName })));
  }),
};
