import { useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { createBinding, deleteBinding, updateBinding } from '../../calendar/actions';
import { VisitIsGone } from '../../calendar/gone';
import { type FormRule, RRULE_UPDATE_KEEP_INSTANCE, type RruleUpdateType } from '../../calendar/requests';
import type { AgendaItem } from '../../core/modalScreens';
import { endsBeforeStart } from '../date/ruleEdits';
import { seriesQuestion } from '../form/seriesQuestion';
import { type BindingFormState, requestOfForm } from './bindingForm';

interface Opened {
  readonly item: AgendaItem;
  readonly initial: BindingFormState;
  readonly dismiss: () => void;
}

function errorOf({ start, duration, allDay, rrule, ...calendars }: BindingFormState, isOccurrence: boolean) {
  if (duration <= 0 && !allDay) return 'vevent/error/negativeDuration';
  // One date of a series may be moved behind the last one.
  if (rrule && !isOccurrence && endsBeforeStart(rrule, start)) return 'vevent/error/rrule/endsBeforeStart';
  const { peopleCalendars, resourcesCalendars } = calendars;
  return peopleCalendars.length + resourcesCalendars.length === 0 ? 'vevent/error/noCalendar' : null;
}

/** The state of an open form, and everything that can be done with its binding. */
export function useBindingForm({ item, initial, dismiss }: Opened) {
  const dispatch = useDispatch();
  const [form, setForm] = useState(initial);
  const [error, setError] = useState<string | null>(null);
  const isSending = useRef(false);
  const { id: bindingId, occurence: initialOccurence } = item;

  const change = (edit: (former: BindingFormState) => BindingFormState) => {
    setForm(edit);
    setError(null);
  };

  const setRrule = (rrule: FormRule | null) => change((former) => ({ ...former, rrule }));

  const send = (rruleUpdateType?: RruleUpdateType) => {
    if (isSending.current) return;
    isSending.current = true;
    const request = {
      binding: requestOfForm(form),
      onSucceed: dismiss,
      onFailed: (reason: unknown) => {
        isSending.current = false;
        if (reason instanceof VisitIsGone) dismiss();
      },
    };
    const loaded = requestOfForm(initial);
    dispatch(
      bindingId
        ? updateBinding({ ...request, loaded, bindingId, rruleUpdateType, initialOccurence })
        : createBinding(request),
    );
  };

  const save = () => {
    const found = errorOf(form, Boolean(initialOccurence));
    setError(found);
    if (found) return;
    if (!initialOccurence) return send();
    if (!form.rrule) return send(RRULE_UPDATE_KEEP_INSTANCE);
    dispatch(seriesQuestion('binding/rruleUpdatePrompt', send));
  };

  const remove = () => {
    if (!bindingId) return;
    const removeDates = (rruleUpdateType?: RruleUpdateType) => {
      dispatch(deleteBinding({ bindingId, rruleUpdateType, initialOccurence }));
      dismiss();
    };
    if (initialOccurence) dispatch(seriesQuestion('binding/rruleDeletePrompt', removeDates));
    else removeDates();
  };

  return { form, change, setRrule, error, save, remove };
}

export type BindingFormControls = ReturnType<typeof useBindingForm>;
