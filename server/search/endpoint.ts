/*
 * Answers the search calls of an Algolia client under `/1/indexes/` from the server's own
 * database. The returned handler splits the path, and `answer` tells batches, single searches and
 * single objects apart. From there, indexFor turns an index name and a key into a tree index,
 * which is opened at first use, kept in `indexes` and brought up to date for each request. The
 * name `custom_stats` takes another way: its hits are computed for the salon and then cut into
 * pages.
 */
import type { History } from '../customers/history';
import type { Database, Value } from '../database/database';
import { defaultDatabase } from '../database/names';
import { type Call, type Endpoint, isRecord, Refusal } from '../http/exchange';
import { databaseOfSalon } from '../salons';
import { openCustomStats } from './customStats';
import { type Filter, type Hit, readFilter } from './filters';
import type { SearchKeys } from './keys';
import { pageOf } from './searchIndex';
import { openTreeIndex, type Source, type TreeIndex } from './treeIndex';

/**
 * A larger hitsPerPage is lowered to this number, whereas a batch above one of the two limits
 * below is refused.
 */
const largestPage = 1000;
// A search through a large salon keeps everybody waiting for some milliseconds.
const mostSearches = 50;
const mostObjects = 1000;

function customersOf(database: Database, businessId: string): Source {
  const text = (value: Value | undefined) => (typeof value === 'string' ? value : '');
  return {
    name: databaseOfSalon(database, businessId),
    path: `business_customers/${businessId}`,
    fields: ['name', 'email'],
    // Numeric filters never match a missing field, so deletedAt becomes 0 where none is stored;
    // that is what lets `deletedAt=0` find the customers on file. The objectID joins both ids, as
    // in `marie@searched`.
    hitOf: (id, { name, phone, email, gender, comment, createdAt, deletedAt }) => ({
      objectID: `${id}@${businessId}`,
      id,
      businessId,
      name: text(name),
      phone: text(phone),
      phoneFormats: [text(phone)],
      email: text(email),
      gender: text(gender),
      comment: text(comment),
      createdAt: createdAt ?? 0,
      deletedAt: typeof deletedAt === 'number' ? deletedAt : 0,
    }),
  };
}

/** The shared catalogue of products, one tree for each language, by EAN code. */
const catalogues: Readonly<Record<string, string>> = {
  products: 'product_catalogue/fr',
  products_de: 'product_catalogue/de',
  products_nl: 'product_catalogue/nl',
};

function catalogueOf(path: string): Source {
  return {
    name: defaultDatabase,
    path,
    fields: ['name', 'brand'],
    // The objectID stands after the spread, so a stored field of that name cannot replace the
    // code. Images become a list, which is empty when there are none.
    hitOf: (id, record) => ({ ...record, objectID: id, images: Object.values(record['images'] ?? {}) }),
  };
}

/** Requests carry their parameters as fields, and older ones as one text. */
function parametersOf(request: Record<string, unknown>): Record<string, unknown> {
  // A text such as `query=anna&page=2` is split into fields, and fields given directly win over
  // those in the text. Values from the text are strings, which is why `search` converts what it
  // uses.
  const { params, ...fields } = request;
  return typeof params === 'string' ? { ...Object.fromEntries(new URLSearchParams(params)), ...fields } : fields;
}

function chosenFields(hit: Hit, wanted: unknown): Hit {
  const fields = Array.isArray(wanted) ? wanted.map(String) : [];
  // Anything but a filled list of names, or a list with `*`, leaves the hit whole. Otherwise
  // objectID stays even when it was not asked for.
  if (fields.length === 0 || fields.includes('*')) return hit;
  return Object.fromEntries(Object.entries(hit).filter(([field]) => field === 'objectID' || fields.includes(field)));
}

function wholeNumber(value: unknown, otherwise: number): number {
  // Both 2 and `2` give 2, while -1, 1.5 and `x` give the other number.
  const number = Number(value ?? otherwise);
  return Number.isInteger(number) && number >= 0 ? number : otherwise;
}

