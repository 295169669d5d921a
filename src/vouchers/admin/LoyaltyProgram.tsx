import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useStore } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { RecordForm } from '../../components/forms/RecordForm';
import { useRefusal } from '../../components/forms/useRefusal';
import { InputsRow } from '../../components/inputs/InputsRow';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { PercentInput } from '../../components/inputs/PercentInput';
import { PriceInput } from '../../components/inputs/PriceInput';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { Choice } from '../../components/selects/Choice';
import { Text } from '../../components/Text';
import type { State } from '../../core/store/state';
import { AMOUNT_DISCOUNT_TYPE } from '../../core/vocabulary';
import { changedFields } from '../../helpers/changedFields';
import { userCreatedLoyaltyProgram, userUpdatedLoyaltyProgramInfo } from '../actions';
import { DiscountType } from '../DiscountType';
import {
  getLoyaltyProgramSelector,
  LOYALTY_PROGRAM_TYPE_AMOUNT_SPENT,
  LOYALTY_PROGRAM_TYPE_SUBSCRIPTION,
} from '../loyaltyPrograms';
import {
  draftOfProgram,
  givesDiscount,
  type ProgramDraft,
  problemsOfProgram,
  programOf,
  REWARD_TYPES,
  TYPES,
  withDiscountType,
  withType,
} from './programDraft';
import { RESTRICTIONS } from './restrictions';

interface LoyaltyProgramProps {
  /** Absent of a new card. */
  loyaltyProgramId?: string;
  dismiss: () => void;
}

interface PartProps {
  draft: ProgramDraft;
  change: (changes: Partial<ProgramDraft>) => void;
}

const LABELS = 'loyaltyPrograms/labels';

/** A loyalty card: what earns points, what they buy, and how long it lasts. */
export function LoyaltyProgram({ loyaltyProgramId, dismiss }: LoyaltyProgramProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const [stored] = useState(() => getLoyaltyProgramSelector()(store.getState(), { loyaltyProgramId }));
  const [draft, setDraft] = useState(() => draftOfProgram(stored));
  const { error, refuses } = useRefusal(problemsOfProgram(draft)[0]);
  const change = (changes: Partial<ProgramDraft>) => setDraft((former) => ({ ...former, ...changes }));

  const save = () => {
    if (refuses()) return;
    const loyaltyProgram = programOf(draft);
    dispatch(
      loyaltyProgramId
        ? userUpdatedLoyaltyProgramInfo({
            loyaltyProgramId,
            loyaltyProgram: changedFields({ ...stored }, loyaltyProgram),
          })
        : userCreatedLoyaltyProgram({ loyaltyProgram }),
    );
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={error}>
      <InputsRow label={`${LABELS}/name`}>
        <TextInput
          width={500}
          autoFocus={!loyaltyProgramId}
          value={draft.name}
          onChangeText={(name) => change({ name })}
        />
      </InputsRow>
      <InputsRow label={`${LABELS}/color`}>
        <ColorPicker color={draft.color} setColor={(color) => change({ color })} />
      </InputsRow>
      <InputsRow label={`${LABELS}/registration`}>
        <Checkbox
          checked={!draft.mustSubscribe}
          localizedLabel={`${LABELS}/mustSubscribe`}
          onPress={() => change({ mustSubscribe: !draft.mustSubscribe })}
        />
      </InputsRow>
      <Membership draft={draft} change={change} />
      <InputsRow label={`${LABELS}/type`} rowStyle={styles.row}>
        <Choice
          labelOf={(each) => `loyaltyPrograms/types/${each}`}
          values={TYPES}
          value={draft.type}
          onSelect={(type) => setDraft(withType(draft, type))}
        />
        <LocalizedText path={`${LABELS}/restrict`} />
        <Choice
          labelOf={(each) => `loyaltyPrograms/restrictions/${each}`}
          values={RESTRICTIONS}
          value={draft.restrict}
          onSelect={(restrict) => change({ restrict })}
        />
      </InputsRow>
      {draft.type !== LOYALTY_PROGRAM_TYPE_SUBSCRIPTION && <Points draft={draft} change={change} />}
      <Reward draft={draft} change={change} />
    </RecordForm>
  );
}

