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

/** Joins the files of a language, `./fr/actions.ts` and so on, into one table with a group for each. */
export const tableFromFiles = (files: Readonly<Record<string, Group>>): Table =>
  Object.fromEntries(
    Object.entries(files).map(([path, group]) => [path.replace(/^.*\//, '').replace(/\.ts$/, ''), withMany(group)]),
  );
