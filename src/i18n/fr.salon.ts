/*
 * Builds the French text table from the files below ./fr, leaving out the start folder.
 */
import { frenchTable, type Group } from './table';

/**
 * The leading ! excludes start/, which fr.start.ts loads itself. Because of base, file keys are
 * relative to ./fr, for example "./admin/paymentMethods.ts". With eager the modules are loaded
 * together with this one, so the table exists as soon as the import finishes, and import:
 * 'default' yields the text object instead of the module around it.
 */
export const table = frenchTable(
  import.meta.glob<Group>(['./**/*.ts', '!./start/**'], { base: './fr', eager: true, import: 'default' }),
);
