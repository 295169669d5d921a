import { useState } from 'react';
import { useDispatch, useStore } from 'react-redux';
import { RecordForm } from '../../components/forms/RecordForm';
import { InputsRow } from '../../components/inputs/InputsRow';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';
import { CheckedText } from '../CheckedText';
import { useReservedWords } from '../useReservedWords';
import { userCreatedProductSet, userUpdatedProductSetInfo } from './actions';
import { ProductTypeChoice } from './ProductTypeChoice';
import type { ProductSet as ProductSetRecord } from './records';
import { getProductSetSelector } from './state';

interface ProductSetProps {
  /** Absent of a new category. */
  productSetId?: string;
  dismiss: () => void;
}

const draftOf = (stored: ProductSetRecord = {}) => ({
  name: stored.name ?? '',
  description: stored.description ?? '',
  color: stored.color ?? null,
  type: stored.type ?? ('mixed' as const),
});

/** A category of products, and how its products are used when they don't say it themselves. */
export function ProductSet({ productSetId, dismiss }: ProductSetProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const [initial] = useState(() => draftOf(getProductSetSelector()(store.getState(), { productSetId })));
  const [draft, setDraft] = useState(initial);
  const [isNameMissing, setIsNameMissing] = useState(false);
  const { name, description, color, type } = draft;
  const { wordingErrorOf, areAccepted } = useReservedWords({ name, description });
  const change = (changes: Partial<typeof draft>) => setDraft((former) => ({ ...former, ...changes }));

  const save = () => {
    if (!areAccepted()) return false;
    if (!name) return setIsNameMissing(true);
    dispatch(
      productSetId
        ? userUpdatedProductSetInfo({ productSetId, productSet: changedFields(initial, draft) })
        : userCreatedProductSet({ productSet: draft }),
    );
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={isNameMissing && !name && 'products/set/errors/missingName'}>
      <CheckedText
        label="products/set/labels/name"
        value={name}
        autoFocus={!productSetId}
        wordingError={wordingErrorOf('name')}
        onChangeText={(typed) => change({ name: typed })}
      />
      <CheckedText
        label="products/product/labels/description"
        isLong
        value={description}
        wordingError={wordingErrorOf('description')}
        onChangeText={(typed) => change({ description: typed })}
      />
      <InputsRow label="products/set/labels/color">
        <ColorPicker color={color} setColor={(chosen) => change({ color: chosen })} />
      </InputsRow>
      <ProductTypeChoice type={type} setType={(chosen) => change({ type: chosen })} />
    </RecordForm>
  );
}
