import { OrderedMap } from 'immutable';
import { filter } from '../../components/inputs/recordSearch';
import { inPairs } from '../../helpers/texts';

/** What is searched of a row: names by their words, and the code that stands on a voucher. */
export interface SearchedTexts {
  readonly holder?: string | null;
  readonly model?: string | null;
  readonly code?: number;
}

/** Makes rows ready once for all that is typed; the search keeps their order. */
export function soldSearch<Row>(rows: readonly Row[], textsOf: (row: Row) => SearchedTexts) {
  const texts = rows.map(textsOf);
  const source = OrderedMap(texts.map((each, index) => [String(index), each]));
  return (query: string): readonly Row[] => {
    const wanted = query.trim();
    if (!wanted) return rows;
    const named = filter({ query: wanted, source, match: ['holder', 'model'], limit: rows.length });
    const hasCode = ({ code }: SearchedTexts = {}) =>
      code !== undefined && (String(code).includes(wanted) || inPairs(code).includes(wanted));
    return rows.filter((_, index) => named.has(String(index)) || hasCode(texts[index]));
  };
}
