/** A device's storage for tests that look at what outlasts a page. */
export const storageOn = (device: Map<string, string>) => ({
  get: async (key: string) => device.get(key) ?? null,
  set: async (key: string, value: string) => void device.set(key, value),
  replace: async (key: string, held: string | null, values: Readonly<Record<string, string>>) => {
    // A missing key counts as `null`, so `held: null` means "only if nothing is there yet".
    // Nothing is awaited between this comparison and the writes, so no other call can come between
    // them.
    const isHeld = (device.get(key) ?? null) === held;
    if (isHeld) for (const [each, value] of Object.entries(values)) device.set(each, value);
    return isHeld;
  },
  getOrMake: async (key: string, make: () => string) => {
    const value = device.get(key) ?? make();
    device.set(key, value);
    return value;
  },
  keys: async () => [...device.keys()],
  removeMany: async (keys: readonly string[]) => void keys.map((key) => device.delete(key)),
});
