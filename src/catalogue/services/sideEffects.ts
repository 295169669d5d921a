import { call, takeEvery } from 'typed-redux-saga';
import { serviceFormulasWereUpdated, serviceFormulaWasUpdated } from '../../core/business/actions';
import { attempt } from '../../core/guarded';
import { updateMap } from '../../data/database';
import { placeIn } from '../commands';

export function* updateServiceFormulas({ payload }: ReturnType<typeof serviceFormulasWereUpdated>) {
  const { businessId, formulaUpdates = [] } = payload;
  if (formulaUpdates.length === 0) return;
  const values = formulaUpdates.map(({ serviceSetId, serviceId, formula }) => [
    `${placeIn(serviceSetId, serviceId)}/formula`,
    formula,
  ]);
  yield* call(updateMap, `businesses/${businessId}/services`, Object.fromEntries(values));
}

export function* servicesSideEffects(): Generator {
  yield* takeEvery(serviceFormulasWereUpdated, (action) => attempt(updateServiceFormulas, action));
  yield* takeEvery(serviceFormulaWasUpdated, ({ payload: { businessId, ...update } }) =>
    attempt(updateServiceFormulas, serviceFormulasWereUpdated({ businessId, formulaUpdates: [update] })),
  );
}
