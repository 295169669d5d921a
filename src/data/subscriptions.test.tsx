// @vitest-environment happy-dom
import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AlgoliaSearch } from './AlgoliaSearch';
import { FirebaseSubscription } from './FirebaseSubscription';
import { PaginatedFirebaseSubscription } from './PaginatedFirebaseSubscription';

/**
 * The keys run in the order of their dates, so the last entries are the newest. The day is filled
 * up with a single zero, which holds for nine reviews at most.
 */
const reviews = Object.fromEntries(
  Array.from({ length: 9 }, (_, index) => [`review${index + 1}`, { ratedAt: `2026-03-0${index + 1} 10:00:00` }]),
);

/**
 * Vitest moves the mocks of modules above the imports, so the functions they hand out have to be
 * hoisted as well.
 */
const back = vi.hoisted(() => ({ subscribe: vi.fn(), subscribeWithPagination: vi.fn(), search: vi.fn() }));
vi.mock('./database', () => back);
vi.mock('./search', () => ({ getClient: () => ({ search: back.search }) }));

interface Pending {
  answer(value: unknown): Promise<void>;
  fail(): Promise<void>;
}

/** Requests that answer when the test says so. */
const heldBack = (mock: typeof back.search): Pending[] => {
  // Filled in the order of the calls: requests[0] belongs to the first request, whichever one the
  // test answers first.
  const pending: Pending[] = [];
  mock.mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        pending.push({
          // Settling inside act lets React apply the resulting state before the test reads the
          // screen.
          answer: (value) => act(async () => resolve(value)),
          fail: () => act(async () => reject(new Error('no answer'))),
        });
      }),
  );
  return pending;
};

beforeEach(() => vi.spyOn(console, 'warn').mockImplementation(() => {}));
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

const text = () => screen.getByTestId('shown').textContent;
const shown = (value: unknown) => <p data-testid="shown">{JSON.stringify(value)}</p>;

test('a search shows the answer to its newest query, adds pages, and ends its loading when it fails', async () => {
  const requests = heldBack(back.search);
  const searchFor = (search: string, page = 1, version = 1) => (
    <AlgoliaSearch
      version={version}
      index="business_customers"
      apiKey="key"
      search={search}
      page={page}
      initialInfiniteScrollMode
      format={({ data, nbHits, loading }) => [data.map(({ name }) => name).join(), nbHits, loading]}
    >
      {shown}
    </AlgoliaSearch>
  );
  const page = (...names: string[]) => ({ hits: names.map((name) => ({ name })), nbHits: 3, nbPages: 2 });

  const { rerender } = render(searchFor('ma'));
  rerender(searchFor('mar'));
  // The answers arrive in the wrong order: the late one to "ma" must not replace the name found
  // for "mar".
  await requests[1]?.answer(page('Marie'));
  await requests[0]?.answer(page('Maël'));
  expect(text()).toBe('["Marie",3,false]');

  rerender(searchFor('mar', 2));
  expect(text()).toBe('["Marie",3,true]');
  await requests[2]?.answer(page('Margaux'));
  expect(text()).toBe('["Marie,Margaux",3,false]');
  // Pages count from 1 in the props and from 0 in the request, so page 2 asks for page 1.
  expect(back.search).toHaveBeenLastCalledWith('mar', { page: 1, hitsPerPage: 20 });

  // A new version reads everything shown so far again in one request: two pages of 20 become page
  // 0 with 40 hits. Its answer has to replace the list, otherwise Marie and Margaux would appear
  // twice.
  rerender(searchFor('mar', 2, 2));
  expect(text()).toBe('["Marie,Margaux",3,true]');
  expect(back.search).toHaveBeenLastCalledWith('mar', { page: 0, hitsPerPage: 40 });
  await requests[3]?.answer(page('Marie', 'Marlène', 'Margaux'));
  expect(text()).toBe('["Marie,Marlène,Margaux",3,false]');

  // Another query drops the old names at once, while its own answer is still pending.
  rerender(searchFor('zo', 1, 2));
  expect(text()).toBe('["",null,true]');
  await requests[4]?.fail();
  expect(text()).toBe('["",null,false]');
});

test('a path is read again when the query changes, and a failed read ends the loading', async () => {
  const requests = heldBack(back.subscribe);
  const read = (endAt: string) => (
    <FirebaseSubscription path="sms_usage/businesses/b" orderBy="key" endAt={endAt} renderIsLoadingState>
      {shown}
    </FirebaseSubscription>
  );
  const { rerender } = render(read('2026-03-01'));
  expect(text()).toBe('{"loading":true,"data":null}');
  rerender(read('2026-03-02'));
  await requests[1]?.answer({ count: 2 });
  await requests[0]?.answer({ count: 1 });
  expect(text()).toBe('{"loading":false,"data":{"count":2}}');
  // The failure has to clear the count of the former query too, not only end the loading.
  rerender(read('2026-03-03'));
  await requests[2]?.fail();
  expect(text()).toBe('{"loading":false,"data":null}');
});

test('a long list is read page by page, newest first, without gaps', async () => {
  back.subscribeWithPagination.mockImplementation(async ({ endAt = '', limitToLast = 0 }) => {
    const upToEnd = Object.entries(reviews).filter(([, { ratedAt }]) => ratedAt <= `${endAt}\uf8ff`);
    return Object.fromEntries(upToEnd.slice(-limitToLast));
  });
  let more = () => {};
  const list = (path: string) => (
    <PaginatedFirebaseSubscription<{ ratedAt: string }>
      path={path}
      sortingCriteria="ratedAt"
      pageSize={4}
      initialEndAt="2027"
    >
      {({ data, hasMore, loadMore }) => {
        more = loadMore;
        return shown([Object.keys(data ?? {}).length, hasMore]);
      }}
    </PaginatedFirebaseSubscription>
  );
  const { rerender } = render(list('business_reviews/b'));
  const states: (string | null)[] = [];
  for (let page = 0; page < 3; page += 1) {
    // Lets the page that was asked for arrive before the screen is read.
    await act(async () => {});
    states.push(text());
    act(more);
  }
  expect(states).toEqual(['[4,true]', '[8,true]', '[9,false]']);

  // The reviews of the former path must be gone, not merged with this one.
  back.subscribeWithPagination.mockResolvedValue({ other: { ratedAt: '2026-03-01 10:00:00' } });
  rerender(list('business_reviews/another'));
  await act(async () => {});
  expect(text()).toBe('[1,false]');
});
