import type { ComponentType, ReactElement } from 'react';

/** Reads the current value of an input that the viewer of a story can edit. Labels are unique within a story. */
export interface Knobs {
  text(label: string, initial?: string): string;
  boolean(label: string, initial: boolean): boolean;
  number(label: string, initial: number): number;
  /** Plain data, edited as JSON; the functions in it stay. */
  object<Value>(label: string, initial: Value): Value;
}

export interface StoryTools {
  readonly knobs: Knobs;
  /** Makes a callback that only logs its name and arguments. */
  action(name: string): (...args: unknown[]) => void;
}

export interface Story {
  readonly name: string;
  render(tools: StoryTools): ReactElement;
}

export interface StoryGroup {
  readonly title: string;
  /** The first wraps the story directly, each later one wraps the previous. */
  readonly frames?: readonly ComponentType<{ children: ReactElement }>[];
  readonly stories: readonly Story[];
}
