import { useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { createBinding, deleteBinding, updateBinding } from '../../calendar/actions';
import { VisitIsGone } from '../../calendar/gone';
import { type FormRule, RRULE_UPDATE_KEEP_INSTANCE, type RruleUpdateType } from '../../calendar/requests';
import type { AgendaItem } from '../../core/modalScreens';
import { formatDate, parseDate } from '../../helpers/dates';
import { seriesQuestion } from '../form/seriesQuestion';
import { type BindingFormState, requestOfForm } from './bindingForm';

interface Opened {
  readonly item: AgendaItem;
  readonly initial: BindingFormState;
  readonly dismiss: () => void;
}

interface RruleError {
  readonly path: string;
  readonly args: Record<string, unknown>;
}

const errorOf = ({ duration, allDay, peopleCalendars, resourcesCalendars }: BindingFormState): string | null => {
  if (duration <= 0 && !allDay) return 'vevent/error/negativeDuration';
  return peopleCalendars.length + resourcesCalendars.length === 0 ? 'vevent/error/noCalendar' : null;
};

/** The state of an open form, and everything that can be done with its binding. */
export function useBindingForm({ item, initial, dismiss }: Opened) {
  const dispatch = useDispatch();
  const [form, setForm] = useState(initial);
  const [error, setError] = useState<string | null>(null);
  const [rruleError, setRruleError] = useState<RruleError | null>(null);
  const isSending = useRef(false);
  const { id: bindingId, occurence: initialOccurence } = item;

  const change = (edit: (former: BindingFormState) => BindingFormState) => {
    setForm(edit);
    setError(null);
  };

  const setRrule = (edited: Partial<FormRule> | null) => {
    setRruleError(null);
    if (!edited) return change((former) => ({ ...former, rrule: null }));
    const { until, ...others } = edited;
    const endsTooEarly = until && until.slice(0, 10) < formatDate(form.start, 'isoDay');
    if (endsTooEarly) {
      const last = formatDate(parseDate(until.slice(0, 10), 'isoDay'), 'weekdayLongMonth');
      setRruleError({ path: 'vevent/error/rrule/endsBeforeStart', args: { until: last } });
    }
    change((former) => ({
      ...former,
      rrule: { freq: 'WEEKLY', ...former.rrule, ...(endsTooEarly ? others : edited) },
    }));
  };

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
    const found = errorOf(form);
    setError(found);
    if (found || rruleError) return;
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

  return { form, change, setRrule, error, rruleError, save, remove };
}

export type BindingFormControls = ReturnType<typeof useBindingForm>;
