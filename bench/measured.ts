export interface Measured {
  name: string;
  value: number;
  unit: string;
  limit: number;
  better: 'less' | 'more';
}

export const median = (numbers: readonly number[]): number =>
  numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? Number.NaN;
