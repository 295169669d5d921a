import { useMemo } from 'react';
import { shallowEqual, useDispatch, useSelector } from 'react-redux';
import {
  businessHasStripeTPEModuleEnabledSelector,
  currentBusinessStripeKnownReaders,
  currentBusinessStripeLastConnectedReader,
} from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import type { Reader } from '../../platform/cardReaders';
import * as TPEActions from './actions';
import { selectDiscoveringMethod, selectHasTips, selectLastConnectedReaders, selectTpe } from './state';

const shown = (state: State) => {
  const { updateProgress: _, batteryLevel: __, ...terminal } = selectTpe(state);
  const { status, paymentStatus } = terminal;
  const discoveringMethod = selectDiscoveringMethod(state);
  return {
    ...terminal,
    discoveringMethod,
    hasTips: selectHasTips(state),
    lastConnectedReaders: selectLastConnectedReaders(state),
    lastConnectedReaderLegacy: currentBusinessStripeLastConnectedReader(state),
    knownReaders: currentBusinessStripeKnownReaders(state),
    hasStripeTPEEnabled: businessHasStripeTPEModuleEnabledSelector(state),
    isWifiReader: discoveringMethod === 'internet',
    readerIsConnected: status === 'connected',
    readerIsConnecting: status === 'connecting',
    readerIsntConnected: status === 'notConnected',
    paymentNotReady: paymentStatus === 'notReady',
    paymentReady: paymentStatus === 'ready',
    paymentProcessing: paymentStatus === 'processing',
    paymentWaitingForInput: paymentStatus === 'waitingForInput',
  };
};

/** The card terminal as screens see it, and what they can ask of it. */
export function useTPE() {
  const dispatch = useDispatch();
  const terminal = useSelector(shown, shallowEqual);
  const requests = useMemo(
    () => ({
      connectReader: (reader: Reader, isKnown?: boolean) => dispatch(TPEActions.ConnectReader({ reader, isKnown })),
      disconnectReader: () => dispatch(TPEActions.DisconnectReader()),
      pairReader: () => dispatch(TPEActions.PairReader()),
      pairReaderSubmit: (label: string, code: string) => dispatch(TPEActions.PairReaderSubmit({ label, code })),
      discoverAvailableReaders: () => dispatch(TPEActions.StartDiscovering()),
      abortDiscoverReaders: () => dispatch(TPEActions.AbortDiscovering()),
      relaunchDiscovering: () => dispatch(TPEActions.RelaunchDiscovering()),
      installAvailableUpdate: () => dispatch(TPEActions.InstallAvailableUpdates()),
      abortCreatePayment: () => dispatch(TPEActions.AbortCreatePayment()),
      editReader: (reader: Reader) => dispatch(TPEActions.EditReader({ reader })),
      editReaderSubmit: (label: string) => dispatch(TPEActions.EditReaderSubmit({ label })),
      deleteReader: () => dispatch(TPEActions.DeleteReader()),
    }),
    [dispatch],
  );
  return { ...terminal, ...requests };
}
