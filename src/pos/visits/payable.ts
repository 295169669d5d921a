import { createSelector } from '@reduxjs/toolkit';
import { initialSteps, type ReceiptStep } from '../../calendar/handOver';
import { translateVeventComment } from '../../calendar/onlineBookingTexts';
import { idsOf, type Vevent } from '../../calendar/records';
import { calendarVeventsSelector, veventsSelector } from '../../calendar/state';
import { currentDaySelector } from '../../core/clock';
import { formatDate } from '../../helpers/dates';
import type { Translate } from '../../i18n/translation';
import type { ReceiptAppointment } from '../sale/records';
import { currentReceiptVisits } from '../sale/selectors';

/** Visits by the ids of their unpaid entries, joined with commas. */
export type PayableAppointments = ReadonlyMap<string, ReceiptAppointment>;

/** What can still be cashed of today's visits, and is not part of the sale at hand; null when nothing is. */
export const payableAppointmentsSelector = createSelector(
  [calendarVeventsSelector, veventsSelector, currentDaySelector, currentReceiptVisits],
  (calendars, vevents, today, cashed): PayableAppointments | null => {
    const day = formatDate(today, 'isoDay');
    const payable = new Map<string, ReceiptAppointment>();
    for (const id of calendars.valueSeq().flatMap((days) => days.get(day)?.keySeq() ?? [])) {
      const vevent = vevents.get(id);
      if (!vevent?.service || vevent.receipt || vevent.deletedAt || id in (cashed ?? {})) continue;
      const { sequence, calendars: joined } = vevent;
      payable.set(sequence, { ...payable.get(sequence), [id]: idsOf(joined) });
    }
    if (payable.size === 0) return null;
    // A service that was added while the others were paid is still to be cashed.
    return new Map(
      [...payable].map(([sequence, steps]) => [
        idsOf(sequence)
          .filter((id) => id in steps)
          .join(),
        steps,
      ]),
    );
  },
);

interface Vevents {
  get(id: string): Vevent | undefined;
}

/** The entries of a visit that are there, in their order. */
export const veventsOf = (sequence: string, vevents: Vevents): Vevent[] =>
  idsOf(sequence).flatMap((id) => {
    const vevent = vevents.get(id);
    return vevent && !vevent.deletedAt ? [vevent] : [];
  });

export interface AppointmentSummary {
  readonly customer: string;
  readonly newCustomer: boolean;
  /** Local, such as "2026-03-29 09:30". */
  readonly start: string;
  readonly steps: readonly ReceiptStep[];
  readonly calendars: readonly string[];
  readonly comment: string;
}

/** What a row tells of a visit; null when nothing is left of it. */
export function formatSequence(sequence: string, all: Vevents, translate: Translate): AppointmentSummary | null {
  const vevents = veventsOf(sequence, all);
  const [first] = vevents;
  if (!first) return null;
  return {
    customer: first.customer?.name ?? '',
    newCustomer: Boolean(first.newCustomer),
    start: first.start,
    steps: initialSteps(vevents),
    calendars: [...new Set(vevents.flatMap(({ calendars }) => idsOf(calendars)))],
    comment: [first.title, translateVeventComment(first.comment, translate)]
      .map((text) => text?.trim())
      .filter(Boolean)
      .join(' '),
  };
}

interface PayableRow {
  readonly sequence: string;
  readonly source: ReceiptAppointment;
  readonly appointment: AppointmentSummary;
}

/** The visits of everybody or of one calendar, the earliest first. */
export const payableRows = (
  appointments: PayableAppointments,
  vevents: Vevents,
  calendarId: string | null,
  translate: Translate,
): PayableRow[] =>
  [...appointments]
    .filter(([, source]) => !calendarId || Object.values(source).some((ids) => ids.includes(calendarId)))
    .flatMap(([sequence, source]) => {
      const appointment = formatSequence(sequence, vevents, translate);
      return appointment ? [{ sequence, source, appointment }] : [];
    })
    .sort((a, b) => a.appointment.start.localeCompare(b.appointment.start));
