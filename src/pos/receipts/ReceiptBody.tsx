import { type ReactNode, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { TAG_TYPES, Tag } from '../../components/tables/Tag';
import { colors, UI } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import { currentBusinessId } from '../../core/globalUI/state';
import { CANCELLATION_RECEIPT_STATUS, DEFERRED_PAYMENT_METHOD, PAID_RECEIPT_STATUS } from '../../core/vocabulary';
import { ifPossible } from '../../helpers/errors';
import { formatPhoneNumber } from '../../helpers/phoneNumbers';
import { formatPrice } from '../../helpers/prices';
import { formatVATRate } from '../../helpers/vatRates';
import { useTranslate } from '../../i18n/translation';
import { retrieveCharge } from '../../onlinePayment/charges';
import { Instalments } from '../deferredPayments/Instalments';
import type { EnhancedDeferredPayment } from '../deferredPayments/records';
import type { ShownReceipt } from '../periods/receiptSelector';
import { paymentMethodName, receiptTaxes, type StoredReceiptLine, staffOf } from '../receipt';

const priceText = (amount: number | null | undefined): string => formatPrice(amount, false, true);

interface RowProps {
  path?: string;
  args?: Record<string, unknown>;
  rawText?: string;
  amount?: number;
  isBold?: boolean;
  children?: ReactNode;
}

function Row({ path, args, rawText, amount, isBold, children }: RowProps) {
  const style = [styles.text, isBold && styles.bold];
  return (
    <View style={styles.row}>
      <LocalizedText path={path} args={args} rawText={rawText} style={[style, styles.label]} />
      {children ?? <Text style={style}>{priceText(amount)}</Text>}
    </View>
  );
}

const Section = ({ children }: { children: ReactNode }) => <View style={styles.section}>{children}</View>;

/** Who has sold a line: each one once, in the order of the line. */
function useStaffNames(): (line: StoredReceiptLine) => string {
  const calendars = useSelector(businessAllCalendars);
  return ({ calendars: shares, seller }) => {
    const ids = shares ? staffOf(shares) : [seller ?? ''];
    const names = ids.flatMap((id) => calendars.get(id)?.name || []);
    return [...new Set(names)].join(', ');
  };
}

function ReceiptLines({ lines, status }: Pick<ShownReceipt, 'lines' | 'status'>) {
  const staffNamesOf = useStaffNames();
  const translate = useTranslate();
  const titleOf = ({ isDeliveryFees, title, price }: StoredReceiptLine) => {
    if (!isDeliveryFees) return title;
    return status === CANCELLATION_RECEIPT_STATUS && price >= 0
      ? translate('onlineShop/clickAndShop/regularized_delivery_fees_label')
      : translate('onlineShop/clickAndShop/delivery_fees_receipt_label');
  };
  return lines.map((line, index) => {
    const staff = staffNamesOf(line);
    return (
      <View key={index} style={styles.row}>
        <View style={styles.label}>
          <Text style={styles.text}>{titleOf(line)}</Text>
          {staff !== '' && <Text style={styles.staff}>{staff}</Text>}
        </View>
        <Text style={styles.text}>{priceText(line.priceBeforeDiscount || line.price)}</Text>
      </View>
    );
  });
}

function ReceiptTotal({ lines }: Pick<ShownReceipt, 'lines'>) {
  const total = lines.reduce((sum, { price }) => sum + price, 0);
  const subtotal = lines.reduce((sum, { price, priceBeforeDiscount }) => sum + (priceBeforeDiscount || price), 0);
  return (
    <>
      {subtotal !== total && (
        <>
          <Row isBold path="pos/receipt/subtotal" amount={subtotal} />
          <Row isBold path="pos/receipt/discount" amount={total - subtotal} />
        </>
      )}
      <Row isBold path="pos/receipt/total" amount={total} />
    </>
  );
}

/** What the customer has paid on top for paying online. Only the payment platform knows it. */
function ServiceFees({ chargeId }: { chargeId: string }) {
  const businessId = useSelector(currentBusinessId) ?? '';
  const [fee, setFee] = useState<number>();
  useEffect(() => {
    let isShown = true;
    void ifPossible(retrieveCharge(chargeId, businessId, true)).then((charge) => {
      if (isShown) setFee(charge?.application_fee_amount);
    });
    return () => {
      isShown = false;
    };
  }, [chargeId, businessId]);
  return fee === undefined ? null : <Row path="pos/paymentForm/serviceFees" amount={fee} />;
}

function ReceiptPayments({ paymentMethods, status }: Pick<ShownReceipt, 'paymentMethods' | 'status'>) {
  const methods = useSelector(businessAllCustomPaymentMethods);
  const translate = useTranslate();
  return (paymentMethods ?? [])
    .filter(({ amount }) => amount !== 0)
    .map(({ method, amount }, index) => {
      const isCancelled = method === DEFERRED_PAYMENT_METHOD && status === CANCELLATION_RECEIPT_STATUS;
      return isCancelled ? (
        <Row key={index} path="pos/receipt/deferredPaymentCancelled" amount={amount} />
      ) : (
        <Row key={index} rawText={paymentMethodName(method, methods, translate)} amount={amount} />
      );
    });
}

interface ReceiptBodyProps {
  receipt: ShownReceipt;
  instalments?: EnhancedDeferredPayment['payments'];
}

export function ReceiptBody({ receipt, instalments }: ReceiptBodyProps) {
  const { customer, lines, tip, status, cancellationMotive } = receipt;
  const phone = customer?.phone && formatPhoneNumber({ number: customer.phone, format: 'NATIONAL' });
  return (
    <ScrollView contentContainerStyle={styles.body}>
      {(customer?.name || phone) && (
        <Section>
          {customer?.name ? <Text style={[styles.text, styles.bold]}>{customer.name}</Text> : null}
          {phone ? <Text style={styles.text}>{phone}</Text> : null}
        </Section>
      )}
      <Section>
        <ReceiptLines lines={lines} status={status} />
      </Section>
      <Section>
        {receiptTaxes({ lines }).flatMap(({ rate, vatTotal, vatExcluded }) => [
          <Row key={rate} path="pos/receipt/vatTotal" args={{ rate: formatVATRate(rate) }} amount={vatTotal} />,
          <Row
            key={`${rate} excluded`}
            path="pos/receipt/vatExcludedTotal"
            args={{ rate: formatVATRate(rate) }}
            amount={vatExcluded}
          />,
        ])}
        <ReceiptTotal lines={lines} />
        {tip && <Row path="pos/receipt/tip" amount={tip.amount} />}
        {receipt.userPaysFees && receipt.chargeId && <ServiceFees chargeId={receipt.chargeId} />}
      </Section>
      <Section>
        <Row path="pos/receipt/status/label">
          <Tag
            type={status === PAID_RECEIPT_STATUS ? TAG_TYPES.BLUE : TAG_TYPES.RED}
            localizedText={`pos/receipt/status/${status}`}
          />
        </Row>
        {cancellationMotive ? (
          <Row path="pos/receipt/cancellationMotive">
            <Text numberOfLines={1} style={[styles.text, styles.motive]}>
              {cancellationMotive}
            </Text>
          </Row>
        ) : null}
      </Section>
      <Section>
        <LocalizedText path="pos/period/payments/paymentsTab" style={[styles.text, styles.bold]} />
        <ReceiptPayments paymentMethods={receipt.paymentMethods} status={status} />
        {instalments && <Instalments instalments={instalments} />}
      </Section>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  body: { paddingHorizontal: 24, paddingBottom: 8 },
  section: { gap: 6, paddingVertical: 14, borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: 16 },
  label: { flex: 1 },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20 },
  bold: { fontWeight: UI.fontWeights.bold },
  staff: { color: colors.grey500, fontSize: 13, lineHeight: 18 },
  motive: { flexShrink: 1 },
});
