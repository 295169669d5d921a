import { action } from '../core/store/action';
import type { NotifiedAddresses } from './orders/notifiedAddresses';

// Orders

/** An order is handed over, or has left: it becomes a sale. */
export const userRequestedClickAndCollectReceipt = action<{ orderId: string }>(
  'USER_REQUESTED_CLICK_AND_COLLECT_RECEIPT',
);
export const userSentClickAndShopOrder = action<{ orderId: string }>('USER_SENT_CLICK_AND_SHOP_ORDER');

// Settings

export const clickAndCollectToggle = action<{ toggle: boolean }>('CLICK_AND_COLLECT_TOGGLED');
export const clickAndShopToggle = action<{ toggle: boolean }>('CLICK_AND_SHOP_TOGGLED');

export interface DeliverySentence {
  readonly firstDayDeliveryEstimation: number;
  readonly lastDayDeliveryEstimation: number;
  readonly parcelCarrier: string;
}
export const updateClickAndShopDeliverySentence = action<DeliverySentence & { displayToast: boolean }>(
  'UPDATE_CLICK_AND_SHOP_DELIVERY_SENTENCE',
);
/** In cents. */
export const updateClickAndShopDeliveryFees = action<{ deliveryFees: number; displayToast: boolean }>(
  'UPDATE_CLICK_AND_SHOP_DELIVERY_FEES',
);

// Who hears of new orders

export const clickAndCollectAddMailNotification = action<{ mail: string }>('CLICK_AND_COLLECT_ADD_MAIL_NOTIFICATION');
export const userRemovedNotifiedAddress = action<{ key: string }>('USER_REMOVED_NOTIFIED_ADDRESS');
export const clickAndCollectEmailsNotification = action<{ mails: NotifiedAddresses | null }>(
  'CLICK_AND_COLLECT_EMAILS_NOTIFICATION',
);

// Products

interface Offer {
  readonly products: readonly string[];
  readonly isVisible: boolean;
}
export const businessProductsSetClickAndCollect = action<Offer>('BUSINESS_PRODUCTS_SET_CLICK_AND_COLLECT');
export const businessProductsSetClickAndShop = action<Offer>('BUSINESS_PRODUCTS_SET_CLICK_AND_SHOP');
