import type { OrderedMap } from 'immutable';
import { businessCalendarTypes, businessNonDeletedCalendars } from '../../../core/business/calendars';
import { hasPOS } from '../../../core/business/countryGates';
import type { LoadedSet, OnlinePaymentSettings, Service } from '../../../core/business/records';
import { currentBusiness } from '../../../core/business/selectors';
import { env } from '../../../core/environment';
import type { State } from '../../../core/store/state';
import { changedFields } from '../../../helpers/changedFields';
import { businessAllServices, getServiceSelector, getServiceSetSelector } from '../state';
import { type DraftStep, shownPrices, stepsOf, storedSteps } from './packageSteps';
import { type CalendarTypes, formulaOf, hasSkillQuantityError, type Skills, skillsFromFormula } from './skills';

export type Visibility = 'BOOKABLE' | 'DISPLAYED' | 'WEB_HIDDEN' | 'HIDDEN';

/** A service as its form holds it. Amounts are cents, rates whole percentages. */
export interface ServiceDraft extends Skills {
  readonly name: string;
  readonly shortName: string;
  readonly description: string;
  readonly color: string | null;
  readonly duration: number | null;
  readonly set: string;
  readonly price: number | null;
  readonly minPrice: number | null;
  readonly maxPrice: number | null;
  readonly onQuotation: boolean;
  readonly visibility: Visibility;
  readonly giftVoucher: boolean;
  readonly onlinePayment: boolean;
  readonly cancelRate: number | null;
  readonly noshowRate: number | null;
  readonly depositRate: number | null;
  /** Of a package. */
  readonly steps: readonly DraftStep[] | null;
  readonly chooseSubstepsCalendars: boolean;
}

/** What the form reads of the salon, as it is when the form opens. */
export interface Salon {
  readonly services: OrderedMap<string, Service>;
  readonly calendarTypes: CalendarTypes;
  readonly calendarIds: readonly string[];
  readonly choosesSubstepsCalendars: boolean;
  /** Absent where services are not paid online. */
  readonly onlinePayment?: OnlinePaymentSettings;
  readonly hasOnlinePaymentModule: boolean;
  readonly takesDeposits: boolean;
  /** Something can be sold online: gift cards, payments or both. */
  readonly sellsOnline: boolean;
}

/** What the parts of the form are given. */
export interface PartProps {
  draft: ServiceDraft;
  change: (changes: Partial<ServiceDraft>) => void;
  salon: Salon;
}

export function salonOf(state: State): Salon {
  const { settings, modules } = currentBusiness(state) ?? {};
  const onlinePayment = settings?.onlinePayment;
  const hasOnlinePaymentModule = Boolean(modules?.onlinePayment);
  return {
    services: businessAllServices(state),
    calendarTypes: businessCalendarTypes(state),
    calendarIds: businessNonDeletedCalendars(state).keySeq().toArray(),
    choosesSubstepsCalendars: Boolean(settings?.chooseSubstepsCalendars),
    onlinePayment,
    hasOnlinePaymentModule,
    takesDeposits: hasOnlinePaymentModule && Boolean(onlinePayment?.prePayment && onlinePayment.isDeposit),
    sellsOnline: Boolean(onlinePayment) && env.display_gift_vouchers === true && hasPOS(state),
  };
}

const NO_SKILLS: Skills = {
  skilledCalendars: [],
  showSkillQuantities: false,
  neededPeopleQuantity: null,
  neededResourcesQuantity: null,
};

const newDraft = (salon: Salon, serviceSetId: string, set: LoadedSet<Service> | undefined): ServiceDraft => ({
  ...NO_SKILLS,
  skilledCalendars: salon.calendarIds,
  name: '',
  shortName: '',
  description: '',
  color: set?.color ?? null,
  duration: null,
  set: serviceSetId,
  price: null,
  minPrice: null,
  maxPrice: null,
  onQuotation: false,
  visibility: 'BOOKABLE',
  giftVoucher: false,
  onlinePayment: set?.onlinePayment === true,
  cancelRate: salon.onlinePayment?.lateCancellationRate ?? null,
  noshowRate: salon.onlinePayment?.noShowRate ?? null,
  depositRate: null,
  steps: null,
  chooseSubstepsCalendars: salon.choosesSubstepsCalendars,
});

const visibilityOf = ({ bookable, webHidden, appHidden }: Service): Visibility => {
  if (bookable) return 'BOOKABLE';
  if (!webHidden) return 'DISPLAYED';
  return appHidden ? 'HIDDEN' : 'WEB_HIDDEN';
};

/** A deposit is stored as two equal rates. */
function depositOf({ takesDeposits, onlinePayment = {} }: Salon, service: Service): number | null {
  if (!takesDeposits) return null;
  const cancelRate = service.cancelRate ?? onlinePayment.lateCancellationRate ?? 0;
  const noshowRate = service.noshowRate ?? onlinePayment.noShowRate ?? 0;
  return Math.max(cancelRate, noshowRate);
}

function storedDraft(salon: Salon, serviceSetId: string, set: LoadedSet<Service> | undefined, service: Service) {
  const steps = stepsOf(service, salon.services);
  const draft: ServiceDraft = {
    ...(steps
      ? NO_SKILLS
      : skillsFromFormula(service.formula, salon.calendarTypes, (id) => salon.calendarIds.includes(id))),
    ...shownPrices(service.prices, steps),
    name: service.name ?? '',
    shortName: service.shortName ?? '',
    description: service.description ?? '',
    color: service.color ?? null,
    duration: service.duration ?? null,
    set: serviceSetId,
    onQuotation: Boolean(service.prices?.onQuotation),
    visibility: visibilityOf(service),
    giftVoucher: Boolean(service.giftVoucher),
    onlinePayment: service.onlinePayment ?? set?.onlinePayment ?? salon.onlinePayment?.onlinePayment ?? false,
    cancelRate: service.cancelRate ?? null,
    noshowRate: service.noshowRate ?? null,
    depositRate: depositOf(salon, service),
    steps,
    chooseSubstepsCalendars: service.chooseSubstepsCalendars ?? salon.choosesSubstepsCalendars,
  };
  return draft;
}

