import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { Form } from '../../components/forms/Form';
import { ROOM_FOR_WAY_BACK } from '../../components/forms/FormHeader';
import { DenseRows } from '../../components/inputs/denseRows';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { colors, UI } from '../../components/theme';
import { getIsLargeScreen } from '../../core/globalUI/state';
import { formatPrice } from '../../helpers/prices';
import { currentReceiptLines, currentReceiptTotalPrice } from '../sale/selectors';
import { AddToSale } from './AddToSale';
import { SaleCustomer } from './SaleCustomer';
import { SaleLines } from './SaleLines';
import { type SaleScreenProps, useCurrentSale } from './useCurrentSale';

/** The sale that is being rung up: in the menu of the register, or above everything else. */
export function CurrentSale(props: SaleScreenProps) {
  const sale = useCurrentSale(props);
  const body = useRef<ScrollView>(null);
  useEffect(() => {
    if (sale.error) body.current?.scrollTo({ y: 0, animated: false });
  }, [sale.error]);
  // A new line can be seen with all that it offers, and so can the buttons for the next one.
  const lineCount = useSelector(currentReceiptLines).length;
  const shownCount = useRef(lineCount);
  useEffect(() => {
    if (lineCount > shownCount.current) body.current?.scrollToEnd({ animated: false });
    shownCount.current = lineCount;
  }, [lineCount]);
  return (
    <Frame back={props.asRoute ? sale.cancel : undefined}>
      <ScrollView ref={body} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <ErrorMessage error={sale.error} text={`pos/sale/error/${sale.error}`} style={styles.error} />
        <DenseRows>
          <View style={props.asRoute && styles.besideWayBack}>
            <SaleCustomer />
          </View>
          <SaleLines asksForSellers={sale.error === 'missingSeller'} />
          <AddToSale onScan={sale.addScannedProduct} applyRewards={sale.applyRewards} />
        </DenseRows>
      </ScrollView>
      <Footer canPay={sale.canPay} canPark={sale.canSubmit} pay={sale.submit} park={sale.park} />
    </Frame>
  );
}

const Frame = ({ back, children }: { back?: () => void; children: ReactNode }) =>
  back ? (
    <Form noScroll headerActions={[{ icon: 'md-arrow-back', onPress: back }]}>
      {children}
    </Form>
  ) : (
    <View style={styles.screen}>{children}</View>
  );

interface FooterProps {
  canPay: boolean;
  canPark: boolean;
  pay: () => void;
  park: () => void;
}

function Footer({ canPay, canPark, pay, park }: FooterProps) {
  const total = useSelector(currentReceiptTotalPrice);
  const isLargeScreen = useSelector(getIsLargeScreen);
  return (
    <View style={styles.footer}>
      {canPark && <Link text="pos/paymentForm/queue" onPress={park} />}
      <Button
        isCurrentSale
        large={isLargeScreen}
        text="pos/sale/navToPayment"
        arg={formatPrice(total, false, true)}
        disabled={!canPay}
        onPress={pay}
        style={styles.pay}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.grey000 },
  body: { padding: 28 },
  besideWayBack: { marginRight: ROOM_FOR_WAY_BACK },
  error: { marginBottom: 25 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    paddingVertical: 10,
    paddingHorizontal: 28,
    backgroundColor: colors.white,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.borderGrey,
  },
  pay: { minWidth: 260 },
});
