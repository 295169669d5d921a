import type { Customer } from '../customers/records';
import type { Absence } from './records';
import { type Frequency, type StoredRule, valuesOf } from './recurrence';

/** In these records forms ask for changes of the calendar, and the tasks carry them out. */

/** To what a change of a series applies. */
export const RRULE_UPDATE_ALL = 'RRULE_UPDATE_ALL' as const;
/** To an occurrence and all later ones: the series ends before it. */
export const RRULE_UPDATE_FUTURE = 'RRULE_UPDATE_FUTURE' as const;
/** To an occurrence only, which becomes a single item. */
export const RRULE_UPDATE_INSTANCE = 'RRULE_UPDATE_INSTANCE' as const;
/** The repetition was taken off: the series ends before the occurrence, which becomes a single item. */
export const RRULE_UPDATE_KEEP_INSTANCE = 'RRULE_UPDATE_KEEP_INSTANCE' as const;

export type RruleUpdateType =
  | typeof RRULE_UPDATE_ALL
  | typeof RRULE_UPDATE_FUTURE
  | typeof RRULE_UPDATE_INSTANCE
  | typeof RRULE_UPDATE_KEEP_INSTANCE;

/** A rule as the forms send it. */
export interface FormRule {
  readonly freq: Frequency;
  readonly interval?: number | string | null;
  readonly count?: number | string | null;
  /** The last day of the repetition, "2026-05-10". */
  readonly until?: string | null;
  /** A list for weekly rules, else a text such as "MO,TU". */
  readonly byDay?: readonly string[] | string | null;
  readonly byMonthDay?: readonly (string | number)[] | null;
  readonly byMonth?: readonly (string | number)[] | null;
  readonly bySetPos?: string | number | null;
}

/** One step of a visit to be saved. It becomes one record on each of its calendars. */
export interface SavedStep {
  /** Absent of a new step. */
  readonly id?: string;
  readonly service?: string;
  readonly duration: number;
  readonly userDuration?: number | null;
  /** Minutes of pause before the step. */
  readonly offset?: number;
  readonly calendars: readonly string[];
  /** Cents. */
  readonly price?: number;
  readonly serviceOrigin?: string;
  readonly serviceOriginIndex?: number;
  readonly serviceOriginPrice?: number;
}

/** A visit, an absence or an attendance as the form wants it. */
export interface VeventRequest {
  /** Local start of the first step; midnight when it takes all day. Of an occurrence: where it stands now. */
  readonly start: string;
  readonly steps: readonly SavedStep[];
  readonly rrule?: FormRule | null;
  readonly customer?: Customer | null;
  /** The customer's record as it was picked: only what differs from it is written. */
  readonly customerWas?: Customer | null;
  readonly title?: string | null;
  readonly comment?: string | null;
  readonly allDay?: boolean;
  readonly honored?: boolean | null;
  readonly selectedCalendars?: string | null;
  readonly fromOrigin?: string | null;
  readonly newCustomer?: boolean;
  readonly paymentMethod?: string | null;
  readonly chargeId?: string | null;
  readonly userPaysFees?: unknown;
  readonly isPrePayment?: boolean | null;
  readonly isDeposit?: boolean | null;
  readonly abs?: Absence | null;
  readonly attendanceIsDayOff?: boolean | null;
}

/** A part of a composite service in the form. */
export interface FormSubStep {
  readonly id?: string;
  /** "PAUSE" of a pause. */
  readonly service?: string;
  readonly duration: number;
  readonly calendars: readonly string[];
  /** The calendars that the composite service binds to this pause; null of a free one. */
  readonly pauseCalendars?: readonly string[] | null;
  /** As typed. */
  readonly price?: string | null;
}

/** A step in the form; the register takes it over from there. */
export interface FormStep extends Omit<FormSubStep, 'pauseCalendars'> {
  readonly steps?: readonly FormSubStep[] | null;
}

/** A visit by its steps. With `occurence`, one date of a series. */
export interface NamedVisit {
  readonly sequence: readonly string[];
  readonly isRecurring: boolean;
  readonly occurence?: string | null;
}

/** What the register is to open after saving. */
export type ReceiptIntent = { readonly intent?: 'product'; readonly intentId?: string };

export interface Answered {
  /** Called when everything was written, with the visit as it is named from then on. */
  readonly onSucceed?: (written?: NamedVisit) => void;
  /** Called when the request ended early, with the reason. The form stays open then. */
  readonly onFailed?: (error: unknown) => void;
  /** How often the same request was refused, since others had changed the visit before it arrived. */
  readonly timesOvertaken?: number;
}

