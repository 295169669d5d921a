import { DateTime } from 'luxon';
import { useCallback } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ContainerBoxShadow } from '../components/layout/ContainerBoxShadow';
import { Sideways } from '../components/layout/Sideways';
import { Message } from '../components/messages/Message';
import { WithRelooking } from '../components/relooking';
import type { TableCell } from '../components/tables/cells';
import { FootedTable } from '../components/tables/FootedTable';
import { TAG_TYPES } from '../components/tables/Tag';
import { colors } from '../components/theme';
import { currentBusinessId } from '../core/globalUI/state';
import { openModal } from '../core/modals';
import { GreyNote, ServerAnswer, useServerAnswer } from '../data/ServerAnswer';
import { formatDate } from '../helpers/dates';
import { formatPhoneNumber } from '../helpers/phoneNumbers';
import { formatPrice } from '../helpers/prices';
import { showReceipt } from '../pos/receipts/showReceipt';
import { askOrders } from './orders/calls';
import { type ClickAndCollectOrder, type DeliveryAddress, totalOfOrder } from './orders/records';
import { getClickAndCollectOrders, getClickAndShopOrders, setClickAndCollectOrders } from './orders/state';

const TAGS = { pending: TAG_TYPES.ORANGE, done: TAG_TYPES.GREEN, cancelled: TAG_TYPES.RED };

const addressLines = ({ lastName, firstName, address1, address2, zip, city }: DeliveryAddress = {}) =>
  [[lastName, firstName], [address1], [address2], [zip, city]]
    .flatMap((parts) => parts.filter(Boolean).join(' ') || [])
    .join('\n');

interface Column {
  readonly title: string;
  readonly width?: number;
  readonly cell: (order: ClickAndCollectOrder) => TableCell;
}

const columnsOf = (isClickAndShop: boolean): readonly Column[] => {
  const statusTexts = isClickAndShop ? 'onlineShop/clickAndShop/status' : 'clickAndCollect/status';
  return [
    { title: 'clickAndCollect/order_number', width: 104, cell: ({ orderId }) => ({ text: orderId }) },
    {
      title: 'clickAndCollect/order_customer_name',
      cell: ({ userInformation }) => ({ text: userInformation.name }),
    },
    {
      title: 'clickAndCollect/order_customer_phone',
      width: 140,
      cell: ({ phone }) => ({ text: formatPhoneNumber({ number: phone, format: 'NATIONAL' }) || phone }),
    },
    ...(isClickAndShop
      ? [
          {
            title: 'onlineShop/clickAndShop/order_customer_address',
            cell: ({ userInformation }: ClickAndCollectOrder) => ({
              text: addressLines(userInformation.deliveryAddress),
            }),
          },
        ]
      : []),
    {
      title: 'clickAndCollect/order_date',
      width: 112,
      cell: ({ createdAt }) => ({ text: formatDate(DateTime.fromMillis(createdAt), 'dashedDate') }),
    },
    {
      title: 'clickAndCollect/order_status',
      width: 136,
      cell: ({ status }) => ({ label: `${statusTexts}/${status}`, tagType: TAGS[status] }),
    },
    {
      title: 'clickAndCollect/total_price',
      width: 104,
      cell: (order) => ({ text: formatPrice(totalOfOrder(order), false, true), isAmount: true }),
    },
    {
      title: 'clickAndCollect/order_action',
      width: 96,
      cell: () => ({ localizedText: 'actions/manage', isLink: true }),
    },
  ];
};

const COLUMNS = { fetched: columnsOf(false), sent: columnsOf(true) };
const FOOTER = { isFooter: true } as const;

interface ClickAndCollectOrdersProps {
  /** The entry of the menu says which orders it shows. */
  currentRoute?: { readonly isClickAndShop?: boolean };
}

/** What customers have ordered online, to be fetched or sent. */
export function ClickAndCollectOrders({ currentRoute }: ClickAndCollectOrdersProps) {
  const isClickAndShop = currentRoute?.isClickAndShop ?? false;
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const orders = useSelector(isClickAndShop ? getClickAndShopOrders : getClickAndCollectOrders);
  const columns = isClickAndShop ? COLUMNS.sent : COLUMNS.fetched;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the other list is loaded anew, too
  const load = useCallback(async () => {
    dispatch(setClickAndCollectOrders({ orders: await askOrders(businessId) }));
  }, [businessId, dispatch, isClickAndShop]);
  const { answer, reload } = useServerAnswer(load);

  const open = ({ orderId, status, receiptInformation }: ClickAndCollectOrder) =>
    dispatch(
      status === 'done' && receiptInformation
        ? showReceipt(receiptInformation)
        : openModal('ClickAndCollectDetails', { orderId }),
    );

  return (
    <WithRelooking>
      <ScrollView style={styles.page} contentContainerStyle={styles.body}>
        <Message
          localizedText={isClickAndShop ? 'onlineShop/clickAndShop/orders_title' : 'clickAndCollect/orders_title'}
        />
        <ServerAnswer answer={orders ? { value: orders } : answer === 'failed' ? answer : 'loading'} retry={reload}>
          {(shown) =>
            shown.length === 0 ? (
              <GreyNote text="onlineShop/settings/noOrders" />
            ) : (
              <ContainerBoxShadow>
                <Sideways leastWidth={940}>
                  <FootedTable
                    key={String(isClickAndShop)}
                    allowAutoHeight
                    header={columns.map(({ title, width: fixed }) => ({ text: title, width: fixed }))}
                    rows={shown}
                    footer={FOOTER}
                    formatRow={(order) => columns.map(({ cell, width: fixed }) => ({ ...cell(order), width: fixed }))}
                    formatFooter={() => columns.map(({ width: fixed }) => ({ width: fixed }))}
                    onPressRow={open}
                  />
                </Sideways>
              </ContainerBoxShadow>
            )
          }
        </ServerAnswer>
      </ScrollView>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey100 },
  body: { gap: 16, padding: 20 },
});
