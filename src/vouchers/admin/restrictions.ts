/** The part of a sale for which something counts. */
export const RESTRICTIONS = ['none', 'services', 'products'] as const;
