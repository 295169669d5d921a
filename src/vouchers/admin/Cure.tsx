import { useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { CheckedText } from '../../catalogue/CheckedText';
import { businessVisibleServicesTree } from '../../catalogue/services/state';
import { useReservedWords } from '../../catalogue/useReservedWords';
import { Checkbox } from '../../components/Checkbox';
import { RecordForm } from '../../components/forms/RecordForm';
import { useRefusal } from '../../components/forms/useRefusal';
import { InputsRow } from '../../components/inputs/InputsRow';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { AddServiceButton } from '../../components/selects/AddServiceButton';
import { InlineMultiRelooked } from '../../components/selects/InlineMultiRelooked';
import { currentDropdownChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';
import { useTranslate } from '../../i18n/translation';
import { userCreatedCure, userUpdatedCureInfo } from '../actions';
import { businessEmittedCures, getCureSelector } from '../cures';
import { ChangeEmittedCuresModal } from './ChangeEmittedCuresModal';
import { type CureDraft, cureOf, draftOfCure, haveOtherServices, problemsOfCure } from './cureDraft';
import { SalePrice } from './SalePrice';
import { ValidityFields } from './ValidityFields';

interface CureProps {
  /** Absent of a new package. */
  cureId?: string;
  dismiss: () => void;
}

const LABELS = 'cures/labels';

/** A package of prepaid visits: what it costs, how many there are, and which services they can be. */
export function Cure({ cureId, dismiss }: CureProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const translate = useTranslate();
  const tree = useSelector(businessVisibleServicesTree);
  const [stored] = useState(() => getCureSelector()(store.getState(), { cureId }));
  const [draft, setDraft] = useState(() => draftOfCure(stored));
  const { name, color, price, quantity, services, expires } = draft;
  const { wordingErrorOf, areAccepted } = useReservedWords({ name });
  const { error, refuses } = useRefusal(problemsOfCure(draft)[0]);
  const change = (changes: Partial<CureDraft>) => setDraft((former) => ({ ...former, ...changes }));

  const save = () => {
    if (!areAccepted() || refuses()) return false;
    const cure = cureOf(draft);
    if (cureId) {
      const isSold = businessEmittedCures(store.getState()).some(({ modelId }) => modelId === cureId);
      if (isSold && haveOtherServices(stored, cure)) {
        const props = { skipPositionning: true, cureId, servicesIds: services };
        dispatch(currentDropdownChanged({ component: ChangeEmittedCuresModal, props }));
      }
      dispatch(userUpdatedCureInfo({ cureId, cure: changedFields({ ...stored }, cure) }));
    } else dispatch(userCreatedCure({ cure }));
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={error}>
      <CheckedText
        label={`${LABELS}/name`}
        value={name}
        autoFocus={!cureId}
        wordingError={wordingErrorOf('name')}
        onChangeText={(typed) => change({ name: typed })}
      />
      <InputsRow label={`${LABELS}/color`}>
        <ColorPicker color={color} setColor={(chosen) => change({ color: chosen })} />
      </InputsRow>
      <SalePrice label={`${LABELS}/price`} price={price} setPrice={(typed) => change({ price: typed })} />
      <InputsRow label={`${LABELS}/quantity`}>
        <IntegerInput
          width={100}
          nullify
          noNegativeValue
          value={quantity}
          setValue={(typed) => change({ quantity: typed })}
        />
      </InputsRow>
      <InputsRow label={`${LABELS}/validity/label`}>
        <Checkbox
          checked={expires}
          aria-label={translate(`${LABELS}/validity/label`)}
          onPress={() => change({ expires: !expires })}
        />
        {expires && (
          <ValidityFields texts={`${LABELS}/validity`} duration={draft.duration} unit={draft.unit} change={change} />
        )}
      </InputsRow>
      <InputsRow label={`${LABELS}/services`}>
        <InlineMultiRelooked
          tree={tree}
          value={services}
          setValue={(chosen) => change({ services: chosen })}
          maxWidth={1100}
          withButton={AddServiceButton}
          onButtonClick={dismiss}
        />
      </InputsRow>
    </RecordForm>
  );
}
