import { call, delay, select, takeLatest } from 'typed-redux-saga';
import { appLoadedStateChanged } from '../core/globalUI/state';
import type { OfferedScreen } from '../core/modals';
import type { State } from '../core/store/state';
import { ifPossible } from '../helpers/errors';
import { whenIdle } from '../platform/frames';
import { PaymentPendingModal } from '../pos/deferredPayments/pendingPaymentNotice';
import { POSReceipt } from '../pos/receipts/showReceipt';
import { POSPeriodClosedOrOutdated } from '../pos/validation/openPeriod';
import { GenderAlert } from '../pos/validation/questions';
import { modalRoutes } from './modalRoutes';
import { moduleScreens } from './moduleScreens';
import { promptAttachments } from './promptContents';
import { adminMenu, customersMenu, posMenu } from './routes/moduleTrees';
import { routeManagers, routeScreens } from './routes/routeScreens';

/** The agenda is drawn first. */
const AFTER_OPENING = 1000;

/** What people open all day, the most frequent first. */
const ofTheDay = (): readonly (OfferedScreen | undefined)[] => [
  modalRoutes.VeventForm,
  // Asked in the middle of a sale, when the connection may be gone.
  POSPeriodClosedOrOutdated,
  GenderAlert,
  PaymentPendingModal,
  modalRoutes.POSPayment,
  moduleScreens.POS,
  routeScreens.CurrentSale,
  modalRoutes.CustomerForm,
  modalRoutes.POSCurrentSale,
  moduleScreens.CUSTOMERS_ADMIN,
  POSReceipt,
  ...Object.values(promptAttachments),
];

/** The screens to which this salon's menus lead, and the forms above them. */
const ofTheSalon = (state: State): readonly (OfferedScreen | undefined)[] => [
  moduleScreens.ADMIN_MENU,
  ...[posMenu, customersMenu, adminMenu]
    .flatMap((menu) => menu(state).flatMap(({ children = [] }) => children))
    .flatMap(({ screen, manager }) => [screen && routeScreens[screen], manager && routeManagers[manager]]),
  ...Object.values(modalRoutes),
];

function* preloadScreens({ payload }: ReturnType<typeof appLoadedStateChanged>) {
  if (!payload.hasLoaded) return;
  yield* delay(AFTER_OPENING);
  for (const screen of new Set([...ofTheDay(), ...ofTheSalon(yield* select())])) {
    yield* call(whenIdle);
    if (screen?.preload) yield* call(ifPossible, screen.preload());
  }
}

/** Fetches the code of screens one by one while the tablet is idle: a screen whose code is there opens at once. */
export function* preloadingSideEffects(): Generator {
  yield* takeLatest(appLoadedStateChanged, preloadScreens);
}
