import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessLanguage } from '../../core/business/selectors';
import { searchProduct } from '../../data/search';
import { useLatest } from '../../data/useLatest';
import { isValidEAN } from '../../helpers/eanCodes';

/** What all salons can know of a product by its code. */
export interface SharedProduct {
  readonly name?: string;
  /** Addresses. */
  readonly images?: readonly string[];
  /** Cents. */
  readonly purchasePrice?: number;
}

/** Asks for each valid code; the answer for one that was replaced meanwhile is dropped. `found` is constant. */
export function useSharedCatalogue(eanCode: string, found: (product: SharedProduct | null) => void): void {
  const language = useSelector(currentBusinessLanguage);
  const latest = useLatest();
  useEffect(() => {
    found(null);
    const answer = isValidEAN(eanCode) ? searchProduct(eanCode, language) : Promise.resolve(null);
    latest(answer, found, () => undefined);
  }, [eanCode, language, latest, found]);
}

/** The first picture, fetched safely; one that comes with the application has an address without a site. */
export const pictureOf = (product: SharedProduct | null): string | undefined => {
  const address = product?.images?.[0]?.replace('http:', 'https:');
  return address && /^(https:|\/(?!\/))/.test(address) ? address : undefined;
};