export interface VeventCreation extends Answered {
  readonly vevent: VeventRequest;
  /** What was cut, and goes when this is written. */
  readonly pastedFrom?: NamedVisit | null;
  readonly userSteps?: readonly FormStep[];
  readonly navToPayment?: boolean;
  readonly navToReceipt?: ReceiptIntent;
  /** A sale that waits is to pay the visit: made a series, its date stays a visit of its own. */
  readonly isAtTill?: boolean;
  readonly isAttendance?: boolean;
  readonly isUsingOpeningHours?: boolean;
}

/** Calendars by the id of each step. */
export type Appointment = Readonly<Record<string, string | readonly string[]>>;

export interface VeventUpdate extends VeventCreation {
  readonly veventId: string;
  /** The request that the form would have sent right after loading: what equals it, the user did not touch. */
  readonly loaded?: VeventRequest;
  /** The ids of the steps as loaded. */
  readonly initialSequence: readonly string[];
  readonly rruleUpdateType?: RruleUpdateType;
  /** Start of the occurrence that was opened, "2026-05-10 09:30"; absent of a single item. */
  readonly initialOccurence?: string | null;
}

/** What has taken the place of a visit: the one that was pasted, or the series that was made of it. */
export interface Successor {
  readonly ids: readonly string[];
  /** The date of the series that stands for the visit. */
  readonly occurence?: string | null;
  /** The time that the deletion bears, however often it is tried. */
  readonly at: number;
  /** As they were when they were taken over. */
  readonly texts?: Pick<VeventRequest, 'title' | 'comment'>;
}

export interface VeventDeletion extends Answered {
  readonly veventId: string;
  readonly initialSequence?: readonly string[];
  readonly rruleUpdateType?: RruleUpdateType;
  readonly initialOccurence?: string | null;
  readonly isAttendance?: boolean;
  readonly isUsingOpeningHours?: boolean;
  /** The charge of a fee: it is noted in the same write. */
  readonly chargeId?: string | null;
  /** The visit was cut, or became a series. */
  readonly successor?: Successor;
  /** It wasn't paid when it was deleted: should somebody cash it before that arrives, it stays. */
  readonly unlessPaid?: boolean;
  /** Others were faster with the visit whose place it took: nobody writes to the customer, and the card stays with that one. */
  readonly isTakenBack?: boolean;
}

export interface HonoredStatus extends Answered {
  readonly veventId: string;
  readonly isRecurring?: boolean;
  readonly honored: boolean;
  readonly dismiss?: () => void;
  readonly initialSequence?: readonly string[];
  /** As of a deletion. The customer's copy also says which fee he bore. */
  readonly chargeId?: string | null;
  readonly fee?: number | null;
}

export interface BindingRequest {
  readonly services: readonly string[];
  readonly peopleCalendars: readonly string[];
  readonly resourcesCalendars: readonly string[];
  /** Midnight of a binding that takes all day; its duration is 1440 then. */
  readonly start: string;
  readonly duration: number;
  readonly allDay?: boolean;
  readonly rrule?: FormRule | null;
}

export interface BindingCreation extends Answered {
  readonly binding: BindingRequest;
  readonly pastedFrom?: {
    readonly bindingId: string;
    readonly isRecurring: boolean;
    readonly occurence?: string;
  } | null;
}

export interface BindingUpdate extends Answered {
  readonly binding: BindingRequest;
  /** The request that the form would have sent right after loading. */
  readonly loaded?: BindingRequest;
  readonly bindingId: string;
  readonly rruleUpdateType?: RruleUpdateType;
  readonly initialOccurence?: string | null;
}

export interface BindingDeletion extends Answered {
  readonly bindingId: string;
  readonly rruleUpdateType?: RruleUpdateType;
  readonly initialOccurence?: string | null;
}

const EVERY_DAY = 'MO,TU,WE,TH,FR,SA,SU';

const joined = (listed: FormRule['byDay'] | FormRule['byMonth']): string => valuesOf(listed).join(',');

/** The rule of a form as it is stored, without its start. The last day counts whole. */
export function storedRruleFromForm(form: FormRule): StoredRule {
  const { freq, interval, count, until, bySetPos } = form;
  const [byDay, byMonthDay, byMonth] = [joined(form.byDay), joined(form.byMonthDay), joined(form.byMonth)];
  const hasPosition = bySetPos !== undefined && bySetPos !== null && bySetPos !== '';
  const position = hasPosition && { bySetPos, byDay: byDay || EVERY_DAY };
  return {
    freq,
    ...(Number(interval || 1) !== 1 && { interval: Number(interval) }),
    ...(count && { count: Number(count) }),
    ...(until && { until: until.length > 10 ? until : `${until} 23:59` }),
    ...(freq === 'WEEKLY' && byDay && { byDay }),
    ...(freq === 'MONTHLY' && (byMonthDay ? { byMonthDay } : position)),
    ...(freq === 'YEARLY' && { ...(byMonth && { byMonth }), ...position }),
  };
}
