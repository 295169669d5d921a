import { OrderedMap } from 'immutable';
import { useCallback, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { AdminIndex } from '../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import { AdminIndexItemsList, type AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import type { AdminRecord } from '../../components/adminIndex/adminRows';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme';
import { env } from '../../core/environment';
import { currentBusinessId } from '../../core/globalUI/state';
import { openModal } from '../../core/modals';
import { useTranslate } from '../../i18n/translation';
import { userDeleteAccessCode } from './actions';
import type { AccessCode } from './records';
import { businessAccessCodesChildren } from './selectors';

type CodeRecord = AccessCode & AdminRecord;

interface AccessCodesAdminProps {
  /** Says that codes have no effect here. */
  isNotActive?: boolean;
}

/** The access codes of the salon. */
export function AccessCodesAdmin({ isNotActive = env.appSuffix?.includes('staging') }: AccessCodesAdminProps) {
  const dispatch = useDispatch();
  const codes = useSelector(businessAccessCodesChildren);
  const tree = useMemo(() => OrderedMap<string, CodeRecord>(Object.entries(codes)), [codes]);
  const create = useCallback(() => dispatch(openModal('AccessCodesForm', {})), [dispatch]);
  return (
    <AdminIndex
      headerComponent={
        <AdminIndexHeader
          onCreatePress={create}
          createLabel="accessCode/add"
          additionnalContentsRightSide={[
            isNotActive && <LocalizedText key="demo" path="accessCode/notActiveInDemo" style={styles.note} />,
          ]}
        />
      }
      itemsListComponent={<AdminIndexItemsList tree={tree} itemComponent={AccessCodeRow} />}
    />
  );
}

function AccessCodeRow({ id, data: { name = '', isMaster = false } }: AdminItemProps<CodeRecord>) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId) ?? '';
  return (
    <AdminIndexItem
      isRootTreeStyle
      title={isMaster ? translate('accessCode/formLabel/adminAccessCode') : name}
      onEdit={() => dispatch(openModal('AccessCodesForm', { accessCodeId: id, isMaster }))}
      onDelete={() => dispatch(userDeleteAccessCode({ accessCodeId: id, businessId, isMaster }))}
    />
  );
}

const styles = StyleSheet.create({ note: { color: colors.grey800 } });
