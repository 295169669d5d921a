import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '../../../components/buttons/Button';
import { Link } from '../../../components/buttons/Link';
import { Form } from '../../../components/forms/Form';
import { ROOM_FOR_WAY_BACK } from '../../../components/forms/FormHeader';
import { DenseRows } from '../../../components/inputs/denseRows';
import { LocalizedText } from '../../../components/LocalizedText';
import { SidewaysStrip } from '../../../components/layout/SidewaysStrip';
import { ErrorMessage } from '../../../components/messages/ErrorMessage';
import { WithRelooking } from '../../../components/relooking';
import { Text } from '../../../components/Text';
import { colors, UI } from '../../../components/theme';
import type { ModalScreens } from '../../../core/modalScreens';
import { CustomerPrompt } from '../../../customers/prompt/CustomerPrompt';
import { formatPrice } from '../../../helpers/prices';
import { openCashDrawer } from '../../printer/bridge';
import type { ReceiptPayment } from '../../receipt';
import { currentReceiptPaymentMethods, gainOfSale } from '../../sale/selectors';
import { PaymentWindow } from '../../terminal/PaymentWindow';
import { WithConnectWindow } from '../../terminal/readers/WithConnectWindow';
import { DeferredPaymentsAmount } from './DeferredPaymentsAmount';
import { PackagesOfCustomer } from './PackagesOfCustomer';
import { PaymentChosenMethod } from './PaymentChosenMethod';
import { PaymentMethodChooser } from './PaymentMethodChooser';
import { LINKS_AFTER, LINKS_BEFORE, type PaymentFoot } from './paymentActions';
import { TipSection } from './TipSection';
import { usePayment } from './usePayment';

export type PaymentProps = ModalScreens['POSPayment'] & { readonly dismiss: () => void };

/** Takes the money for the sale at hand, in as many ways as it needs, and stores the sale. */
export function POSPayment(props: PaymentProps) {
  const payment = usePayment(props);
  useDrawer();
  const { error, customer, left, tip, paid, isPaid, showsTip } = payment;
  const body = useRef<ScrollView>(null);
  useEffect(() => {
    if (error) body.current?.scrollTo({ y: 0, animated: true });
  }, [error]);
  return (
    <WithRelooking>
      <PackagesOfCustomer>
        <WithConnectWindow>
          <Form
            noScroll
            headerActions={
              payment.canLeave
                ? [{ icon: 'md-arrow-back', onPress: payment.cancel, disabled: payment.isBeingStored }]
                : []
            }
          >
            <ScrollView
              ref={body}
              keyboardShouldPersistTaps="handled"
              // The receipt tells of the payments as they were when somebody asked for it.
              style={payment.isBeingStored && styles.untouchable}
              contentContainerStyle={styles.body}
            >
              <ErrorMessage
                error={error}
                text={`pos/paymentForm/error/${error?.type}`}
                textArgs={error?.args}
                style={[styles.error, styles.besideWayBack]}
              />
              <DenseRows>
                <View style={styles.besideWayBack}>
                  <CustomerPrompt
                    isSale
                    gainOf={gainOfSale}
                    canEdit
                    allowContactOnly
                    appliedCures={usedCures(paid.payments)}
                    customer={customer}
                    customerPhoneCountry={payment.phoneCountry}
                    setCustomer={payment.setCustomer}
                    setCustomerPhoneCountry={(country) => payment.setCustomer(customer, country)}
                  />
                </View>
              </DenseRows>
              <Sum isMain={!isPaid} text="pos/paymentForm/title" amount={payment.total} />
              <DeferredPaymentsAmount edit={payment.foot.payInInstalments} />
              {paid.payments.map(
                (method, index) =>
                  !method.dueDate && (
                    <PaymentChosenMethod
                      key={`${index} ${method.method} ${method.amount}`}
                      {...{ index, method }}
                      disabled={payment.isOrder}
                    />
                  ),
              )}
              {!isPaid && (
                <PaymentMethodChooser
                  amount={left}
                  refuseMore={payment.refuseMore}
                  otherPaiementMethod={payment.foot.showsOther}
                  customPaymentMethods={payment.foot.shownMethods}
                  userPaysFees={payment.userPaysFees}
                />
              )}
              {(isPaid || showsTip) && <Sum isMain={isPaid} text="pos/paymentForm/change" amount={payment.givenBack} />}
              {showsTip && <TipSection tip={tip} setTip={payment.setTip} paid={paid} typeAmount={payment.typeTip} />}
              {!isPaid && (
                <View style={styles.sums}>
                  <Sum text="pos/paymentForm/accountedFor" amount={payment.total - left} />
                  <Sum isNext text="pos/paymentForm/remaining" amount={left} />
                </View>
              )}
            </ScrollView>
            <Foot foot={payment.foot} isPending={payment.isPending}>
              {isPaid && <SubmitButtons submit={payment.submit} isPending={payment.isPending} />}
            </Foot>
          </Form>
        </WithConnectWindow>
        <PaymentWindow />
      </PackagesOfCustomer>
    </WithRelooking>
  );
}

