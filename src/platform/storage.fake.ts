/** A device's storage for tests that look at what outlasts a page. */
export const storageOn = (device: Map<string, string>) => ({
  get: async (key: string) => device.get(key) ?? null,
  set: async (key: string, value: string) => void device.set(key, value),
  keys: async () => [...device.keys()],
  removeMany: async (keys: readonly string[]) => void keys.map((key) => device.delete(key)),
});
