import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { DefinitionRow, DefinitionsPage } from '../../catalogue/DefinitionsPage';
import type { AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import { Message } from '../../components/messages/Message';
import { Tag } from '../../components/tables/Tag';
import { colors } from '../../components/theme/colors';
import { openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { Onboarding } from '../../onlinePayment/account/Onboarding';
import { userDeletedGiftVoucher, userRestoredGiftVoucher } from '../actions';
import { businessAllGiftVouchers, type GiftVoucher } from '../giftVouchers';
import { Details } from './Details';
import { OnlineGiftCards } from './OnlineGiftCards';
import { couldSellVouchersOnline, sellsVouchersOnline } from './onlineSale';

/** The vouchers that the salon sells. */
export function GiftVouchersAdmin() {
  const dispatch = useDispatch();
  const isSoldOnline = useSelector(sellsVouchersOnline);
  const couldSellOnline = useSelector(couldSellVouchersOnline);
  return (
    <ScrollView style={styles.page}>
      {couldSellOnline && (
        <View style={styles.guide}>
          <Onboarding />
        </View>
      )}
      {isSoldOnline && (
        <Message localizedText="giftVoucher/index/canMakeGiftVoucherBuyableOnline" style={styles.introduction} />
      )}
      <DefinitionsPage
        texts="giftVouchers"
        entries={useSelector(businessAllGiftVouchers)}
        row={GiftVoucherRow}
        onCreate={() => dispatch(openModal('GiftVoucher', {}, ROUTES.GIFTVOUCHERS_ADD))}
        onSort={() => dispatch(openModal('SortGiftVouchers'))}
      />
      {isSoldOnline && <OnlineGiftCards />}
    </ScrollView>
  );
}

function GiftVoucherRow({ id: giftVoucherId, data }: AdminItemProps<GiftVoucher>) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { defaultAmount, isVariableAmount, restrict, onlinePurchasable } = data;
  const details = [
    !isVariableAmount && formatPrice(defaultAmount),
    restrict && restrict !== 'none' && translate(`pos/giftVoucher/showVoucherRestrict/${restrict}`),
  ].filter(Boolean);
  return (
    <DefinitionRow
      entry={data}
      onEdit={() => dispatch(openModal('GiftVoucher', { giftVoucherId }, ROUTES.GIFTVOUCHERS_EDIT))}
      onDelete={() => dispatch(userDeletedGiftVoucher({ giftVoucherId }))}
      onRestore={() => dispatch(userRestoredGiftVoucher({ giftVoucherId }))}
      additionnalContentsLeftSide={details.length > 0 ? [<Details key="details" text={details.join(' ')} />] : []}
      additionnalContentsRightSide={
        onlinePurchasable ? [<Tag key="online" type="green" localizedText="giftVouchers/labels/online/label" />] : []
      }
    />
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.grey000 },
  introduction: { margin: 16 },
  // It scrolls by itself, and leaves the vouchers in view.
  guide: { height: 360 },
});
