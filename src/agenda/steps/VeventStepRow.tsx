import { OrderedMap } from 'immutable';
import type { DateTime } from 'luxon';
import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { calendarsFromFormula, quantitiesFromFormula, skillsFromServices } from '../../catalogue/services/formulas';
import { skillsByService } from '../../catalogue/services/skills';
import { businessAllServices, businessOrderedServicesTree } from '../../catalogue/services/state';
import { Link } from '../../components/buttons/Link';
import { InputsRow } from '../../components/inputs/InputsRow';
import { LocalizedText } from '../../components/LocalizedText';
import { Select } from '../../components/selects/Select';
import { ServiceSelectCard } from '../../components/selects/ServiceSelectCard';
import { businessAllCalendars, businessCalendarTypes, type CalendarType } from '../../core/business/calendars';
import { useTranslate } from '../../i18n/translation';
import { getPeopleCalendars, getResourcesCalendars } from '../selectors';
import { type AssignmentContext, selectStepCalendars, startAtIndex } from './assignment';
import { availabilityReader, type EditedItem } from './availability';
import { PAUSE, type StepRecord, type SubStep } from './records';
import { StepDurationPrice, StepServiceCard } from './StepDurationPrice';
import { withOnly, withPart } from './stepEdits';

interface PartProps {
  start: DateTime;
  /** The form was opened in the column of a person, not of a resource. */
  personDriven: boolean;
  canEdit: boolean;
  canEditPrice: boolean;
  /** Marks what is missing. */
  hasCalendarError: boolean;
  /** The visit that is edited, which does not stand in its own way. */
  edited: EditedItem;
}

interface VeventStepRowProps extends PartProps {
  step: StepRecord;
  setStep: (step: StepRecord) => void;
  removeStep: () => void;
  /** From 0. */
  index: number;
  stepsCount: number;
  /** The steps just before and after. */
  neighbours: AssignmentContext['neighbours'];
}

/** One service of a visit: what, by whom, where, how long and for how much. */
export function VeventStepRow({
  step,
  setStep,
  removeStep,
  index,
  stepsCount,
  neighbours,
  ...common
}: VeventStepRowProps) {
  const { start, canEdit, canEditPrice, edited } = common;
  const services = useSelector(businessAllServices);
  const calendarTypes = useSelector(businessCalendarTypes);
  const skills = useSelector(skillsByService);
  const readAvailability = useSelector(availabilityReader);
  const offered = useOfferedServices(step, common.personDriven);
  const isComplex = Boolean(step.service && services.get(step.service)?.sequence && step.steps);
  const [wasJustAdded] = useState(index > 0 && !step.service && step.duration === 0);

  const selectService = (serviceId: string) => {
    const availabilityAt: AssignmentContext['availabilityAt'] = (from, duration) =>
      readAvailability(from, duration, edited);
    setStep(
      selectStepCalendars(serviceId, step, { services, calendarTypes, skills, start, availabilityAt, neighbours }),
    );
  };

  return (
    <>
      <InputsRow
        label={stepsCount > 1 ? 'vevent/label/serviceN' : 'vevent/label/service'}
        labelArgs={{ index: index + 1 }}
        rowStyle={styles.row}
        append={
          <StepDurationPrice
            duration={step.duration}
            {...(!isComplex && { setDuration: (duration: number) => setStep({ ...step, duration }) })}
            price={step.price}
            setPrice={(price) => setStep({ ...step, price })}
            canEditPrice={canEdit && canEditPrice}
          />
        }
      >
        <Select
          items={offered}
          alternateItems={OrderedMap(services)}
          selectedItem={step.service}
          onSelect={selectService}
          dropdown={ServiceSelectCard}
          open={wasJustAdded}
          skipPositionning
          flexWidth
          withButton
          withColorSquare
          localizedPlaceholder="vevent/placeholder/service"
          disabled={!canEdit}
        />
        {!isComplex && (
          <CalendarFields {...common} step={step} setStep={(changed) => setStep({ ...step, ...changed })} />
        )}
        {canEdit && (step.service || step.calendars.length > 0) && <Link text="actions/delete" onPress={removeStep} />}
      </InputsRow>
      {isComplex &&
        step.steps?.map((part, place, parts) => (
          <PartRow
            key={place}
            {...common}
            start={startAtIndex(parts, place, start)}
            step={part}
            setStep={(changed) => setStep(withPart(step, changed, place))}
          />
        ))}
    </>
  );
}

interface SubStepProps extends PartProps {
  step: SubStep;
  setStep: (step: SubStep) => void;
}

