/*
 * Takes an amount of cash for one operation on the register and dispatches it as a request, either
 * in a card of its own or inside another one. The text of the field is the source for everything:
 * the difference to the expected cash, the check before saving and the amount sent are all derived
 * from it at each render. Typing and the cash count both go through `enterAmount`, so they replace
 * each other. Saving checks the input, dispatches and then calls back at once, without waiting for
 * the outcome of the request.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { WithRelooking } from '../../components/relooking';
import { Select } from '../../components/selects/Select';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import {
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
  OPENING_PERIOD_OPERATION,
  type PeriodOperationType,
  VALIDATION_PERIOD_OPERATION,
} from '../../core/vocabulary';
import { formatPrice, parsePrice, typedPrice } from '../../helpers/prices';
import { openCashDrawer } from '../printer/bridge';
import { posStatusHasSwitched, userRequestedPosPeriodOperation } from './actions';
import { ChangeMachineCount } from './ChangeMachineCount';
import { OtherOpenPeriod } from './OtherOpenPeriod';
import { expectedCashSelector } from './openPeriods';
import { WITHDRAWAL_MOTIVES } from './withdrawalMotives';

interface POSPeriodOperationFormProps {
  /**
   * Decides the title, the placeholder, where the amount begins, and whether the comparison or the
   * motive is shown.
   */
  type: PeriodOperationType;
  /** Cents that the field begins with. A closing begins with the cash that should be there. */
  initialAmount?: number | null;
  /** The period to which the operation belongs. */
  periodId?: string;
  /** Drawn in place, without a card and a title. */
  skipModal?: boolean;
  /**
   * Also lets the amount field save on submit, since no further field follows unless a motive is
   * needed.
   */
  skipComment?: boolean;
  /**
   * Without it the form has no link to cancel.
   */
  dismiss?: () => void;
  /** Called after saving in place of `dismiss`. */
  dismissOnSave?: () => void;
}

/**
 * The values double as the last part of a translation path. The second one is set when no motive
 * was chosen, as the motive brings the VAT rate with it.
 */
type FormError = 'missingAmountError' | 'missingVATRateError';

const placeholderOf = (type: PeriodOperationType): string => {
  if (type === VALIDATION_PERIOD_OPERATION) return 'realAmount';
  return type === OPENING_PERIOD_OPERATION ? 'initialAmount' : 'amount';
};

/** A keyboard of letters can be used for a field of figures. */
const holdsNumber = (text: string): boolean => /\d/.test(text);

