import { useSyncExternalStore } from 'react';
import type { Device } from './desk';

/** What the customer sees on the reader that this page has, and does there. */
export type Display =
  | { readonly shows: 'nothing' }
  | { readonly shows: 'tips'; readonly amount: number; readonly choose: (tip: number) => void }
  | { readonly shows: 'amount'; readonly amount: number; readonly tip: number; readonly give: (card: Card) => void }
  | { readonly shows: 'processing' | 'approved' | 'declined'; readonly amount: number }
  | { readonly shows: 'update'; readonly progress: number };

export interface Card {
  readonly readMethod: 'contact_emv' | 'contactless_emv';
  readonly isDeclined: boolean;
}

/** Bluetooth and location of this tablet. */
export interface Switches {
  readonly bluetoothIsOn: boolean;
  readonly bluetoothIsAllowed: boolean;
  readonly locationIsOn: boolean;
  readonly locationIsAllowed: boolean;
}

interface Counter {
  /** What can be done with the devices; absent while no salon with a terminal is open. */
  readonly hands?: Hands;
  readonly devices: readonly Device[];
  readonly connectedId?: string;
  readonly display: Display;
  readonly pairingCode?: string;
  readonly switches: Switches;
  readonly isOpen: boolean;
}

export interface Hands {
  switchDevice(device: Device, isOn: boolean): void;
  showPairingCode(): void;
  refresh(): void;
}

export const NOTHING: Display = { shows: 'nothing' };

const atStart: Counter = {
  devices: [],
  display: NOTHING,
  switches: { bluetoothIsOn: true, bluetoothIsAllowed: true, locationIsOn: true, locationIsAllowed: true },
  isOpen: false,
};

let counter = atStart;
const listeners = new Set<() => void>();

export const currentCounter = (): Counter => counter;

export function changeCounter(change: Partial<Counter>): void {
  counter = { ...counter, ...change };
  for (const listener of [...listeners]) listener();
}

/** The switches of the tablet outlive the salon. */
export const clearCounter = (): void =>
  changeCounter({
    ...atStart,
    hands: undefined,
    connectedId: undefined,
    pairingCode: undefined,
    switches: counter.switches,
  });

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export const useCounter = (): Counter => useSyncExternalStore(subscribe, currentCounter);
