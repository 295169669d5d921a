import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { ColorSquare } from '../../components/ColorSquare';
import { PercentInput } from '../../components/inputs/PercentInput';
import { PriceInput } from '../../components/inputs/PriceInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Select } from '../../components/selects/Select';
import { Text } from '../../components/Text';
import { PERCENT_DISCOUNT_TYPE } from '../../core/vocabulary';
import { formatPrice } from '../../helpers/prices';
import { DiscountType } from '../../vouchers/DiscountType';
import {
  businessAllDiscounts,
  businessDiscounts,
  businessUsesDiscounts,
  type Discount,
} from '../../vouchers/discounts';
import type { LineDiscount } from '../receipt';
import {
  userAppliedDiscount,
  userRemovedReceiptDiscount,
  userRequestedByLineDiscount,
  userUpdatedReceiptDiscountType,
  userUpdatedReceiptDiscountValue,
} from '../sale/actions';
import { SaleRow } from './SaleRow';

interface ReceiptDiscountRowProps {
  discount: LineDiscount;
  /** Its place among the discounts of the sale. */
  index: number;
  /** Given for the part of a discount on one line. */
  lineIndex?: number;
}

const isMissing = (value?: number | null): boolean => value === undefined || value === null || Number.isNaN(value);

const subtitle = ({ type, value }: Discount): string =>
  type === PERCENT_DISCOUNT_TYPE ? `${value ?? 0}%` : formatPrice(value);

/** A discount or a reward of the sale at hand, or its part on one line. */
export const ReceiptDiscountRow = memo(function ReceiptDiscountRow({
  discount,
  index: discountIndex,
  lineIndex,
}: ReceiptDiscountRowProps) {
  const dispatch = useDispatch();
  const definitions = useSelector(businessDiscounts);
  const allDefinitions = useSelector(businessAllDiscounts);
  const usesDefinitions = useSelector(businessUsesDiscounts);
  const { reward, value } = discount;
  const isOfLine = lineIndex !== undefined;
  const place = { discountIndex, ...(isOfLine && { lineIndex }) };

  const apply = (discountId: string) => {
    const definition = allDefinitions.get(discountId);
    if (!definition) return;
    const { name, type } = definition;
    dispatch(userAppliedDiscount({ ...place, discountId, discount: { name, type, value: definition.value } }));
  };
  const label = reward ? (isOfLine ? 'lineReward' : 'reward') : isOfLine ? 'lineDiscount' : 'discount';
  return (
    <SaleRow label={`pos/sale/line/${label}`} amounts={<Controls discount={discount} place={place} />}>
      {reward ? (
        <View style={styles.reward}>
          <ColorSquare small color={reward.color} />
          <Text>{reward.name}</Text>
        </View>
      ) : (
        usesDefinitions && (
          <Select
            items={definitions}
            alternateItems={allDefinitions}
            selectedItem={discount.discountId}
            onSelect={apply}
            localizedPlaceholder="pos/sale/line/discountId"
            defaultColor
            subtitle={(_, id) => {
              const definition = allDefinitions.get(id);
              return definition && subtitle(definition);
            }}
            customStyle={styles.definition}
          />
        )
      )}
      {!isOfLine && isMissing(value) && (
        <Link
          text="pos/sale/line/handleDiscountByLine"
          onPress={() => dispatch(userRequestedByLineDiscount({ discountIndex }))}
          style={styles.link}
        />
      )}
      <Link text="actions/delete" onPress={() => dispatch(userRemovedReceiptDiscount(place))} style={styles.link} />
    </SaleRow>
  );
});

interface ControlsProps {
  discount: LineDiscount;
  place: { readonly discountIndex: number; readonly lineIndex?: number };
}

function Controls({ discount: { reward, type, value }, place }: ControlsProps) {
  const dispatch = useDispatch();
  if (reward?.isCustom) return <Text style={styles.custom}>{reward.rewardName}</Text>;
  const isPercent = type === PERCENT_DISCOUNT_TYPE;
  const Input = isPercent ? PercentInput : PriceInput;
  return (
    <>
      <LocalizedText path="punctuation/hyphen" />
      {!reward && (
        <DiscountType
          type={type}
          setType={(chosen) => dispatch(userUpdatedReceiptDiscountType({ ...place, type: chosen }))}
        />
      )}
      <Input
        // Another unit begins with the figure that the discount has there.
        key={type}
        value={value}
        setValue={(typed: number | null) =>
          dispatch(userUpdatedReceiptDiscountValue({ ...place, value: isMissing(typed) ? null : typed }))
        }
        skipInitialZero={value === undefined}
        disabled={Boolean(reward)}
      />
      <Text>{isPercent ? '%' : '€'}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  reward: { minHeight: 62, flexDirection: 'row', alignItems: 'center', gap: 10 },
  definition: { width: 208 },
  link: { paddingHorizontal: 4 },
  custom: { alignSelf: 'center' },
});
