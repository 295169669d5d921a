interface Note {
  /** As it stood when somebody began to type. */
  readonly before: string;
  readonly typed: string;
  /** As it stands now. */
  readonly present: string;
}

const asLines = (text: string): string => `\n${text}\n`;

/** What two people have written into one note stays, and what one of them has taken out is gone. */
export function joinedNote({ before, typed, present }: Note): string {
  const [was, mine, theirs] = [before.trim(), typed.trim(), present.trim()];
  const hasTheirs = theirs.includes(was) && mine.includes(theirs);
  if (theirs === was || hasTheirs) return typed;
  // Whoever goes on with a note does so with what the other has made of it.
  const [line, ownLines, othersLines] = [asLines(was), asLines(mine), asLines(theirs)];
  if (was && ownLines.includes(line)) return ownLines.replace(line, () => othersLines).trim();
  if (was && othersLines.includes(line)) return othersLines.replace(line, () => ownLines).trim();
  const [former, own, others] = [was.split('\n'), mine.split('\n'), theirs.split('\n')];
  const kept = others.filter((line) => !line || own.includes(line) || !former.includes(line));
  const added = own.filter((line) => !line || !(former.includes(line) || others.includes(line)));
  return [...kept, ...added].join('\n').trim();
}
