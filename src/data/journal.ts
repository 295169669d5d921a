import { waitEnvToBeDefined } from '../core/environment';
import { changeOfflineSafe, readOfflineSafe } from '../core/localSettings';
import type { Action } from '../core/store/action';
import { isPlainRecord } from '../helpers/records';
import { device } from '../platform/device';
import type { Stored } from '../platform/firebase/protocol';
import { uuid } from '../platform/identifiers';

export type Values = Readonly<Record<string, Stored>>;

/** Follows in place of a write that came too late. */
export interface WhenLate extends Action {
  /** It makes the write anew. Until `endWrite` is told of that, closing the page doesn't lose it. */
  readonly makesAnew?: boolean;
}

/** A write that the server has not confirmed yet. */
export interface JournalEntry {
  /** What is written, by full path. */
  readonly values: Values;
  /** Staff time is kept in a database of its own. */
  readonly isTimeclock?: boolean;
  /** Only the first write of its kind counts: for a later one, this action follows in its place. */
  readonly whenLate?: WhenLate;
  readonly user: string;
  readonly shard: string;
  /** Its place among all writes of the browser: when the user made it. */
  readonly at: number;
  /** The run of the application that made the write, and its place among the writes of that run. */
  readonly writer: string;
  readonly number: number;
}

/** The text of the journal may have been edited: what is no entry is left out. */
const isJournalEntry = (value: unknown): value is JournalEntry =>
  isPlainRecord(value) &&
  isPlainRecord(value['values']) &&
  ['user', 'shard', 'writer'].every((field) => typeof value[field] === 'string') &&
  ['at', 'number'].every((field) => typeof value[field] === 'number');

const entriesIn = (list: readonly unknown[]): readonly JournalEntry[] => list.filter(isJournalEntry);

export const idOf = ({ writer, number }: JournalEntry): string => `${writer}/${number}`;

/** How long removed entries may stay in the storage. They are known there as written, so nothing depends on it. */
const TIDYING = 1000;

const timeInName = (time: number): string => time.toString(36);

/**
 * Keeps what the server has not confirmed on the device, so that closing the page loses nothing. All windows of the
 * browser share one list, in the order in which the writes were made.
 */
export class Journal {
  /** As last seen in the storage. */
  private kept: readonly JournalEntry[] = [];
  /** Added or changed here, and not kept yet. */
  private readonly unsaved = new Map<string, JournalEntry>();
  /** Arrived, and not taken out of the storage yet. */
  private readonly arrived = new Set<string>();
  private count = 0;
  private writer = '';
  private tablet = '';
  private opening: Promise<void> | undefined;
  private saving: Promise<boolean> = Promise.resolve(true);
  private next: Promise<boolean> | undefined;
  private tidying: ReturnType<typeof setTimeout> | undefined;

  /** Told after each attempt to keep writes: false when closing the page would lose some. */
  onProtection: (isProtected: boolean) => void = () => {};

  /** Takes in what other windows, and earlier runs, have kept. */
  async refresh(): Promise<void> {
    this.opening ??= this.open();
    await this.opening;
    try {
      this.kept = entriesIn(await readOfflineSafe());
    } catch (error) {
      console.error('The journal of unsent writes cannot be read.', error);
    }
  }

  /** In the order in which they were made, whoever made them. */
  all(): readonly JournalEntry[] {
    return this.merge(this.kept);
  }

  has(entry: JournalEntry): boolean {
    return this.all().some((other) => idOf(other) === idOf(entry));
  }

  add(entry: Omit<JournalEntry, 'writer' | 'number' | 'at'>): JournalEntry {
    this.count += 1;
    // The clock of the tablet may have been put back.
    const at = Math.max(Date.now(), (this.all().at(-1)?.at ?? 0) + 1);
    const numbered = { ...entry, at, writer: this.writer, number: this.count };
    this.unsaved.set(idOf(numbered), numbered);
    return numbered;
  }

  change(entry: JournalEntry): void {
    this.unsaved.set(idOf(entry), entry);
  }

  remove(entry: JournalEntry): void {
    this.unsaved.delete(idOf(entry));
    this.arrived.add(idOf(entry));
    clearTimeout(this.tidying);
    this.tidying = setTimeout(() => this.save(), TIDYING);
  }

  /** True when the entries are kept. Calls that come while others are being served are served together. */
  save(): Promise<boolean> {
    this.next ??= this.saving.then(() => {
      this.next = undefined;
      this.saving = this.store();
      return this.saving;
    });
    return this.next;
  }

  /** The runs of this browser that began before the given time, as a range of writers, unless some of their writes wait. */
  writersBefore(time: number): readonly [first: string, last: string] | undefined {
    const last = `${this.tablet}-${timeInName(time)}`;
    return this.all().some(({ writer }) => writer < last) ? undefined : [`${this.tablet}-`, last];
  }

  private async open(): Promise<void> {
    await waitEnvToBeDefined();
    this.tablet = await device.id().catch(uuid);
    this.writer = `${this.tablet}-${timeInName(Date.now())}-${uuid().slice(0, 8)}`;
  }

  private merge(kept: readonly JournalEntry[]): readonly JournalEntry[] {
    const others = kept.filter((entry) => !this.arrived.has(idOf(entry)) && !this.unsaved.has(idOf(entry)));
    return [...others, ...this.unsaved.values()].sort((one, other) => one.at - other.at);
  }

  private async store(): Promise<boolean> {
    const saved = new Map(this.unsaved);
    const removed = [...this.arrived];
    try {
      this.kept = entriesIn(await changeOfflineSafe((list) => this.merge(entriesIn(list))));
    } catch (error) {
      console.error('The latest writes are not protected against closing the page.', error);
      this.onProtection(this.unsaved.size === 0);
      return false;
    }
    for (const [id, entry] of saved) if (this.unsaved.get(id) === entry) this.unsaved.delete(id);
    for (const id of removed) this.arrived.delete(id);
    this.onProtection(true);
    return true;
  }
}
