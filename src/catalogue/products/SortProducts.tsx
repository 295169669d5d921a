/*
 * Lets the user reorder either the categories or the products of one category. The ids that the
 * form hands back go out as one of two actions, depending on whether `productSetId` is given.
 */
import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { SortForm } from '../../components/forms/SortForm';
import { entriesToSort } from '../sets';
import { userSortedProductSets, userSortedProducts } from './actions';
import { businessAllProductsTree } from './state';

interface SortProductsProps {
  /** Of the products to sort; without it the categories themselves are sorted. */
  productSetId?: string;
  dismiss: () => void;
}

export function SortProducts({ productSetId, dismiss }: SortProductsProps) {
  const dispatch = useDispatch();
  const tree = useSelector(businessAllProductsTree);
  // The form gets the same entries object until the tree or the set changes.
  const entries = useMemo(() => entriesToSort(tree, productSetId), [tree, productSetId]);
  const sort = (ids: string[]) =>
    dispatch(productSetId ? userSortedProducts({ productSetId, sort: ids }) : userSortedProductSets({ sort: ids }));
  return <SortForm entries={entries} onSort={sort} dismiss={dismiss} />;
}
