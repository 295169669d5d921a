import type { Reader } from '../../../platform/cardReaders';

/** Readers in the network have names of their own, those nearby only a number. */
export const readerName = ({ label, serialNumber }: Reader): string =>
  label && label !== serialNumber ? `${label} (${serialNumber})` : serialNumber;
