import { createSelector } from '@reduxjs/toolkit';
import { OrderedMap } from 'immutable';
import { businessProducts, businessProductsTreeWithoutTechnicalProducts } from '../../catalogue/products/state';
import { quantitiesFromFormula } from '../../catalogue/services/formulas';
import { businessAllServices, businessOrderedServicesTree } from '../../catalogue/services/state';
import type { SelectItems } from '../../components/selects/items';
import { businessCalendarTypes } from '../../core/business/calendars';
import type { Service, ServiceStep } from '../../core/business/records';
import { businessVatRate, currentBusinessCountryCode } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { getVATRate } from '../../helpers/vatRates';
import { businessAllCures, businessCures } from '../../vouchers/cures';
import { businessAllGiftVouchers, businessGiftVouchers } from '../../vouchers/giftVouchers';
import type { LineItem } from '../sale/actions';
import type { CurrentReceiptLine, CurrentReceiptLineStep } from '../sale/records';

/** What a line can sell of the catalogue, by the field that names it. */
export type ItemKey = 'serviceId' | 'productId' | 'giftVoucherId' | 'cureId';

export type LineKind = 'service' | 'product' | 'giftVoucher' | 'cure' | 'appointment' | 'other';

const KINDS: readonly (readonly [keyof CurrentReceiptLine, LineKind])[] = [
  ['serviceId', 'service'],
  ['productId', 'product'],
  ['giftVoucherId', 'giftVoucher'],
  ['cureId', 'cure'],
  ['appointmentId', 'appointment'],
];

export const kindOf = (line: CurrentReceiptLine): LineKind =>
  KINDS.find(([key]) => line[key] !== undefined)?.[1] ?? 'other';

interface Catalogue {
  readonly key: ItemKey;
  /** What is offered. */
  readonly offered: (state: State) => SelectItems;
  /** Old lines may name something that is not offered any more. */
  readonly all: (state: State) => SelectItems;
}

const allProducts = createSelector([businessProducts], (products): SelectItems => OrderedMap(products));

export type CatalogueKind = 'service' | 'product' | 'giftVoucher' | 'cure';

export const CATALOGUES: Readonly<Record<CatalogueKind, Catalogue>> = {
  service: { key: 'serviceId', offered: businessOrderedServicesTree, all: businessAllServices },
  product: { key: 'productId', offered: businessProductsTreeWithoutTechnicalProducts, all: allProducts },
  giftVoucher: { key: 'giftVoucherId', offered: businessGiftVouchers, all: businessAllGiftVouchers },
  cure: { key: 'cureId', offered: businessCures, all: businessAllCures },
};

interface Offered {
  readonly name?: string | null;
  readonly vatRate?: number | null;
  readonly unitPrice: number;
}

const priceOfService = ({ prices }: Service): number => prices?.default || prices?.min || prices?.max || 0;

function offeredItem(state: State, key: ItemKey, id: string): Offered {
  if (key === 'serviceId') {
    const service = businessAllServices(state).get(id);
    return { ...service, unitPrice: service ? priceOfService(service) : 0 };
  }
  if (key === 'productId') {
    const product = businessProducts(state).get(id);
    return { ...product, unitPrice: product?.price || 0 };
  }
  if (key === 'giftVoucherId') {
    const voucher = businessAllGiftVouchers(state).get(id);
    return { ...voucher, unitPrice: voucher?.defaultAmount ?? 0 };
  }
  const cure = businessAllCures(state).get(id);
  return { ...cure, unitPrice: cure?.price ?? 0 };
}

type CalendarTypes = Parameters<typeof quantitiesFromFormula>[1];

/** The steps of a composed service, or how its single service is sold. Whoever needs two people has several sellers. */
function soldService(id: string, services: OrderedMap<string, Service>, calendarTypes: CalendarTypes) {
  const service = services.get(id);
  const needsSeveral = (serviceId: string) =>
    quantitiesFromFormula(services.get(serviceId)?.formula, calendarTypes).people > 1;
  if (!service?.sequence) return { steps: null, useSellers: needsSeveral(id) };
  const steps = Object.values<ServiceStep | null>(service.sequence).flatMap((step): CurrentReceiptLineStep[] =>
    !step || step.serviceId === 'PAUSE'
      ? []
      : [{ serviceId: step.serviceId, price: step.price ?? null, sellers: needsSeveral(step.serviceId) ? [] : null }],
  );
  return { steps };
}

interface Chosen {
  readonly key: ItemKey;
  readonly id: string;
  readonly line: CurrentReceiptLine;
}

/** What a line becomes when something is chosen for it; it keeps its quantity, unless that is none. */
export function chosenItem(state: State, { key, id, line }: Chosen): Omit<LineItem, 'lineIndex'> {
  const { name, vatRate, unitPrice } = offeredItem(state, key, id);
  const quantity = line.quantity || 1;
  return {
    [key]: id,
    quantity,
    price: quantity * unitPrice,
    title: name ?? '',
    vatRate: getVATRate({
      vatRate,
      businessVatRate: businessVatRate(state),
      type: key === 'cureId' ? 'cure' : null,
      countryCode: currentBusinessCountryCode(state),
    }),
    ...(key === 'serviceId' && soldService(id, businessAllServices(state), businessCalendarTypes(state))),
  };
}
