export interface Measured {
  name: string;
  value: number;
  unit: string;
  limit: number;
  better: 'less' | 'more';
}
