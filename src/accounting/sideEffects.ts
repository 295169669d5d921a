import { call, put, select, takeEvery } from 'typed-redux-saga';
import { currentUserEmail } from '../auth/state';
import { businessExportListHaveLoaded } from '../core/business/actions';
import { currentBusiness, currentBusinessCountryCode } from '../core/business/selectors';
import { currentBusinessId } from '../core/globalUI/state';
import type { ActionCreator } from '../core/store/action';
import { PushToastAction } from '../core/toasts/state';
import { getUserToken } from '../data/accounts';
import { fetch, persist, persistMapWithTimestamp, pushId } from '../data/database';
import { callLambda } from '../data/functions';
import { formatDate } from '../helpers/dates';
import { PERIOD_TYPE_MONTH } from '../helpers/periods';
import { getLocale } from '../i18n/locale';
import {
  type StatisticsExport,
  updateEmailsExportList,
  userRequestedStatisticsExport,
} from '../reports/exportRequests';
import { relatedAccountingPeriod, shiftAccountingPeriodId, startOfPeriod } from '../reports/periodIds';
import { ExportTypes } from './datev/datevAccounts';
import {
  accountingPeriodHasLoaded,
  type ExportRequest,
  userNavigatedInVisibleAccountingPeriod,
  userRequestedAccountingPeriodExport,
  userRequestedAccountingStripeExport,
  userSwitchedAccountingPeriodType,
  visibleAccountingPeriodSelector,
} from './state';

function* navigate({
  rel,
  periodId,
  periodType,
}: ReturnType<typeof userNavigatedInVisibleAccountingPeriod>['payload']): Generator {
  if (rel) {
    const { id, type } = yield* select(visibleAccountingPeriodSelector);
    const next = shiftAccountingPeriodId(id, type, rel === 'prev');
    yield* put(accountingPeriodHasLoaded({ periodId: next, periodType: type, rel: { periodId: id, rel } }));
  } else if (periodId && periodType) {
    yield* put(accountingPeriodHasLoaded({ periodId, periodType }));
  }
}

function* switchType({
  periodId,
  periodType,
  rel,
}: ReturnType<typeof userSwitchedAccountingPeriodType>['payload']): Generator {
  const related = relatedAccountingPeriod(startOfPeriod(periodId, periodType), periodType, rel);
  yield* put(accountingPeriodHasLoaded({ periodId: related, periodType: rel, rel: { periodId, rel } }));
}

const listPath = (businessId: string): string => `business_export_emails/${businessId}`;

/** The next export offers the same addresses again. */
function* rememberRecipients({ emails }: { emails: readonly string[] }) {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  const own = yield* select(currentUserEmail);
  const emailList = emails.filter((email) => email !== own).join();
  yield* call(persist, listPath(businessId), emailList);
  yield* put(businessExportListHaveLoaded({ businessId, emailList }));
}

/** The fiscal service of German salons makes these by itself. */
function* requestGermanExport({ emails, format }: ExportRequest, businessId: string) {
  const business = yield* select(currentBusiness);
  const datevSettings = business?.settings.pos?.datevSettings ?? {};
  if (format === 'datev' && datevSettings.exportType === ExportTypes.SKR4) {
    yield* put(PushToastAction({ type: 'error', title: 'pos/accountingPeriod/noAccounts' }));
    return;
  }
  const { id, type } = yield* select(visibleAccountingPeriodSelector);
  const start = startOfPeriod(id, type);
  const isMonth = type === PERIOD_TYPE_MONTH;
  const request = {
    userToken: yield* call(getUserToken),
    businessId,
    dateFrom: isMonth ? formatDate(start, 'isoDay') : id,
    dateTo: isMonth ? formatDate(start.endOf('month'), 'isoDay') : id,
    taxId: business?.taxId,
    to: emails,
    posDEShardIndex: business?.posDEShardIndex,
    format,
    datevSettings,
  };
  yield* call(() => callLambda(format === 'archive' ? 'sendDSFinVKExport' : 'sendDatevExport', request, true));
}

export function* requestExport(request: ExportRequest): Generator {
  const { emails, format, exportStock, stocksStateAtDate = null } = request;
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  const isGerman = (yield* select(currentBusinessCountryCode)) === 'DE';
  if (isGerman && (format === 'archive' || format === 'datev')) yield* requestGermanExport(request, businessId);
  else {
    const { id, type } = yield* select(visibleAccountingPeriodSelector);
    const path = `pos_exports/${businessId}`;
    const record = {
      emails: emails.filter(({ selected }) => selected).map(({ email }) => email),
      format,
      periodId: id,
      periodType: type,
      businessName: (yield* select(currentBusiness))?.name,
      exportStock: exportStock || null,
      stocksStateAtDate,
      localeLanguage: yield* select(getLocale),
    };
    yield* call(persistMapWithTimestamp, `${path}/${yield* call(pushId, path)}`, record, 'requestedAt');
  }
  yield* rememberAll(request);
}

/** Those also that were left out this time. */
function* rememberAll({ emails }: ExportRequest): Generator {
  yield* rememberRecipients({ emails: emails.map(({ email }) => email) });
}

function* requestStatisticsExport(request: StatisticsExport): Generator {
  const path = `appointments_exports/${yield* select(currentBusinessId)}`;
  yield* call(persistMapWithTimestamp, `${path}/${yield* call(pushId, path)}`, request, 'requestedAt');
}

export function* fetchOnceBusinessEmailListExport(): Generator {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  try {
    const emailList = yield* call(fetch<string>, listPath(businessId));
    yield* put(businessExportListHaveLoaded({ businessId, emailList }));
  } catch (error) {
    console.warn('[fetchOnceBusinessEmailListExport] failed :', error);
  }
}

/** Answers every action of a kind, each by itself. */
const answer = <Payload>(creator: ActionCreator<never, Payload>, work: (payload: Payload) => Generator) =>
  takeEvery(creator.type, function* ({ payload }: { type: string; payload: Payload }) {
    try {
      yield* call(work, payload);
    } catch (error) {
      console.warn(`${creator.type} could not be carried out.`, error);
      yield* put(PushToastAction({ type: 'error', body: 'pos/accountingPeriod/exportFailed' }));
    }
  });

/** Exports can be asked for in every salon. */
export function* accountingExportRequestsSideEffects(): Generator {
  yield* answer(userRequestedAccountingPeriodExport, requestExport);
  yield* answer(userRequestedAccountingStripeExport, rememberAll);
  yield* answer(userRequestedStatisticsExport, requestStatisticsExport);
  yield* answer(updateEmailsExportList, rememberRecipients);
  yield* fetchOnceBusinessEmailListExport();
}

/** With the register, there are also periods to go through. */
export function* accountingExportsSideEffects(): Generator {
  yield* answer(userNavigatedInVisibleAccountingPeriod, navigate);
  yield* answer(userSwitchedAccountingPeriodType, switchType);
  yield* accountingExportRequestsSideEffects();
}
