import { useCallback } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { fetch } from '../../data/database';
import { replyIn, useServerAnswer } from '../../data/ServerAnswer';
import { formatPrice } from '../../helpers/prices';
import { getFinalFees, PAYMENT_TYPE_TPE, type PaymentFeesTable } from '../../pos/paymentFees';
import { Upsell } from './Upsell';

/** The pages that stand in a menu while the salon lacks a module. */

export const POSUpsellContent = () => (
  <Upsell upsellType="pos" word="pos" benefits={['info1', 'info2', 'info3', 'info4', 'info5']} />
);

export const UpsellClickAndCollect = () => (
  <Upsell upsellType="clickAndShop" word="clickAndShop" benefits={['info1', 'info2', 'info3']} />
);

export const UpsellOnlinePayment = () => (
  <Upsell
    upsellType="onlinePayment"
    word="onlinePayment"
    headings={['titleInfo1', 'titleInfo2', 'titleInfo3']}
    benefits={['info1', 'info2', 'info3']}
    footer="footerInfo"
  />
);

/** Names what a payment at a reader costs in the salon's country. */
export function TpeUpsellComponent() {
  const country = useSelector(currentBusinessCountryCode);
  const ask = useCallback(
    async () => getFinalFees(await fetch<PaymentFeesTable>('app_settings/stripe_fees'), country, PAYMENT_TYPE_TPE),
    [country],
  );
  const { answer } = useServerAnswer(ask);
  const fees = replyIn(answer);
  const args = fees && {
    // Who takes which part doesn't matter here: this is what a payment costs.
    percentageFee: String(Math.round(100 * (fees.brivane_fee + fees.stripe_fee)) / 100).replace('.', ','),
    fixedFee: formatPrice(fees.brivane_flat + 100 * fees.stripe_flat, true, true),
  };
  return (
    <Upsell
      upsellType="tpe"
      word="tpe"
      benefits={['info1', ...(args ? [['info2dynamic', args] as const] : []), 'info3', 'info4']}
    />
  );
}

export const UpsellWhiteLabelWebSite = () => (
  <Upsell upsellType="whiteLabelWebsite" word="miniSite" benefits={['info1', 'info2', 'info3']} />
);

export const UpsellTimeClock = () => (
  <Upsell
    upsellType="timeClock"
    word="timeClock"
    subtitle="subTitle"
    description="descriptionInfo"
    benefits={['info1', 'info2', 'info3', 'info4']}
    condition="conditionInfo"
  />
);
