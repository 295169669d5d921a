import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { requestVevents } from '../../calendar/actions';
import type { Appointment } from '../../calendar/requests';
import { Button } from '../../components/buttons/Button';
import { Form } from '../../components/forms/Form';
import { Message } from '../../components/messages/Message';
import type { AgendaItem } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { selectCustomerToEdit } from '../../customers/state';
import type { VeventFormState } from './formState';
import { openVisit, storedSteps } from './openVisit';
import { VeventEditor } from './VeventEditor';

interface VeventFormProps {
  initialVevent: AgendaItem & { readonly appointment?: Appointment };
  readOnly?: boolean;
  dismiss: () => void;
}

/** A visit or an absence: a new one, one that exists, or one date of a series. */
export function VeventForm({ initialVevent, readOnly = false, dismiss }: VeventFormProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  // What arrives while the form is open does not change what it began with.
  const [item] = useState(initialVevent);
  const [initial, setInitial] = useState<VeventFormState | null>(() => openVisit(store.getState(), item));
  const { appointment } = item;
  const isThere = useSelector((state: State) => storedSteps(state, item).length === item.sequence?.length);
  const isAwaited = useSelector(({ loadingVevents }: State) =>
    Object.keys(appointment ?? {}).some((id) => loadingVevents.get(id) === 'loading'),
  );
  const [wasRequested, setWasRequested] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever something has come, or will not come any more
  useEffect(() => {
    if (initial) return;
    const opened = openVisit(store.getState(), item);
    if (opened) return setInitial(opened);
    if (appointment && !wasRequested) {
      setWasRequested(true);
      const joined = Object.entries(appointment).map(([id, calendars]) => [id, [calendars].flat().join()]);
      dispatch(requestVevents({ veventIds: Object.fromEntries(joined) }));
      return;
    }
    if (isAwaited) return;
    dispatch(PushToastAction({ type: 'error', title: 'calendar/visitIsGone' }));
    dismiss();
  }, [isThere, isAwaited, wasRequested]);

  const customerId = initial?.customer?.id;
  useEffect(() => {
    if (customerId) dispatch(selectCustomerToEdit({ customerId }));
  }, [dispatch, customerId]);

  if (!initial) return null;
  const isDeleted = storedSteps(store.getState(), item).some(({ deletedAt }) => deletedAt);
  if (readOnly && isDeleted) {
    return (
      <Form headerActions={[{ icon: 'md-arrow-back', onPress: dismiss }]}>
        <View style={styles.notice}>
          <Message type="info" localizedText="reviews/deletedVevent" />
          <Button text="actions/ok" onPress={dismiss} />
        </View>
      </Form>
    );
  }
  return <VeventEditor item={item} initial={initial} readOnly={readOnly} dismiss={dismiss} />;
}

const styles = StyleSheet.create({ notice: { width: 480, maxWidth: '80%', gap: 16 } });
