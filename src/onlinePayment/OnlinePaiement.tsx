import { useSelector } from 'react-redux';
import { hasPOS } from '../core/business/countryGates';
import { ConnectAccountGate } from './account/ConnectAccountGate';
import { OnlinePaymentDashboard } from './settings/OnlinePaymentDashboard';

/** Payments online: the way to an account for them, then their conditions. */
export const OnlinePaiement = () => (
  <ConnectAccountGate hasPOS={useSelector(hasPOS)}>
    <OnlinePaymentDashboard />
  </ConnectAccountGate>
);
