import type { CardReaders } from './cardReaders';

/** The readers that this build can reach, by the name that the page's settings give. */
const KNOWN: Readonly<Record<string, () => Promise<CardReaders>>> = {
  simulated: async () => (await import('./simulatedReader/readers')).simulatedReaders,
};

/** Undefined where no readers are set up. */
export const loadCardReaders = async (name: string | undefined): Promise<CardReaders | undefined> =>
  name !== undefined && Object.hasOwn(KNOWN, name) ? KNOWN[name]?.() : undefined;
