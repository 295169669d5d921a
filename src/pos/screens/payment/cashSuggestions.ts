const NOTES = [100, 200, 500, 1000, 2000, 5000] as const;

/** What a customer is likely to hand over for an amount: the amount itself, and what notes and coins make of it. */
export function cashSuggestions(amount: number | null | undefined, count: number): number[] {
  if (!amount || count === 0) return [];
  const suggestions = [amount];
  const suggest = (candidate: number) => {
    if (suggestions.length < count && !suggestions.includes(candidate)) suggestions.push(candidate);
  };
  suggest(Math.ceil(amount / 100) * 100);
  const above = NOTES.findIndex((note) => note > amount);
  const closest = above < 0 ? NOTES.length - 1 : above;
  const smallerFirst = NOTES.slice(0, closest + 1).reverse();
  for (const [place, note] of smallerFirst.entries()) {
    if (note >= amount) suggest(note);
    else if (note === NOTES[0]) {
      if (2 * note >= amount) suggest(2 * note);
    } else {
      for (const other of smallerFirst.slice(place)) if (note + other > amount) suggest(note + other);
    }
  }
  for (const note of NOTES.slice(closest + 1)) suggest(note);
  return suggestions.sort((a, b) => a - b);
}
