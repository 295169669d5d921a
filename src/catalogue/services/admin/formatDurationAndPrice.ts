/*
 * Builds the short text with the duration and the price of a service for the price list.
 */
import type { Service } from '../../../core/business/records';
import { asList } from '../../../helpers/lists';
import { formatPrices, joinPrices } from '../../../helpers/prices';
import { formatDuration } from '../../../helpers/time';
import type { Translate } from '../../../i18n/translation';
import { hasPrice, priceOfSteps } from '../form/packageSteps';

/** A package whose steps have prices costs their sum. */
export function formatDurationAndPrice(service: Service, translate: Translate): string {
  const { duration, prices, pricesCatalog } = service;
  // Works for a sequence kept as a list or as a record, and drops empty steps before their prices
  // are read.
  const steps = Object.values(service.sequence ?? {}).filter((step) => step);
  const catalogue = pricesCatalog && asList(pricesCatalog);
  const price = formatPrices(prices, catalogue, steps.some(hasPrice), priceOfSteps(steps), translate);
  // A missing part, or a duration of 0, is left out together with the dash; without either part
  // the text is empty.
  return [duration && formatDuration(duration, null, null, translate).trim(), joinPrices(price)]
    .filter(Boolean)
    .join(' - ');
}
