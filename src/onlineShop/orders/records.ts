import type { ReceiptReference } from '../../pos/receipt';

interface OrderLine {
  /** Of the product. */
  readonly id: string;
  readonly name: string;
  /** Of one piece, in cents. */
  readonly price?: number;
  readonly vatRate?: number;
  readonly quantity?: number;
}

export interface DeliveryAddress {
  readonly lastName?: string;
  readonly firstName?: string;
  readonly address1?: string;
  readonly address2?: string;
  readonly zip?: string;
  readonly city?: string;
}

/** Products that a customer has bought online and paid at once. */
export interface ClickAndCollectOrder {
  readonly orderId: string;
  readonly customerId: string;
  readonly createdAt: number;
  readonly status: 'pending' | 'done' | 'cancelled';
  readonly phone?: string;
  readonly userInformation: {
    readonly name?: string;
    readonly phone?: string;
    readonly deliveryAddress?: DeliveryAddress;
  };
  readonly orders: readonly OrderLine[];
  /** Of what is sent, in cents. */
  readonly shippingFees?: number;
  readonly chargeId: string;
  /** The tablet that was the last to begin selling or cancelling it. */
  readonly inHand?: { readonly tablet: string; readonly since: number };
  /** The sale that has closed it. */
  readonly receiptInformation?: ReceiptReference;
}

/** What the customer has paid. */
export const totalOfOrder = ({ orders, shippingFees = 0 }: Pick<ClickAndCollectOrder, 'orders' | 'shippingFees'>) =>
  orders.reduce((sum, { quantity = 0, price = 0 }) => sum + quantity * price, shippingFees);
