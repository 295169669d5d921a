import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { CheckedText } from '../../catalogue/CheckedText';
import { useReservedWords } from '../../catalogue/useReservedWords';
import { Checkbox } from '../../components/Checkbox';
import { RecordForm } from '../../components/forms/RecordForm';
import { useRefusal } from '../../components/forms/useRefusal';
import { InputsRow } from '../../components/inputs/InputsRow';
import { Message } from '../../components/messages/Message';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { Choice } from '../../components/selects/Choice';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';
import { userCreatedGiftVoucher, userUpdatedGiftVoucherInfo } from '../actions';
import { getGiftVoucherSelector } from '../giftVouchers';
import { CardTemplate } from './CardTemplate';
import { CARD_TEMPLATES } from './cardTemplates';
import { sellsVouchersOnline } from './onlineSale';
import { RESTRICTIONS } from './restrictions';
import { SalePrice } from './SalePrice';
import { ValidityFields } from './ValidityFields';
import {
  draftOfVoucher,
  problemsOfVoucher,
  toggledOnline,
  toggledTemplate,
  toggledVariable,
  type VoucherDraft,
  voucherOf,
} from './voucherDraft';

interface GiftVoucherProps {
  /** Absent of a new voucher. */
  giftVoucherId?: string;
  dismiss: () => void;
}

const LABELS = 'giftVouchers/labels';
const LONGEST_TITLE = 55;

/** A gift voucher that the register sells, and perhaps the salon's page too. */
export function GiftVoucher({ giftVoucherId, dismiss }: GiftVoucherProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const isSoldOnline = useSelector(sellsVouchersOnline);
  const [stored] = useState(() => getGiftVoucherSelector()(store.getState(), { giftVoucherId }));
  const [draft, setDraft] = useState(() => draftOfVoucher(stored));
  const { name, title, color, defaultAmount, isVariableAmount, restrict } = draft;
  const { wordingErrorOf, areAccepted } = useReservedWords({ name, title });
  const { error, refuses } = useRefusal(problemsOfVoucher(draft)[0]);
  const change = (changes: Partial<VoucherDraft>) => setDraft((former) => ({ ...former, ...changes }));

  const save = () => {
    if (!areAccepted() || refuses()) return false;
    const giftVoucher = voucherOf(draft);
    dispatch(
      giftVoucherId
        ? userUpdatedGiftVoucherInfo({ giftVoucherId, giftVoucher: changedFields({ ...stored }, giftVoucher) })
        : userCreatedGiftVoucher({ giftVoucher }),
    );
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={error}>
      <CheckedText
        label={`${LABELS}/name`}
        value={name}
        wordingError={wordingErrorOf('name')}
        onChangeText={(typed) => change({ name: typed })}
      />
      <CheckedText
        label={`${LABELS}/title`}
        value={title}
        autoFocus={!giftVoucherId}
        maxLength={LONGEST_TITLE}
        localizedPlaceholder={`${LABELS}/titlePlaceholder`}
        hint={`${LABELS}/titleInfo`}
        wordingError={wordingErrorOf('title')}
        onChangeText={(typed) => change({ title: typed })}
      />
      <InputsRow label={`${LABELS}/color`}>
        <ColorPicker color={color} setColor={(chosen) => change({ color: chosen })} />
      </InputsRow>
      <SalePrice
        label={`${LABELS}/amount`}
        price={defaultAmount}
        setPrice={(typed) => change({ defaultAmount: typed })}
        disabled={isVariableAmount}
      />
      <InputsRow label={`${LABELS}/validity/label`}>
        <ValidityFields texts={`${LABELS}/validity`} duration={draft.duration} unit={draft.unit} change={change} />
      </InputsRow>
      <InputsRow label={`${LABELS}/restrictions/label`}>
        <Choice
          labelOf={(each) => `${LABELS}/restrictions/${each}`}
          values={RESTRICTIONS}
          value={restrict}
          onSelect={(chosen) => change({ restrict: chosen })}
        />
      </InputsRow>
      {isSoldOnline && <OnlineSale draft={draft} setDraft={setDraft} />}
    </RecordForm>
  );
}

interface OnlineSaleProps {
  draft: VoucherDraft;
  setDraft: (draft: VoucherDraft) => void;
}

/** Whether customers can buy the voucher online, with which drawings, and for an amount of their own. */
const OnlineSale = ({ draft, setDraft }: OnlineSaleProps) => (
  <>
    <InputsRow label={`${LABELS}/online/label`} labelTextStyle={styles.capitals}>
      <Checkbox
        checked={draft.onlinePurchasable}
        localizedLabel={`${LABELS}/online/label`}
        onPress={() => setDraft(toggledOnline(draft))}
      />
    </InputsRow>
    {draft.onlinePurchasable && (
      <InputsRow
        label="proGiftVoucher/allow/templates"
        labelTextStyle={styles.capitals}
        inputsStyle={styles.besideLabel}
      >
        <View style={styles.templates}>
          <Message localizedText="proGiftVoucher/template/selection/information" />
          <View style={styles.cards}>
            {CARD_TEMPLATES.map((template) => (
              <CardTemplate
                key={template}
                template={template}
                isChosen={draft.variant.includes(template)}
                onPress={() => setDraft(toggledTemplate(draft, template))}
              />
            ))}
          </View>
        </View>
      </InputsRow>
    )}
    {(draft.onlinePurchasable || draft.isVariableAmount) && (
      <InputsRow label={`${LABELS}/variableAmount/label`} labelTextStyle={styles.capitals}>
        <Checkbox
          checked={draft.isVariableAmount}
          localizedLabel={`${LABELS}/variableAmount/label`}
          onPress={() => setDraft(toggledVariable(draft))}
        />
      </InputsRow>
    )}
  </>
);

const styles = StyleSheet.create({
  capitals: { textTransform: 'uppercase' },
  besideLabel: { flexShrink: 1, marginRight: 0 },
  templates: { gap: 16, maxWidth: 812 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 20 },
});
