/** The first one to three numbers of a text, missing parts as 0: a label such as "v12" reads as 12.0.0. */
function numbersIn(text: string): readonly number[] {
  const found = /\d+(?:\.\d+){0,2}/.exec(text);
  if (!found) throw new Error(`"${text}" holds no version`);
  return found[0].split('.').map(Number);
}

/** Below zero when a is older than b, above when it is newer. */
export function compareVersions(a: string, b: string): number {
  const [first, second] = [numbersIn(a), numbersIn(b)];
  return [0, 1, 2].reduce((order, part) => order || (first[part] ?? 0) - (second[part] ?? 0), 0);
}
