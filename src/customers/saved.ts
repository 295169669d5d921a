import { call, select } from 'typed-redux-saga';
import type { State } from '../core/store/state';
import { persist } from '../data/database';
import { below } from '../helpers/records';
import type { SavedCustomer, Values } from './changes';
import type { Customer, CustomerOfBusiness } from './records';
import { refreshInSearchIndex } from './searchIndex';

/** The values by which the customer's appointments show the name, by their full paths. */
function nameInAppointments(
  customerId: string,
  name: string,
  { vevents = {}, recurringVevents = {} }: Customer,
): Values {
  const paths = (links: Readonly<Record<string, string | true>>, calendars: string) =>
    Object.entries(links).flatMap(([veventId, ids]) =>
      ids === true ? [] : ids.split(',').map((calendarId) => `${calendars}/${calendarId}/${veventId}`),
    );
  const at = Date.now();
  return Object.assign(
    {},
    ...paths(vevents, 'calendar_vevents').map((path) => ({
      ...below(`${path}/cu`, { id: customerId, name, d: false }),
      [`${path}/uat`]: at,
    })),
    ...paths(recurringVevents, 'calendar_recurring_vevents').map((path) =>
      below(`${path}/customer`, { id: customerId, name, d: false }),
    ),
  );
}

type Saved = CustomerOfBusiness & Pick<SavedCustomer, 'customer' | 'customerWas'>;

/** After a customer was written: the appointments show a changed name, and the search finds the customer by it. */
export function* customerWasSaved({ businessId, customerId, customer: { name }, customerWas }: Saved) {
  const held = yield* select(({ customers }: State) => customers.get(businessId)?.get(customerId));
  if (name && customerWas && name !== customerWas.name && held) {
    const values = nameInAppointments(customerId, name, held);
    if (Object.keys(values).length > 0) yield* call(persist, '/', values);
  }
  yield* call(refreshInSearchIndex, { businessId, customerId });
}
