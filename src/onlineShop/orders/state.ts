import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import type { ClickAndCollectOrder } from './records';

/** Both newest first. */
export interface OnlineOrders {
  /** What is fetched at the salon. */
  readonly dataCac: readonly ClickAndCollectOrder[];
  /** What is sent. */
  readonly dataCas: readonly ClickAndCollectOrder[];
}

/** The lists may have changed. */
export const fetchClickAndCollectOrders = action('LOAD_CLICK_AND_COLLECT_ORDERS');
export const setClickAndCollectOrders = action<{ orders: OnlineOrders }>('SET_CLICK_AND_COLLECT_ORDERS');

/** The orders as they were last loaded. */
export const clickAndCollectOrdersReducer = reducer<{ readonly orders?: OnlineOrders }>({}, (slice) =>
  slice.on(setClickAndCollectOrders, (_, { orders }) => ({ orders })),
);

/** Both absent until they are loaded. */
export const getClickAndCollectOrders = ({ pos }: State) => pos.clickAndCollect.orders?.dataCac;
export const getClickAndShopOrders = ({ pos }: State) => pos.clickAndCollect.orders?.dataCas;

/** A loaded order, and whether it is sent. */
export function findOrder(state: State, orderId: string) {
  const isWanted = (order: ClickAndCollectOrder) => order.orderId === orderId;
  const sent = getClickAndShopOrders(state)?.find(isWanted);
  const order = sent ?? getClickAndCollectOrders(state)?.find(isWanted);
  return order && { order, isClickAndShop: sent !== undefined };
}
