import { type ReactNode, useEffect, useRef, useState } from 'react';
import { subscribe, subscribeWithPagination } from './database';
import { useLatest } from './useLatest';

interface DatabaseQuery {
  path: string;
  /** A field of the children, or "key". */
  orderBy?: string;
  startAt?: string;
  startAtDouble?: number;
  equalTo?: string;
  /** Every value that begins with it is included. */
  endAt?: string;
  limitToFirst?: number;
  limitToLast?: number;
}

interface Page<Value> {
  readonly data: Value | null;
  /** There is no data since it could not be read. */
  readonly hasFailed: boolean;
}

interface Loading<Value> {
  readonly data: Value | null;
  readonly loading: boolean;
}

/** Either the data is handed on page by page, or it is drawn: with its loading, formatted, or as it is. */
type Use<Value, Shown> =
  | { paginated: true; onChange: (page: Page<Value>) => void; renderIsLoadingState?: false }
  | { paginated?: false; renderIsLoadingState: true; children: (state: Loading<Value>) => ReactNode }
  | {
      paginated?: false;
      renderIsLoadingState?: false;
      format: (data: Value) => Shown;
      children: (shown: Shown | null) => ReactNode;
    }
  | {
      paginated?: false;
      renderIsLoadingState?: false;
      format?: undefined;
      children: (data: Value | null) => ReactNode;
    };

/** Reads what a path holds, again whenever the query changes. */
export function FirebaseSubscription<Value, Shown = Value>(props: DatabaseQuery & Use<Value, Shown>) {
  const { path, orderBy, startAt, equalTo, endAt, limitToFirst, limitToLast } = props;
  const [data, setData] = useState<Value | null>();
  const latest = useLatest();
  const current = useRef(props);
  current.current = props;

  useEffect(() => {
    const query = { path, orderBy, startAt, equalTo, endAt };
    const { paginated, startAtDouble } = current.current;
    const reading = paginated
      ? subscribeWithPagination({ ...query, limitToFirst, limitToLast })
      : subscribe({ ...query, startAtDouble });
    const hasRead = (value: Value | null, hasFailed = false) => {
      setData(value);
      if (current.current.paginated) current.current.onChange({ data: value, hasFailed });
    };
    latest(reading, hasRead, () => hasRead(null, true));
  }, [path, orderBy, startAt, equalTo, endAt, limitToFirst, limitToLast, latest]);

  if (props.paginated) return null;
  if (props.renderIsLoadingState) return props.children({ loading: data === undefined, data: data ?? null });
  if (data === undefined) return null;
  return props.format ? props.children(data === null ? null : props.format(data)) : props.children(data);
}
