import { action } from '../core/store/action';
import type { Charge } from '../data/paymentPlatform';
import type { CurrentReceiptLine, ReceiptAppointment, ReceiptCustomer } from '../pos/sale/records';
import type { Absent } from './agreement';
import type { Contents } from './contents';
import type { Binding, RecurringBinding, RecurringVevent, Vevent } from './records';
import type {
  BindingCreation,
  BindingDeletion,
  BindingUpdate,
  HonoredStatus,
  VeventCreation,
  VeventDeletion,
  VeventUpdate,
} from './requests';

/** A record as the database delivers it: any field may be missing. */
type Delivered<Stored> = Partial<Stored> | null;

// What the database tells: the first contents of calendars together, later changes one by one

/** Visits, bindings and attendances of some calendars, each from a day on. */
export const calendarsHaveLoaded = action<{ calendarIds: readonly string[]; from: string; contents: Contents }>(
  'CALENDARS_HAVE_LOADED',
);
/** Days before those that are followed, as they stood when somebody wanted to see them. */
export const passedDaysHaveLoaded = action<{
  calendarIds: readonly string[];
  /** Days, "2026-05-10". */
  period: readonly string[];
  contents: Contents;
}>('PASSED_DAYS_HAVE_LOADED');

interface VeventEvent {
  readonly calendarId: string;
  readonly veventId: string;
}
interface BindingEvent {
  readonly calendarId: string;
  readonly bindingId: string;
}
interface AttendanceEvent {
  readonly calendarId: string;
  readonly attendanceId: string;
}

export const veventAddedOrUpdated = action<VeventEvent & { vevent: Delivered<Vevent> }>('VEVENT_ADDED_OR_UPDATED');
export const veventRemoved = action<VeventEvent>('VEVENT_REMOVED');
export const recurringVeventAddedOrUpdated = action<VeventEvent & { vevent: Delivered<RecurringVevent> }>(
  'RECURRING_VEVENT_ADDED_OR_UPDATED',
);
export const recurringVeventRemoved = action<VeventEvent>('RECURRING_VEVENT_REMOVED');

export const bindingAddedOrUpdated = action<BindingEvent & { binding: Delivered<Binding> }>('BINDING_ADDED_OR_UPDATED');
export const bindingRemoved = action<BindingEvent>('BINDING_REMOVED');
export const recurringBindingAddedOrUpdated = action<BindingEvent & { binding: Delivered<RecurringBinding> }>(
  'RECURRING_BINDING_ADDED_OR_UPDATED',
);
export const recurringBindingRemoved = action<BindingEvent>('RECURRING_BINDING_REMOVED');

export const attendanceAddedOrUpdated = action<AttendanceEvent & { attendance: Delivered<Vevent> }>(
  'ATTENDANCE_ADDED_OR_UPDATED',
);
export const attendanceRemoved = action<AttendanceEvent>('ATTENDANCE_REMOVED');
export const recurringAttendanceAddedOrUpdated = action<AttendanceEvent & { attendance: Delivered<RecurringVevent> }>(
  'RECURRING_ATTENDANCE_ADDED_OR_UPDATED',
);
export const recurringAttendanceRemoved = action<AttendanceEvent>('RECURRING_ATTENDANCE_REMOVED');

// What forms and other domains ask for

export const createVevent = action<VeventCreation>('VEVENT_CREATION_REQUESTED');
export const updateVevent = action<VeventUpdate>('VEVENT_UPDATE_REQUESTED');
export const deleteVevent = action<VeventDeletion>('VEVENT_DELETE_REQUESTED');
export const updateVeventHonoredStatus = action<HonoredStatus>('VEVENT_HONORED_STATUS_UPDATE_REQUESTED');
export const createBinding = action<BindingCreation>('BINDING_CREATION_REQUESTED');
export const updateBinding = action<BindingUpdate>('BINDING_UPDATE_REQUESTED');
export const deleteBinding = action<BindingDeletion>('BINDING_DELETE_REQUESTED');

/** Visits that are to be fetched by their ids: the calendars of each, joined with commas. */
export const requestVevents = action<{ veventIds: Readonly<Record<string, string>> }>('VEVENTS_REQUESTED');
export const veventTimeout = action<{ veventId: string }>('VEVENT_TIMEOUT');
export const cleanVevenState = action('CLEAN_VEVENTS_STATE');
/** A receipt is to be cancelled whose visits are not held. */
export const veventsAreMissing = action<{
  veventsEntries: readonly Readonly<Record<string, string>>[];
  customerId?: string | null;
  /** Called when all have been read, also where some are gone. */
  whenRead?: () => void;
}>('VEVENTS_ARE_MISSING');
export const veventsFetched = action<{ vevents: readonly Readonly<Record<string, Partial<Vevent>>>[] }>(
  'VEVENTS_FETCHED',
);

// What the tasks tell

/** A visit was written anew on this tablet, as when it is moved by the clipboard: the new id of each former step. */
export const veventsWereReplaced = action<{ ids: Readonly<Record<string, string>> }>('VEVENTS_WERE_REPLACED');
export const veventsWereCreated = action<{ ids: readonly string[] }>('VEVENTS_WERE_CREATED');
export const createdVeventsWereHighlighted = action<{ ids: readonly string[] }>('CREATED_VEVENTS_WERE_HIGHLIGHTED');
export const bindingsWereCreated = action<{ id: string }>('BINDINGS_WERE_CREATED');
export const createdBindingsWereHighlighted = action<{ id: string }>('CREATED_BINDINGS_WERE_HIGHLIGHTED');

// Online payment answers

export interface VisitSettlement {
  readonly why: Absent;
  /** The steps of the visit. */
  readonly ids: readonly string[];
  /** The charge that was known when somebody decided. */
  readonly chargeId: string | null;
  /** As they were when somebody decided: the charge, and the steps whose fee was shown. */
  readonly charge?: Charge;
  readonly steps?: readonly Vevent[];
  /** Whether the salon keeps its fee; nobody is asked when there is none. */
  readonly keepsFee?: boolean;
  readonly onSucceed?: () => void;
  /** With the end of a key of `pos/paymentForm/error`: then the visit stays as it was. */
  readonly onFailed?: (reason: string) => void;
}
/** A visit that was booked with a card doesn't take place: first its money moves, then it is deleted or marked. */
export const settleVisit = action<VisitSettlement>('VISIT_SETTLEMENT_REQUESTED');
export const deleteFreePrePayedVevent = action('PREPAYED_VEVENT_FREE_DELETED');
export const nullCancelRateVeventRefunded = action<{ type: 'cancel' }>('NULL_CANCEL_RATE_VEVENT_REFUNDED');
export const nullNoShowRateVeventRefunded = action<{ type: 'noShow' }>('NULL_NO_SHOW_RATE_VEVENT_REFUNDED');

// The register answers

export interface CashedAppointment {
  readonly customer?: ReceiptCustomer | null;
  /** Its services, as lines that have no title yet. */
  readonly steps: readonly CurrentReceiptLine[];
  readonly appointment: ReceiptAppointment;
}
/** An appointment is cashed: on the way to the payment, or to the sale. */
export const userRequestedVeventPayment = action<CashedAppointment>('USER_REQUESTED_VEVENT_PAYMENT');
export const userRequestedVeventReceipt = action<
  CashedAppointment & {
    intent?: 'product' | 'reward';
    intentId?: string;
  }
>('USER_REQUESTED_VEVENT_RECEIPT');
