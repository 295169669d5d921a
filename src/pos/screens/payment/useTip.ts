import { useState } from 'react';
import { canBeChange, derivedTip, NO_TIP, type Paid } from './tip';

/** The tip of the sale at hand: it begins anew with every change of the payments or of what they leave over. */
export function useTip(paid: Paid, onPaymentsChanged: () => void) {
  const { payments, change } = paid;
  const [tip, setTip] = useState(() => derivedTip(NO_TIP, paid));
  const [followed, setFollowed] = useState({ payments, change });
  if (followed.payments !== payments || followed.change !== change) {
    setFollowed({ payments, change });
    if (tip.userPaysTip || !canBeChange(paid)) {
      setTip(derivedTip({ ...tip, userPaysTip: true }, paid));
      onPaymentsChanged();
    }
  }
  return [tip, setTip] as const;
}