interface Place {
  readonly serviceSetId: string;
  readonly serviceId?: string;
}

export function draftOf(state: State, salon: Salon, { serviceSetId, serviceId }: Place): ServiceDraft {
  const set = getServiceSetSelector()(state, { serviceSetId });
  const service = serviceId && getServiceSelector()(state, { serviceSetId, serviceId });
  return service ? storedDraft(salon, serviceSetId, set, service) : newDraft(salon, serviceSetId, set);
}

/** Only what has a price can be sold online. */
export const canBeSoldOnline = ({ sellsOnline }: Salon, { onQuotation, price, minPrice }: ServiceDraft): boolean =>
  sellsOnline && !onQuotation && Boolean(price || minPrice);

/** The deposit counts only where its field can be seen, or was changed. */
const showsDeposit = (salon: Salon, draft: ServiceDraft, isFull: boolean): boolean =>
  isFull && salon.takesDeposits && draft.onlinePayment && canBeSoldOnline(salon, draft);

const LEAST_DEPOSIT = 25;

export type ServiceError =
  | 'noName'
  | 'missingSet'
  | 'deletedSet'
  | 'missingDuration'
  | 'pricesRangeError'
  | 'depositRateError'
  | 'depositRateTooHigh'
  | 'skillsQuantityError';

const given = (value: number | null): value is number => value !== null && !Number.isNaN(value);

/** The first thing that keeps the service from being saved. */
export function errorOf(salon: Salon, draft: ServiceDraft, isFull: boolean): ServiceError | undefined {
  const { minPrice, maxPrice, steps } = draft;
  if (!draft.name) return 'noName';
  if (!draft.set) return 'missingSet';
  if (!draft.duration) return 'missingDuration';
  if (given(minPrice) && given(maxPrice) && minPrice >= maxPrice) return 'pricesRangeError';
  if (showsDeposit(salon, draft, isFull) && given(draft.depositRate)) {
    if (draft.depositRate < LEAST_DEPOSIT) return 'depositRateError';
    if (draft.depositRate > 100) return 'depositRateTooHigh';
  }
  return !steps && hasSkillQuantityError(salon.calendarTypes, draft) ? 'skillsQuantityError' : undefined;
}

const pricesOf = ({ price, minPrice, maxPrice, onQuotation }: ServiceDraft, stored: Service['prices']) => ({
  ...stored,
  default: price || null,
  min: minPrice || null,
  max: maxPrice || null,
  onQuotation: onQuotation || null,
});

function recordOf(salon: Salon, draft: ServiceDraft, stored: Service | undefined, isFull: boolean): Partial<Service> {
  const { visibility, steps, chooseSubstepsCalendars } = draft;
  const deposit = showsDeposit(salon, draft, isFull) ? draft.depositRate : null;
  return {
    name: draft.name,
    shortName: draft.shortName,
    description: draft.description || null,
    color: draft.color,
    duration: draft.duration || null,
    prices: pricesOf(draft, stored?.prices),
    bookable: visibility === 'BOOKABLE',
    webHidden: visibility === 'WEB_HIDDEN',
    hidden: visibility === 'HIDDEN',
    displayed: visibility === 'DISPLAYED',
    onlinePayment: draft.onlinePayment,
    giftVoucher: draft.giftVoucher,
    cancelRate: deposit || draft.cancelRate || 0,
    noshowRate: deposit || draft.noshowRate || 0,
    ...(steps
      ? {
          sequence: storedSteps(steps, salon.services),
          chooseSubstepsCalendars:
            chooseSubstepsCalendars === salon.choosesSubstepsCalendars ? null : chooseSubstepsCalendars,
        }
      : { formula: formulaOf(salon.calendarTypes, draft) }),
  };
}

export const newService = (salon: Salon, draft: ServiceDraft, isFull: boolean): Partial<Service> =>
  recordOf(salon, draft, undefined, isFull);

const VISIBILITY = ['bookable', 'webHidden', 'hidden', 'displayed'] as const;

interface Edited {
  /** The record and its draft when the form opened. */
  readonly stored: Service;
  readonly initial: ServiceDraft;
  readonly draft: ServiceDraft;
  readonly isFull: boolean;
}

/** What differs from the service as it was when the form opened. */
export function serviceChanges(salon: Salon, { stored, initial, draft, isFull }: Edited): Partial<Service> {
  const { prices, cancelRate = 0, noshowRate = 0 } = stored;
  const was = recordOf(salon, initial, stored, isFull);
  // The form shows one rate of two, and the sum of the steps: what it shows is what is saved.
  const shownOtherwise = {
    ...(initial.steps && {
      prices: { ...prices, default: null, min: null, max: null, onQuotation: null, ...withoutZeros(prices) },
    }),
    ...(showsDeposit(salon, draft, isFull) && { cancelRate, noshowRate }),
  };
  const changes = changedFields({ ...was, ...shownOtherwise }, recordOf(salon, draft, stored, isFull), [VISIBILITY]);
  return 'formula' in changes ? { ...changes, formulaWas: stored.formula ?? null } : changes;
}

const withoutZeros = (prices: Service['prices']) =>
  Object.fromEntries(Object.entries(prices ?? {}).filter(([, value]) => value));
