import { memo } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { ColorSquare } from '../../components/ColorSquare';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { hasPOS } from '../../core/business/countryGates';
import { currentDaySelector } from '../../core/clock';
import { currentBusinessId, currentPromptHasChanged, isUpright } from '../../core/globalUI/state';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { formatPhoneNumber } from '../../helpers/phoneNumbers';
import { businessCures } from '../../vouchers/cures';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import { usableCures, validCards } from '../cards/holdings';
import type { Customer } from '../records';
import {
  customerProfileWasDeleted,
  customerProfileWasRestored,
  customersSelector,
  selectCustomerToEdit,
} from '../state';

interface CustomerRowProps {
  customerId: string;
  /** As the search index knows the customer. */
  found: Customer;
}

/** A customer in the list of the salon's file. */
export const CustomerRow = memo(function CustomerRow({ customerId, found }: CustomerRowProps) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const stored = useSelector((state: State) => customersSelector(state)?.get(customerId));
  const hasRegister = useSelector(hasPOS);
  const { name = '', phone, email, deletedAt } = { ...found, ...stored };
  const hasContactBelow = useSelector(isUpright);
  const isDeleted = Boolean(deletedAt);
  const style = isDeleted && styles.deleted;

  const edit = () => {
    Keyboard.dismiss();
    dispatch(selectCustomerToEdit({ customerId }));
    dispatch(openModal('CustomerForm', { customerId }));
  };
  const remove = () => {
    Keyboard.dismiss();
    dispatch(
      currentPromptHasChanged({
        localizedText: 'customers/prompts/delete',
        actions: [
          { localizedText: 'actions/cancel' },
          {
            localizedText: 'actions/delete',
            onPress: () => dispatch(customerProfileWasDeleted({ customerId, businessId })),
          },
        ],
      }),
    );
  };
  const restore = () => {
    Keyboard.dismiss();
    dispatch(customerProfileWasRestored({ customerId, businessId }));
  };

  return (
    <View role="row" style={styles.row}>
      <Touchable onPress={edit} style={[styles.identity, hasContactBelow && styles.lines]}>
        <View style={hasContactBelow ? styles.line : styles.wide}>
          <Text numberOfLines={hasContactBelow ? 2 : 1} style={[styles.name, style]}>
            {name.trim()}
          </Text>
        </View>
        <View style={styles.phone}>
          <Text style={[styles.detail, style]}>
            {formatPhoneNumber({ number: phone, format: 'NATIONAL' }) || phone}
          </Text>
        </View>
        <View style={[styles.wide, hasContactBelow && styles.email]}>
          <Text numberOfLines={hasContactBelow ? 2 : 1} style={[styles.detail, style]}>
            {email}
          </Text>
        </View>
      </Touchable>
      {hasRegister && <Holdings customer={stored} />}
      {isDeleted ? (
        <Link text="actions/restore" onPress={restore} style={styles.link} />
      ) : (
        <>
          <Link text="actions/edit" onPress={edit} style={styles.link} />
          <Link text="actions/delete" onPress={remove} style={styles.link} />
        </>
      )}
    </View>
  );
});

const NOBODY: Customer = {};

/** A square for each card and each package that can be used today. */
function Holdings({ customer = NOBODY }: { customer?: Customer }) {
  const programs = useSelector(businessLoyaltyPrograms);
  const cures = useSelector(businessCures);
  const today = useSelector(currentDaySelector);
  const cards = validCards(customer.loyalty ?? {}, programs, today).map(({ programId, program }) => ({
    id: programId,
    color: program.color,
  }));
  const packages = usableCures(customer.cures, today.toMillis()).flatMap(({ cureId, cure }) => {
    const definition = cures.get(cure.modelId ?? '');
    return definition ? [{ id: cureId, color: definition.color }] : [];
  });
  return (
    <View style={styles.holdings}>
      {[...cards, ...packages].map(({ id, color }) => (
        <ColorSquare key={id} small color={color} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 60,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  identity: {
    flex: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 20,
    paddingHorizontal: 20,
  },
  wide: { flex: 1, minWidth: 0 },
  // On an upright tablet, the contact stands below the name, and the address below the phone where the menu takes room.
  lines: { flexWrap: 'wrap', alignContent: 'center', rowGap: 0, paddingVertical: 10, paddingRight: 0 },
  line: { width: '100%' },
  email: { flexBasis: 230 },
  phone: { width: 120 },
  name: { fontWeight: UI.fontWeights.semiBold },
  detail: { color: colors.grey800 },
  deleted: { color: colors.grey500, textDecorationLine: 'line-through' },
  holdings: { flexDirection: 'row', justifyContent: 'flex-end', gap: 4, minWidth: 60, paddingHorizontal: 10 },
  link: { paddingHorizontal: 12, minHeight: 44, justifyContent: 'center' },
});
