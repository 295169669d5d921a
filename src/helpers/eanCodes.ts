const LENGTHS = [8, 12, 13];

/** EAN-8, UPC-A or EAN-13 with a right check digit. */
export function isValidEAN(code: string): boolean {
  if (!/^\d+$/.test(code) || !LENGTHS.includes(code.length)) return false;
  // Counted from the end, every second digit weighs three times as much.
  const sum = [...code].reverse().reduce((total, digit, place) => total + Number(digit) * (place % 2 === 0 ? 1 : 3), 0);
  return sum % 10 === 0;
}
