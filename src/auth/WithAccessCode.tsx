import { type ReactNode, useEffect, useState } from 'react';
import { isAllowed } from './access';

/** Shows its children once the access code in use allows the route. */
export function WithAccessCode({ route, children }: { route?: string; children: ReactNode }) {
  const [allowedRoute, setAllowedRoute] = useState<string | null>();
  useEffect(() => {
    let isAsked = true;
    isAllowed(route).then((allowed) => {
      if (isAsked && allowed) setAllowedRoute(route ?? null);
    });
    return () => {
      isAsked = false;
    };
  }, [route]);
  return allowedRoute === (route ?? null) ? children : null;
}
