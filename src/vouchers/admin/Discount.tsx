import { useState } from 'react';
import { useDispatch, useStore } from 'react-redux';
import { RecordForm } from '../../components/forms/RecordForm';
import { InputsRow } from '../../components/inputs/InputsRow';
import { PercentInput } from '../../components/inputs/PercentInput';
import { PriceInput } from '../../components/inputs/PriceInput';
import { TextInput } from '../../components/inputs/TextInput';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { Text } from '../../components/Text';
import type { State } from '../../core/store/state';
import { AMOUNT_DISCOUNT_TYPE, PERCENT_DISCOUNT_TYPE } from '../../core/vocabulary';
import { changedFields } from '../../helpers/changedFields';
import { userCreatedDiscount, userUpdatedDiscountInfo } from '../actions';
import { DiscountType } from '../DiscountType';
import { type Discount as DiscountRecord, getDiscountSelector } from '../discounts';
import { discountIn } from './discountValue';

interface DiscountProps {
  /** Absent of a new one. */
  discountId?: string;
  dismiss: () => void;
}

const fieldsOf = ({ name = '', color, type = PERCENT_DISCOUNT_TYPE, value }: DiscountRecord) => ({
  name,
  color: color || null,
  type,
  value: value || undefined,
});

/** A discount that the register offers ready-made. */
export function Discount({ discountId, dismiss }: DiscountProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const [initial] = useState(() => fieldsOf(getDiscountSelector()(store.getState(), { discountId }) ?? {}));
  const [draft, setDraft] = useState(initial);
  const [error, setError] = useState<'invalidDiscountName' | 'missingValue'>();
  const { name, color, type, value } = draft;

  const setName = (typed: string) => {
    setDraft({ ...draft, name: typed });
    if (typed && error === 'invalidDiscountName') setError(undefined);
  };
  const setValue = (typed?: number | null) => {
    setDraft({ ...draft, value: typed || undefined });
    if (typed && error === 'missingValue') setError(undefined);
  };
  const save = () => {
    if (!name) return setError('invalidDiscountName');
    if (!value) return setError('missingValue');
    const changed = changedFields(initial, draft, [['type', 'value']]);
    if (discountId) dispatch(userUpdatedDiscountInfo({ discountId, discount: changed }));
    else dispatch(userCreatedDiscount({ discount: draft }));
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={error && `discounts/errors/${error}`}>
      <InputsRow label="discounts/labels/name">
        <TextInput width={500} autoFocus={!discountId} value={name} onChangeText={setName} />
      </InputsRow>
      <InputsRow label="discounts/labels/color">
        <ColorPicker color={color} setColor={(chosen) => setDraft({ ...draft, color: chosen })} />
      </InputsRow>
      <InputsRow label="discounts/labels/value">
        {type === AMOUNT_DISCOUNT_TYPE ? (
          <PriceInput key={type} skipInitialZero nullify noNegativeValue value={value ?? null} setValue={setValue} />
        ) : (
          <PercentInput key={type} skipInitialZero value={value} setValue={setValue} />
        )}
        <Text>{type === AMOUNT_DISCOUNT_TYPE ? '€' : '%'}</Text>
      </InputsRow>
      <InputsRow label="discounts/labels/type">
        <DiscountType
          type={type}
          setType={(chosen) => {
            if (chosen !== type) setDraft({ ...draft, type: chosen, value: discountIn(chosen, value) });
          }}
        />
      </InputsRow>
    </RecordForm>
  );
}
