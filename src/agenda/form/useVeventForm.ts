/*
 * Holds the state of one open visit form and turns its buttons into store actions. Edits go
 * through change into local state; save checks that state, asks which dates of a series are meant,
 * obtains the rights and passes on to send, which creates or updates the visit. Copying, cutting
 * and marking as honored first go through warnBeforeLeave, so unsaved changes are saved or
 * discarded by choice. After a successful write the clipboard is refreshed before the form closes
 * or the next action follows.
 */
import { useRef, useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { askActionAccessCode } from '../../auth/accessCodes/actions';
import type { RestrictedAction } from '../../auth/accessCodes/records';
import { createVevent, deleteVevent, updateVevent, updateVeventHonoredStatus } from '../../calendar/actions';
import type { Absent } from '../../calendar/agreement';
import { dayOf } from '../../calendar/floatingTime';
import { VisitIsGone } from '../../calendar/gone';
import {
  type FormRule,
  type NamedVisit,
  RRULE_UPDATE_INSTANCE,
  RRULE_UPDATE_KEEP_INSTANCE,
  type RruleUpdateType,
  type VeventCreation,
} from '../../calendar/requests';
import { wayToSettle } from '../../calendar/wayToSettle';
import { businessAllServices } from '../../catalogue/services/state';
import { businessCalendarTypes } from '../../core/business/calendars';
import { hasPOS } from '../../core/business/countryGates';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { AgendaItem } from '../../core/modalScreens';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import {
  birthdayIsMandatoryByAdmin,
  businessIsBirthdayMandatory,
  businessMoreClientInfo,
} from '../../customers/fieldSettings';
import { isAtTill } from '../../pos/sale/selectors';
import { hasUnsavedChanges, neededRights } from './changes';
import { type CheckContext, type FormError, firstError, stillFails } from './checks';
import { copyToClipboard, cutToClipboard, getClipboard, pasteFromClipboard, sharesSteps } from './clipboard';
import { requestOfForm, type VeventFormState } from './formState';
import { pasteVisit, receiptOfVisit, storedSteps } from './openVisit';
import { seriesQuestion } from './seriesQuestion';

const checkContext = (state: State): Pick<CheckContext, 'asksMore' | 'needsBirthday'> => ({
  asksMore: businessMoreClientInfo(state),
  needsBirthday: businessIsBirthdayMandatory(state) || birthdayIsMandatoryByAdmin(state),
});

/** What a save leads to, in place of closing the form. */
type Leading = Pick<VeventCreation, 'navToPayment' | 'navToReceipt'>;

interface Saving {
  /**
   * Which dates of a series are meant. Missing means not yet asked, and save then puts the
   * question.
   */
  readonly type?: RruleUpdateType;
  readonly leading?: Leading;
  /** Called once everything was written, with the visit as it is now; without it the form closes. */
  readonly onSaved?: (visit: NamedVisit) => void;
}

interface Opened {
  readonly item: AgendaItem;
  readonly initial: VeventFormState;
  readonly dismiss: () => void;
}

/** The state of an open form, and everything that can be done with its visit. */
export function useVeventForm({ item, initial, dismiss }: Opened) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  // React takes the initial value at the first render only; a later change of that prop does not
  // reset what was typed.
  const [held, setForm] = useState(initial);
  const isPaid = useSelector((state: State) => Boolean(receiptOfVisit(state, item)));
  // Another tablet may cash the visit while the form is open.
  const form = isPaid && !held.isFrozen ? { ...held, isFrozen: true } : held;
  const hasRegister = useSelector(hasPOS);
  const { isPrePayment, chargeId } = form.carried;
  // Whose card has paid stays the customer: without a register, only that card can be refunded.
  const canEditCustomer = !form.isFrozen && (hasRegister || !isPrePayment || !chargeId);
  // The request as it would have been on opening, kept unchanged. Unsaved changes and needed
  // rights are measured against it, and it goes along with an update.
  const [loaded] = useState(() => requestOfForm(initial));
  const [shownError, setShownError] = useState<FormError | null>(null);
  const [isBusy, setIsBusy] = useState(false);
  // The state isBusy changes only with the next render; this ref stops a second press that comes
  // before it.
  const isSending = useRef(false);
  const granted = useRef(new Set<RestrictedAction>());
  const context: CheckContext = {
    ...checkContext(store.getState()),
    isOccurrence: Boolean(item.occurence),
    booked: initial.steps,
    services: useSelector(businessAllServices),
    calendarTypes: useSelector(businessCalendarTypes),
  };
  const { id: veventId, sequence = [], occurence } = item;
  // Edits are functions of the former state, so several in a row build on each other instead of
  // overwriting.
  const change = (edit: (former: VeventFormState) => VeventFormState) => setForm(edit);

  /** A right that a code has given holds until the form closes. */
  const isAllowed = async (action: RestrictedAction): Promise<boolean> => {
    if (granted.current.has(action)) return true;
    // Turns the callback of the code prompt into a promise; save, remove and cut wait here until
    // it is answered.
    const answer = await new Promise<boolean>((callBackAfter) =>
      dispatch(askActionAccessCode({ action, callBackAfter })),
    );
    if (answer) granted.current.add(action);
    return answer;
  };

  const setIsSending = (isNow: boolean) => {
    isSending.current = isNow;
    setIsBusy(isNow);
  };

  // The visit as it stood before any save, passed on when nothing was written or when the write
  // names no other.
  const opened: NamedVisit = { sequence, isRecurring: Boolean(occurence), ...(occurence && { occurence }) };
  // The steps are read from the store at this moment, so after a save the clipboard gets those
  // that were written.
  const hold = (visit: NamedVisit, take: typeof copyToClipboard) =>
    dispatch(take({ ...visit, steps: storedSteps(store.getState(), visit) }));
  /** What was copied or cut is pasted as it is by then. */
  const followInClipboard = (written: NamedVisit) => {
    const held = getClipboard(store.getState());
    const isHeld =
      held && sharesSteps(held.sequence, sequence) && dayOf(held.occurence ?? '') === dayOf(occurence ?? '');
    // Whether it was cut or copied is kept, because a cut visit still has to move when it is
    // pasted.
    if (isHeld) hold(written, held.isCut ? cutToClipboard : copyToClipboard);
  };

  /** One request at a time: a second press does nothing. */
  const send = ({ type, leading, onSaved = dismiss }: Saving) => {
    if (isSending.current) return;
    setIsSending(true);
    const request = {
      vevent: requestOfForm(form),
      ...(leading && { ...leading, userSteps: form.steps }),
      isAtTill: isAtTill(store.getState(), form.pastedFrom?.sequence ?? sequence),
      // The flag is freed and the clipboard updated before onSaved, which may itself fill the
      // clipboard or close the form.
      onSucceed: (written = opened) => {
        setIsSending(false);
        followInClipboard(written);
        onSaved(written);
      },
      onFailed: (error: unknown) => {
        // The form stays open with its input for another try, unless the visit no longer exists.
        setIsSending(false);
        if (error instanceof VisitIsGone) dismiss();
      },
    };
    if (!veventId) {
      dispatch(createVevent({ ...request, pastedFrom: form.pastedFrom }));
      return;
    }
    // Without a rule there is no series left to ask about, so the opened date is kept as a single
    // visit whatever type was given.
    const rruleUpdateType = form.rrule ? type : RRULE_UPDATE_KEEP_INSTANCE;
    const series = occurence && { initialOccurence: occurence, rruleUpdateType };
    dispatch(updateVevent({ ...request, ...series, loaded, veventId, initialSequence: sequence }));
  };

  const save = async ({ type, leading, onSaved = dismiss }: Saving = {}): Promise<void> => {
    if (isSending.current) return;
    // What the customer of a paid visit lacks can't be filled in here.
    const error = firstError(canEditCustomer ? form : { ...form, customer: null }, context);
    setShownError(error);
    if (error) return;
    // Asked only after the checks pass. The answer calls save again with a type, so the checks run
    // once more on the form as held when the question was put.
    if (occurence && !type && form.rrule) {
      const ask = seriesQuestion('vevent/rruleUpdatePrompt', (chosen) => void save({ type: chosen, leading, onSaved }));
      dispatch(ask);
      return;
    }
    // Rights are asked one at a time, and the first refusal ends the save with nothing sent. A new
    // visit has no former state to compare with, hence null.
    for (const right of neededRights(veventId ? loaded : null, requestOfForm(form))) {
      if (!(await isAllowed(right))) return;
    }
    send({ type, leading, onSaved });
  };

  /** A visit that was booked with a card has its money settled first. Answers whether this one has. */
  const settles = (why: Absent, { sequence, isRecurring }: NamedVisit): boolean => {
    // A date of a series is never settled this way; the caller goes on as usual when the answer is
    // false.
    const way = isRecurring ? undefined : wayToSettle(store.getState(), why, sequence);
    if (!way) return false;
    dismiss();
    dispatch(way);
    return true;
  };

  const remove = async (type?: RruleUpdateType): Promise<void> => {
    // A visit that was not created yet has nothing to delete. Absences and visits need different
    // rights.
    if (!veventId || !(await isAllowed(loaded.abs ? 'canDeleteAbsence' : 'canDeleteVevent'))) return;
    if (occurence && !type) {
      dispatch(seriesQuestion('vevent/rruleDeletePrompt', (chosen) => void remove(chosen)));
      return;
    }
    // Comes after right and scope are clear, since it closes the form and hands over to the
    // settling action in place of the deletion.
    if (settles('cancel', opened)) return;
    const whole = { veventId, initialSequence: sequence, initialOccurence: occurence, rruleUpdateType: type };
    // Unlike a save, this closes the form without waiting for the outcome.
    dispatch(deleteVevent(whole));
    dismiss();
  };

  const setHonored = (honored: boolean) =>
    warnBeforeLeave((visit) => {
      const [id] = visit.sequence;
      // Only taking "honored" away can lead to a settlement; if one starts, the status is not
      // written here.
      if (!id || (!honored && settles('noshow', visit))) return;
      dispatch(updateVeventHonoredStatus({ veventId: id, initialSequence: visit.sequence, honored, dismiss }));
    });

  const copy = () =>
    warnBeforeLeave((visit) => {
      hold(visit, copyToClipboard);
      dismiss();
    });
  const cut = async () => {
    // The right is asked before the warning about changes, so a refusal leaves form and clipboard
    // as they were.
    if (!(await isAllowed('canUpdateVevent'))) return;
    warnBeforeLeave((visit) => {
      hold(visit, cutToClipboard);
      dismiss();
    });
  };
  const paste = () => {
    const clipboard = getClipboard(store.getState());
    // Built from the store as it is now, for the opened cell and start. Nothing comes back when
    // the visit is gone, and the form is then left alone.
    const pasted = clipboard && pasteVisit(store.getState(), clipboard, item, form.start);
    if (!pasted) {
      dispatch(
        currentPromptHasChanged({ localizedText: 'calendar/visitIsGone', actions: [{ localizedText: 'actions/ok' }] }),
      );
      return;
    }
    // Replaces the whole form, including what was typed before.
    setForm(pasted);
    dispatch(pasteFromClipboard(clipboard));
  };

  /** Runs at once when nothing would be lost. */
  const warnBeforeLeave = (leave: (visit: NamedVisit) => void) => {
    // With changes, leave runs only after discarding or after a successful save, which hands it
    // the visit as written rather than as opened.
    if (!hasUnsavedChanges(loaded, requestOfForm(form))) return leave(opened);
    dispatch(
      currentPromptHasChanged({
        localizedText: 'ui/unsavedChanges/prompt',
        actions: [
          { localizedText: 'ui/unsavedChanges/discard', onPress: () => leave(opened) },
          { localizedText: 'ui/unsavedChanges/save', onPress: () => void save({ onSaved: leave }) },
        ],
      }),
    );
  };

  // Passing the type up front skips the question about the series: a payment or receipt concerns
  // the opened date alone. onSaved is empty so that the form isn't dismissed from here.
  const lead = (leading: Leading) =>
    void save({ leading, type: form.rrule ? RRULE_UPDATE_INSTANCE : undefined, onSaved: () => undefined });

  return {
    form,
    canEditCustomer,
    change,
    error: shownError && stillFails(shownError, form, context) ? shownError : null,
    isBusy,
    // The wrapper drops its arguments, so a press event can't be taken for the options of save.
    save: () => void save(),
    remove: () => void remove(),
    setHonored,
    setRrule: (rrule: FormRule | null) => change((former) => ({ ...former, rrule })),
    copy,
    cut: () => void cut(),
    paste,
    warnBeforeLeave,
    goToReceipt: () => lead({ navToReceipt: {} }),
    // A code without an intentId only raises an alert, and nothing is saved.
    goToReceiptWithProduct: (_code: string, intentId?: string) => {
      if (intentId) lead({ navToReceipt: { intent: 'product', intentId } });
      else dispatch(currentPromptHasChanged({ localizedText: 'pos/eanCode/unknownAlert' }));
    },
    goToPayment: () => lead({ navToPayment: true }),
    // The refund opens once the save has succeeded, with the ids of the visit as written.
    goToRefund: () =>
      void save({ onSaved: (visit) => dispatch(openModal('RefundWithoutPOS', { ids: visit.sequence })) }),
  };
}

export type VeventFormControls = ReturnType<typeof useVeventForm>;