function PartRow(props: SubStepProps) {
  const { step, setStep, canEdit } = props;
  const services = useSelector(businessAllServices);
  return (
    <InputsRow
      rowStyle={styles.row}
      append={
        <StepDurationPrice
          duration={step.duration}
          setDuration={(duration) => setStep({ ...step, duration })}
          price={step.price}
          setPrice={(price) => setStep({ ...step, price })}
          canEditPrice={canEdit}
          hidePrice={step.service === PAUSE}
        />
      }
    >
      <StepServiceCard serviceId={step.service} service={services.get(step.service ?? '')} />
      <CalendarFields {...props} />
    </InputsRow>
  );
}

const FIELDS = [
  { type: 'people', preposition: 'vevent/label/withPerson', placeholder: 'vevent/placeholder/person' },
  { type: 'resources', preposition: 'vevent/label/withResource', placeholder: 'vevent/placeholder/resource' },
] as const;

function CalendarFields(props: SubStepProps): ReactNode {
  const { step, personDriven } = props;
  const people = useSelector(getPeopleCalendars);
  const resources = useSelector(getResourcesCalendars);
  const service = useSelector(businessAllServices).get(step.service ?? '');
  const named = step.pauseCalendars ?? calendarsFromFormula(service?.formula);
  const fields = FIELDS.map((field) => {
    const all = (field.type === 'people' ? people : resources) ?? OrderedMap();
    const isDriving = personDriven === (field.type === 'people');
    return {
      ...field,
      offered: step.service ? all.filter((_, id) => named.includes(id)) : all,
      isShown: step.service ? true : isDriving,
    };
  });
  return (personDriven ? fields : fields.toReversed())
    .filter(({ isShown, offered }) => isShown && offered.size > 0)
    .map(({ isShown, ...field }) => <CalendarField key={field.type} {...props} {...field} />);
}

interface CalendarFieldProps extends SubStepProps {
  type: CalendarType;
  preposition: string;
  placeholder: string;
  offered: OrderedMap<string, { readonly name?: string }>;
}

function CalendarField({ step, setStep, type, preposition, placeholder, offered, ...props }: CalendarFieldProps) {
  const { start, canEdit, hasCalendarError, edited } = props;
  const translate = useTranslate();
  const services = useSelector(businessAllServices);
  const calendarTypes = useSelector(businessCalendarTypes);
  const calendars = useSelector(businessAllCalendars);
  const readAvailability = useSelector(availabilityReader);
  const service = services.get(step.service ?? '');
  const required = quantitiesFromFormula(service?.formula, calendarTypes)[type];
  const chosen = step.calendars.filter((id) => calendarTypes.get(id) === type);
  const typeOf = (id: string) => calendarTypes.get(id);

  const subtitle = (_: unknown, id: string): string => {
    if (!step.service) return '';
    const duration = service?.duration ?? step.duration;
    const isFree = readAvailability(start, Math.max(1, duration - 1), edited).isFree(id);
    return translate(isFree ? 'vevent/placeholder/available' : 'vevent/placeholder/unavailable');
  };
  const list = {
    items: offered,
    alternateItems: calendars,
    localizedPlaceholder: placeholder,
    subtitle,
    disabled: !canEdit,
  };
  return (
    <View style={styles.pair}>
      <LocalizedText path={preposition} />
      {required > 1 ? (
        <Select
          {...list}
          multi
          withCheckboxes
          selectedItems={chosen}
          onSelect={(ids) => setStep({ ...step, calendars: [...new Set([...step.calendars, ...[ids].flat()])] })}
          onRemove={(ids) => setStep({ ...step, calendars: step.calendars.filter((id) => ![ids].flat().includes(id)) })}
          hasError={hasCalendarError && chosen.length !== required}
        />
      ) : (
        <Select
          {...list}
          selectedItem={chosen[0]}
          onSelect={(id) => setStep(withOnly(step, id, type, typeOf))}
          hasError={hasCalendarError && chosen.length === 0}
        />
      )}
    </View>
  );
}

/** Once somebody is chosen, only what they can do. */
function useOfferedServices({ calendars }: StepRecord, personDriven: boolean) {
  const tree = useSelector(businessOrderedServicesTree);
  const services = useSelector(businessAllServices);
  const calendarTypes = useSelector(businessCalendarTypes);
  const driving = calendars.filter((id) => calendarTypes.get(id) === (personDriven ? 'people' : 'resources')).join();
  return useMemo(() => {
    if (!driving) return tree;
    const able = new Set(driving.split(',').flatMap((id) => skillsFromServices(tree, id, services)));
    return tree
      .map((set) => ({ ...set, children: set.children.filter((_, id) => able.has(id)) }))
      .filter(({ children }) => children.size > 0);
  }, [tree, services, driving]);
}

const styles = StyleSheet.create({
  row: { flexWrap: 'wrap', rowGap: 8 },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