const usedCures = (payments: readonly ReceiptPayment[]) =>
  payments.flatMap(({ emittedCureId, usedCureQuantity }) =>
    emittedCureId ? [{ id: emittedCureId, usedCureQuantity: usedCureQuantity ?? 0 }] : [],
  );

/** The drawer opens once, with the first payment. */
function useDrawer() {
  const hasPayment = useSelector(currentReceiptPaymentMethods).length > 0;
  const wasOpened = useRef(false);
  useEffect(() => {
    if (!hasPayment || wasOpened.current) return;
    wasOpened.current = true;
    openCashDrawer();
  }, [hasPayment]);
}

interface SumProps {
  text: string;
  amount: number;
  isMain?: boolean;
  /** Follows another one in the same row. */
  isNext?: boolean;
}

const Sum = ({ text, amount, isMain, isNext }: SumProps) => (
  <View style={styles.sum}>
    <LocalizedText path={text} transform={upperCase} style={[styles.sumName, isNext && styles.nextName]} />
    <Text style={[styles.amount, isMain && styles.mainAmount]}>{formatPrice(amount, false, true)}</Text>
  </View>
);

const upperCase = (text: string) => text.toLocaleUpperCase();

const TICKETS = [
  ['submit', {}],
  ['submitWithPrint', { print: true }],
  ['submitWithEmail', { email: true }],
  ['submitWithSMS', { sms: true }],
] as const;

type SubmitButtonsProps = Pick<ReturnType<typeof usePayment>, 'submit' | 'isPending'>;

const SubmitButtons = ({ submit, isPending }: SubmitButtonsProps) =>
  TICKETS.map(([text, ticket]) => (
    <Button
      key={text}
      noUpcase
      text={`pos/paymentForm/${text}`}
      pending={isPending}
      disabled={isPending}
      onPress={() => submit(ticket)}
    />
  ));

interface FootProps {
  foot: PaymentFoot;
  /** The sale is being stored: parked now, it could be sold once more. */
  isPending: boolean;
  children: ReactNode;
}

const Foot = ({ foot, isPending, children }: FootProps) => {
  const links = (of: typeof LINKS_AFTER) =>
    of.flatMap((each) => each(foot)).map(({ key, ...link }) => <Link key={key} {...link} disabled={isPending} />);
  return (
    <View style={styles.foot}>
      {foot.isPaid && <LocalizedText path="pos/paymentForm/submitHint" transform={upperCase} style={styles.hint} />}
      <SidewaysStrip contentContainerStyle={styles.actions}>
        {links(LINKS_BEFORE)}
        {children}
        {links(LINKS_AFTER)}
      </SidewaysStrip>
    </View>
  );
};

const styles = StyleSheet.create({
  body: { padding: 28, paddingTop: 28 },
  untouchable: { pointerEvents: 'none' },
  besideWayBack: { marginRight: ROOM_FOR_WAY_BACK },
  error: { marginBottom: 20 },
  sums: { flexDirection: 'row', gap: 40 },
  sum: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  sumName: { width: 200, paddingRight: 12, color: colors.grey800, fontSize: 13, fontWeight: UI.fontWeights.bold },
  nextName: { width: 'auto' },
  amount: { color: colors.grey900, fontSize: 18, fontWeight: UI.fontWeights.bold },
  mainAmount: { fontSize: 28 },
  foot: {
    paddingHorizontal: 20,
    paddingVertical: 10,
    backgroundColor: colors.white,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.borderGrey,
  },
  hint: { paddingLeft: 8, paddingBottom: 6, color: colors.grey800, fontSize: 12, fontWeight: UI.fontWeights.bold },
  actions: { alignItems: 'center', gap: 12, paddingHorizontal: 8 },
});
