import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { Onboarding } from './Onboarding';
import { selectStripeId } from './state';

interface ConnectAccountGateProps {
  /** The registration leads back to the register's menu in place of that of the administration. */
  hasPOS?: boolean;
  children: ReactNode;
}

/** Shows its content once the salon has an account with the payment platform, and the way to one until then. */
export const ConnectAccountGate = ({ hasPOS, children }: ConnectAccountGateProps) =>
  useSelector(selectStripeId) ? children : <Onboarding hasPOS={hasPOS} />;
