/*
 * Makes up sales: what was bought, how it was paid and when, for visits and for people who only
 * want a product. The outer function keeps the register, the staff and the dice, and the methods
 * it returns share one shelf and one list of discounts. A visit goes from lines through a possible
 * discount to payment, in that order, because payment adds up the final prices of the lines. Times
 * are stored in seconds, while bookings and opening hours count in minutes, so each path converts
 * between them.
 */
import { applyDiscountWithDetails } from '../../src/pos/discounts';
import type { ReceiptDiscount, ReceiptPayment, StoredReceipt, StoredReceiptLine } from '../../src/pos/receipt';
import type { Visit } from './attendance';
import type { Worker } from './catalogue';
import type { Client } from './clients';
import type { Dice } from './dice';
import type { Register, ShelfProduct } from './register';
import type { Audience } from './salon';
import type { Day } from './time';

/** What somebody bought, before the register has numbered and signed it. */
export interface Sale {
  readonly day: Day;
  /** Seconds after midnight. */
  readonly time: number;
  readonly id: string;
  readonly client: Client | undefined;
  readonly gender: Audience;
  readonly sold: Pick<StoredReceipt, 'lines' | 'paymentMethods' | 'discounts' | 'changeGiven' | 'tip' | 'appointment'>;
  /** It was taken back, on the same day or on the next one. */
  readonly takenBack?: 'sameDay' | 'nextDay';
}

type Paid = Pick<Sale['sold'], 'paymentMethods' | 'changeGiven' | 'tip'>;

const MINUTE = 60;
/** Prices on quotation are agreed on at the visit. */
const AGREED_PRICE = 9000;
/**
 * In cents. Cash is handed over, and split off from a card payment, in whole multiples of this.
 */
const BANKNOTE = 1000;

