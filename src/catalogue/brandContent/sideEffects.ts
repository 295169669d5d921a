/*
 * Keeps the brand contents in the store up to date and writes which services show one. A selection
 * is compared with the former one; it leads either to a question, when it would replace other
 * contents, or to a single write that ends by closing the dialog. A write that throws skips the
 * closing.
 */
import { call, put, select, takeEvery } from 'typed-redux-saga';
import type { Service, Tree } from '../../core/business/records';
import { currentBusiness } from '../../core/business/selectors';
import { attempt } from '../../core/guarded';
import { updateMap } from '../../data/database';
import { follow } from '../../data/follow';
import { getLocalizedBasePath } from '../../i18n/locale';
import { placeIn } from '../commands';
import type { BrandContents } from './records';
import {
  displayAlreadyAssignedServicesModal,
  hideAssociationModal,
  saveBrandContent,
  userUpdatedServiceWithBrandContent,
} from './state';

/** The contents for the language and the country of the salon. */
export function* brandContentMonitor(): Generator {
  // The business may be absent, in which case the language falls back to French. Both values are
  // read once, as the monitor starts.
  const { language, countryCode } = (yield* select(currentBusiness)) ?? {};
  const path = getLocalizedBasePath({ language: language ?? 'fr', countryCode });
  yield* follow<BrandContents | null>(`brand_content_localized/${path}`, (brandContent) =>
    saveBrandContent({ brandContent }),
  );
}

const serviceIn = (tree: Tree<Service>, serviceId: string): Service | undefined =>
  tree
    .valueSeq()
    .find(({ children }) => children.has(serviceId))
    ?.children.get(serviceId);

function* associateBrandContent({ payload }: ReturnType<typeof userUpdatedServiceWithBrandContent>) {
  const { businessId, servicesId, brandContentId, servicesTree, associatedServices, force } = payload;
  const added = servicesId.filter((id) => !associatedServices.includes(id));
  const removed = associatedServices.filter((id) => !servicesId.includes(id));

  // Just the added services can block, since the others show this content already.
  const blockingServices = added.flatMap((id) => {
    const service = serviceIn(servicesTree, id);
    return service?.brandContent ? [{ [id]: service }] : [];
  });
  // The question is put when services are only added. From cut to cut and colour it is asked if
  // colour has another content; from cut to colour alone it is not.
  if (!force && removed.length === 0 && blockingServices.length > 0) {
    yield* put(displayAlreadyAssignedServicesModal({ pendingServices: servicesId, blockingServices }));
    return;
  }

  // Gives path and value pairs, with null as the value for unlinking. A service that is in no set
  // of the tree is left out.
  const linksTo = (ids: readonly string[], content: string | null) =>
    ids.flatMap((id) => {
      const setId = servicesTree.findKey(({ children }) => children.has(id));
      return setId ? [[`${placeIn(setId, id)}/brandContent`, content] as const] : [];
    });
  const links = [...linksTo(added, brandContentId), ...linksTo(removed, null)];
  // Links and unlinks go in one call. An unchanged selection writes nothing, yet the dialog
  // closes.
  if (links.length > 0) yield* call(updateMap, `businesses/${businessId}/services`, Object.fromEntries(links));
  yield* put(hideAssociationModal());
}

export function* brandContentSideEffects(): Generator {
  yield* takeEvery(userUpdatedServiceWithBrandContent, (action) => attempt(associateBrandContent, action));
}