const Membership = ({ draft: { expires, duration, renew }, change }: PartProps) => (
  <InputsRow label={`${LABELS}/validity`} rowStyle={styles.row}>
    <Checkbox
      checked={expires}
      localizedLabel={`${LABELS}/validityExpires`}
      onPress={() => change({ expires: !expires })}
    />
    {expires && <LocalizedText path={`${LABELS}/of`} />}
    {expires && (
      <IntegerInput
        width={70}
        nullify
        noNegativeValue
        value={duration}
        setValue={(typed) => change({ duration: typed })}
      />
    )}
    {expires && <LocalizedText path={`${LABELS}/months`} />}
    {expires && (
      <Checkbox checked={renew} localizedLabel={`${LABELS}/renewValidity`} onPress={() => change({ renew: !renew })} />
    )}
  </InputsRow>
);

/** "10 € spent earn 1 point." */
function Points({ draft: { type, condition, points }, change }: PartProps) {
  const isAmount = type === LOYALTY_PROGRAM_TYPE_AMOUNT_SPENT;
  const field = {
    width: 70,
    nullify: true,
    noNegativeValue: true,
    value: condition,
    setValue: (typed: number | null) => change({ condition: typed }),
  };
  return (
    <InputsRow label={`${LABELS}/collects`} rowStyle={styles.row}>
      {isAmount ? <PriceInput key="amount" skipInitialZero {...field} /> : <IntegerInput key="visits" {...field} />}
      <LocalizedText
        path={`${LABELS}/collectsCondition/${isAmount ? 'notVisits' : 'visits'}`}
        args={{ count: (condition ?? 0) / (isAmount ? 100 : 1) }}
      />
      <IntegerInput width={70} nullify noNegativeValue value={points} setValue={(typed) => change({ points: typed })} />
      <LocalizedText path={`${LABELS}/collectsPoints`} args={{ count: points ?? 0 }} />
    </InputsRow>
  );
}

/** "10 points earn a discount of 10 %." */
function Reward({ draft, change }: PartProps) {
  const { type, cost, rewardType, discountType, amount, gift, applyImmediately } = draft;
  const isSubscription = type === LOYALTY_PROGRAM_TYPE_SUBSCRIPTION;
  const hasDiscount = givesDiscount(draft);
  const setAmount = (typed: number | null) => change({ amount: typed || null });
  return (
    <InputsRow label={`${LABELS}/${isSubscription ? 'discount' : 'reward'}`} rowStyle={styles.row}>
      {!isSubscription && (
        <IntegerInput width={70} nullify noNegativeValue value={cost} setValue={(typed) => change({ cost: typed })} />
      )}
      {!isSubscription && <LocalizedText path={`${LABELS}/rewardType`} args={{ count: cost ?? 0 }} />}
      {!isSubscription && (
        <Choice
          labelOf={(each) => `loyaltyPrograms/rewardTypes/${each}`}
          values={REWARD_TYPES}
          value={rewardType}
          onSelect={(chosen) => change({ rewardType: chosen })}
        />
      )}
      {hasDiscount && (
        <DiscountType type={discountType} setType={(chosen) => change(withDiscountType(draft, chosen))} />
      )}
      {hasDiscount &&
        (discountType === AMOUNT_DISCOUNT_TYPE ? (
          <PriceInput key="euros" skipInitialZero nullify noNegativeValue value={amount} setValue={setAmount} />
        ) : (
          <PercentInput key="percent" skipInitialZero value={amount} setValue={setAmount} />
        ))}
      {hasDiscount && <Text>{discountType === AMOUNT_DISCOUNT_TYPE ? '€' : '%'}</Text>}
      {!hasDiscount && (
        <TextInput
          width={250}
          localizedPlaceholder={`${LABELS}/rewardName`}
          value={gift}
          onChangeText={(typed) => change({ gift: typed })}
        />
      )}
      <Checkbox
        checked={applyImmediately}
        localizedLabel={`${LABELS}/appliability`}
        onPress={() => change({ applyImmediately: !applyImmediately })}
      />
    </InputsRow>
  );
}

const styles = StyleSheet.create({ row: { flexWrap: 'wrap', alignContent: 'center', rowGap: 12 } });
