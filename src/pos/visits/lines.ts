import { businessAllServices } from '../../catalogue/services/state';
import { businessAllOrderedPeopleCalendars } from '../../core/business/calendars';
import { businessVatRate, currentBusinessCountryCode } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { getVATRate } from '../../helpers/vatRates';
import type { CurrentReceiptLine } from '../sale/records';

export const isStaff =
  (state: State) =>
  (calendarId: string): boolean =>
    businessAllOrderedPeopleCalendars(state)?.has(calendarId) ?? false;

/** The rate of a service, else that of the salon, else that of its country. */
export const serviceVatRate = (state: State, serviceId: string | null | undefined): number =>
  getVATRate({
    vatRate: businessAllServices(state).get(serviceId ?? '')?.vatRate,
    businessVatRate: businessVatRate(state),
    countryCode: currentBusinessCountryCode(state),
  });

/** The services of a visit as the catalogue names and taxes them. */
export const visitLines = (state: State, lines: readonly CurrentReceiptLine[]): CurrentReceiptLine[] =>
  lines
    .filter(({ serviceId }) => serviceId)
    .map((line) => ({
      ...line,
      title: businessAllServices(state).get(line.serviceId ?? '')?.name ?? '',
      vatRate: serviceVatRate(state, line.serviceId),
    }));
