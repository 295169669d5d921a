/*
 * Holds the brand contents and the state of the dialog that links one to services. The components
 * dispatch these actions and read the selectors; the saga listens to the user's update and answers
 * by hiding the dialog or by storing a question. The update itself changes nothing in this slice.
 */
import type { Service, Tree } from '../../core/business/records';
import { action, preparedAction } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import type { BrandContent, BrandContents } from './records';

/**
 * Replaces all contents at once; null means that there are none.
 */
export const saveBrandContent = action<{ brandContent: BrandContents | null }>('SAVE_BRAND_CONTENT');
export const userUpdatedServiceWithBrandContent = action<{
  businessId: string;
  /** All services that show the content from now on. */
  servicesId: readonly string[];
  brandContentId: string;
  brandContent?: BrandContent;
  /**
   * Travels with the action, so that the saga looks up sets and existing contents in the same tree
   * that the user chose from.
   */
  servicesTree: Tree<Service>;
  /** Those that show it now. */
  associatedServices: readonly string[];
  /** Replaces other contents without asking. */
  force?: boolean;
}>('USER_UPDATED_SERVICE_WITH_BRAND_CONTENT');
export const displayAssociationModal = preparedAction('DISPLAY_ASSOCIATION_MODAL', () => undefined);
export const hideAssociationModal = preparedAction('HIDE_ASSOCIATION_MODAL', () => undefined);
export const displayAlreadyAssignedServicesModal = action<{
  pendingServices: readonly string[];
  /**
   * One record per service, with its id as the single key, as in [{ colour: service }].
   */
  blockingServices: readonly Readonly<Record<string, Service>>[];
}>('DISPLAY_ALREADY_ASSIGNED_SERVICES_MODAL');
export const hideAlreadyAssignedServicesModal = preparedAction('HIDE_ALREADY_ASSIGNED_SERVICES_MODAL', () => undefined);

interface BrandContentState {
  readonly brandContents: BrandContents | null;
  readonly associationModal: boolean;
  /** The selection that waits for a confirmation, and the services of it that show another content. */
  readonly pendingServices: readonly string[];
  /**
   * Null while there is nothing to ask; the warning shows as long as the list has entries.
   */
  readonly blockingServices: readonly Readonly<Record<string, Service>>[] | null;
}

const initialState: BrandContentState = {
  brandContents: null,
  associationModal: false,
  pendingServices: [],
  blockingServices: null,
};

/**
 * The payload of a question has the names of the slice's own fields, so spreading it sets both
 * lists together. Closing the question clears the blocking services and leaves the pending ones,
 * which the next question overwrites.
 */
export const brandContent = reducer<BrandContentState>(initialState, (slice) =>
  slice
    .on(saveBrandContent, (state, payload) => ({ ...state, brandContents: payload.brandContent }))
    .on(displayAssociationModal, (state) => ({ ...state, associationModal: true }))
    .on(hideAssociationModal, (state) => ({ ...state, associationModal: false }))
    .on(displayAlreadyAssignedServicesModal, (state, questions) => ({ ...state, ...questions }))
    .on(hideAlreadyAssignedServicesModal, (state) => ({ ...state, blockingServices: null })),
);

/**
 * The selectors hand out the stored references, so a component that uses them renders again when
 * the slice has really changed.
 */
export const brandContentSelector = (state: State) => state.brandContent.brandContents;
export const associationModalSelector = (state: State) => state.brandContent.associationModal;
export const blockingServicesSelector = (state: State) => state.brandContent.blockingServices;
export const pendingServicesSelector = (state: State) => state.brandContent.pendingServices;
