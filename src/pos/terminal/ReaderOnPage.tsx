import { Suspense } from 'react';
import { useSelector } from 'react-redux';
import { businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import { env } from '../../core/environment';
import { lazyComponent } from '../../core/lazyComponent';

const SimulatedReader = lazyComponent(
  () => import('../../platform/simulatedReader/SimulatedReader'),
  'SimulatedReader',
);

/** Where readers are simulated, one stands at the edge of the page of every salon with a terminal. */
export function ReaderOnPage() {
  const hasTerminal = useSelector(businessHasStripeTPEModuleEnabledSelector);
  if (!hasTerminal || env.cardReaders !== 'simulated') return null;
  return (
    <Suspense fallback={null}>
      <SimulatedReader />
    </Suspense>
  );
}
