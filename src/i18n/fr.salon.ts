import { type Group, tableFromFiles } from './table';

export const table = tableFromFiles(
  import.meta.glob<Group>(['./**/*.ts', '!./start/**'], { base: './fr', eager: true, import: 'default' }),
);
