import { type Group, tableFromFiles } from './table';

export const table = tableFromFiles(
  import.meta.glob<Group>('./**/*.ts', { base: './fr/start', eager: true, import: 'default' }),
);
