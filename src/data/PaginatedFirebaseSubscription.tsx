import { type ReactNode, useState } from 'react';
import { compareTexts } from '../helpers/ordering';
import { FirebaseSubscription } from './FirebaseSubscription';

type Children<Child> = Readonly<Record<string, Child>>;

interface PaginatedFirebaseSubscriptionProps<Child> {
  path: string;
  /** The field that orders the children; its values mark where pages begin. */
  sortingCriteria: keyof Child & string;
  pageSize: number;
  /** Reads upwards from here. */
  initialStartAt?: string;
  /** Reads downwards from here. */
  initialEndAt?: string;
  children: (list: {
    data: Children<Child> | null;
    hasMore: boolean;
    isLoading: boolean;
    loadMore: () => void;
    hasFailed: boolean;
    /** Reads the page that has failed once more. */
    retry: () => void;
  }) => ReactNode;
}

interface Shown<Child> {
  readonly data: Children<Child> | null;
  readonly isLoading: boolean;
  /** Counts the failures of the page. */
  readonly attempt: number;
  readonly hasFailed: boolean;
  readonly cursor: string | undefined;
  readonly nextCursor?: string;
}

/** Reads a long list page by page. That of another path starts anew. */
export const PaginatedFirebaseSubscription = <Child extends object>(
  props: PaginatedFirebaseSubscriptionProps<Child>,
) => <Pages key={props.path} {...props} />;

/** One child more than a page is asked for: it is where the next page begins. */
function Pages<Child extends object>({
  path,
  sortingCriteria,
  pageSize,
  initialStartAt,
  initialEndAt,
  children,
}: PaginatedFirebaseSubscriptionProps<Child>) {
  const isAscending = initialStartAt !== undefined;
  const [{ data, isLoading, hasFailed, attempt, cursor, nextCursor }, setShown] = useState<Shown<Child>>({
    data: null,
    isLoading: true,
    hasFailed: false,
    attempt: 0,
    cursor: isAscending ? initialStartAt : initialEndAt,
  });

  const addPage = ({ data: page, hasFailed }: { data: Children<Child> | null; hasFailed: boolean }) => {
    if (hasFailed) return setShown((shown) => ({ ...shown, isLoading: false, hasFailed }));
    const valueOf = (child: Child) => String(child[sortingCriteria] ?? '');
    const sorted = Object.entries(page ?? {}).sort(([, a], [, b]) => {
      const order = compareTexts(valueOf(a), valueOf(b));
      return isAscending ? order : -order;
    });
    const following = sorted[pageSize];
    setShown((shown) => ({
      ...shown,
      data: page ? { ...shown.data, ...Object.fromEntries(sorted.slice(0, pageSize)) } : shown.data,
      isLoading: false,
      nextCursor: (following && valueOf(following[1])) || undefined,
    }));
  };

  const loadMore = () => {
    if (nextCursor) setShown({ data, isLoading: true, hasFailed: false, attempt: 0, cursor: nextCursor });
  };
  const retry = () =>
    setShown((shown) => ({ ...shown, isLoading: true, hasFailed: false, attempt: shown.attempt + 1 }));

  const limit = pageSize + 1;
  return (
    <>
      <FirebaseSubscription<Children<Child>>
        key={attempt}
        paginated
        path={path}
        orderBy={sortingCriteria}
        {...(isAscending ? { startAt: cursor, limitToFirst: limit } : { endAt: cursor, limitToLast: limit })}
        onChange={addPage}
      />
      {children({ data, hasMore: Boolean(nextCursor), isLoading, loadMore, hasFailed, retry })}
    </>
  );
}
