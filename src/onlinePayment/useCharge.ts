import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessId } from '../core/globalUI/state';
import type { Charge } from '../data/paymentPlatform';
import { retrieveCharge } from './charges';

interface Answer {
  readonly chargeId: string;
  /** Absent when the platform didn't answer. */
  readonly charge?: Charge;
}

/** A charge as the payment platform knows it. While it is unknown, nothing is assumed. */
export function useCharge(chargeId: string | null | undefined) {
  const businessId = useSelector(currentBusinessId);
  const [answer, setAnswer] = useState<Answer>();
  const [tries, setTries] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new try asks once more
  useEffect(() => {
    if (!chargeId || !businessId) return;
    let isWanted = true;
    const tell = (charge?: Charge) => isWanted && setAnswer({ chargeId, ...(charge && { charge }) });
    retrieveCharge(chargeId, businessId, true).then(tell, (error) => {
      console.warn('A charge could not be read.', error);
      tell();
    });
    return () => {
      isWanted = false;
    };
  }, [chargeId, businessId, tries]);
  const known = answer?.chargeId === chargeId ? answer : undefined;
  return {
    charge: known?.charge,
    hasFailed: Boolean(known && !known.charge),
    retry: () => {
      setAnswer(undefined);
      setTries(tries + 1);
    },
  };
}