/** Opens or closes the register, or notes cash that is put in or taken out. */
export function POSPeriodOperationForm({
  type,
  initialAmount,
  periodId,
  skipModal = false,
  skipComment = false,
  dismiss,
  dismissOnSave,
}: POSPeriodOperationFormProps) {
  const dispatch = useDispatch();
  const selectExpected = useMemo(expectedCashSelector, []);
  // Stays subscribed to the store, so the expected cash follows sales that are made while the form
  // is open.
  const expected = useSelector((state: State) => selectExpected(state, { periodId }));
  // The hook stands on the left of `&&` on purpose: on the right it would be skipped for other
  // types, and the order of hooks could change between renders.
  const needsMotive =
    useSelector(currentBusinessCountryCode) === 'DE' && type === EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION;
  const isClosing = type === VALIDATION_PERIOD_OPERATION;
  // `initialAmount` is ignored for a closing. The check below asks for a number and not for a
  // truthy value, so an amount of 0 is shown as a price, while null and undefined leave the field
  // empty.
  const first = isClosing ? expected : initialAmount;
  // Undefined until something is entered; until then the field follows `first`. An empty string
  // counts as entered, because `??` passes over null and undefined only, so the expected amount
  // doesn't come back into a field that was cleared.
  const [entered, setEntered] = useState<string>();
  // A sale can come while somebody is on the way to the drawer.
  const amount = entered ?? (typeof first === 'number' ? formatPrice(first, true, true) : '');
  const [comment, setComment] = useState('');
  const [motiveKey, setMotiveKey] = useState<string>();
  const [error, setError] = useState<FormError>();

  // Runs once for each mounted form, whatever the type. Closing and then opening in the same card
  // mounts two forms, so the drawer is asked to open twice.
  useEffect(() => {
    openCashDrawer();
  }, []);

  // The error goes away with the first digit and not with any key, which matches the check made in
  // `save`.
  const enterAmount = (text: string) => {
    setEntered(typedPrice(text));
    if (error === 'missingAmountError' && holdsNumber(text)) setError(undefined);
  };
  const chooseMotive = (key: string) => {
    setMotiveKey(key);
    if (error === 'missingVATRateError') setError(undefined);
  };
  // The amount is checked before the motive, so one error is shown at a time. Only a digit is
  // required: `0` passes, since an empty drawer is a valid count, while an empty field or a lone
  // comma doesn't.
  const save = () => {
    const motive = needsMotive && motiveKey ? WITHDRAWAL_MOTIVES.get(motiveKey) : undefined;
    if (!holdsNumber(amount)) setError('missingAmountError');
    else if (needsMotive && !motive) setError('missingVATRateError');
    else {
      // Without a motive this is undefined, and spreading it adds no keys to the request.
      const taxes = motive && { vatRate: motive.vatRate, withdrawalType: motive.withdrawalType };
      dispatch(userRequestedPosPeriodOperation({ type, amount: parsePrice(amount), comment, periodId, ...taxes }));
      dispatch(posStatusHasSwitched());
      // `dismissOnSave` replaces `dismiss` and isn't called in addition, which is how a caller can
      // tell saving from cancelling. With neither, the form stays as it is.
      (dismissOnSave ?? dismiss)?.();
    }
  };
  // The prompt hands its total back through `onValidate`. It is formatted like the initial amount,
  // because the field holds text, and it overwrites what was typed before.
  const countCash = () => {
    const onValidate = (total: number) => enterAmount(formatPrice(total, true, true));
    dispatch(currentPromptHasChanged({ component: ChangeMachineCount, componentProps: { onValidate } }));
  };

  // Counted cash minus expected cash, in cents: 9500 counted where 10000 is expected gives -500,
  // so a negative value means that money is missing. It is worked out even for a field without
  // digits, but shown only when there is a digit, and in red unless it is 0.
  const difference = parsePrice(amount) - expected;
  // Built once for both ways of drawing. The notice about another open period is left out when the
  // form is drawn in place.
  const form = (
    <View style={styles.form}>
      <View style={styles.body}>
        <ErrorMessage error={error} text={`pos/period/operations/${error}`} />
        {isClosing && !skipModal && <OtherOpenPeriod periodId={periodId} onLeave={dismiss} />}
        {isClosing && (
          <View style={styles.comparison}>
            <LocalizedText
              path="pos/period/validation/theoreticalTotal"
              args={{ total: formatPrice(expected, false, true) }}
              style={styles.expected}
            />
            {holdsNumber(amount) && (
              <LocalizedText
                path="pos/period/validation/difference"
                args={{ difference: formatPrice(difference, false, true) }}
                style={[styles.expected, difference !== 0 && styles.difference]}
              />
            )}
          </View>
        )}
        <TextInput
          autoFocus
          flexWidth
          keyboardType="decimal-pad"
          localizedPlaceholder={`pos/period/operations/operation/${placeholderOf(type)}`}
          value={amount}
          onChangeText={enterAmount}
          onSubmitEditing={skipComment && !needsMotive ? save : undefined}
        />
        {needsMotive && (
          <Select
            items={WITHDRAWAL_MOTIVES}
            selectedItem={motiveKey}
            onSelect={chooseMotive}
            usePromptLayer
            localizedPlaceholder="pos/datev_settings/withdrawalVATRate"
          />
        )}
        {!skipComment && (
          <TextInput
            flexWidth
            localizedPlaceholder="pos/period/operations/operation/comment"
            value={comment}
            onChangeText={setComment}
          />
        )}
      </View>
      <View style={styles.footer}>
        <Link text="pos/period/operations/changeMachine" onPress={countCash} />
        <View style={styles.buttons}>
          {dismiss && <Link text="actions/cancel" onPress={dismiss} />}
          <Button text="actions/save" onPress={save} />
        </View>
      </View>
    </View>
  );
  // The caller provides the card here, as `POSPeriodClosedOrOutdated` does; a second `OverlayCard`
  // would lie on top of it.
  if (skipModal) return <WithRelooking>{form}</WithRelooking>;
  return (
    <WithRelooking>
      <OverlayCard layer={UI.layers.modalForm} onDismiss={dismiss} style={styles.card}>
        <LocalizedText role="heading" path={`pos/period/operations/${type}`} style={styles.title} />
        {form}
      </OverlayCard>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  card: { width: 560 },
  title: {
    padding: 24,
    paddingBottom: 0,
    color: colors.grey900,
    fontSize: 18,
    lineHeight: 24,
    fontWeight: UI.fontWeights.bold,
  },
  form: { width: '100%' },
  body: { gap: 16, padding: 24 },
  comparison: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  expected: { color: colors.grey900, fontSize: 14, lineHeight: 20 },
  difference: { color: colors.red600, fontWeight: UI.fontWeights.bold },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 12,
    paddingHorizontal: 24,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.grey200,
  },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
