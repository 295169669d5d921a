import { OrderedMap } from 'immutable';
import { useMemo, useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { RecordForm } from '../../components/forms/RecordForm';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { Select } from '../../components/selects/Select';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';
import { useTranslate } from '../../i18n/translation';
import { createPaymentMethod, editPaymentMethod } from './actions';
import { getPaymentGroups } from './groups';
import { customPaymentMethod, type PaymentMethod } from './state';

interface PaymentMethodFormProps {
  /** Absent of a new one. */
  paymentMethodId?: string;
  dismiss: () => void;
}

/** Of cash, until another group is chosen. */
const FIRST_GROUP = 'custom0';

const fieldsOf = ({ name = '', color, customNameEFSTA }: PaymentMethod, isGerman: boolean) => ({
  name,
  color: color || null,
  ...(isGerman && { customNameEFSTA: customNameEFSTA ?? null }),
});

/** A way of paying of the salon's own. */
export function PaymentMethodForm({ paymentMethodId: id, dismiss }: PaymentMethodFormProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const translate = useTranslate();
  const isGerman = useSelector(currentBusinessCountryCode) === 'DE';
  const [initial] = useState<PaymentMethod>(
    () => (id && customPaymentMethod(store.getState(), { id })) || { customNameEFSTA: FIRST_GROUP },
  );
  const [draft, setDraft] = useState(initial);
  const [isNameMissing, setIsNameMissing] = useState(false);
  const groups = useMemo(
    () => OrderedMap(getPaymentGroups(translate).map((group) => [group.customNameEFSTA, group])),
    [translate],
  );

  const change = (changes: Partial<PaymentMethod>) => {
    setDraft((former) => ({ ...former, ...changes }));
    setIsNameMissing(false);
  };
  const save = () => {
    if (!draft.name) return setIsNameMissing(true);
    const method = fieldsOf(draft, isGerman);
    if (!id) dispatch(createPaymentMethod(method));
    else dispatch(editPaymentMethod({ id, ...changedFields(fieldsOf(initial, isGerman), method) }));
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={isNameMissing && 'paymentMethods/errors/missingName'}>
      <InputsRow label="paymentMethods/labels/name">
        <TextInput width={500} autoFocus={!id} value={draft.name ?? ''} onChangeText={(name) => change({ name })} />
      </InputsRow>
      {isGerman && (
        <InputsRow label="paymentMethods/labels/type">
          <Select
            items={groups}
            selectedItem={draft.customNameEFSTA}
            onSelect={(customNameEFSTA) => change({ customNameEFSTA })}
          />
        </InputsRow>
      )}
      <InputsRow label="paymentMethods/labels/color">
        <ColorPicker color={draft.color} setColor={(color) => change({ color })} />
      </InputsRow>
    </RecordForm>
  );
}
