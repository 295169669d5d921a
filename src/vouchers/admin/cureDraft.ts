import { Set } from 'immutable';
import type { Cure } from '../cures';
import { storedValidity, type TypedValidity, typedValidity } from './ValidityFields';

/** A package of prepaid visits as its form holds it. An emptied field is null. */
export interface CureDraft extends TypedValidity {
  readonly name: string;
  readonly color: string | null;
  /** Cents, for the whole package. */
  readonly price: number | null;
  readonly quantity: number | null;
  readonly services: readonly string[];
  readonly expires: boolean;
}

export const draftOfCure = (stored?: Cure): CureDraft => ({
  name: stored?.name || '',
  color: stored?.color || null,
  price: stored?.price || null,
  quantity: stored?.quantity || null,
  services: Object.keys(stored?.services ?? {}),
  expires: stored ? stored.expires || false : true,
  ...typedValidity(stored?.validity),
});

export const problemsOfCure = ({ name, price, quantity, services, expires, duration }: CureDraft): readonly string[] =>
  [
    !name && 'cures/errors/missingName',
    !price && 'cures/errors/missingPrice',
    !quantity && 'cures/errors/missingQuantity',
    services.length === 0 && 'cures/errors/missingServices',
    expires && !duration && 'emittedCures/errorExtends',
  ].filter((problem) => problem !== false);

export const servicesOf = (ids: readonly string[]): Readonly<Record<string, true>> =>
  Object.fromEntries(ids.map((id) => [id, true]));

export const cureOf = (draft: CureDraft): Cure => ({
  name: draft.name,
  color: draft.color,
  price: draft.price ?? 0,
  quantity: draft.quantity ?? 0,
  services: servicesOf(draft.services),
  expires: draft.expires,
  validity: draft.expires ? storedValidity(draft) : null,
  vatRate: 0,
});

export const haveOtherServices = (stored: Cure | undefined, { services }: Cure): boolean =>
  !Set(Object.keys(stored?.services ?? {})).equals(Set(Object.keys(services ?? {})));
