import type { OrderedMap } from 'immutable';
import { isFromCustomer } from '../../calendar/onlineBookingTexts';
import { checkAbsenceType, type RecurringVevent, type VeventItem } from '../../calendar/records';
import type { Box } from '../../calendar/stacking';
import { colors } from '../../components/theme/colors';
import type { AbsenceEntry } from '../../staff/absenceReasons';
import { type BlockColors, blockColors } from './blockColors';
import { blockTexts, type TextContext } from './blockTexts';
import type { BlockText } from './displaySettings';
import type { Stripes } from './stripes';
import { SIGNS, type Sign } from './styles';

export interface BlockContext extends TextContext {
  readonly isColored: boolean;
  /** Several calendars side by side for a whole week: blocks without content. */
  readonly isMultiWeek: boolean;
  readonly hasRegister: boolean;
  readonly hasTimeClock: boolean;
  readonly unavailabilitiesColor: string;
  readonly absences: OrderedMap<string, AbsenceEntry>;
  readonly recurringVevents: { get(id: string): RecurringVevent | undefined };
  /** What a block says, in this order. */
  readonly shown: readonly BlockText[];
  readonly stripes?: Stripes;
}

const ESCAPED: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
/** Names, notes and titles also come from online booking. */
const escaped = (text: string): string => text.replace(/[&<>"]/g, (character) => ESCAPED[character] ?? '');

function signsOf(item: VeventItem, isColored: boolean): readonly (readonly [Sign, string?])[] {
  const ownColor = item.highlight || isColored;
  const signs: readonly (readonly [boolean, Sign, string?])[] = [
    [Boolean(item.recurringVeventId), 'recurring'],
    [item.honored === true, 'honored', ownColor ? undefined : colors.green500],
    [item.honored === false, 'missed', ownColor ? undefined : colors.red600],
    [item.createdBy === 'website', 'website'],
    [Boolean(item.selectedCalendars), 'locked'],
    [Boolean(item.paymentMethod), 'card'],
    [item.newCustomer === true, 'new'],
    [isFromCustomer(item.comment ?? ''), 'comment'],
  ];
  return signs.flatMap(([isShown, sign, color]): (readonly [Sign, string?])[] => (isShown ? [[sign, color]] : []));
}

const LINE_HEIGHT = 14;
/** Of blocks that are not low. */
const HIGH_LINE = 16;
const NARROWEST_LETTER = 5;
const PADDING = 7;
/** A lower block has its lines closer together, so that the name of the customer is not cut. */
const LOW = 46;
const SIGN_WIDTH = 16;
/** Of words that are broken after every third letter nothing can be read: a narrower block has signs only. */
const FEWEST_LETTERS = 4;
const LINE_MAY_END = '\u200B';

const lettersIn = (width: number): number => Math.max(0, Math.floor((width - PADDING) / NARROWEST_LETTER));

/** About as many letters as can be seen in a box: laying out the others would take most of the time. */
const roomFor = (width: number, height: number): number =>
  Math.max(0, Math.ceil(height / LINE_HEIGHT)) * lettersIn(width);

const drawn = ([sign, color]: readonly [Sign, string?]): string =>
  color ? `<i style="color:${color}">${SIGNS[sign]}</i>` : SIGNS[sign];

function content(item: VeventItem, texts: readonly string[], size: Size, context: BlockContext): string {
  const room = roomFor(size.width, size.height);
  const signs = signsOf(item, context.isColored).slice(0, Math.floor((room * NARROWEST_LETTER) / SIGN_WIDTH));
  let left = room - (signs.length * SIGN_WIDTH) / NARROWEST_LETTER;
  const spans = texts.flatMap((text) => {
    if (left <= 0) return [];
    const seen = text.slice(0, Math.ceil(left));
    left -= seen.length + 1;
    return `<span>${escaped(seen)}</span>`;
  });
  return [...signs.map(drawn), spans.join(' ')].join(LINE_MAY_END);
}

/** As many whole lines as a block has room for. */
function linesIn(height: number): { readonly count: number; readonly height: number } {
  const [room, line] = height < LOW ? [height - 1, LINE_HEIGHT] : [height - 8, HIGH_LINE];
  const count = Math.max(1, Math.floor(room / line));
  return { count, height: count * line };
}

const badge = ({ badge: triangle, sign }: BlockColors): string =>
  `<b style="color:${sign};background:linear-gradient(to bottom right,transparent 50%,${triangle} 50%)">€</b>`;

interface Size {
  readonly width: number;
  readonly height: number;
}

/** Where a block lies in its column, in points from its top, and how much of its width it has. */
export interface BlockPlace extends Size {
  readonly top: number;
}

export function veventBlockHtml(
  { item, left, width }: Pick<Box<VeventItem>, 'item' | 'left' | 'width'>,
  calendarId: string,
  place: BlockPlace,
  context: BlockContext,
): string {
  const { hasRegister, hasTimeClock, isColored, absences, stripes } = context;
  const isPaid = Boolean(hasRegister ? item.receipt : item.chargeId);
  const source = item.recurringVeventId ? context.recurringVevents.get(item.recurringVeventId) : item;
  const isAbsence = hasTimeClock && Boolean(source?.abs);
  const absence = isAbsence && checkAbsenceType(source?.abs) ? absences.get(source.abs.code) : undefined;
  const serviceId = item.mergedServices ? item.serviceOrigin : item.service;
  const look = blockColors({
    color: context.services.get(serviceId ?? '')?.color || context.unavailabilitiesColor,
    isColored,
    isPaid,
    isHighlighted: item.highlight === true,
    absence: absence ?? (isAbsence ? { text: '' } : undefined),
    stripes,
  });
  const box = `top:${place.top + 1}px;height:${place.height - 1}px;${width < 1 ? `left:${left * 100}%;width:${width * 100}%;` : ''}color:${look.text};${look.box}`;
  if (context.isMultiWeek) return `<div class="v" style="${box}"></div>`;
  const start = `<div class="${place.height < LOW ? 'v s' : 'v'}`;
  const lines = linesIn(place.height);
  if (lettersIn(place.width) < FEWEST_LETTERS) {
    const signs = [...signsOf(item, isColored).map(drawn), ...(isPaid ? ['€'] : [])];
    return `${start} n" style="${box}">${signs.slice(0, lines.count).join(LINE_MAY_END)}</div>`;
  }
  const texts = blockTexts(item, calendarId, absence, isAbsence, context);
  const shown = context.shown.map((name) => texts[name]).filter(Boolean);
  // In a single line the name stands beside the time.
  const style = `height:${lines.height}px${lines.count === 1 ? ';white-space:nowrap' : ''}`;
  const text = `<p style="${style}">${content(item, shown, place, context)}</p>`;
  return `${start}" style="${box}">${text}${isPaid ? badge(look) : ''}</div>`;
}
