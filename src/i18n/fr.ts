/*
 * Builds a French text table from the files lying directly in ./fr.
 */
import { type Group, tableFromFiles } from './table';

/**
 * The single * does not descend into folders: fr/admin.ts matches, fr/admin/paymentMethods.ts does
 * not. No base is set, so keys keep the folder, as in "./fr/admin.ts".
 */
export const table = tableFromFiles(import.meta.glob<Group>('./fr/*.ts', { eager: true, import: 'default' }));
