/*
 * Builds the Dutch start table from the translation files under nl/start, which are found by
 * pattern rather than listed by hand.
 */
import { type Group, tableFromFiles } from './table';

/**
 * A new file under ./nl/start joins the table without an edit here, but needs a default export,
 * the only one taken. Eager loading makes the texts available as soon as this module has run, with
 * no promise to await. With base set, the file keys are relative to that folder.
 */
export const table = tableFromFiles(
  import.meta.glob<Group>('./**/*.ts', { base: './nl/start', eager: true, import: 'default' }),
);
