import { countryCodeOf } from './countries';

/** Addresses only: a browser fetches each picture when it is shown. */
const addresses = import.meta.glob<string>('/node_modules/country-flag-icons/3x2/[A-Z][A-Z].svg', {
  eager: true,
  import: 'default',
  query: '?url&no-inline',
});

/** The flag of a country by its three-letter code, as the source of an image; without a code, the French one. */
export function getFlag(iso3?: string | null): { readonly uri: string } | undefined {
  const uri = addresses[`/node_modules/country-flag-icons/3x2/${countryCodeOf(iso3 || 'FRA')}.svg`];
  return uri ? { uri } : undefined;
}
