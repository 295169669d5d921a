/** Stripes as wide as a row of the agenda, so that they meet from block to block. */
export interface Stripes {
  readonly size: number;
  readonly width: number;
}

/** Nothing when a column is narrower than a row is high. */
export function stripesFor(rowHeight: number, columnWidth: number): Stripes | undefined {
  const rows = Math.floor(columnWidth / rowHeight);
  if (!(rows > 0)) return undefined;
  const size = Math.floor(columnWidth / rows);
  return { size, width: size / Math.SQRT2 };
}

/** Two colours in turn: broad stripes, and between them lines of one point. */
export const striped = (stripes: Stripes | undefined, broad: string, line: string): string =>
  stripes
    ? `background-image:repeating-linear-gradient(-45deg,${broad} 0 ${stripes.width - 1}px,${line} ${stripes.width - 1}px ${stripes.width}px);` +
      `background-size:${stripes.size}px ${stripes.size}px;background-position:-${stripes.width}px 0;background-attachment:fixed;`
    : '';
