const linesOf = (text: string): string[] =>
  text
    .trim()
    .split('\n')
    .map((line) => line.trimEnd());

interface Note {
  /** As it stood when somebody began to type. */
  readonly before: string;
  readonly typed: string;
  /** As it stands now. */
  readonly present: string;
}

/** What two people have written into one note stays, line by line; what one of them has taken out is gone. */
export function joinedNote({ before, typed, present }: Note): string {
  const [former, mine, theirs] = [linesOf(before), linesOf(typed), linesOf(present)];
  if (former.join('\n') === theirs.join('\n')) return typed;
  const isNew = (line: string) => !line || !former.includes(line);
  const kept = theirs.filter((line) => isNew(line) || mine.includes(line));
  const added = mine.filter((line) => isNew(line) && !theirs.includes(line));
  return [...kept, ...added].join('\n').trim();
}