/** Rings up what clients had done and took along. */
export function till(register: Register, staff: readonly Worker[], defaultVatRate: number, dice: Dice) {
  // Keeps the order of the register's products; sellFavourite relies on it and takes the first one
  // as the favourite.
  const shelf = register.products.filter(({ isSold }) => isSold);
  const discounts = Object.entries(register.discounts);

  function productLine(product: ShelfProduct, seller: string): StoredReceiptLine {
    const { id, name, price, purchasePrice, batchId, vatRate = defaultVatRate } = product;
    return {
      productId: id,
      seller,
      title: name,
      price,
      unitPrice: price,
      quantity: 1,
      vatRate,
      purchasePrices: { [batchId]: { quantity: 1, price: purchasePrice } },
    };
  }

  function visitLine({ booking: { offer, steps, worker } }: Visit): StoredReceiptLine {
    // Only a missing price falls back to the agreed one; a price of 0 stays 0.
    const price = offer.price ?? AGREED_PRICE;
    return {
      serviceId: offer.serviceId,
      title: offer.name,
      price,
      unitPrice: price,
      quantity: 1,
      vatRate: defaultVatRate,
      comingFromAppointment: true,
      calendars: { [worker.calendarId]: 1 },
      ...(offer.isPackage && {
        steps: steps
          .filter(({ price: stepPrice }) => stepPrice !== undefined)
          .map((step) => ({ serviceId: step.serviceId, price: step.price, seller: worker.calendarId })),
      }),
    };
  }

  /** Most clients pay by card, some in cash, few in two ways. */
  function pay(lines: readonly StoredReceiptLine[], worker?: string): Paid {
    const total = lines.reduce((sum, { price }) => sum + price, 0);
    // One roll chooses the way to pay. The limits are tested in rising order, so each closes a
    // band: 0.32 after 0.28 leaves a band of 0.04, not of 0.32.
    const way = dice.roll();
    if (way < 0.28) {
      // Rounds up to whole notes: for 5400 the client gives 6000 and gets 600 back. For exactly
      // 6000 nothing is left over, and changeGiven stays absent.
      const given = Math.ceil(total / BANKNOTE) * BANKNOTE;
      const cash = { paymentMethods: [{ method: 'cash', amount: total }] };
      return given > total ? { ...cash, changeGiven: given - total } : cash;
    }
    if (way < 0.32) return { paymentMethods: [{ method: dice.pick(register.paymentMethods), amount: total }] };
    if (way < 0.36) {
      // At most half is paid in cash: 5400 gives 2000 in cash and 3400 by card. Below 2000 the
      // cash part is 0 and is filtered out, so the card pays everything.
      const cash = Math.floor(total / 2 / BANKNOTE) * BANKNOTE;
      const parts: ReceiptPayment[] = [
        { method: 'creditCard', amount: total - cash },
        { method: 'cash', amount: cash },
      ];
      return { paymentMethods: parts.filter(({ amount }) => amount > 0) };
    }
    // A tip needs somebody to receive it, so sales without a worker have none. It is added to the
    // card amount but not to the lines.
    const tip = worker && dice.happens(0.06) ? dice.pick([200, 300, 500]) : 0;
    return {
      paymentMethods: [{ method: 'creditCard', amount: total + tip }],
      ...(worker && tip > 0 && { tip: { amount: tip, calendars: { [worker]: tip }, paymentMethod: 'creditCard' } }),
    };
  }

  function discounted(lines: readonly StoredReceiptLine[]): Pick<Sale['sold'], 'lines' | 'discounts'> {
    if (discounts.length === 0 || !dice.happens(0.08)) return { lines };
    const [discountId, { name, type, value }] = dice.pick(discounts);
    const given: ReceiptDiscount[] = [{ discountId, name, type, value }];
    const { discountedLines } = applyDiscountWithDetails({ lines, discounts: given });
    // The reduced price replaces the old one, so that pay charges what is really due. A line of
    // 5400 with a discount of 540 becomes 4860 and keeps 5400 as priceBeforeDiscount; a line with
    // no discount gets no such field.
    return {
      discounts: given,
      lines: discountedLines.map(({ discount = 0, ...line }) => ({
        ...line,
        price: line.price - discount,
        unitPrice: line.price - discount,
        ...(discount && { priceBeforeDiscount: line.price }),
      })),
    };
  }

  /** Somebody comes in for a product only. */
  function sell(day: Day, client: Client | undefined, takenBack?: Sale['takenBack'], line?: StoredReceiptLine): Sale {
    const [from, to] = day.open[0] ?? [600, 720];
    // Ends half an hour before closing: a span of 540 to 720 gives 32400 to 41400 seconds, 9:00 to
    // 11:30.
    const time = dice.between(from * MINUTE, (to - 30) * MINUTE);
    // The dice pick only when no line was passed in; then there must be a product on the shelf and
    // somebody on the staff.
    const lines = [line ?? productLine(dice.pick(shelf), dice.pick(staff).calendarId)];
    const id = dice.pushId(day.at(time / MINUTE));
    return {
      day,
      time,
      id,
      client,
      gender: 'female',
      sold: { lines, ...pay(lines) },
      ...(takenBack && { takenBack }),
    };
  }

  return {
    /** A visit, now and then with something from the shelf. */
    cash(visit: Visit): Sale {
      const { booking, client, steps } = visit;
      const takenAlong =
        shelf.length > 0 && dice.happens(0.1) ? [productLine(dice.pick(shelf), booking.worker.calendarId)] : [];
      const { lines, discounts } = discounted([visitLine(visit), ...takenAlong]);
      // Steps of the visit and of the booking are matched by position, so both lists must keep the
      // same order. A step without a partner gets an empty list.
      const calendars = Object.fromEntries(steps.map(({ id }, index) => [id, booking.steps[index]?.calendars ?? []]));
      // Paid one to nine minutes after the booking ends.
      const time = booking.end * MINUTE + dice.between(60, 540);
      return {
        day: booking.day,
        time,
        id: dice.pushId(booking.day.at(time / MINUTE)),
        client,
        gender: booking.offer.audience,
        sold: {
          lines,
          appointment: calendars,
          ...(discounts && { discounts }),
          ...pay(lines, booking.worker.calendarId),
        },
      };
    },

    sell,

    /** Somebody comes in for the product that sells best, and everybody in the salon has sold it now and then. */
    sellFavourite(day: Day, turn: number): Sale[] {
      const present = staff.filter(({ dayOff }) => dayOff !== day.weekDay);
      const [favourite] = shelf;
      // Takes turns among those present: with three of them, turn 4 falls to the second. With
      // nobody present the remainder is NaN, no seller is found and the result is an empty list.
      const seller = present[turn % present.length];
      return favourite && seller ? [sell(day, undefined, undefined, productLine(favourite, seller.calendarId))] : [];
    },
  };
}
