/** When each was added, by its key. */
export type NotifiedAddresses = Readonly<Record<string, number>>;

/** The key of an address that hears of new orders. Nothing for the few that the database would keep at another place. */
export function keyOfAddress(email: string): string | undefined {
  try {
    const key = btoa(email.toLowerCase());
    return key.includes('/') ? undefined : key;
  } catch {
    return undefined;
  }
}

/** Addresses that can't be read are left out. */
export const notifiedAddresses = (notified: NotifiedAddresses | null | undefined) =>
  Object.keys(notified ?? {}).flatMap((key) => {
    try {
      return [{ key, email: atob(key) }];
    } catch {
      return [];
    }
  });
