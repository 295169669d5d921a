const NOTES = [100, 200, 500, 1000, 2000, 5000];

/** What one or two notes, of which the greatest has the given place, can make of an amount. */
function sumsWith(place: number, amount: number): number[] {
  const note = NOTES[place] ?? 0;
  if (note >= amount) return [note];
  if (place === 0) return 2 * note >= amount ? [2 * note] : [];
  return NOTES.slice(0, place + 1)
    .reverse()
    .map((other) => note + other)
    .filter((sum) => sum > amount);
}

/** The amounts in cash that a customer is likely to hand over, the exact one first. */
export function cashSuggestions(amount: number | null | undefined, count: number): number[] {
  if (!amount || count <= 0) return [];
  const above = NOTES.findIndex((note) => note > amount);
  const last = above < 0 ? NOTES.length - 1 : above;
  const candidates = [
    amount,
    Math.ceil(amount / 100) * 100,
    ...NOTES.slice(0, last + 1).flatMap((_, index) => sumsWith(last - index, amount)),
    ...NOTES.slice(last + 1),
  ];
  return [...new Set(candidates)].slice(0, count).sort((a, b) => a - b);
}
