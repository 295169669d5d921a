import type { Customer } from '../customers/records';
import { parsePrice } from '../helpers/prices';
import type { CurrentReceiptLine } from '../pos/sale/records';
import { idsOf, type Vevent } from './records';
import type { FormStep, FormSubStep } from './requests';

/** A visit as the register takes it over. */

const PAUSE = 'PAUSE';

/** A service of a visit, as the register counts it. */
export interface ReceiptStep {
  readonly service?: string;
  readonly duration: number;
  /** Cents; null when it has none of its own. */
  readonly price: number | null;
  readonly calendars: readonly string[];
  /** Of a composite service. */
  readonly subSteps?: readonly ReceiptStep[];
  /** Percent that the salon may keep when it is cancelled late, or when nobody comes. */
  readonly rates?: Readonly<Record<'cancel' | 'noshow', number>>;
}

type IsPerson = (calendarId: string) => boolean;
type Staff = Pick<CurrentReceiptLine, 'calendars' | 'seller' | 'sellers'>;

/** The services of a stored visit: the parts of a composite one together. */
export function initialSteps(vevents: readonly Vevent[]): ReceiptStep[] {
  const steps: ReceiptStep[] = [];
  for (const { service, duration, price, calendars, ...of } of vevents) {
    const rates = { cancel: of.cancelRate ?? 0, noshow: of.noshowRate ?? 0 };
    const step = { service, duration, price: price ?? null, calendars: idsOf(calendars), rates };
    const last = steps.at(-1);
    if (!of.serviceOrigin) steps.push(step);
    else if (last?.subSteps && last.service === of.serviceOrigin && of.serviceOriginIndex !== 1) {
      steps[steps.length - 1] = { ...last, subSteps: [...last.subSteps, step] };
    } else {
      const whole = {
        service: of.serviceOrigin,
        duration: 0,
        price: of.serviceOriginPrice ?? null,
        calendars: [],
        rates,
      };
      steps.push({ ...whole, subSteps: [step] });
    }
  }
  return steps;
}

const priceOf = ({ price }: FormSubStep): number | null => parsePrice(price, true);

/** The same of the form, where prices are typed. */
const formStep = ({ steps, ...step }: FormStep): ReceiptStep => ({
  ...step,
  price: priceOf(step),
  ...(steps?.length && { subSteps: steps.map((part) => ({ ...part, price: priceOf(part) })) }),
});

/** Whoever did a part of a composite service gets its share: by the prices of the parts, or else by their lengths. */
function sharesOfParts(price: number | null, parts: readonly ReceiptStep[], isPerson: IsPerson) {
  const done = parts.map((part) => ({ part, people: part.calendars.filter(isPerson) }));
  const counted = done.filter(({ people }) => people.length > 0);
  const byPrice = parts.every((part) => part.price !== null);
  const weightOf = (part: ReceiptStep) => (byPrice ? (part.price ?? 0) : part.duration);
  const whole = byPrice ? (price ?? 0) : counted.reduce((sum, { part }) => sum + part.duration, 0);
  const shares = new Map<string, number>();
  for (const { part, people } of counted) {
    for (const id of people) {
      const share = whole === 0 ? 0 : weightOf(part) / whole / people.length;
      shares.set(id, (shares.get(id) ?? 0) + share);
    }
  }
  return Object.fromEntries(shares);
}

const soldParts = ({ subSteps = [] }: ReceiptStep) => subSteps.filter(({ service }) => service !== PAUSE);

/** Who did a service, and how much of it each has earned. */
export function posStepCalendars(step: ReceiptStep, isPerson: IsPerson, isSubStep = false): Staff {
  if (step.subSteps) return { calendars: sharesOfParts(step.price, soldParts(step), isPerson) };
  const people = step.calendars.filter(isPerson);
  const sellers = people.length > 1 ? { sellers: people } : people[0] ? { seller: people[0] } : {};
  if (isSubStep) return sellers;
  if (people.length === 0) return { calendars: step.calendars };
  return { calendars: Object.fromEntries(people.map((id) => [id, 1 / people.length])), ...sellers };
}

/** The line of a sale that cashes the service. */
export const stepToLine = (step: ReceiptStep, isPerson: IsPerson, isSubStep = false): CurrentReceiptLine => ({
  serviceId: step.service,
  comingFromAppointment: true,
  price: step.price ?? (isSubStep ? null : 0),
  ...posStepCalendars(step, isPerson, isSubStep),
  ...(step.subSteps && { steps: soldParts(step).map((part) => stepToLine(part, isPerson, true)) }),
});

export const saleStepFromUserStep = (step: FormStep, isPerson: IsPerson): CurrentReceiptLine =>
  stepToLine(formStep(step), isPerson);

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
