/*
 * Builds a German table from the files that lie directly in ./de.
 */
import { type Group, tableFromFiles } from './table';

/**
 * The single * stops at a folder: ./de/admin.ts is matched, ./de/admin/time_clock.ts is not.
 */
export const table = tableFromFiles(import.meta.glob<Group>('./de/*.ts', { eager: true, import: 'default' }));
