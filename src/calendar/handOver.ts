import type { Customer } from '../customers/records';
import { parsePrice } from '../helpers/prices';
import { idsOf } from './records';
import type { FormStep, FormSubStep } from './requests';

/** A visit as the register takes it over. */

type Shares = Readonly<Record<string, number>>;

interface SaleStep {
  readonly serviceId?: string;
  readonly comingFromAppointment: true;
  /** Cents. */
  readonly price: number | null;
  readonly calendars?: Shares | readonly string[];
  readonly seller?: string;
  readonly sellers?: readonly string[];
  readonly steps?: readonly SaleStep[];
}

const hasPrice = ({ price }: FormSubStep): boolean => price !== undefined && price !== null;

const priceOf = (step: FormSubStep, whenMissing: number | null): number | null =>
  hasPrice(step) ? parsePrice(step.price, true) : whenMissing;

const sellersOf = (people: readonly string[]): Pick<SaleStep, 'seller' | 'sellers'> =>
  people.length > 1 ? { sellers: people } : { seller: people[0] };

/** Whoever did a part of a composite service gets its share: by the prices of the parts, or else by their lengths. */
function sharesOf(step: FormStep, parts: readonly FormSubStep[], isPerson: (id: string) => boolean): Shares {
  const done = parts.map((part) => ({ part, people: part.calendars.filter(isPerson) }));
  const counted = done.filter(({ people }) => people.length > 0);
  const byPrice = parts.every(hasPrice);
  const weightOf = (part: FormSubStep) => (byPrice ? parsePrice(part.price) : part.duration);
  const whole = byPrice ? parsePrice(step.price) : counted.reduce((sum, { part }) => sum + part.duration, 0);
  const shares = new Map<string, number>();
  for (const { part, people } of counted) {
    for (const id of people) {
      const share = whole === 0 ? 0 : weightOf(part) / whole / people.length;
      shares.set(id, (shares.get(id) ?? 0) + share);
    }
  }
  return Object.fromEntries(shares);
}

export function saleStepFromUserStep(step: FormStep, isPerson: (calendarId: string) => boolean): SaleStep {
  const people = step.calendars.filter(isPerson);
  const common = { serviceId: step.service, comingFromAppointment: true, price: priceOf(step, 0) } as const;
  const parts = step.steps?.filter(({ service }) => service !== 'PAUSE');
  if (parts && parts.length > 0) {
    const steps = parts.map(
      (part): SaleStep => ({
        serviceId: part.service,
        comingFromAppointment: true,
        price: priceOf(part, null),
        ...sellersOf(part.calendars.filter(isPerson)),
      }),
    );
    return { ...common, calendars: sharesOf(step, parts, isPerson), steps };
  }
  if (people.length === 0) return { ...common, calendars: step.calendars };
  return {
    ...common,
    calendars: Object.fromEntries(people.map((id) => [id, 1 / people.length])),
    ...sellersOf(people),
  };
}

/** The customer as the form knows them, under the id that saving gave. */
export function saleCustomer(customer: Customer | null | undefined, id: string | null) {
  if (!customer || !id) return null;
  const { phoneCountry, skipReminders, skipMarketingSMS, ...fields } = customer;
  return { ...fields, id, skipReminders: Boolean(skipReminders), skipMarketingSMS: Boolean(skipMarketingSMS) };
}

/** The calendars of each step, by its id. */
export const appointmentOf = (
  steps: readonly { readonly id: string; readonly record: { readonly calendars: string } }[],
) => Object.fromEntries(steps.map(({ id, record }) => [id, idsOf(record.calendars)]));
