import { createContext, type ReactNode, useCallback, useContext, useState } from 'react';
import { ConnectReaderModalComponent } from './ConnectReaderModalComponent';

const OpenConnectWindow = createContext<() => void>(() => undefined);

/** Opens the window that connects a reader, from anywhere in the form that it lies over. */
export const useConnectWindow = () => useContext(OpenConnectWindow);

export function WithConnectWindow({ children }: { children: ReactNode }) {
  const [isOpen, setIsOpen] = useState(false);
  const open = useCallback(() => setIsOpen(true), []);
  const dismiss = useCallback(() => setIsOpen(false), []);
  return (
    <OpenConnectWindow value={open}>
      {children}
      {isOpen && <ConnectReaderModalComponent dismiss={dismiss} />}
    </OpenConnectWindow>
  );
}
