/*
 * Builds the German table from the default exports under ./de, nested folders included, but leaves
 * out its start folder.
 */
import { type Group, tableFromFiles } from './table';

/**
 * With base ./de the keys start below that folder, and eager loading lets the table be built at
 * once.
 */
export const table = tableFromFiles(
  import.meta.glob<Group>(['./**/*.ts', '!./start/**'], { base: './de', eager: true, import: 'default' }),
);
