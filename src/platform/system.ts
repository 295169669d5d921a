export type SystemName = 'ios' | 'android';

/** An iPad's browser calls itself a Macintosh: only its touch points tell it from one. */
function systemOf(userAgent: string, touchPoints: number): SystemName {
  const isIPad = /iPad|iPhone|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && touchPoints > 1);
  return isIPad ? 'ios' : 'android';
}

/** Which of the two systems' texts, links and measures apply on this device. */
export const systemName: SystemName =
  typeof navigator === 'undefined' ? 'android' : systemOf(navigator.userAgent ?? '', navigator.maxTouchPoints ?? 0);
