/*
 * Lists the sets of services with buttons to create, edit, sort, delete and restore. The tree
 * comes from the store and goes to the list component, which draws one kind of row for sets and
 * another for services. The rows change nothing themselves: they open modals or dispatch actions
 * with the ids, and the changed tree comes back through the selector. Whether deleted entries are
 * shown is the one piece of local state; the header toggles it and the list receives it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { AdminIndex } from '../../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItem } from '../../../components/adminIndex/AdminIndexItem';
import {
  AdminIndexItemsList,
  type AdminItemProps,
  type AdminItemsSetProps,
} from '../../../components/adminIndex/AdminIndexItemsList';
import { AdminIndexItemsSet } from '../../../components/adminIndex/AdminIndexItemsSet';
import { Text } from '../../../components/Text';
import { TAG_TYPES, Tag } from '../../../components/tables/Tag';
import { colors } from '../../../components/theme/colors';
import type { Service, TreeSet } from '../../../core/business/records';
import { openModal } from '../../../core/modals';
import { ROUTES } from '../../../core/routeNames';
import { useTranslate } from '../../../i18n/translation';
import { hasDeletedEntries, sortButtonIsVisible } from '../../sets';
import { userDeletedService, userDeletedServiceSet, userRestoredService, userRestoredServiceSet } from '../actions';
import { isForbidden } from '../moderation';
import { businessAllServices, businessAllVisibleServicesTree } from '../state';
import { formatDurationAndPrice } from './formatDurationAndPrice';
import { UnavailabilitiesColorPicker } from './UnavailabilitiesColorPicker';

/** The price list of the salon. */
export function ServicesAdmin() {
  const dispatch = useDispatch();
  const tree = useSelector(businessAllVisibleServicesTree);
  // Starts at false each time the screen is mounted. The header gets its toggle only while the
  // tree holds deleted entries.
  const [showsDeleted, setShowsDeleted] = useState(false);
  // Sorting and the colour picker are offered once there is a set. A deleted set counts too, as
  // long as the tree holds it.
  const hasSets = tree.size > 0;
  return (
    <AdminIndex
      headerComponent={
        <AdminIndexHeader
          onCreatePress={() => dispatch(openModal('ServiceSet', {}, ROUTES.SERVICES_ADD_SET))}
          createLabel="services/set/buttons/add"
          onSortPress={hasSets ? () => dispatch(openModal('SortServices', {})) : undefined}
          sortLabel="services/set/buttons/sortSets"
          onToggleShowDeleted={hasDeletedEntries(tree) ? () => setShowsDeleted(!showsDeleted) : undefined}
          isDisplayingDeleted={showsDeleted}
          displayDeletedLabel="services/set/buttons/showDeleted"
          hideDeletedLabel="services/set/buttons/hideDeleted"
          additionnalContentsLeftSide={[hasSets && <UnavailabilitiesColorPicker key="color" />]}
        />
      }
      itemsListComponent={
        <AdminIndexItemsList<Service, TreeSet<Service>>
          tree={tree}
          assumeHasChildren
          isDisplayingDeleted={showsDeleted}
          itemsSetComponent={ServiceSetRow}
          itemComponent={ServiceRow}
        />
      }
    />
  );
}

/**
 * A new service opens the 'Service' modal with the id of this set alone, while ServiceRow passes
 * both ids to edit one. In the same way, 'ServiceSet' gets an id here and an empty payload from
 * the header, where a set is created.
 */
function ServiceSetRow({
  id: serviceSetId,
  data,
  isCollapsed,
  onToggleCollapsed,
}: AdminItemsSetProps<TreeSet<Service>>) {
  const dispatch = useDispatch();
  // Restoring writes null, so null and a missing value both mean that the set isn't deleted.
  const isDeleted = Boolean(data.deletedAt);
  return (
    <AdminIndexItemsSet
      title={data.name ?? ''}
      isDeleted={isDeleted}
      isCollapsable
      isCollapsed={isCollapsed}
      onToggleCollapsed={onToggleCollapsed}
      onAdd={() => dispatch(openModal('Service', { serviceSetId }, ROUTES.SERVICES_NEW))}
      addLabel="services/set/buttons/addProduct"
      onSort={sortButtonIsVisible(data) ? () => dispatch(openModal('SortServices', { serviceSetId })) : undefined}
      sortLabel="services/set/buttons/sort"
      onEdit={() => dispatch(openModal('ServiceSet', { serviceSetId }, ROUTES.SERVICES_EDIT_SET))}
      onDelete={() => dispatch(userDeletedServiceSet({ serviceSetId }))}
      onRestore={() => dispatch(userRestoredServiceSet({ serviceSetId }))}
    />
  );
}

/**
 * The first of the parents is the set that holds the service. A service with a `sequence` is
 * marked as a package.
 */
function ServiceRow({ id: serviceId, data: service, parentsIds: [serviceSetId = ''] }: AdminItemProps<Service>) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  // Services are stored below their set, so an id alone doesn't locate one; editing, deleting and
  // restoring all need this pair.
  const place = { serviceSetId, serviceId };
  return (
    <AdminIndexItem
      title={service.name ?? ''}
      color={service.color}
      isDeleted={Boolean(service.deletedAt)}
      onEdit={() => dispatch(openModal('Service', place, ROUTES.SERVICES_EDIT))}
      onDelete={() => dispatch(userDeletedService(place))}
      onRestore={() => dispatch(userRestoredService(place))}
      additionnalContentsLeftSide={[
        <Text key="price" style={styles.details}>
          {formatDurationAndPrice(service, translate)}
        </Text>,
      ]}
      additionnalContentsRightSide={[
        service.sequence && (
          <Tag key="package" type={TAG_TYPES.GREEN} localizedText="services/service/labels/package" />
        ),
        <StatusTag key="status" service={service} />,
      ]}
    />
  );
}

/** What customers can't do with the service online. */
function StatusTag({ service }: { service: Service }) {
  // isForbidden is given the salon's other services as well, which is why this is a component of
  // its own with a selector.
  const services = useSelector(businessAllServices);
  // The order decides which tag wins, as at most one is shown: forbidden goes before hidden, and
  // hidden before not bookable. A service with `webHidden` true and `bookable` false is therefore
  // tagged as hidden.
  if (isForbidden(service, services)) {
    return <Tag type={TAG_TYPES.RED} localizedText="services/service/labels/forbidden/short" />;
  }
  if (service.webHidden) return <Tag type={TAG_TYPES.GREY} localizedText="services/service/labels/hidden" />;
  // A bookable service needs no tag. A missing `bookable` counts as false and gets the last one.
  if (service.bookable) return null;
  return <Tag type={TAG_TYPES.LIGHT_GREY} localizedText="services/service/labels/nonBookable" />;
}

const styles = StyleSheet.create({ details: { color: colors.grey800, fontSize: 13 } });
