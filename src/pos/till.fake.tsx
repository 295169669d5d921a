import { act, cleanup, render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider, useSelector } from 'react-redux';
import { takeEvery } from 'typed-redux-saga';
import { vi } from 'vitest';
import { askActionAccessCode } from '../auth/accessCodes/actions';
import { followCalendars } from '../calendar/loading';
import { calendarSideEffects } from '../calendar/sideEffects';
import type { AnyComponent } from '../core/globalUI/records';
import { currentBusinessChanged, currentTimeChanged, onlineStatusChanged } from '../core/globalUI/state';
import { closeModal } from '../core/modals';
import type { Action } from '../core/store/action';
import type { State } from '../core/store/state';
import { monitorAuth } from '../data/accounts';
import { FirebaseEmitter } from '../data/events';
import { monitorBusiness, monitorBusinessCustomers, monitorPresence } from '../data/monitors';
import { startMemoryDatabases } from '../platform/firebase/memory.fake';
import { posModuleSideEffects } from '../shell/businessTasks';
import { startStore } from '../shell/store.fake';
import { PackagesOfCustomer } from './screens/payment/PackagesOfCustomer';
import { usePayment } from './screens/payment/usePayment';
import { useCurrentSale } from './screens/useCurrentSale';

const TODAY = '2026-03-10';
export const NOW = new Date(`${TODAY}T18:00`).getTime();

const CALENDARS = ['lea', 'max'] as const;
const formula = { xor: { qty: 1, from: [...CALENDARS] } };
const service = (name: string, price: number) => ({ name, duration: 30, prices: { default: price }, formula });

const visit = (customerId: string, hour: number, serviceId: string) => ({
  ...{ s: `${TODAY} ${hour}:00`, d: 30, se: serviceId, sq: `visit-${customerId}`, ca: 'lea' },
  cu: { id: customerId, name: customerId },
});

/** A salon with one of everything that a sale can use up. Colour and perm are only sold with their visits. */
const SALON = {
  businesses: {
    countryCode: 'FR',
    modules: { pos: true },
    calendars: { staff: { system: 'people', children: { lea: { name: 'Léa' }, max: { name: 'Max' } } } },
    services: {
      hair: {
        children: {
          ...{ cut: service('Coupe', 3400), brushing: service('Brushing', 2900) },
          ...{ colour: service('Couleur', 5200), perm: service('Permanente', 6100) },
        },
      },
    },
  },
  business_products: { care: { children: { oil: { name: 'Huile', price: 1690, stock: 500 } } } },
  business_gift_vouchers: { fifty: { name: 'Bon', defaultAmount: 5000 } },
  business_cures: { five: { name: 'Cinq brushings', quantity: 5, price: 14_000, services: { brushing: true } } },
  business_loyalty_programs: {
    tenth: {
      ...{ type: 'visits', collects: { condition: 1, points: 1 } },
      reward: { type: 'discount', discountType: 'percent', amount: 20, condition: 10 },
    },
    spent: {
      ...{ type: 'amountSpent', collects: { condition: 1000, points: 1 } },
      reward: { type: 'discount', discountType: 'amount', amount: 500, condition: 10 },
    },
  },
  business_emitted_gift_vouchers: {
    gift: { id: 11_111_111, amount: 9000 },
    ofServices: { id: 22_222_222, amount: 9000, restrict: 'services' },
  },
  business_emitted_cures: {
    held: {
      ...{ modelId: 'five', customerId: 'anna', quantity: 5, remainingAmount: 14_000, services: { brushing: true } },
      ...{ unitPrice: 2800, lastVisitPrice: 2800 },
    },
  },
  business_customers: {
    anna: { name: 'Anna', createdAt: 1, cures: { held: { quantity: 5 } }, loyalty: { tenth: { points: 10 } } },
    berta: { name: 'Berta', createdAt: 1, loyalty: { tenth: { points: 9 }, spent: { points: 25 } } },
  },
  pos_periods: { today: { createdAt: NOW - 3_600_000, lastReceiptLastPeriodSignature: 'yesterday' } },
};
const VISITS = { 'visit-anna': visit('anna', 10, 'colour'), 'visit-berta': visit('berta', 11, 'perm') };

