/*
 * Shows one stored receipt in a card over the screen. On opening, and whenever the reference
 * changes, it asks for the receipt through an action and then follows what the selector finds in
 * the store. Until a loaded receipt is there, the card holds a spinner or the text that nothing
 * was found; after that, the inner component adds the payment plan and passes both to body and
 * footer.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { LocalizedText } from '../../components/LocalizedText';
import { ModalHeader } from '../../components/layers/ModalHeader';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WithRelooking } from '../../components/relooking';
import { UI } from '../../components/theme';
import type { State } from '../../core/store/state';
import { formatDate } from '../../helpers/dates';
import { getDeferredPayment } from '../deferredPayments/state';
import { shouldDisplayReceiptNumberSelector } from '../periods/receiptRights';
import { receiptSelector, type ShownReceipt } from '../periods/receiptSelector';
import type { ReceiptReference } from '../receipt';
import { userRequestedReceipt } from '../sale/actions';
import { ReceiptBody } from './ReceiptBody';
import { ReceiptFooter } from './ReceiptFooter';

interface POSReceiptProps extends ReceiptReference {
  /** Whose instalments can be paid from here, when the receipt doesn't say it. */
  customerId?: string;
  /** It was opened from the instalments of a customer: they lead here, and not back. */
  customerPreview?: boolean;
  /**
   * Closes the card from its header, by a press outside and from the card itself, whatever the
   * state of loading.
   */
  dismiss?: () => void;
}

/** A sale or a cancellation as it was stored, with all that can still be done about it. */
export function POSReceipt({ periodId, receiptId, customerId, customerPreview, dismiss }: POSReceiptProps) {
  const dispatch = useDispatch();
  // The factory runs once for each mounted card, so renders share one selector and two open cards
  // don't share theirs.
  const select = useMemo(receiptSelector, []);
  const receipt = useSelector((state: State) => select(state, { periodId, receiptId }));
  // Before the effect has run, a missing receipt only means that nobody has asked yet, so the
  // spinner shows and not the text that it wasn't found.
  const [hasAsked, setHasAsked] = useState(false);
  // Asks even when the store already holds the receipt. Once this has run, the spinner stays only
  // if the store has an entry marked as loading; no entry at all reads as not found.
  useEffect(() => {
    dispatch(userRequestedReceipt({ periodId, receiptId }));
    setHasAsked(true);
  }, [dispatch, periodId, receiptId]);

  return (
    <WithRelooking>
      <OverlayCard
        layer={UI.layers.modalForm}
        onDismiss={dismiss}
        onPressOutside={dismiss}
        overlayStyle={styles.overlay}
        style={styles.card}
      >
        {receipt && !receipt.loading ? (
          <Receipt {...{ receipt, periodId, receiptId, customerId, customerPreview, dismiss }} />
        ) : (
          <>
            <ModalHeader dismiss={dismiss} />
            {hasAsked && !receipt ? (
              <LocalizedText path="pos/receipt/notFound" style={styles.notFound} />
            ) : (
              <ActivityIndicator inline containerStyle={styles.loading} />
            )}
          </>
        )}
      </OverlayCard>
    </WithRelooking>
  );
}

/**
 * Apart from the card so that its hooks and the title can count on a loaded receipt.
 */
function Receipt({ receipt, ...props }: POSReceiptProps & { receipt: ShownReceipt }) {
  const { receiptId, dismiss } = props;
  const showsNumber = useSelector(shouldDisplayReceiptNumberSelector);
  // A sale without instalments may have no plan, hence the optional access below.
  const plan = useSelector((state: State) => getDeferredPayment(state, { receiptId }));
  return (
    <>
      <ModalHeader
        titlePath={showsNumber ? 'pos/receipt/title' : 'pos/receipt/titlePosBE'}
        titleArgs={{ number: receipt.number, date: formatDate(receipt.date, 'l') }}
        dismiss={dismiss}
      />
      <ReceiptBody receipt={receipt} instalments={plan?.payments} />
      <ReceiptFooter {...props} receipt={receipt} plan={plan} />
    </>
  );
}

const styles = StyleSheet.create({
  overlay: { justifyContent: 'flex-start', paddingVertical: 30 },
  card: { width: 628 },
  loading: { padding: 40 },
  notFound: { padding: 40, textAlign: 'center' },
});
