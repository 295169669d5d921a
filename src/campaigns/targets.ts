/** Whom a campaign is for, as the wizard asks and the server reads it. */

export const GENDERS = ['all', 'female', 'male', 'child'] as const;
export type Gender = (typeof GENDERS)[number];

export const PUNCTUAL_TYPES = [
  'FILTER_BY_ALL',
  'FILTER_BY_CUSTOMERS_ADD_SINCE',
  'FILTER_BY_WITH_ONE_APPOINTMENT',
  'FILTER_BY_WITHOUT_APPOINTMENT_SINCE',
  'FILTER_BY_BEST_CUSTOMERS',
] as const;
export type TargetType = (typeof PUNCTUAL_TYPES)[number];

export const PERIOD_MODES = [
  'USER_FILTERED_SINCE_BEGINNING',
  'USER_FILTERED_BY_PERIOD',
  'USER_FILTERED_SINCE_PERIOD',
] as const;
export type PeriodMode = (typeof PERIOD_MODES)[number];

export const STANDING_RULES = ['birthday', 'not_retake_rdv', 'new_client'] as const;
export type StandingRule = (typeof STANDING_RULES)[number];

export const UNITS = ['months', 'days'] as const;
export type Unit = (typeof UNITS)[number];

/** A number as it stands in its field. */
export type TypedNumber = number | string | null;

export interface TargetPeriod {
  readonly mode: PeriodMode;
  /** Instants in ISO form, such as "2026-03-29T08:00:00.000Z". */
  readonly from: string | null;
  readonly to: string | null;
  readonly sinceNumber: TypedNumber;
  readonly sinceType: Unit;
}

interface EveryTarget {
  readonly gender: Gender;
  readonly type: TargetType;
  readonly period: TargetPeriod;
}

export interface PunctualTargets extends EveryTarget {
  readonly byBest: { readonly minAppointment: TypedNumber };
}

export interface AutomatedTargets extends EveryTarget {
  readonly byBest: {
    readonly minAppointment: TypedNumber;
    readonly sinceNumber: TypedNumber;
    readonly sinceType: Unit;
  };
  readonly campaign: StandingRule;
  readonly sendBefore: { readonly num: TypedNumber; readonly unit: Unit };
}

export type Targets = PunctualTargets | AutomatedTargets;

/** The ids of the services whose appointments count. */
export type ChosenServices = 'all' | readonly string[];

export interface Quote {
  /** Of how many customers the targets consist. */
  readonly hits: number;
  /** Euros for one SMS, without VAT. */
  readonly smsPrice: number;
}

/** The targets as they travel and as they are stored with a campaign. */
export type TargetsRequest = Targets & {
  readonly services: readonly string[] | null;
  readonly quote: Quote | null;
};

interface Offer {
  readonly periods: readonly PeriodMode[];
  readonly showsServices: boolean;
}

const withPeriods = (showsServices: boolean): Offer => ({ periods: PERIOD_MODES, showsServices });

/** What can be chosen beside each type of target. */
export const PUNCTUAL_OFFERS: Readonly<Record<TargetType, Offer>> = {
  FILTER_BY_ALL: { periods: [], showsServices: false },
  FILTER_BY_CUSTOMERS_ADD_SINCE: withPeriods(false),
  FILTER_BY_WITH_ONE_APPOINTMENT: withPeriods(true),
  FILTER_BY_WITHOUT_APPOINTMENT_SINCE: withPeriods(true),
  FILTER_BY_BEST_CUSTOMERS: withPeriods(true),
};

interface AutomatedOffer extends Offer {
  readonly types: readonly TargetType[];
  readonly showsSendingDay: boolean;
}

const afterVisit: AutomatedOffer = {
  periods: ['USER_FILTERED_SINCE_PERIOD'],
  types: [],
  showsServices: true,
  showsSendingDay: false,
};

export const AUTOMATED_OFFERS: Readonly<Record<StandingRule, AutomatedOffer>> = {
  birthday: {
    periods: [],
    types: ['FILTER_BY_ALL', 'FILTER_BY_WITH_ONE_APPOINTMENT'],
    showsServices: false,
    showsSendingDay: true,
  },
  not_retake_rdv: afterVisit,
  new_client: afterVisit,
};

export const isAutomated = (targets: Targets): targets is AutomatedTargets => 'campaign' in targets;

export const offerFor = (targets: Targets): Offer =>
  isAutomated(targets) ? AUTOMATED_OFFERS[targets.campaign] : PUNCTUAL_OFFERS[targets.type];

const periodUntil = (to: string): TargetPeriod => ({
  mode: 'USER_FILTERED_SINCE_BEGINNING',
  from: null,
  to,
  sinceNumber: 1,
  sinceType: 'months',
});

export const initialPunctualTargets = (now: string): PunctualTargets => ({
  gender: 'all',
  type: 'FILTER_BY_ALL',
  byBest: { minAppointment: 100 },
  period: periodUntil(now),
});

/** The way in which a standing rule counts its time. */
export const periodModeOf = (campaign: StandingRule): PeriodMode =>
  campaign === 'birthday' ? 'USER_FILTERED_SINCE_BEGINNING' : 'USER_FILTERED_SINCE_PERIOD';

export const initialAutomatedTargets = (now: string, campaign: StandingRule = 'birthday'): AutomatedTargets => ({
  gender: 'all',
  campaign,
  type: 'FILTER_BY_ALL',
  byBest: { minAppointment: null, sinceNumber: null, sinceType: 'months' },
  period: { ...periodUntil(now), mode: periodModeOf(campaign) },
  sendBefore: { num: 0, unit: 'days' },
});

/** Nothing chosen counts as everything, and so does a choice that nobody sees. */
export const servicesThatCount = (targets: Targets, services: ChosenServices): readonly string[] | null =>
  services === 'all' || services.length === 0 || !offerFor(targets).showsServices ? null : services;

/** A whole number above 0, or nothing when the field holds something else. */
export function countIn(typed: unknown): number | undefined {
  const count = typeof typed === 'string' && typed.trim() !== '' ? Number(typed) : typed;
  return typeof count === 'number' && Number.isInteger(count) && count > 0 && count < 100_000 ? count : undefined;
}

/** Whether the numbers are filled in without which the targets would mean nobody. */
export function hasItsNumbers(targets: Targets): boolean {
  const { period, byBest, type } = targets;
  const { periods } = offerFor(targets);
  const needsDuration = period.mode === 'USER_FILTERED_SINCE_PERIOD' && periods.includes(period.mode);
  if (needsDuration && !countIn(period.sinceNumber)) return false;
  if (!isAutomated(targets)) return type !== 'FILTER_BY_BEST_CUSTOMERS' || countIn(byBest.minAppointment) !== undefined;
  const { num } = targets.sendBefore;
  return targets.campaign !== 'birthday' || Number(num) === 0 || countIn(num) !== undefined;
}