export function searchEndpoint(database: Database, keys: SearchKeys, history: History): Endpoint {
  const customStats = openCustomStats(database, history);
  const indexes = new Map<string, TreeIndex>();

  function open(source: () => Source, name: string) {
    // The source is a function because it is needed only when the index is first opened; later
    // calls reuse that index and just bring it up to date.
    const index = indexes.get(name) ?? openTreeIndex(database, source());
    indexes.set(name, index);
    return index.upToDate();
  }

  /** The index that this key opens under this name: a salon's key leads to its own customers, and to no others. */
  function indexFor(name: string, key: string) {
    // The key is looked up at each request, so a right that was withdrawn counts at once, although
    // the index itself stays open.
    const businessId = keys.businessOf(key);
    if (name === 'business_customers' && businessId) {
      // The salon's id is part of the name under which the index is kept; without it, two salons
      // would share one index.
      return open(() => customersOf(database, businessId), `${name}/${businessId}`);
    }
    // Names come from the request, and hasOwn keeps one such as `constructor` from reaching an
    // inherited property.
    const catalogue = Object.hasOwn(catalogues, name) ? catalogues[name] : undefined;
    if (catalogue && (businessId || key === keys.catalogue)) return open(() => catalogueOf(catalogue), name);
    // A key that is valid learns that the index does not exist; any other key learns only that it
    // is refused. The catalogue's key therefore gets 404 for `business_customers`.
    if (businessId || key === keys.catalogue) throw new Refusal(404, `Index ${name} does not exist`);
    throw new Refusal(403, 'Invalid Application-ID or API key');
  }

  async function find(name: string, key: string, query: string, filter: Filter, paging: readonly [number, number]) {
    const businessId = keys.businessOf(key);
    // The query text plays no part here: days are chosen by the filter alone.
    if (name === 'custom_stats' && businessId) return pageOf(await customStats(businessId, filter), ...paging);
    return indexFor(name, key).search(query, filter, ...paging);
  }

  async function search(name: string, key: string, request: Record<string, unknown>) {
    const { query = '', filters = '', attributesToRetrieve, ...paging } = parametersOf(request);
    const page = wholeNumber(paging['page'], 0);
    // Without a number a page holds 20 hits; 0 is raised to 1 and 5000 lowered to 1000.
    const hitsPerPage = Math.min(Math.max(wholeNumber(paging['hitsPerPage'], 20), 1), largestPage);
    const startedAt = performance.now();
    const text = String(query).slice(0, 512);
    const found = await find(name, key, text, readFilter(String(filters)), [page, hitsPerPage]);
    return {
      ...found,
      hits: found.hits.map((hit) => chosenFields(hit, attributesToRetrieve)),
      page,
      hitsPerPage,
      query,
      params: '',
      exhaustiveNbHits: true,
      processingTimeMS: Math.round(performance.now() - startedAt),
      index: name,
    };
  }

  function object(name: string, key: string, id: string, wanted?: unknown): Hit | undefined {
    // Customers are asked for by their id alone, or with their salon's behind it.
    const hit = indexFor(name, key).get(id) ?? indexFor(name, key).get(id.split('@')[0] ?? '');
    return hit?.['objectID'] === id || hit?.['id'] === id ? chosenFields(hit, wanted) : undefined;
  }

  async function requestsOf(call: Call, most: number): Promise<Record<string, unknown>[]> {
    const { requests } = await call.record();
    if (!Array.isArray(requests)) return [];
    // The limit is checked before any request of the batch is carried out.
    if (requests.length > most) throw new Refusal(400, `A call holds ${most} requests at most`);
    return requests.filter(isRecord);
  }

  async function answer(call: Call, index: string, operation: string): Promise<unknown> {
    // A call without a key goes on with an empty text, which indexFor refuses.
    const key = String(call.headers['x-algolia-api-key'] ?? call.query.get('x-algolia-api-key') ?? '');
    // One refused search rejects the whole batch, since Promise.all fails with its first failure.
    if (index === '*' && operation === 'queries') {
      const requests = await requestsOf(call, mostSearches);
      return { results: await Promise.all(requests.map((each) => search(String(each['indexName']), key, each))) };
    }
    // An object that is not found leaves null in its place, so results stay in the order of the
    // requests. A single GET answers 404 instead.
    if (index === '*' && operation === 'objects') {
      const results = (await requestsOf(call, mostObjects)).map(
        (each) =>
          object(String(each['indexName']), key, String(each['objectID']), each['attributesToRetrieve']) ?? null,
      );
      return { results };
    }
    if (call.method === 'POST' && operation === 'query') return search(index, key, await call.record());
    if (call.method !== 'GET') throw new Refusal(405, 'Not answered here.');
    // In a GET the last part of the path is the id of the object.
    const found = object(index, key, operation, call.query.get('attributesToRetrieve')?.split(','));
    if (!found) throw new Refusal(404, 'ObjectID does not exist');
    return found;
  }

  return async (call) => {
    // Undefined tells the caller that this path is not answered here.
    const [, index, operation] = /^\/1\/indexes\/([^/]+)\/([^/]+)$/.exec(call.path) ?? [];
    if (!index || !operation) return undefined;
    try {
      return { json: await answer(call, index, operation) };
    } catch (error) {
      // Refusals become replies with their own status; other errors are passed on to the caller.
      if (!(error instanceof Refusal)) throw error;
      return { status: error.status, json: { message: error.message, status: error.status } };
    }
  };
}
