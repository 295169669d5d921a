import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { FormRule } from '../../calendar/requests';
import { businessOrderedServicesTree } from '../../catalogue/services/state';
import { Form } from '../../components/forms/Form';
import { useErrorInView } from '../../components/forms/useErrorInView';
import { InputsRow } from '../../components/inputs/InputsRow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { InlineMultiSelect } from '../../components/selects/InlineMultiSelect';
import { Select } from '../../components/selects/Select';
import { businessAllCalendars } from '../../core/business/calendars';
import type { AgendaItem } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { RruleEditor, RruleSummary } from '../date/RruleForm';
import { endArgs } from '../date/ruleEdits';
import { VeventDateRow } from '../date/VeventDateRow';
import { getPeopleCalendars, getResourcesCalendars } from '../selectors';
import { type BindingFormState, offeredServices, openBinding, withStart } from './bindingForm';
import { type BindingFormControls, useBindingForm } from './useBindingForm';

interface BindingFormProps {
  initialBinding: AgendaItem;
  dismiss: () => void;
}

/** When staff and cabins belong together, and for which services. */
export function BindingForm({ initialBinding, dismiss }: BindingFormProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  // What arrives while the form is open does not change what it began with.
  const [item] = useState(initialBinding);
  const [initial] = useState(() => openBinding(store.getState(), item));
  const isGone = initial === null;

  useEffect(() => {
    if (!isGone) return;
    dispatch(PushToastAction({ type: 'error', title: 'binding/isGone' }));
    dismiss();
  }, [isGone, dispatch, dismiss]);

  return initial && <BindingEditor item={item} initial={initial} dismiss={dismiss} />;
}

interface BindingEditorProps {
  item: AgendaItem;
  initial: BindingFormState;
  dismiss: () => void;
}

function BindingEditor({ item, initial, dismiss }: BindingEditorProps) {
  const controls = useBindingForm({ item, initial, dismiss });
  const { form, setRrule } = controls;
  const { frame, trySaving } = useErrorInView(controls.error, controls.save);
  const [openedRule, setOpenedRule] = useState<{ readonly former: FormRule | null } | null>(null);
  if (openedRule && form.rrule) {
    const close = () => setOpenedRule(null);
    return <RruleEditor {...openedRule} rrule={form.rrule} setRrule={setRrule} start={form.start} dismiss={close} />;
  }
  const remove = {
    onPress: controls.remove,
    confirm: {
      initialProps: { icon: 'md-trash' as const, isDestructive: true },
      confirmProps: { text: 'actions/confirm', isDestructive: true },
    },
  };
  return (
    <Form
      ref={frame}
      headerTitle={`binding/rruleUpdatePrompt/title/${item.id ? 'edit' : 'create'}`}
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        { icon: 'md-checkmark', isMain: true, onPress: trySaving },
      ]}
      footerLeftActions={item.id ? [remove] : []}
    >
      <BindingFields controls={controls} openRule={() => setOpenedRule({ former: form.rrule })} />
    </Form>
  );
}

type Ids = string | readonly string[];

const added = (ids: readonly string[], more: Ids): string[] => [...new Set([...ids, ...[more].flat()])];
const without = (ids: readonly string[], gone: Ids): string[] => ids.filter((id) => ![gone].flat().includes(id));

type ListName = 'peopleCalendars' | 'resourcesCalendars' | 'services';

function BindingFields({ controls, openRule }: { controls: BindingFormControls; openRule: () => void }) {
  const { form, change, setRrule, error } = controls;
  const people = useSelector(getPeopleCalendars);
  const resources = useSelector(getResourcesCalendars);
  const allCalendars = useSelector(businessAllCalendars);
  const tree = useSelector(businessOrderedServicesTree);
  const services = useSelector((state: State) => state.services);
  const { peopleCalendars, resourcesCalendars } = form;
  const offered = useMemo(
    () => offeredServices({ tree, services }, [...peopleCalendars, ...resourcesCalendars]),
    [tree, services, peopleCalendars, resourcesCalendars],
  );
  const choice = (name: ListName) => ({
    selectedItems: form[name],
    onSelect: (ids: Ids) => change((former) => ({ ...former, [name]: added(former[name], ids) })),
    onRemove: (ids: Ids) => change((former) => ({ ...former, [name]: without(former[name], ids) })),
  });
  return (
    <>
      <ErrorMessage error={error} text={error ?? ''} textArgs={endArgs(form.rrule)} style={styles.error} />
      <VeventDateRow
        start={form.start}
        setStart={(start) => change((former) => withStart(former, start))}
        duration={form.duration}
        setDuration={(duration) => change((former) => ({ ...former, duration }))}
        allDay={form.allDay}
        setAllDay={(allDay) => change((former) => ({ ...former, allDay }))}
        rrule={form.rrule}
        setRrule={(rule) => {
          setRrule(rule);
          openRule();
        }}
        canEdit
        allowEndTimeEdition
      />
      <RruleSummary rrule={form.rrule} setRrule={setRrule} expand={openRule} />
      <InputsRow label="binding/label/people">
        <Select
          multi
          withCheckboxes
          items={people ?? undefined}
          alternateItems={allCalendars}
          localizedPlaceholder="binding/placeholder/people"
          {...choice('peopleCalendars')}
        />
      </InputsRow>
      {resources && resources.size > 0 && (
        <InputsRow label="binding/label/resources">
          <Select
            multi
            withCheckboxes
            items={resources}
            alternateItems={allCalendars}
            localizedPlaceholder="binding/placeholder/resources"
            {...choice('resourcesCalendars')}
          />
        </InputsRow>
      )}
      <InputsRow label="binding/label/services">
        <InlineMultiSelect
          items={offered}
          localizeAllSelectedWith="binding/placeholder"
          allSelectedLabel="allServices"
          clear={() => change((former) => ({ ...former, services: [] }))}
          {...choice('services')}
        />
      </InputsRow>
    </>
  );
}

const styles = StyleSheet.create({ error: { marginBottom: 25 } });
