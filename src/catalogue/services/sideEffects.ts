import { call, fork, put, select, takeEvery } from 'typed-redux-saga';
import {
  serviceFormulasWereUpdated,
  serviceFormulaWasUpdated,
  userSetUnavailabilitiesColor,
} from '../../core/business/actions';
import { currentBusiness } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { getDisplayMode, setDisplayMode } from '../../core/localSettings';
import type { ActionCreator } from '../../core/store/action';
import type { State } from '../../core/store/state';
import { pushId, updateMap } from '../../data/database';
import { below } from '../../helpers/records';
import { placeIn, restoreEntry, restoreSet, sortEntries, type Values } from '../commands';
import * as user from './actions';
import * as commands from './commands';
import { displayModeHasChanged, userToggledServiceDisplayMode } from './displayMode';
import { businessOrderedServicesTreeWithFixedPrice } from './skills';

export function* updateServiceFormulas({ payload }: ReturnType<typeof serviceFormulasWereUpdated>) {
  const { businessId, formulaUpdates = [] } = payload;
  if (formulaUpdates.length === 0) return;
  const values = formulaUpdates.map(({ serviceSetId, serviceId, formula }) => [
    `${placeIn(serviceSetId, serviceId)}/formula`,
    formula,
  ]);
  yield* call(updateMap, `businesses/${businessId}/services`, Object.fromEntries(values));
}

interface Catalogue extends commands.ServicesOfSalon {
  readonly newId: string;
  readonly at: number;
}

const servicesOfSalon = (state: State): commands.ServicesOfSalon => {
  const { originalServices = {}, settings } = currentBusiness(state) ?? {};
  return { sets: originalServices, isPaidOnline: settings?.onlinePayment?.onlinePayment === true };
};

/** Writes what the command makes of the action, in the salon that is open, at once. */
const answer = <Payload>(
  creator: ActionCreator<never, Payload>,
  command: (payload: Payload, catalogue: Catalogue) => Values,
) =>
  takeEvery(creator.type, function* write({ payload }: { type: string; payload: Payload }) {
    yield* attempt(function* writeCommand() {
      const businessId = yield* select(currentBusinessId);
      if (!businessId) return;
      const path = `businesses/${businessId}`;
      const newId = yield* call(pushId, `${path}/services`);
      const salon = yield* select(servicesOfSalon);
      const values = command(payload, { ...salon, newId, at: Date.now() });
      if (Object.keys(values).length > 0) yield* call(updateMap, path, values);
    });
  });

const inServices = (values: Values): Values => below('services', values);

function* readDisplayMode() {
  const stored = yield* call(getDisplayMode);
  if (stored !== null) yield* put(displayModeHasChanged({ displayMode: stored === 'true' }));
}

function* updateGiftCards({ payload }: ReturnType<typeof user.updateServiceGiftCard>) {
  const { businessId, serviceIds, isGiftCard } = payload;
  const tree = yield* select(businessOrderedServicesTreeWithFixedPrice);
  const places = [...tree].flatMap(([setId, { children }]) =>
    serviceIds.filter((id) => children.has(id)).map((id) => placeIn(setId, id)),
  );
  if (places.length === 0) return;
  const values = Object.fromEntries(places.map((place) => [`${place}/giftVoucher`, isGiftCard]));
  yield* call(updateMap, `businesses/${businessId}/services`, values);
}

export function* servicesSideEffects(): Generator {
  yield* takeEvery(serviceFormulasWereUpdated, (action) => attempt(updateServiceFormulas, action));
  yield* takeEvery(serviceFormulaWasUpdated, ({ payload: { businessId, ...update } }) =>
    attempt(updateServiceFormulas, serviceFormulasWereUpdated({ businessId, formulaUpdates: [update] })),
  );

  yield* answer(user.userCreatedServiceSet, ({ serviceSet }, salon) =>
    commands.createServiceSet(salon, salon.newId, serviceSet),
  );
  yield* answer(user.userUpdatedServiceSetInfo, ({ serviceSetId, serviceSet }, salon) =>
    commands.updateServiceSet(salon, serviceSetId, serviceSet),
  );
  yield* answer(user.userDeletedServiceSet, ({ serviceSetId }, salon) =>
    commands.deleteServiceSet(salon, serviceSetId, salon.at),
  );
  yield* answer(user.userRestoredServiceSet, ({ serviceSetId }, { sets }) =>
    inServices(restoreSet(serviceSetId, sets[serviceSetId] ?? {})),
  );
  yield* answer(user.userSortedServiceSets, ({ sort }) => inServices(sortEntries(sort)));

  yield* answer(user.userCreatedService, ({ serviceSetId, service }, salon) =>
    commands.createService(salon, serviceSetId, salon.newId, service),
  );
  yield* answer(user.userUpdatedServiceInfo, ({ initialServiceSetId, serviceSetId, serviceId, service }, salon) =>
    commands.updateService(salon, { serviceId, from: initialServiceSetId, to: serviceSetId, changes: service }),
  );
  yield* answer(user.userDeletedService, ({ serviceSetId, serviceId }, salon) =>
    commands.deleteService(salon, serviceSetId, serviceId, salon.at),
  );
  yield* answer(user.userRestoredService, ({ serviceSetId, serviceId }) =>
    inServices(restoreEntry(placeIn(serviceSetId, serviceId))),
  );
  yield* answer(user.userSortedServices, ({ serviceSetId, sort }) =>
    inServices(sortEntries(sort.map((serviceId) => placeIn(serviceSetId, serviceId)))),
  );

  yield* answer(userSetUnavailabilitiesColor, ({ color }) => ({ 'settings/unavColor': color || null }));
  yield* takeEvery(user.updateServiceGiftCard, (action) => attempt(updateGiftCards, action));
  yield* takeEvery(userToggledServiceDisplayMode, ({ payload }) => attempt(setDisplayMode, payload.displayMode));
  yield* fork(attempt, readDisplayMode);
}