interface Shown {
  /** The sale in the menu of the register, and one above everything else. */
  tab: ReturnType<typeof useCurrentSale>;
  sale: ReturnType<typeof useCurrentSale>;
  payment: ReturnType<typeof usePayment>;
}

const shown: Partial<Shown> = {};

/** What the screens of a sale offer, without what they draw. */
function Sale(props: Parameters<typeof useCurrentSale>[0]) {
  shown[props.asRoute ? 'sale' : 'tab'] = useCurrentSale(props);
  return null;
}
function Payment(props: Parameters<typeof usePayment>[0]) {
  shown.payment = usePayment(props);
  return <PackagesOfCustomer>{null}</PackagesOfCustomer>;
}
const ABOVE: Readonly<Record<string, AnyComponent>> = { POSCurrentSale: Sale, POSPayment: Payment };

function Screens({ isAtTill, dismiss }: { isAtTill: boolean; dismiss: () => void }) {
  const route = useSelector(({ globalUI }: State) => globalUI.currentRoute);
  const Above = ABOVE[route?.name ?? ''];
  return (
    <>
      {isAtTill && <Sale />}
      {Above && <Above key={route?.name} {...route?.props} dismiss={dismiss} />}
    </>
  );
}

function* everythingIsAllowed() {
  yield* takeEvery(askActionAccessCode, ({ payload }) => payload.callBackAfter?.(true));
}

/** The register and the agenda of an open salon as they run in the application, on databases in memory. It needs fake timers. */
export async function openTill() {
  const databases = startMemoryDatabases();
  const ofSalon = Object.entries(SALON).map(([collection, held]) => [`${collection}/salon`, held]);
  databases.write('salon', { ...Object.fromEntries(ofSalon), 'calendar_vevents/lea': VISITS });

  const store = startStore(posModuleSideEffects, calendarSideEffects, everythingIsAllowed);
  const events = FirebaseEmitter.addListener('FIREBASE_EVENT', (event: Action) => store.dispatch(event));
  const settle = () => act(async () => void (await vi.advanceTimersByTimeAsync(50)));
  store.dispatch(currentTimeChanged());
  store.dispatch(onlineStatusChanged(true));
  await Promise.all([monitorAuth(), monitorPresence(), settle()]);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  await Promise.all([monitorBusiness('salon'), settle()]);
  const calendars = followCalendars({ calendarIds: CALENDARS, from: TODAY, hasTimeClock: false });
  await Promise.all([monitorBusinessCustomers('salon'), calendars, settle()]);
  await settle();

  const wrapper = ({ children }: { children?: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const dismiss = () => store.dispatch(closeModal());
  let isAtTill = true;
  const view = render(<Screens isAtTill dismiss={dismiss} />, { wrapper });
  return {
    ...{ ...store, settle, wrapper, dismiss },
    /** What somebody has before them: a sale, its payment, or neither in the agenda. */
    screen(): Partial<Pick<Shown, 'sale' | 'payment'>> {
      const route = store.getState().globalUI.currentRoute?.name;
      if (route === 'POSPayment') return { payment: shown.payment };
      if (route === 'POSCurrentSale') return { sale: shown.sale };
      return !route && isAtTill ? { sale: shown.tab } : {};
    },
    go(toTill: boolean) {
      isAtTill = toTill;
      view.rerender(<Screens isAtTill={isAtTill} dismiss={dismiss} />);
    },
    close() {
      cleanup();
      store.stop();
      events.remove();
    },
  };
}

export type Till = Awaited<ReturnType<typeof openTill>>;
