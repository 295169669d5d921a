/** Finds where the entries of a record end in its JSON text. */
function createScanner() {
  let place = 0;
  let depth = 0;
  let isQuoted = false;
  return {
    get isWithin() {
      return depth > 0;
    },
    /** The end of the last whole entry; 0 when there is none yet. */
    lastEnd(text: string): number {
      let end = 0;
      for (; place < text.length; place += 1) {
        const character = text[place];
        if (isQuoted) {
          if (character === '\\') place += 1;
          else if (character === '"') isQuoted = false;
        } else if (character === '"') isQuoted = true;
        else if (character === '{' || character === '[') depth += 1;
        else if (character === '}' || character === ']') {
          depth -= 1;
          if (depth === 0) end = place;
        } else if (character === ',' && depth === 1) end = place;
      }
      place -= end;
      return end;
    },
  };
}

/**
 * Reads the JSON text of a record in the pieces in which it arrives, and gives its entries as soon as they are whole: the
 * text of a large record would stop the page if it were read at once.
 */
export async function* entriesOf(pieces: AsyncIterable<string>): AsyncGenerator<Readonly<Record<string, unknown>>> {
  const scanner = createScanner();
  // Begins with the brace or the comma before the first entry that has not been given yet.
  let text = '';
  for await (const piece of pieces) {
    text += piece;
    const end = scanner.lastEnd(text);
    if (end > 0) yield JSON.parse(`{${text.slice(1, end)}}`);
    text = text.slice(end);
  }
  if (scanner.isWithin) throw new Error('The record has ended too early.');
}
