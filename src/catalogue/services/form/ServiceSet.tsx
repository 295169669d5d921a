import { useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Checkbox } from '../../../components/Checkbox';
import { RecordForm } from '../../../components/forms/RecordForm';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { ColorPicker } from '../../../components/pickers/ColorPicker';
import { currentBusinessSettings } from '../../../core/business/selectors';
import type { State } from '../../../core/store/state';
import { changedFields } from '../../../helpers/changedFields';
import { CheckedText } from '../../CheckedText';
import { useReservedWords } from '../../useReservedWords';
import { userCreatedServiceSet, userUpdatedServiceSetInfo } from '../actions';
import { getServiceSetSelector } from '../state';

interface ServiceSetProps {
  /** Absent of a new category. */
  serviceSetId?: string;
  dismiss: () => void;
}

function draftOf(state: State, serviceSetId = '') {
  const stored = getServiceSetSelector()(state, { serviceSetId });
  const isPaidOnline = stored ? stored.onlinePayment : currentBusinessSettings(state)?.onlinePayment?.onlinePayment;
  return {
    name: stored?.name ?? '',
    description: stored?.description ?? '',
    color: stored?.color ?? null,
    onlinePayment: isPaidOnline === true,
  };
}

const recordOf = ({ description, ...draft }: ReturnType<typeof draftOf>) => ({
  ...draft,
  description: description || null,
});

/** A category of services: what its services have in common. */
export function ServiceSet({ serviceSetId, dismiss }: ServiceSetProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const hasOnlinePayment = Boolean(useSelector(currentBusinessSettings)?.onlinePayment);
  const [initial] = useState(() => draftOf(store.getState(), serviceSetId));
  const [draft, setDraft] = useState(initial);
  const [isNameMissing, setIsNameMissing] = useState(false);
  const { name, description, color, onlinePayment } = draft;
  const { wordingErrorOf, areAccepted } = useReservedWords({ name, description });
  const change = (changes: Partial<typeof draft>) => setDraft((former) => ({ ...former, ...changes }));

  const save = () => {
    if (!areAccepted()) return false;
    if (!name) return setIsNameMissing(true);
    const serviceSet = recordOf(draft);
    dispatch(
      serviceSetId
        ? userUpdatedServiceSetInfo({ serviceSetId, serviceSet: changedFields(recordOf(initial), serviceSet) })
        : userCreatedServiceSet({ serviceSet }),
    );
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={isNameMissing && !name && 'services/set/errors/missingName'}>
      <CheckedText
        label="services/set/labels/name"
        value={name}
        autoFocus={!serviceSetId}
        wordingError={wordingErrorOf('name')}
        onChangeText={(typed) => change({ name: typed })}
      />
      <CheckedText
        label="services/set/labels/description"
        isLong
        value={description}
        wordingError={wordingErrorOf('description')}
        onChangeText={(typed) => change({ description: typed })}
      />
      {hasOnlinePayment && (
        <InputsRow>
          <Checkbox
            checked={onlinePayment}
            localizedLabel="services/set/labels/onlinePayment"
            onPress={() => change({ onlinePayment: !onlinePayment })}
          />
        </InputsRow>
      )}
      <InputsRow label="services/set/labels/color">
        <ColorPicker color={color} setColor={(chosen) => change({ color: chosen })} />
      </InputsRow>
    </RecordForm>
  );
}
