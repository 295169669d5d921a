/*
 * Lets the user put the sets, or the services of one set, in order; `serviceSetId` decides both
 * what is listed and which action takes the sorted ids.
 */
import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { SortForm } from '../../../components/forms/SortForm';
import { entriesToSort } from '../../sets';
import { userSortedServiceSets, userSortedServices } from '../actions';
import { businessAllVisibleServicesTree } from '../state';

interface SortServicesProps {
  /** Of the services to sort; without it the categories themselves are sorted. */
  serviceSetId?: string;
  dismiss: () => void;
}

export function SortServices({ serviceSetId, dismiss }: SortServicesProps) {
  const dispatch = useDispatch();
  const tree = useSelector(businessAllVisibleServicesTree);
  // Keeps the same list between renders until the tree or the set changes, so SortForm isn't
  // handed new entries for nothing.
  const entries = useMemo(() => entriesToSort(tree, serviceSetId), [tree, serviceSetId]);
  const sort = (ids: string[]) =>
    dispatch(serviceSetId ? userSortedServices({ serviceSetId, sort: ids }) : userSortedServiceSets({ sort: ids }));
  return <SortForm entries={entries} onSort={sort} dismiss={dismiss} />;
}
