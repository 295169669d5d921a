import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { InputsRow } from '../../components/inputs/InputsRow';
import { Touchable } from '../../components/Touchable';
import { hasPOS } from '../../core/business/countryGates';
import { currentDropdownChanged } from '../../core/globalUI/state';
import { businessAllLoyaltyPrograms, businessUsesLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import type { Cards } from '../records';
import { CustomerLoyaltyEdit } from './CustomerLoyaltyEdit';
import { CustomerLoyaltyItem, type GainOf } from './CustomerLoyaltyItem';
import { activeCards } from './holdings';

interface CustomerLoyaltyProps {
  loyalty?: Cards | null;
  customerName?: string;
  setLoyalty: (loyalty: Cards) => void;
  readOnly?: boolean;
  gainOf?: GainOf;
  /** Only the cards: nothing for a customer who has none. */
  showLoyaltyOnly?: boolean;
  /** Only the link that gives the first card. */
  showLinkOnly?: boolean;
}

const NO_CARDS: Cards = {};

/** The loyalty cards of a customer, or the way to the first one. */
export function CustomerLoyalty({
  loyalty,
  customerName,
  setLoyalty,
  readOnly = false,
  gainOf,
  showLoyaltyOnly = false,
  showLinkOnly = false,
}: CustomerLoyaltyProps) {
  const dispatch = useDispatch();
  const programs = useSelector(businessAllLoyaltyPrograms);
  const usesLoyalty = useSelector(businessUsesLoyaltyPrograms);
  const hasRegister = useSelector(hasPOS);
  if (!usesLoyalty || !hasRegister) return null;

  const cards = activeCards(loyalty ?? NO_CARDS, programs);
  const edit = () => {
    const props = { skipPositionning: true, initialLoyalty: loyalty ?? NO_CARDS, customerName, setLoyalty };
    dispatch(currentDropdownChanged({ component: CustomerLoyaltyEdit, props }));
  };
  if (cards.length === 0) return showLoyaltyOnly ? null : <Link text="loyaltyPrograms/customer/add" onPress={edit} />;
  if (showLinkOnly) return null;
  return (
    <InputsRow label="customer/label/loyalty">
      <Touchable disabled={readOnly} onPress={edit} style={styles.cards}>
        {cards.map((held) => (
          <CustomerLoyaltyItem key={held.programId} {...held} {...{ readOnly, gainOf }} />
        ))}
      </Touchable>
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  cards: { minHeight: 44, flexDirection: 'row', flexWrap: 'wrap', alignContent: 'center', columnGap: 24, rowGap: 8 },
});
