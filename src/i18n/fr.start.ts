/*
 * Builds the French text table for the start folder alone, as the counterpart to fr.salon.ts.
 */
import { frenchTable, type Group } from './table';

/**
 * Keys are relative to ./fr/start, so the folder name does not appear in them. Moving a text file
 * into or out of that folder changes which of the two tables contains it.
 */
export const table = frenchTable(
  import.meta.glob<Group>('./**/*.ts', { base: './fr/start', eager: true, import: 'default' }),
);
