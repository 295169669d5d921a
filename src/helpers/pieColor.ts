/**
 * Reads the red, green and blue numbers out of a colour text, and gives undefined when it finds
 * fewer than three.
 */
export interface RGB {
  readonly r: number;
  readonly g: number;
  readonly b: number;
}

/** The parts of a colour such as "#38a169", "#fff" or "rgb(56, 161, 105)". */
export function pieColor(color?: string | null): RGB | undefined {
  if (!color) return undefined;
  const hexadecimal = /^#([\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.exec(color.trim())?.[1];
  // A short form doubles each digit: "f" is padded to "ff", which is 255. A fourth part, the
  // opacity, is left out below.
  const parts = hexadecimal
    ? (hexadecimal.match(hexadecimal.length < 6 ? /./g : /../g) ?? []).map((part) =>
        Number.parseInt(part.padStart(2, part), 16),
      )
    : (color.match(/[\d.]+/g) ?? []).map(Number);
  const [r, g, b] = parts;
  return r === undefined || g === undefined || b === undefined ? undefined : { r, g, b };
}
