/*
 * Asks what to do when a sale, a duplicate or a cancellation finds no usable period, and sends the
 * operations that open one. The user either accepts the known balance, which sends everything in
 * one go, or counts the cash in `POSPeriodOperationForm`. `view` holds the step: an outdated
 * period goes from the choice to closing and then to opening, a closed one from the choice
 * straight to opening. The period and its balance are looked up by an id that is fixed at the
 * first render, so the steps keep speaking of the same period.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { Message } from '../../components/messages/Message';
import { WithRelooking } from '../../components/relooking';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import type { State } from '../../core/store/state';
import {
  OPENING_PERIOD_OPERATION,
  OUTDATED_PERIOD_CONTEXT,
  type PeriodContext,
  VALIDATION_PERIOD_OPERATION,
} from '../../core/vocabulary';
import { formatPrice } from '../../helpers/prices';
import { userRequestedPosPeriodOperation, userRequestedPosPeriodOperations } from './actions';
import { POSPeriodOperationForm } from './POSPeriodOperationForm';
import { currentPOSPeriodId } from './selectors';
import { posPeriodDescriptionSelector } from './tableSelectors';

export interface POSPeriodClosedOrOutdatedProps {
  /**
   * Chooses the wording of the alert, and whether the old period has to be closed before a new one
   * is opened.
   */
  context: PeriodContext;
  /** What waits for an open period. */
  receiptOrDuplicate: 'receipt' | 'duplicate' | 'cancelling';
  /**
   * Called when the card is left, and also once the opening has been requested, so it doesn't tell
   * the caller which of the two happened.
   */
  dismiss: () => void;
}

/** A sale needs an open period of today: it is opened here, with the cash that should be there or as it is counted. */
export function POSPeriodClosedOrOutdated({ context, receiptOrDuplicate, dismiss }: POSPeriodClosedOrOutdatedProps) {
  const dispatch = useDispatch();
  // The period that the question is about, whatever opens meanwhile.
  const [periodId] = useState(useSelector(currentPOSPeriodId));
  const describe = useMemo(posPeriodDescriptionSelector, []);
  // Falls back to 0 when the period has no description, for instance because there is no period
  // yet. The automatic operations, the button and the hint all use this amount.
  const balance = useSelector((state: State) => describe(state, { periodId })?.balance ?? 0);
  const isOutdated = context === OUTDATED_PERIOD_CONTEXT;
  // With no earlier period there is no balance to carry over, so the card skips the choice and
  // starts with the form for opening.
  const [view, setView] = useState<'choice' | 'opening' | 'closing'>(isOutdated || periodId ? 'choice' : 'opening');
  // Carries no `periodId`, unlike the validation below, since it starts a new period and doesn't
  // belong to the old one.
  const opening = { type: OPENING_PERIOD_OPERATION, amount: balance } as const;

  // For an outdated period both operations travel in one action, closing first. With a balance of
  // 15000 the old period is validated at 15000 and the new one opens with 15000, so no difference
  // arises between them. A period that is already closed needs the opening alone.
  const goOn = () => {
    // Before the dropdown closes, which would mean that the user gave up.
    dispatch(
      isOutdated
        ? userRequestedPosPeriodOperations({
            operations: [{ type: VALIDATION_PERIOD_OPERATION, amount: balance, periodId }, opening],
          })
        : userRequestedPosPeriodOperation(opening),
    );
    dismiss();
  };

  // Cancelling the closing form leads back to the choice, while saving it leads on to the opening.
  // From there an outdated period can't return to the choice: its closing has already been
  // requested, and the automatic button would request it again. So cancelling dismisses the whole
  // card in that case. The opening form is given no initial amount and its field starts empty; the
  // last balance appears only as a hint above it.
  return (
    <WithRelooking>
      <OverlayCard layer={UI.layers.modalForm} onDismiss={dismiss} style={styles.card}>
        <View style={styles.alert}>
          <Message
            localizedTitle={`pos/period/closedOrOutdated/alert/${context}_1`}
            localizedText={`pos/period/closedOrOutdated/alert/${context}_2/${receiptOrDuplicate}`}
          />
        </View>
        {view === 'choice' && (
          <View style={styles.choice}>
            <Button
              noUpcase
              text={`pos/period/closedOrOutdated/${isOutdated ? 'autoCloseAndOpen' : 'autoOpen'}`}
              textArgs={{ amount: formatPrice(balance) }}
              onPress={goOn}
            />
            <Button
              secondary
              noUpcase
              text={`pos/period/closedOrOutdated/${isOutdated ? 'closeManually' : 'openManually'}`}
              onPress={() => setView(isOutdated ? 'closing' : 'opening')}
            />
          </View>
        )}
        {view === 'closing' && (
          <POSPeriodOperationForm
            skipModal
            skipComment
            type={VALIDATION_PERIOD_OPERATION}
            periodId={periodId}
            dismiss={() => setView('choice')}
            dismissOnSave={() => setView('opening')}
          />
        )}
        {view === 'opening' && (
          <>
            {periodId && (
              <LocalizedText
                path="pos/period/closedOrOutdated/hints/lastPeriodAmount"
                args={{ amount: formatPrice(balance) }}
                style={styles.hint}
              />
            )}
            <POSPeriodOperationForm
              // Another form than the one that closed the period.
              key="opening"
              skipModal
              skipComment
              type={OPENING_PERIOD_OPERATION}
              dismiss={isOutdated ? dismiss : () => setView('choice')}
              dismissOnSave={dismiss}
            />
          </>
        )}
      </OverlayCard>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  card: { width: 560 },
  alert: { padding: 24, paddingBottom: 0 },
  choice: { gap: 12, padding: 24 },
  hint: { paddingTop: 16, paddingHorizontal: 24, color: colors.grey900, fontSize: 14, lineHeight: 20 },
});
