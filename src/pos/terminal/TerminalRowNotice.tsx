import { useSelector } from 'react-redux';
import { Message } from '../../components/messages/Message';
import { isConnected } from '../../core/globalUI/state';
import { useTPE } from './useTPE';

/** Why no card can be read just now; undefined when one can. */
export function useTerminalHindrance(): string | undefined {
  const { readerIsConnected, readerIsConnecting, updating } = useTPE();
  if (!useSelector(isConnected)) return 'tpe/payment/lostConnection';
  if (updating) return 'tpe/pages/paymentFunnel/terminalUpdating';
  if (readerIsConnecting) return 'tpe/pages/paymentFunnel/terminalConnecting';
  return readerIsConnected ? undefined : 'tpe/pages/paymentFunnel/noTerminalConnected';
}

const ERRORS: readonly unknown[] = ['tpe/payment/lostConnection', 'tpe/pages/paymentFunnel/noTerminalConnected'];

/** Stands under the buttons of the card reader. */
export const TerminalRowNotice = ({ hindrance }: { hindrance: string | undefined }) =>
  hindrance ? <Message type={ERRORS.includes(hindrance) ? 'error' : 'info'} localizedText={hindrance} /> : null;
