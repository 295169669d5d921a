import { overlay } from '../helpers/overlay';

/** A text, or named texts and groups. */
export type Group = string | { readonly [name: string]: Group };

export type Table = Readonly<Record<string, Group>>;

/** "Many" is a plural category of its own for French millions, which the tables don't write apart from "other". */
const withMany = (group: Group): Group =>
  typeof group === 'string'
    ? group
    : Object.fromEntries(
        Object.entries(group).flatMap(([name, entry]) => {
          const many = name.replace(/_other$/, '_many');
          return many === name || many in group
            ? [[name, withMany(entry)]]
            : [
                [name, entry],
                [many, entry],
              ];
        }),
      );

/** The texts under the names of the groups around them. */
const inGroups = ([name = '', ...inner]: readonly string[], texts: Group): Table => ({
  [name]: inner.length > 0 ? inGroups(inner, texts) : texts,
});

const namesOf = (path: string): string[] => path.replace(/^\.\/|\.ts$/g, '').split('/');

/** Joins files of a language into one table: `./customer.ts` is a group of it, `./pos/period.ts` a group within `pos`. */
export const tableFromFiles = (files: Readonly<Record<string, Group>>): Table =>
  Object.entries(files).reduce<Table>(
    (table, [path, group]) => overlay(table, inGroups(namesOf(path), withMany(group))),
    {},
  );

const NO_BREAK_SPACE = '\u00a0';

/** French puts a space before ? ! : ; and inside of its quotes. Lines don't break there, whatever the files hold. */
const typeset = (group: Group): Group =>
  typeof group === 'string'
    ? group.replace(/ (?=[?!:;»])|(?<=«) /g, NO_BREAK_SPACE).replaceAll('’', "'")
    : Object.fromEntries(Object.entries(group).map(([name, entry]) => [name, typeset(entry)]));

export const frenchTable = (files: Readonly<Record<string, Group>>): Table =>
  Object.fromEntries(Object.entries(tableFromFiles(files)).map(([name, group]) => [name, typeset(group)]));
