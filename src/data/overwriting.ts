/*
 * Works out what a database path holds after a write to several paths, and trims a late write by
 * newer ones, without changing the values passed in.
 */
import type { Stored } from '../platform/firebase/protocol';
import type { Values } from './journal';

/**
 * The slash keeps "a/bc" from counting as below "a/b".
 */
const isBelow = (path: string, other: string): boolean => path.startsWith(`${other}/`);
const keysBelow = (path: string, other: string): string[] => path.slice(other.length + 1).split('/');

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

function withChild(value: unknown, [key, ...rest]: readonly string[], child: unknown): unknown {
  if (key === undefined) return child;
  // A missing or plain value on the way becomes an object, so its old text or number is lost.
  const record = isRecord(value) ? value : {};
  return { ...record, [key]: withChild(record[key], rest, child) };
}

const childOf = (value: unknown, keys: readonly string[]): unknown =>
  keys.reduce<unknown>((held, key) => (isRecord(held) ? held[key] : undefined), value) ?? null;

/** What a path holds once the values are written over it. */
export const writtenOver = (path: string, held: Stored, values: Values): Stored =>
  Object.entries(values).reduce((result, [other, value]) => {
    if (other === path) return value;
    // A write above the path replaces all below it: a child that its value lacks becomes null.
    if (isBelow(path, other)) return childOf(value, keysBelow(path, other));
    return isBelow(other, path) ? withChild(result, keysBelow(other, path), value) : result;
  }, held);

/**
 * An increment builds on the older value, which must therefore stay; the server value "timestamp"
 * is a text and replaces it.
 */
const isDifference = (value: unknown): boolean => isRecord(value) && isRecord(value['.sv']);

/** What is left of a write that comes late, after newer values were written: none of these is replaced again. */
export function withoutOvertaken(older: Values, newer: Values): Values {
  const changes = Object.entries(newer).filter(([, value]) => !isDifference(value));
  // Older { a: { b: 1, c: 1 } } with newer { "a/b": 2 } leaves { a: { b: 2, c: 1 } }.
  return Object.fromEntries(
    Object.entries(older)
      .filter(([path]) => !changes.some(([other]) => path === other || isBelow(path, other)))
      .map(([path, value]) => [path, writtenOver(path, value, Object.fromEntries(changes))]),
  );
}
