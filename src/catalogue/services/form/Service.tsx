import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Checkbox } from '../../../components/Checkbox';
import { FormRelooked } from '../../../components/forms/FormRelooked';
import { useErrorInView } from '../../../components/forms/useErrorInView';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { InputWithUnit } from '../../../components/inputs/InputWithUnit';
import { ToggleSwitch } from '../../../components/inputs/ToggleSwitch';
import { ErrorMessage } from '../../../components/messages/ErrorMessage';
import { ColorPicker } from '../../../components/pickers/ColorPicker';
import { WithRelooking } from '../../../components/relooking';
import { SelectRelooking } from '../../../components/selects/SelectRelooking';
import type { State } from '../../../core/store/state';
import { useTranslate } from '../../../i18n/translation';
import { CheckedText } from '../../CheckedText';
import { useReservedWords } from '../../useReservedWords';
import { userCreatedService, userUpdatedServiceInfo } from '../actions';
import { getServiceDisplayMode, userToggledServiceDisplayMode } from '../displayMode';
import { isForbidden } from '../moderation';
import { businessAllServiceSets, businessServiceSets, getServiceSelector } from '../state';
import {
  canBeSoldOnline,
  draftOf,
  errorOf,
  newService,
  type PartProps,
  type ServiceDraft,
  type ServiceError,
  salonOf,
  serviceChanges,
} from './draft';
import { PackageNote } from './PackageNote';
import { ServiceOnlineSale } from './ServiceOnlineSale';
import { ServicePrices } from './ServicePrices';
import { ServiceSkills } from './ServiceSkills';
import { ServiceSteps } from './ServiceSteps';
import { ServiceVisibility } from './ServiceVisibility';

interface ServiceProps {
  serviceSetId: string;
  /** Absent of a new service. */
  serviceId?: string;
  dismiss: () => void;
}

/** A service of the price list: what it costs, how long it takes, who does it and what is shown of it online. */
export function Service({ serviceSetId, serviceId, dismiss }: ServiceProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const store = useStore<State>();
  const sets = useSelector(businessServiceSets);
  const allSets = useSelector(businessAllServiceSets);
  // Later changes of the salon don't reach an open form.
  const [{ salon, stored, initial }] = useState(() => {
    const state = store.getState();
    const opened = salonOf(state);
    return {
      salon: opened,
      stored: serviceId ? getServiceSelector()(state, { serviceSetId, serviceId }) : undefined,
      initial: draftOf(state, opened, { serviceSetId, serviceId }),
    };
  });
  const [draft, setDraft] = useState(initial);
  const [isFull, setIsFull] = useState(() => Boolean(stored) && getServiceDisplayMode(store.getState()));
  const [refusal, setRefusal] = useState<ServiceError>();
  const { name, shortName, description, color, duration, steps } = draft;
  const { wordingErrorOf, areAccepted } = useReservedWords({ name, shortName, description });
  const change = (changes: Partial<ServiceDraft>) => setDraft((former) => ({ ...former, ...changes }));
  // A colleague may delete the set while a new service is typed for it.
  const isSetGone = !sets.has(draft.set) && (!serviceId || draft.set !== serviceSetId);
  // A deposit that was changed is saved as in the full form, also once its field is hidden.
  const savesAll = isFull || draft.depositRate !== initial.depositRate;
  const findError = () => errorOf(salon, draft, savesAll) ?? (isSetGone ? 'deletedSet' : undefined);
  // An error goes as soon as its cause does.
  const error = refusal && findError() === refusal ? refusal : undefined;

  const toggleFields = (displayMode: boolean) => {
    setIsFull(displayMode);
    dispatch(userToggledServiceDisplayMode({ displayMode }));
  };
  const save = () => {
    // Where the word stands, it is explained.
    if (!areAccepted(['shortName', 'description'])) setIsFull(true);
    if (!areAccepted()) return false;
    const found = findError();
    if (found) {
      setIsFull(savesAll);
      return setRefusal(found);
    }
    dispatch(
      serviceId && stored
        ? userUpdatedServiceInfo({
            initialServiceSetId: serviceSetId,
            serviceSetId: draft.set,
            serviceId,
            service: serviceChanges(salon, { stored, initial, draft, isFull: savesAll }),
          })
        : userCreatedService({ serviceSetId: draft.set, service: newService(salon, draft, savesAll) }),
    );
    dismiss();
  };
  const { frame, trySaving } = useErrorInView(error, save);

  const part: PartProps = { draft, change, salon };
  return (
    <WithRelooking>
      <FormRelooked
        ref={frame}
        headerTitle={serviceId ? 'services/set/buttons/editProduct' : 'services/set/buttons/addProduct'}
        headerActions={[
          { icon: 'md-arrow-back', onPress: dismiss },
          { icon: 'md-checkmark', isMain: true, onPress: trySaving },
        ]}
      >
        <ErrorMessage error={error} text={`services/service/errors/${error}`} style={styles.error} />
        <InputsRow>
          <ToggleSwitch
            label={translate('services/set/toggleSwitch/options')}
            labelPosition="right"
            isChecked={isFull}
            onToggle={toggleFields}
          />
        </InputsRow>
        <CheckedText
          label="services/service/labels/serviceName"
          value={name}
          autoFocus={!serviceId}
          wordingError={wordingErrorOf('name')}
          onChangeText={(typed) => change({ name: typed })}
        />
        {isFull && (
          <>
            <CheckedText
              label="services/service/labels/shortName"
              value={shortName}
              wordingError={wordingErrorOf('shortName')}
              onChangeText={(typed) => change({ shortName: typed })}
            />
            <CheckedText
              label="services/service/labels/description"
              isLong
              value={description}
              wordingError={wordingErrorOf('description')}
              onChangeText={(typed) => change({ description: typed })}
            />
          </>
        )}
        <InputsRow label="services/service/labels/color">
          <ColorPicker color={color} setColor={(chosen) => change({ color: chosen })} />
        </InputsRow>
        <ServicePrices {...part} />
        {isFull && canBeSoldOnline(salon, draft) && <ServiceOnlineSale {...part} />}
        <ServiceSteps {...part} />
        {steps && <PackageNote serviceSetId={serviceSetId} isPackage />}
        <InputsRow label="services/service/labels/duration">
          <InputWithUnit
            unit={translate('durations/short/minutes')}
            noNegativeValue
            value={duration}
            disabled={steps !== null}
            setValue={(typed) => change({ duration: typed })}
          />
        </InputsRow>
        {isFull && !steps && (
          <>
            <PackageNote serviceSetId={serviceSetId} />
            <ServiceSkills {...part} />
          </>
        )}
        {isFull && <ServiceVisibility {...part} isForbidden={Boolean(stored && isForbidden(stored, salon.services))} />}
        {(isFull || (!serviceId && !sets.has(serviceSetId))) && (
          <InputsRow label="services/service/labels/set">
            <SelectRelooking
              items={sets}
              alternateItems={allSets}
              selectedItem={draft.set}
              onSelect={(set) => change({ set })}
            />
          </InputsRow>
        )}
        {steps && (
          <InputsRow label="services/service/labels/settings">
            <Checkbox
              checked={draft.chooseSubstepsCalendars}
              localizedLabel="services/service/labels/chooseSubstepsCalendars"
              onPress={() => change({ chooseSubstepsCalendars: !draft.chooseSubstepsCalendars })}
            />
          </InputsRow>
        )}
      </FormRelooked>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({ error: { marginBottom: 25 } });
