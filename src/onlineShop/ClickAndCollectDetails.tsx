import { DateTime } from 'luxon';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { LocalizedText } from '../components/LocalizedText';
import { ModalHeader } from '../components/layers/ModalHeader';
import { OverlayCard } from '../components/layers/OverlayCard';
import { WithRelooking } from '../components/relooking';
import { colors, UI } from '../components/theme';
import { currentBusinessId } from '../core/globalUI/state';
import type { ModalScreens } from '../core/modalScreens';
import type { State } from '../core/store/state';
import { PushToastAction } from '../core/toasts/state';
import { formatDate } from '../helpers/dates';
import { ifPossible } from '../helpers/errors';
import { formatPhoneNumber } from '../helpers/phoneNumbers';
import { formatPrice } from '../helpers/prices';
import { userRequestedClickAndCollectReceipt, userSentClickAndShopOrder } from './actions';
import { askOrders, cancelOrder } from './orders/calls';
import { totalOfOrder } from './orders/records';
import { findOrder, setClickAndCollectOrders } from './orders/state';

const TEXTS = 'clickAndCollect/order_details';

type DetailsProps = ModalScreens['ClickAndCollectDetails'] & { dismiss: () => void };

/** What was ordered and by whom. While it waits, it is handed over or cancelled here. */
export function ClickAndCollectDetails({ orderId, dismiss }: DetailsProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const businessId = useSelector(currentBusinessId) ?? '';
  const found = useSelector((state: State) => findOrder(state, orderId), isSameOrder);
  const [isBusy, setIsBusy] = useState(false);
  if (!found) return null;
  const { order, isClickAndShop } = found;
  const { name, phone } = order.userInformation;

  const cancel = async () => {
    setIsBusy(true);
    const isDone = (await ifPossible(cancelOrder(businessId, orderId))) !== undefined;
    if (isDone) dismiss();
    // Without an answer it may be done all the same, and another tablet may have been faster.
    const orders = await ifPossible(askOrders(businessId));
    if (orders) dispatch(setClickAndCollectOrders({ orders }));
    if (isDone) return;
    if (findOrder(store.getState(), orderId)?.order.status === 'cancelled') {
      dismiss();
      return;
    }
    dispatch(PushToastAction({ type: 'error', title: 'onlineShop/errors/notCancelled' }));
    setIsBusy(false);
  };
  const handOver = () => {
    dispatch(userRequestedClickAndCollectReceipt({ orderId }));
    if (isClickAndShop) dispatch(userSentClickAndShopOrder({ orderId }));
  };

  return (
    <WithRelooking>
      <OverlayCard layer={UI.layers.modalForm} onDismiss={dismiss} onPressOutside={dismiss} style={styles.card}>
        <ModalHeader
          titlePath="clickAndCollect/order_title"
          titleArgs={{ orderId: orderId.toUpperCase() }}
          dismiss={dismiss}
        />
        <ScrollView contentContainerStyle={styles.body}>
          <Line
            text={`${TEXTS}/bought_by`}
            args={{ name, boughtAt: formatDate(DateTime.fromMillis(order.createdAt), 'dashedDate') }}
          />
          <Line
            text={`${TEXTS}/to_contact`}
            args={{ phone: formatPhoneNumber({ number: phone, format: 'NATIONAL' }) || phone }}
          />
          <LocalizedText role="heading" path={`${TEXTS}/order`} style={styles.title} />
          {order.orders.map(({ name: productName, price = 0, quantity = 0 }, index) => (
            <View key={index} style={styles.product}>
              <Line text={`${TEXTS}/order_name`} args={{ productName }} />
              <Line text={`${TEXTS}/order_price`} args={{ price: formatPrice(price, false, true) }} />
              <Line text={`${TEXTS}/order_quantity`} args={{ quantity }} />
            </View>
          ))}
          {isClickAndShop && (
            <>
              <Line
                text="onlineShop/clickAndShop/receiptShippingFees"
                args={{ fees: formatPrice(order.shippingFees) }}
              />
              <Line
                text="onlineShop/clickAndShop/receiptTotalPrice"
                args={{ price: formatPrice(totalOfOrder(order)) }}
              />
            </>
          )}
        </ScrollView>
        {order.status === 'pending' && (
          <View style={styles.actions}>
            <Button secondary text={`${TEXTS}/cancel`} disabled={isBusy} pending={isBusy} onPress={cancel} />
            <Button
              text={isClickAndShop ? 'onlineShop/clickAndShop/order_details/picked_up' : `${TEXTS}/picked_up`}
              disabled={isBusy}
              onPress={handOver}
            />
          </View>
        )}
      </OverlayCard>
    </WithRelooking>
  );
}

type Found = ReturnType<typeof findOrder>;
const isSameOrder = (one: Found, other: Found) => one?.order === other?.order;

const Line = ({ text, args }: { text: string; args: Record<string, unknown> }) => (
  <LocalizedText path={text} args={args} style={styles.text} />
);

const styles = StyleSheet.create({
  card: { width: 628 },
  body: { gap: 8, padding: 24 },
  title: { marginTop: 8, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  product: { paddingVertical: 8, borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey900 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 12,
    padding: 16,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.grey200,
  },
});
