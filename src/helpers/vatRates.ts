/** As fractions: 0.2 stands for 20 %. */
export const DEFAULT_VAT_RATES: Readonly<Record<string, number>> & { readonly FR: number } = {
  FR: 0.2,
  BE: 0.21,
  DE: 0.19,
};

export const getDefaultVatRate = (countryCode?: string | null): number =>
  DEFAULT_VAT_RATES[countryCode ?? 'FR'] ?? DEFAULT_VAT_RATES.FR;

/** The rate that applies to a sold item: its own, else the salon's, else the country's. Packages are sold without VAT. */
export function getVATRate({
  vatRate,
  businessVatRate,
  type,
  countryCode,
}: {
  readonly vatRate?: number | null;
  readonly businessVatRate?: number | null;
  readonly type?: string | null;
  readonly countryCode?: string | null;
}): number {
  return vatRate ?? (type === 'cure' ? 0 : (businessVatRate ?? getDefaultVatRate(countryCode)));
}

/** Writes 0.055 as "5,50%". */
export function formatVATRate(rate?: number | string | null): string {
  const hundredths = Math.round(Number(rate) * 10_000);
  if (!hundredths) return '0%';
  const digits = String(hundredths).padStart(3, '0');
  return `${digits.slice(0, -2)},${digits.slice(-2)}%`;
}
