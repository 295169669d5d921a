import { mkdir } from 'node:fs/promises';
import type { Query } from './queries';
import { Tree } from './tree';
import type { Value } from './values';

export type { Edge, Query } from './queries';
export type { Value } from './values';

/** Several trees by name. Paths are keys joined by "/"; writing null removes; a record without children does not exist. */
export interface Database {
  read(name: string, path: string, query?: Query): Value;
  /** The keys of the children of a place, without reading what they hold. */
  keys(name: string, path: string): string[];
  /** Readers see a write at once; its promise resolves when the disk has it. */
  write(name: string, path: string, value: unknown): Promise<void>;
  /** Writes several places below a path or none of them. The keys may be relative paths. */
  update(name: string, path: string, values: Record<string, unknown>): Promise<void>;
  /** Resolves to what the path then holds. A change to undefined leaves it as it is. */
  transact(name: string, path: string, change: (current: Value) => unknown): Promise<Value>;
  push(name: string, path: string, value: unknown): Promise<string>;
  /** Tells after each write at, above or below the path, until the returned function is called. */
  watch(name: string, path: string, listener: (changedPath: string) => void): () => void;
  close(): Promise<void>;
}

export async function openDatabase(folder: string): Promise<Tree> {
  await mkdir(folder, { recursive: true });
  return new Tree(folder);
}
