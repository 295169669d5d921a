/*
 * Runs the real saga and reducers on a test store, with the database write replaced by a mock.
 * Each case opens the dialog, sends a selection for the content oat, which cut shows already, and
 * then checks both the write and the state. Either the links are written and the dialog closes, or
 * nothing is written and the question is stored.
 */
import { OrderedMap } from 'immutable';
import { beforeEach, expect, it, vi } from 'vitest';
import type { Service } from '../../core/business/records';
import { updateMap } from '../../data/database';
import { startStore } from '../../shell/store.fake';
import { brandContentSideEffects } from './sideEffects';
import {
  associationModalSelector,
  blockingServicesSelector,
  displayAssociationModal,
  pendingServicesSelector,
  userUpdatedServiceWithBrandContent,
} from './state';

// Vitest lifts these mocks above the imports, so the modules load with an empty environment.
vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  updateMap: vi.fn(async () => {}),
}));
// The calls are counted per case, so those of the former one must go.
beforeEach(() => vi.mocked(updateMap).mockClear());

/**
 * One service with the content itself, one with another content and two with none, over two sets,
 * so that the paths have to name the right set.
 */
const servicesTree = OrderedMap({
  hair: {
    children: OrderedMap<Service>({ cut: { brandContent: 'oat' }, colour: { brandContent: 'lime' }, curls: {} }),
  },
  nails: { children: OrderedMap<Service>({ polish: {} }) },
});
const place = (setId: string, id: string) => `${setId}/children/${id}/brandContent`;

// Name, selection, force and expected write; undefined means that the question is expected
// instead.
it.each<[string, readonly string[], boolean, object | undefined]>([
  [
    'links and unlinks in one write',
    ['curls', 'polish'],
    false,
    {
      [place('hair', 'curls')]: 'oat',
      [place('nails', 'polish')]: 'oat',
      [place('hair', 'cut')]: null,
    },
  ],
  ['asks before it replaces another content', ['cut', 'colour'], false, undefined],
  ['replaces it when told to', ['cut', 'colour'], true, { [place('hair', 'colour')]: 'oat' }],
  [
    'does not ask when something is taken away as well',
    ['colour'],
    false,
    {
      [place('hair', 'colour')]: 'oat',
      [place('hair', 'cut')]: null,
    },
  ],
])('%s', async (_, servicesId, force, written) => {
  const store = startStore(brandContentSideEffects);
  store.dispatch(displayAssociationModal());
  const selection = { businessId: 'salon', brandContentId: 'oat', servicesTree, associatedServices: ['cut'] };
  store.dispatch(userUpdatedServiceWithBrandContent({ ...selection, servicesId, force }));
  // The mocked write is resolved already, and this turn lets the saga go on after it and close the
  // dialog.
  await Promise.resolve();
  const state = store.getState();
  if (written) expect(updateMap).toHaveBeenCalledExactlyOnceWith('businesses/salon/services', written);
  else expect(updateMap).not.toHaveBeenCalled();
  expect(associationModalSelector(state)).toBe(!written);
  // Without a question the slice still holds null, which the optional call turns into undefined.
  expect(blockingServicesSelector(state)?.map(Object.keys)).toEqual(written ? undefined : [['colour']]);
  expect(pendingServicesSelector(state)).toEqual(written ? [] : servicesId);
  store.stop();
});
