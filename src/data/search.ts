import type { SearchParamsObject, SearchResponse } from 'algoliasearch';
import { env, waitEnvToBeDefined } from '../core/environment';
import type { Stored } from '../platform/firebase/protocol';

/** The client itself is loaded with the first search. */
async function connect(apiKey: string) {
  await waitEnvToBeDefined();
  const { algoliasearch } = await import('algoliasearch');
  const { algoliaAppId = '', searchHost } = env;
  if (!searchHost) return algoliasearch(algoliaAppId, apiKey);
  const { protocol, host } = new URL(searchHost);
  const hosts = [{ url: host, accept: 'readWrite', protocol: protocol === 'https:' ? 'https' : 'http' } as const];
  return algoliasearch(algoliaAppId, apiKey, { hosts });
}

const clients = new Map<string, ReturnType<typeof connect>>();

function clientWith(apiKey: string): ReturnType<typeof connect> {
  const known = clients.get(apiKey);
  if (known) return known;
  const client = connect(apiKey);
  clients.set(apiKey, client);
  client.catch(() => clients.delete(apiKey));
  return client;
}

type Hit = Readonly<Record<string, Stored>>;

/** One index of the search service, read with the given key. */
export const getClient = ({ index: indexName, apiKey }: { readonly index: string; readonly apiKey: string }) => ({
  async search(query: string, parameters: SearchParamsObject = {}): Promise<SearchResponse<Hit>> {
    const client = await clientWith(apiKey);
    // The client remembers its answers for the whole run, whatever changes in the index.
    await client.clearCache();
    return client.searchSingleIndex<Hit>({ indexName, searchParams: { query, ...parameters } });
  },

  /** One entry for each id, in their order; null for those that the index doesn't hold. */
  async getObjects(ids: readonly string[]): Promise<{ readonly results: readonly Stored[] }> {
    const client = await clientWith(apiKey);
    await client.clearCache();
    return client.getObjects<Hit>({ requests: ids.map((objectID) => ({ indexName, objectID })) });
  },
});

export const searchCustomers = ({ query, apiKey }: { readonly query: readonly string[]; readonly apiKey: string }) =>
  getClient({ index: 'business_customers', apiKey }).getObjects(query);

const productIndexes: Readonly<Record<string, string>> = { de: 'products_de', nl: 'products_nl' };

/** What the shared catalogue knows of each EAN code, or null when it cannot be asked. */
export async function searchProducts(
  eanCodes: readonly string[],
  language?: string | null,
): Promise<{ readonly results: readonly Stored[] } | null> {
  try {
    await waitEnvToBeDefined();
    const index = productIndexes[language ?? ''] ?? 'products';
    return await getClient({ index, apiKey: env.algoliaApiKey ?? '' }).getObjects(eanCodes);
  } catch (error) {
    console.warn('The catalogue of products could not be asked.', error);
    return null;
  }
}

export async function searchProduct(eanCode: string, language?: string | null): Promise<Stored> {
  const found = await searchProducts([eanCode], language);
  return found?.results[0] ?? null;
}

/** Statistics of the days that the refinements name. */
export async function getCustomStats({
  refinements,
  apiKey,
}: {
  readonly refinements: SearchParamsObject;
  readonly apiKey: string;
}): Promise<readonly Hit[]> {
  const { hits } = await getClient({ index: 'custom_stats', apiKey }).search('', {
    attributesToHighlight: [],
    attributesToRetrieve: ['day', 'stats', 'customersCount', 'periods'],
    hitsPerPage: 1000,
    ...refinements,
  });
  return hits.map((hit) => ({ ...hit, stats: JSON.parse(hit['stats']) }));
}
