import { eventChannel } from 'redux-saga';
import { call, put, select, take, takeEvery, takeLeading } from 'typed-redux-saga';
import { hasPOS } from '../../core/business/countryGates';
import { env } from '../../core/environment';
import { currentBusinessId, userNavigatedToModuleTab } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { forgetRegistration, setRegistration } from '../../core/localSettings';
import { finishedRegistration } from '../../core/registrationLink';
import { ROUTES } from '../../core/routeNames';
import { PushToastAction } from '../../core/toasts/state';
import { fetch } from '../../data/database';
import { askOnlinePayment } from '../../data/paymentPlatform';
import { type Link, onLink, openAddress, openAnswer, startLink } from '../../platform/links';
import { userBeganRegistration, userOpenedAccount } from './actions';
import { selectStripeId } from './state';

interface OfBusiness {
  readonly businessId: string;
}

function* beginRegistration({ payload }: ReturnType<typeof userBeganRegistration>) {
  const site = env.proHostName || env.registrationPage;
  const path = `/${payload.hasPOS ? 'pos' : 'admin'}/online_payment/settings`;
  // First of all: browsers open a page only as the answer to a tap.
  openAddress(`${site}?@=${payload.businessId}&path=${path}`);
  yield* call(setRegistration, payload);
}

const accountOf = (businessId: string) => fetch<string>(`stripe_relations/accounts/${businessId}`);

/** Gives the salon the account that it has registered for. */
function* connectAccount(link: Link, { businessId }: OfBusiness): Generator {
  const finished = yield* call(finishedRegistration, link);
  if (finished?.state !== businessId || (yield* call(accountOf, businessId))) return;
  try {
    yield* call(() => askOnlinePayment('connect.create', businessId, { code: finished.code }));
  } catch (error) {
    console.warn('The payment account could not be connected.', error);
    // The answer alone may have been lost.
    if (!(yield* call(accountOf, businessId))) {
      yield* put(PushToastAction({ type: 'error', body: 'payment/notConnected' }));
      return;
    }
  }
  yield* call(forgetRegistration);
  const tab = (yield* select(hasPOS)) ? 'POS' : 'ADMIN_MENU';
  const navigateProps = { goToMenu: ROUTES.ONLINE_PAYMENT_SETTINGS };
  yield* put(userNavigatedToModuleTab({ tab, dismissRoute: true, navigateProps }));
}

/** The address serves for a short while, so it is asked for when it is needed. */
function* openAccount({ payload: { showsPayouts } }: ReturnType<typeof userOpenedAccount>) {
  const [businessId, accountId] = [yield* select(currentBusinessId), yield* select(selectStripeId)];
  if (!businessId || !accountId) return;
  try {
    yield* call(openAnswer, async () => {
      const { response } = await askOnlinePayment('connect.getLink', businessId, { accountId });
      return showsPayouts ? response.url : `${response.url}#/account`;
    });
  } catch (error) {
    console.warn('The payment account could not be opened.', error);
    yield* put(PushToastAction({ type: 'error', body: 'payment/notOpened' }));
  }
}

export function* paymentAccountSideEffects(business: OfBusiness): Generator {
  yield* takeEvery(userBeganRegistration, (action) => attempt(beginRegistration, action));
  yield* takeLeading(userOpenedAccount, openAccount);
  const links = eventChannel<Link>((emit) => onLink(emit));
  try {
    let link = startLink();
    while (true) {
      if (link) yield* attempt(connectAccount, link, business);
      link = yield* take(links);
    }
  } finally {
    links.close();
  }
}
