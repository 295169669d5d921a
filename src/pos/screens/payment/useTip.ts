import { useState } from 'react';
import { derivedTip, NO_TIP, type Paid } from './tip';

/** The tip of the sale at hand: it begins anew with every change of the payments. */
export function useTip(paid: Paid, onPaymentsChanged: () => void) {
  const { payments } = paid;
  const [tip, setTip] = useState(() => derivedTip(NO_TIP, paid));
  const [followed, setFollowed] = useState(payments);
  if (followed !== payments) {
    setFollowed(payments);
    if (tip.userPaysTip) {
      setTip(derivedTip(tip, paid));
      onPaymentsChanged();
    }
  }
  return [tip, setTip] as const;
}
