import { DateTime } from 'luxon';
import type { PromptRecord } from '../../core/globalUI/records';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { inPairs } from '../../helpers/texts';
import type { Translate } from '../../i18n/translation';
import { type PrintableGiftVoucher, userRequestedPrintedGiftVoucher } from './actions';

/** Tells the number of a voucher that was sold, or what is left of one that was used. */
export function giftVoucherPrompt(giftVoucher: PrintableGiftVoucher): PromptRecord {
  const { id, amount, expires, restrict } = giftVoucher;
  const localizedArgs = { id: inPairs(id) };
  if (!amount || amount <= 0) return { localizedText: 'pos/giftVoucher/voucherNullAmount', localizedArgs };
  return {
    localizedText: 'pos/giftVoucher/showVoucherRandomKey',
    localizedArgs,
    details: [
      { localizedText: 'pos/giftVoucher/showVoucherValue', localizedArgs: { value: formatPrice(amount, true) } },
      ...(expires
        ? [
            {
              localizedText: 'pos/giftVoucher/showVoucherExpires',
              localizedArgs: { expires: formatDate(DateTime.fromMillis(expires), 'dayLongMonthYear') },
            },
          ]
        : []),
      { localizedText: `pos/giftVoucher/showVoucherRestrict/${restrict ?? 'none'}` },
    ],
    actions: [
      { localizedText: 'pos/giftVoucher/WithoutTicketVoucher' },
      {
        localizedText: 'pos/giftVoucher/printVoucher',
        captureDismiss: true,
        onPress: (dismiss, dispatch) => {
          dispatch?.(userRequestedPrintedGiftVoucher({ giftVoucher }));
          dismiss?.();
        },
      },
    ],
  };
}

interface CureLeft {
  readonly name?: string | null;
  /** Visits. */
  readonly quantity: number;
  readonly expires?: number | null;
}

/** Tells how many visits are left of a package. */
export function curePrompt({ name, quantity, expires }: CureLeft): PromptRecord {
  const localizedArgs = { name: name ?? '' };
  if (quantity <= 0) return { localizedText: 'pos/cure/cureNullQuantity', localizedArgs };
  return {
    localizedText: 'pos/cure/cureName',
    localizedArgs,
    details: [
      { localizedText: 'pos/cure/cureQuantity', localizedArgs: { quantity } },
      ...(expires
        ? [
            {
              localizedText: 'pos/cure/cureExpires',
              localizedArgs: { expires: formatDate(DateTime.fromMillis(expires), 'dayLongMonthYear') },
            },
          ]
        : []),
    ],
  };
}

interface Letterhead {
  readonly address?: {
    readonly street?: string | null;
    readonly postalCode?: string | null;
    readonly locality?: string | null;
  };
  readonly language?: string;
}

/** The voucher that is handed over, in the language of the salon. */
export function giftVoucherTicket(
  { id, amount, expires, restrict }: PrintableGiftVoucher,
  { address, language }: Letterhead,
  translate: Translate,
) {
  const salonLanguage = language === 'de' || language === 'nl' ? language : 'fr';
  const expiry = expires
    ? formatDate(
        DateTime.fromMillis(expires),
        salonLanguage === 'de' ? 'receiptDate' : 'dayLongMonthYear',
        salonLanguage,
      )
    : undefined;
  return {
    header: ['', translate('pos/giftVoucher/label'), ''].join('\n'),
    businessStr: [address?.street, [address?.postalCode, address?.locality].filter(Boolean).join(' ')].join('\n'),
    giftVoucherStr: [
      '',
      translate('pos/giftVoucher/number', { codeGiftVoucher: inPairs(id) }),
      // Two tablets can have spent it together, and more than there was.
      translate('pos/giftVoucher/showVoucherValue', { value: formatPrice(Math.max(amount ?? 0, 0), true) }),
      ...(expiry ? [translate('pos/giftVoucher/showVoucherExpires', { expires: expiry })] : []),
      ...(restrict && restrict !== 'none' ? ['', translate(`pos/giftVoucher/showVoucherRestrict/${restrict}`)] : []),
    ].join('\n'),
    footer: [
      '',
      translate('pos/giftVoucher/customerTicketMessage/line1'),
      translate('pos/giftVoucher/customerTicketMessage/line2'),
      '',
    ].join('\n'),
  };
}
