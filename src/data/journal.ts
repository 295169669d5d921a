import { setOfflineSafe } from '../core/localSettings';
import { isPlainRecord } from '../helpers/records';
import { uuid } from '../platform/identifiers';
import { windowName, windowPlace } from './thisWindow';

/** A write that the server has not confirmed yet. */
export interface JournalEntry {
  /** The name of the operation, then its arguments. */
  readonly write: readonly [operation: string, ...args: unknown[]];
  readonly user: string;
  readonly business: string | null;
  readonly shard: string;
  readonly at: number;
  /** The run of the application that made the write, and its place among the writes of that run. */
  readonly writer: string;
  readonly number: number;
}

/** The text of the journal may have been edited: what is no entry is left out. */
export const isJournalEntry = (value: unknown): value is JournalEntry =>
  isPlainRecord(value) &&
  Array.isArray(value['write']) &&
  ['user', 'shard', 'writer'].every((field) => typeof value[field] === 'string') &&
  ['at', 'number'].every((field) => typeof value[field] === 'number');

/** How long removed entries may stay in the storage. They are known there as written, so nothing depends on it. */
const TIDYING = 1000;

/**
 * Keeps what the server has not confirmed on the device, so that closing the page loses nothing. Each window has a
 * journal of its own.
 */
export class Journal {
  private entries: readonly JournalEntry[] = [];
  private place = 0;
  private count = 0;
  private saving: Promise<boolean> = Promise.resolve(true);
  private next: Promise<boolean> | undefined;
  private tidying: ReturnType<typeof setTimeout> | undefined;

  /** Names this run among the writers of the database. */
  writer = '';

  /** Begins with what an earlier run has left in this place. */
  async open(left: readonly JournalEntry[]): Promise<void> {
    this.place = await windowPlace();
    this.writer = `${await windowName()}-${uuid().slice(0, 8)}`;
    this.entries = left;
  }

  all(): readonly JournalEntry[] {
    return this.entries;
  }

  add(entry: Omit<JournalEntry, 'writer' | 'number'>): JournalEntry {
    this.count += 1;
    const numbered = { ...entry, writer: this.writer, number: this.count };
    this.entries = [...this.entries, numbered];
    return numbered;
  }

  remove(entry: JournalEntry): void {
    this.entries = this.entries.filter((other) => other !== entry);
    clearTimeout(this.tidying);
    this.tidying = setTimeout(() => this.save(), TIDYING);
  }

  /**
   * Up to which number the professional's writes of this run are neither under way nor kept. Undefined while any of
   * earlier runs are.
   */
  arrived(user: string | null | undefined): number | undefined {
    const left = this.entries.filter((entry) => entry.user === user);
    if (left.some(({ writer }) => writer !== this.writer)) return undefined;
    return left[0] ? left[0].number - 1 : this.count;
  }

  /** Takes over what another window has left. True when it is kept here. */
  inherit(left: readonly JournalEntry[]): Promise<boolean> {
    this.entries = [...left, ...this.entries];
    return this.save();
  }

  /** True when the entries are kept. Calls that come while others are being served are served together. */
  save(): Promise<boolean> {
    this.next ??= this.saving.then(() => {
      this.next = undefined;
      this.saving = setOfflineSafe(this.entries.length > 0 ? this.entries : null, this.place).then(
        () => true,
        (error: unknown) => {
          console.error('The latest writes are not protected against closing the page.', error);
          return false;
        },
      );
      return this.saving;
    });
    return this.next;
  }
}
