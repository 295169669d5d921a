/*
 * Decides which text links surround the buttons of the payment form and what they do. The two
 * tables hold functions that take the foot, which usePayment fills, and give back a list of links.
 * A link that doesn't apply is an empty list, so flattening the results keeps the order of the
 * table without gaps. Conditions look at the foot and, for two of the modals, at canOpen as well.
 */
import type { OrderedMap } from 'immutable';
import type { PaymentMethod } from '../../../catalogue/paymentMethods/state';
import { canOpen } from '../../../core/modals';
import { openCashDrawer } from '../../printer/bridge';

/** What the foot of the payment form knows and does. */
export interface PaymentFoot {
  readonly isPaid: boolean;
  /** A card was read, or has paid online: the sale is neither parked nor offered. */
  readonly isPaidByCard: boolean;
  readonly canOpenDrawer: boolean;
  readonly takesInstalments: boolean;
  readonly takesGiftVouchers: boolean;
  readonly showsOther: boolean;
  readonly shownMethods: readonly string[];
  readonly customMethods: OrderedMap<string, PaymentMethod>;
  readonly payInInstalments: () => void;
  readonly payWithGiftVoucher: () => void;
  readonly park: () => void;
  readonly showOther: () => void;
  readonly showMethod: (id: string) => void;
  readonly makeQuotation: () => void;
}

/**
 * Links made by `link` carry `text`, the key of a translation, while those of the salon's own
 * methods carry `rawText`, which is shown as it is.
 */
export interface PaymentLink {
  readonly key: string;
  readonly text?: string;
  /** The name of a method of the salon. */
  readonly rawText?: string;
  readonly onPress: () => void;
}

type Links = (foot: PaymentFoot) => readonly PaymentLink[];

/**
 * The text doubles as the key of the link, so two entries of one list must not share it. `press`
 * is called while the list is built, not when the link is pressed: it has to return the handler,
 * not do the work.
 */
const link =
  (
    text: string,
    press: (foot: PaymentFoot) => () => void,
    isShown: (foot: PaymentFoot) => boolean = () => true,
  ): Links =>
  (foot) =>
    isShown(foot) ? [{ key: text, text, onPress: press(foot) }] : [];

/**
 * Methods that are already shown lose their link: with `a` and `b` in the map and `['a']` shown,
 * `b` alone is left. Once the sale is paid none is offered.
 */
const customMethods: Links = ({ isPaid, customMethods: all, shownMethods, showMethod }) =>
  isPaid
    ? []
    : all
        .filter((_, id) => !shownMethods.includes(id))
        .entrySeq()
        .toArray()
        .map(([id, { name = '' }]) => ({ key: id, rawText: name, onPress: () => showMethod(id) }));

/** Before the buttons that store the sale, one line each. */
export const LINKS_BEFORE: readonly Links[] = [
  link(
    'pos/paymentForm/deferredPayment',
    ({ payInInstalments }) => payInInstalments,
    ({ isPaid, takesInstalments }) => !isPaid && takesInstalments && canOpen('DeferredPaymentForm'),
  ),
];

/** After them, one line each. */
export const LINKS_AFTER: readonly Links[] = [
  link(
    'pos/paymentForm/queue',
    ({ park }) => park,
    ({ isPaidByCard }) => !isPaidByCard,
  ),
  link(
    'pos/actions/openCashDrawer',
    () => () => openCashDrawer({ byHand: true }),
    ({ canOpenDrawer }) => canOpenDrawer,
  ),
  link(
    'pos/paymentForm/methods/other',
    ({ showOther }) => showOther,
    ({ isPaid, showsOther }) => !isPaid && !showsOther,
  ),
  link(
    'pos/paymentForm/methods/giftVoucher',
    ({ payWithGiftVoucher }) => payWithGiftVoucher,
    ({ isPaid, takesGiftVouchers }) => !isPaid && takesGiftVouchers && canOpen('GiftVoucherUsedAsPayment'),
  ),
  customMethods,
  link(
    'pos/paymentForm/printQuotation',
    ({ makeQuotation }) => makeQuotation,
    ({ isPaidByCard }) => !isPaidByCard,
  ),
];
