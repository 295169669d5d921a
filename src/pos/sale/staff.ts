import { initialSteps, stepToLine } from '../../calendar/handOver';
import { idsOf, type Vevent } from '../../calendar/records';
import { deepEqual } from '../../helpers/deepEqual';
import type { CurrentReceipt, CurrentReceiptLine } from './records';

export interface Vevents {
  get(id: string): Vevent | undefined;
}

type People = Pick<CurrentReceiptLine, 'seller' | 'sellers'>;

/** Where only a cabin is booked, the till has chosen who it was. */
const withPeople = <Sold extends People>(sold: Sold, { seller, sellers }: People = {}): Sold =>
  (seller || sellers) && !deepEqual([sold.seller, sold.sellers], [seller, sellers])
    ? { ...sold, seller, sellers }
    : sold;

function doneBy(line: CurrentReceiptLine, step: CurrentReceiptLine): CurrentReceiptLine {
  const steps = line.steps?.map((part, index) => withPeople(part, step.steps?.[index]));
  const changed = { ...withPeople(line, step), ...(steps && { steps }) };
  return deepEqual(changed, line) ? line : { ...changed, calendars: step.calendars };
}

/** The lines of a sale with whoever does its visits by now. Only the agenda changes that, also while they are at the till. */
export function linesByStaff(
  { lines, visits }: Pick<CurrentReceipt, 'lines' | 'visits'>,
  vevents: Vevents,
  isPerson: (calendarId: string) => boolean,
): readonly CurrentReceiptLine[] {
  const booked = visits.flatMap(({ id, appointment }) => {
    const [sequence] = Object.keys(appointment).flatMap((step) => vevents.get(step)?.sequence ?? []);
    const steps = idsOf(sequence).flatMap((step) => (step in appointment && vevents.get(step)) || []);
    return initialSteps(steps).map((step) => ({ ...stepToLine(step, isPerson), visit: id }));
  });
  const take = (line: CurrentReceiptLine, isMeant: (step: CurrentReceiptLine) => boolean) => {
    const { visit, serviceId, comingFromAppointment } = line;
    const index = booked.findIndex((step) => step.visit === visit && step.serviceId === serviceId && isMeant(step));
    return comingFromAppointment && index >= 0 ? booked.splice(index, 1)[0] : undefined;
  };
  // Of two people who did the same service, one can have been taken off: the other one keeps her line.
  const kept = lines.map((line) => take(line, (step) => step.seller === line.seller && doneBy(line, step) === line));
  const changed = lines.map((line, index) => {
    const step = kept[index] ?? take(line, () => true);
    return step ? doneBy(line, step) : line;
  });
  return changed.some((line, index) => line !== lines[index]) ? changed : lines;
}
