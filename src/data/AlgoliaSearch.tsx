/*
 * Runs a query against a search index and hands hits, counts and loading state to its children. An
 * effect asks again when the query, page or version changes and decides whether the shown hits are
 * kept, extended or replaced. A failed search ends in the same empty state as a skipped one.
 */
import type { SearchParamsObject } from 'algoliasearch';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { getClient } from './search';
import { useLatest } from './useLatest';

interface SearchState {
  readonly data: readonly Readonly<Record<string, unknown>>[];
  /**
   * Null means that no answer is held; 0 means that a search found nothing.
   */
  readonly nbHits: number | null;
  readonly nbPages: number;
  readonly loading: boolean;
}

interface SearchProps {
  index: string;
  apiKey: string;
  search?: string;
  /** Counted from 1. */
  page?: number;
  hitsPerPage?: number;
  filters?: string;
  attributesToHighlight?: string[];
  attributesToRetrieve?: string[];
  /** An empty query finds nothing, in place of everything. */
  skipEmpty?: boolean;
  /** Further pages are added to those that are shown. */
  initialInfiniteScrollMode?: boolean;
  /** With another one, what is shown is asked for again. */
  version?: unknown;
}

type AlgoliaSearchProps<Shown> = SearchProps &
  (
    | { format: (state: SearchState) => Shown; children: (shown: Shown) => ReactNode }
    | { format?: undefined; children: (state: SearchState) => ReactNode }
  );

const NOTHING: SearchState = { data: [], nbHits: null, nbPages: 0, loading: false };

/** No index gives more at once. */
const MOST_HITS = 1000;

/** Searches an index and draws what it finds; searches again when the query changes. */
export function AlgoliaSearch<Shown = SearchState>(props: AlgoliaSearchProps<Shown>) {
  const { index, search = '', page = 1, hitsPerPage = 20, filters, version } = props;
  // Loading from the first render on, because the effect runs only after it.
  const [state, setState] = useState<SearchState>({ ...NOTHING, loading: true });
  const latest = useLatest();
  const shownQuery = useRef({ search, filters, version });
  // These props are read when a search starts but don't start one: arrays written inline are new
  // at each render and would otherwise search without end.
  const other = useRef<SearchProps>(props);
  other.current = props;

  useEffect(() => {
    const { apiKey, skipEmpty, initialInfiniteScrollMode, attributesToHighlight, attributesToRetrieve } = other.current;
    // Must be compared before the ref is overwritten below.
    const isSameList = shownQuery.current.search === search && shownQuery.current.filters === filters;
    const isAskedAgain = isSameList && shownQuery.current.version !== version;
    shownQuery.current = { search, filters, version };
    if (skipEmpty && !search) {
      latest(Promise.resolve(NOTHING), setState, () => setState(NOTHING));
      return;
    }
    // Emptying the hits for another query also keeps its first page from being appended to the
    // former list.
    setState((shown) => ({ ...(isSameList ? shown : NOTHING), loading: true }));
    // A list grown to page 3 of 20 hits is asked for again as one page of 60, so it is replaced
    // without losing its length. The pages are then counted anew: 130 hits make 7 pages of 20, not
    // 3 of 60.
    const isOnePage = isAskedAgain && initialInfiniteScrollMode;
    const parameters: SearchParamsObject = {
      page: isOnePage ? 0 : page - 1,
      hitsPerPage: isOnePage ? Math.min(page * hitsPerPage, MOST_HITS) : hitsPerPage,
      ...(filters && { filters }),
      ...(attributesToHighlight && { attributesToHighlight }),
      ...(attributesToRetrieve && { attributesToRetrieve }),
    };
    latest(
      getClient({ index, apiKey }).search(search, parameters),
      ({ hits, nbHits = 0, nbPages = 0 }) =>
        setState(({ data }) => ({
          data: initialInfiniteScrollMode && !isOnePage ? [...data, ...hits] : hits,
          nbHits,
          nbPages: isOnePage ? Math.ceil(nbHits / hitsPerPage) : nbPages,
          loading: false,
        })),
      () => setState(NOTHING),
    );
  }, [index, search, page, hitsPerPage, filters, version, latest]);

  // `format` runs at every render, so it must also cope with the empty and loading states.
  return props.format ? props.children(props.format(state)) : props.children(state);
}
