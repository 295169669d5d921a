import { isPlainRecord } from '../helpers/records';
import type { Knobs } from './story';

export type KnobKind = 'text' | 'boolean' | 'number' | 'object';

export interface Knob {
  readonly label: string;
  readonly kind: KnobKind;
  readonly value: unknown;
}

export type Edits = Readonly<Record<string, unknown>>;

/** Functions and components, which the editor cannot show, stay as the story gave them. */
function withFunctionsOf(given: unknown, edited: unknown): unknown {
  if (Array.isArray(given) && Array.isArray(edited)) {
    return edited.map((entry, index) => withFunctionsOf(given[index], entry));
  }
  if (!isPlainRecord(given) || !isPlainRecord(edited)) return edited;
  const functions = Object.entries(given).filter(([, value]) => typeof value === 'function');
  const entries = Object.entries(edited).map(([key, value]) => [key, withFunctionsOf(given[key], value)]);
  return Object.fromEntries([...functions, ...entries]);
}

/** Gives a story its knobs, with what the viewer edited, and notes which it reads. */
export function readKnobs(edits: Edits): { knobs: Knobs; read: Knob[] } {
  const read: Knob[] = [];
  const valueOf = <Value>(kind: KnobKind, label: string, initial: Value): Value => {
    // Edits are of the knob's own kind: its editor made them.
    const value = label in edits ? (withFunctionsOf(initial, edits[label]) as Value) : initial;
    read.push({ label, kind, value });
    return value;
  };
  return {
    read,
    knobs: {
      text: (label, initial = '') => valueOf('text', label, initial),
      boolean: (label, initial) => valueOf('boolean', label, initial),
      number: (label, initial) => valueOf('number', label, initial),
      object: (label, initial) => valueOf('object', label, initial),
    },
  };
}

/** As JSON where a value can be written so; a story's components and callbacks cannot be edited. */
export function editableText(value: unknown): string | undefined {
  try {
    const text = JSON.stringify(value, null, 1);
    // Of functions and elements nothing or too much is left.
    return text && text.length < 4000 ? text : undefined;
  } catch {
    return undefined;
  }
}
