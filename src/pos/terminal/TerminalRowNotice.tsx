import { useSelector } from 'react-redux';
import { Message } from '../../components/messages/Message';
import { isConnected } from '../../core/globalUI/state';
import { ReaderLink } from './readers/ReaderLink';
import { useConnectWindow } from './readers/WithConnectWindow';
import { useTPE } from './useTPE';

/** Why no card can be read just now; undefined when one can. */
export function useTerminalHindrance(): string | undefined {
  const { readerIsConnected, readerIsConnecting, updating } = useTPE();
  if (!useSelector(isConnected)) return 'tpe/payment/lostConnection';
  if (updating) return 'tpe/pages/paymentFunnel/terminalUpdating';
  if (readerIsConnecting) return 'tpe/pages/paymentFunnel/terminalConnecting';
  return readerIsConnected ? undefined : NO_READER;
}

const NO_READER = 'tpe/pages/paymentFunnel/noTerminalConnected';
const ERRORS: readonly unknown[] = ['tpe/payment/lostConnection', NO_READER];

/** Stands under the buttons of the card reader. */
export function TerminalRowNotice({ hindrance }: { hindrance: string | undefined }) {
  const openConnectWindow = useConnectWindow();
  if (!hindrance) return null;
  return (
    <Message
      type={ERRORS.includes(hindrance) ? 'error' : 'info'}
      localizedText={hindrance}
      redirectionLink={hindrance === NO_READER && <ReaderLink text="tpe/menu/connect" onPress={openConnectWindow} />}
    />
  );
}
