import { DateTime } from 'luxon';
import type { Business } from '../../core/business/records';
import type { Charge, PaymentIntent } from '../../data/paymentPlatform';
import { FALLBACK_TIME_ZONE, formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import type { Translate } from '../../i18n/translation';
import type { ReceiptPayment } from '../receipt';

/** What a salon says of itself on a card's ticket. */
export type TicketIssuer = Pick<Business, 'name' | 'address' | 'timeZone'>;

/** Every charge that a reader took for these payments, in the order of their rows. */
export const cardCharges = (
  payments: readonly ReceiptPayment[],
  intents: readonly PaymentIntent[],
): readonly Charge[] =>
  payments.flatMap(({ paymentIntentId }) => intents.find(({ id }) => id === paymentIntentId)?.charges.data ?? []);

const timeOf = ({ created }: Charge, { timeZone }: TicketIssuer): string => {
  if (!created) return '';
  const at = DateTime.fromSeconds(created, { zone: timeZone || FALLBACK_TIME_ZONE });
  return `${formatDate(at, 'l')} ${formatDate(at, 'LTS')}`;
};

const addressOf = ({ address }: TicketIssuer): string =>
  address?.postalCode && address.locality ? `${address.postalCode} ${address.locality}` : '';

const digitsOf = (last4: string): string => `****${last4}`;

const INSERTED = ['contact_emv', 'magnetic_stripe_fallback', 'magnetic_stripe_track2'];
const CONTACTLESS = ['contactless_emv', 'contactless_magstripe_mode'];
const ACCOUNT_TYPES = ['credit', 'checking', 'prepaid'];

export function getReadMethodForReceipt(readMethod: string, translate: Translate): string {
  const kind = INSERTED.includes(readMethod) ? 'magneticStripe' : CONTACTLESS.includes(readMethod) ? 'contactless' : '';
  return translate(`tpe/cards/readMethods/${kind || 'default'}`);
}

export const getAccountTypeForReceipt = (accountType: string | undefined, translate: Translate): string =>
  translate(`tpe/paperReceipt/accountType/${ACCOUNT_TYPES.find((each) => each === accountType) ?? 'default'}`);

interface CardTicket {
  readonly charge: Charge;
  readonly business: TicketIssuer;
  /** The customer's copy, or the salon's. */
  readonly isClient: boolean;
  readonly translate: Translate;
}

/** One copy of a card's ticket, as it is printed. Lines of which the card tells nothing are left out. */
export function getReceipt({ charge, business, isClient, translate }: CardTicket): string {
  const card = charge.payment_method_details.card_present;
  const receipt = card?.receipt;
  const expires = card && formatDate(DateTime.local(card.exp_year, card.exp_month).endOf('month'), 'l');
  const code = receipt?.authorization_response_code;
  return [
    '\n',
    card?.brand.toUpperCase(),
    card && getReadMethodForReceipt(card.read_method, translate),
    receipt?.dedicated_file_name,
    timeOf(charge, business),
    business.name,
    addressOf(business),
    card && digitsOf(card.last4),
    receipt?.application_cryptogram,
    !isClient && expires && translate('tpe/paperReceipt/cardExpirationDate', { date: expires }),
    charge.payment_intent,
    receipt && translate('tpe/paperReceipt/authorization', { code }),
    translate('tpe/paperReceipt/amount', { amount: formatPrice(charge.amount_captured, false, true) }),
    '\n',
    getAccountTypeForReceipt(receipt?.account_type, translate),
    translate(`tpe/paperReceipt/${isClient ? 'clientType' : 'merchantType'}`),
    translate('tpe/paperReceipt/keep'),
  ]
    .filter(Boolean)
    .join('\n');
}

/** A card's ticket as it is sent. */
export interface CBReceipt {
  readonly brand: string;
  readonly read_method: string;
  readonly last4: string;
  readonly created: string;
  readonly payment_intent_id: string;
  readonly amount: string;
  readonly dedicated_file_name: string;
  readonly application_cryptogram: string;
  readonly authorization_response_code: string;
  readonly account_type: string;
  readonly business_name: string;
  readonly business_address: string;
}

export function formatChargeToReceipt(charge: Charge, business: TicketIssuer): CBReceipt {
  const card = charge.payment_method_details.card_present;
  return {
    brand: card?.brand.toUpperCase() ?? '',
    read_method: card?.read_method ?? '',
    last4: card ? digitsOf(card.last4) : '',
    created: timeOf(charge, business),
    payment_intent_id: charge.payment_intent ?? '',
    amount: charge.amount_captured ? formatPrice(charge.amount_captured, false, true) : '',
    dedicated_file_name: card?.receipt?.dedicated_file_name ?? '',
    application_cryptogram: card?.receipt?.application_cryptogram ?? '',
    authorization_response_code: card?.receipt?.authorization_response_code ?? '',
    account_type: card?.receipt?.account_type ?? '',
    business_name: business.name ?? '',
    business_address: addressOf(business),
  };
}
