interface Note {
  /** As it stood when somebody began to type. */
  readonly before: string;
  readonly typed: string;
  /** As it stands now. */
  readonly present: string;
}

/** What two people have written into one note stays, and what one of them has taken out is gone. */
export function joinedNote({ before, typed, present }: Note): string {
  const [was, mine, theirs] = [before.trim(), typed.trim(), present.trim()];
  const hasTheirs = theirs.includes(was) && mine.includes(theirs);
  if (theirs === was || hasTheirs) return typed;
  // Whoever goes on with a note does so with what the other has made of it.
  if (was && mine.includes(was)) return mine.replace(was, () => theirs).trim();
  if (was && theirs.includes(was)) return theirs.replace(was, () => mine).trim();
  const [former, own, others] = [was.split('\n'), mine.split('\n'), theirs.split('\n')];
  const kept = others.filter((line) => !line || own.includes(line) || !former.includes(line));
  const added = own.filter((line) => !line || !(former.includes(line) || others.includes(line)));
  return [...kept, ...added].join('\n').trim();
}
