/*
 * Puts into words what a block can say about a visit: its hours, customer, services, title or
 * note, and the other calendars it stands in. `blockTexts` works out every text, whatever the
 * salon has chosen to show; the caller picks and orders them. A text with nothing to say is an
 * empty string, which the caller drops.
 */
import type { Map } from 'immutable';
import { translateVeventComment, translateVeventTitle } from '../../calendar/onlineBookingTexts';
import { idsOf, type VeventItem } from '../../calendar/records';
import type { Service } from '../../core/business/records';
import { formatTime } from '../../helpers/time';
import type { Language } from '../../i18n/languages';
import type { Translate } from '../../i18n/translation';
import type { AbsenceEntry } from '../../staff/absenceReasons';
import type { BlockText } from './displaySettings';

export interface TextContext {
  readonly services: Map<string, Service>;
  readonly calendars: { get(id: string): { readonly name?: string } | undefined };
  /** The minutes of the finer lines: a shorter visit needs no end. */
  readonly interval?: number;
  readonly translate: Translate;
  readonly language: Language;
}

function hoursOf({ allDay, startTime, duration }: VeventItem, { interval, translate }: TextContext): string {
  if (allDay) return translate('vevent/label/allDayDisplay');
  const start = formatTime(startTime);
  // With an interval of 15, a visit of 15 minutes at 600 gives "10:00" and one of 60 gives "10:00
  // - 11:00". Without an interval the end is always given.
  return interval === undefined || duration > interval ? `${start} - ${formatTime(startTime + duration)}` : start;
}

const nameOf = (service: Service | undefined): string => (service?.shortName || service?.name || '').trim();

function servicesOf({ service, serviceOrigin, mergedServices }: VeventItem, { services, translate }: TextContext) {
  const own = service === 'PAUSE' ? translate('service/placeholder/pauseShort') : nameOf(services.get(service ?? ''));
  if (!serviceOrigin) return own;
  const origin = nameOf(services.get(serviceOrigin));
  // Services that are not found have an empty name and are dropped, so no stray commas appear.
  // "Coupe" merged with "Couleur" under an origin "Forfait" reads "Coupe, Couleur (Forfait)"; with
  // no part left, the origin stands without brackets.
  const parts = [own, ...(mergedServices ?? []).map((id) => nameOf(services.get(id)))].filter(Boolean);
  return parts.length > 0 ? `${parts.join(', ')} (${origin})` : origin;
}

/**
 * Leaves out the calendar whose column is being drawn, and ids for which no name is found.
 */
const others = ({ calendars }: VeventItem, calendarId: string, context: TextContext): string =>
  idsOf(calendars)
    .filter((id) => id !== calendarId)
    .flatMap((id) => context.calendars.get(id)?.name ?? [])
    .join(', ');

/** What a block says, text by text. */
export function blockTexts(
  item: VeventItem,
  calendarId: string,
  absence: AbsenceEntry | undefined,
  isAbsence: boolean,
  context: TextContext,
): Readonly<Record<BlockText, string>> {
  const { translate, language } = context;
  // Turns the dots of the stored key into the slashes that translation keys have: "absence.sick"
  // becomes "absence/sick". For an absence without a known entry this stays empty, and so does its
  // services text.
  const reason = absence ? translate(absence.text.replaceAll('.', '/'), { count: 1 }) : '';
  return {
    hours: hoursOf(item, context),
    customerName: item.customer?.d ? '' : (item.customer?.name ?? ''),
    services: isAbsence ? reason : servicesOf(item, context),
    titleOrNote:
      (translateVeventTitle(item.title, language) ?? '') || (translateVeventComment(item.comment, translate) ?? ''),
    linkedAgenda: others(item, calendarId, context),
  };
}
