import { ConnectAccountGate } from '../onlinePayment/account/ConnectAccountGate';
import { OnlineShopSettings } from './OnlineShopSettings';

/** The online shop's settings, once the salon has an account for what customers pay. */
export const ClickAndCollect = () => (
  <ConnectAccountGate>
    <OnlineShopSettings />
  </ConnectAccountGate>
);
