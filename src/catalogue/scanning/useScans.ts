import { useEffect, useRef } from 'react';
import { attachBarCodeListener, releaseBarCodeListener, type ScanCallback } from './barcodes';

/** While the component is shown, scanned codes come here, unless something above it takes them. */
export function useScans(callback: ScanCallback): void {
  const newest = useRef(callback);
  useEffect(() => {
    newest.current = callback;
  });
  useEffect(() => {
    const listener: ScanCallback = (code, productId) => newest.current(code, productId);
    attachBarCodeListener(listener);
    return () => releaseBarCodeListener(listener);
  }, []);
}
