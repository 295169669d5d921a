import type { SoldColumn } from './SoldTable';
import type { SearchedTexts } from './soldSearch';

/** What the lists know of vouchers, or of packages. */
export interface SoldKind<Row> {
  /** The group of the texts. */
  readonly texts: string;
  readonly columns: readonly SoldColumn<Row>[];
  readonly idOf: (row: Row) => string;
  readonly textsOf: (row: Row) => SearchedTexts;
}
