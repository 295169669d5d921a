interface Bucket {
  failures: number;
  at: number;
}

interface Allowance {
  /** Failures that are forgiven before the next try has to wait. */
  free: number;
  /** One failure is forgotten after this many milliseconds. */
  forgetsOneIn: number;
}

const minute = 60_000;

/**
 * Slows down guessing. Failures count for an account from one address, for an account from everywhere and for an
 * address over all accounts, and are forgotten one by one: a forgetful person waits half a minute, not an hour.
 * Where somebody has signed in before, only failures at that place count: strangers cannot lock a salon out.
 */
const allowances = {
  pair: { free: 10, forgetsOneIn: minute / 2 },
  account: { free: 50, forgetsOneIn: minute / 2 },
  address: { free: 100, forgetsOneIn: minute / 10 },
} satisfies Record<string, Allowance>;

/** The clock only goes forward: one that is put back would make all failures fresh again. */
export function createLimiter(now: () => number = () => performance.now()) {
  const buckets = new Map<string, Bucket>();
  const known = new Set<string>();

  function keysOf(account: string, address: string): [string, Allowance][] {
    const pair = `pair ${address} ${account}`;
    if (known.has(pair)) return [[pair, allowances.pair]];
    return [
      [pair, allowances.pair],
      [`account ${account}`, allowances.account],
      [`address ${address}`, allowances.address],
    ];
  }

  function failuresOf(key: string, { forgetsOneIn }: Allowance): number {
    const bucket = buckets.get(key);
    return bucket ? Math.max(0, bucket.failures - (now() - bucket.at) / forgetsOneIn) : 0;
  }

  function forgetOld() {
    if (buckets.size < 10_000) return;
    for (const [key, { at }] of buckets) if (now() - at > 60 * minute) buckets.delete(key);
  }

  return {
    /** Counts a try, or says that it has to wait. Counted before its outcome, so that many at once gain nothing. */
    take(account: string, address: string): boolean {
      const keys = keysOf(account, address);
      if (keys.some(([key, allowance]) => failuresOf(key, allowance) > allowance.free - 1)) return false;
      forgetOld();
      for (const [key, allowance] of keys) buckets.set(key, { failures: failuresOf(key, allowance) + 1, at: now() });
      return true;
    },
    /** The try was no guess: this person starts afresh. */
    succeeded(account: string, address: string) {
      const [pair, ...others] = keysOf(account, address);
      if (pair) {
        buckets.delete(pair[0]);
        known.add(pair[0]);
      }
      for (const [key, allowance] of others) {
        buckets.set(key, { failures: Math.max(0, failuresOf(key, allowance) - 1), at: now() });
      }
    },
  };
}

export type Limiter = ReturnType<typeof createLimiter>;
