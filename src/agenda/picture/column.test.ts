/*
 * Checks the HTML of a whole agenda column, from the records of visits to the finished string.
 * `drawn` renders one column for the calendar "lea" from a shared context, in which each test
 * changes only what it is about. `blocks` and `textOf` then cut the string apart, so the tests
 * depend on the class names and on the spans around the texts.
 */
import { Map, OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import type { VeventItem } from '../../calendar/records';
import { agendaColumnHtml, type ColumnContext } from './column';
import { settingKey, shownTexts } from './displaySettings';
import { stripesFor } from './stripes';
import { SIGNS } from './styles';

const context: ColumnContext = {
  services: Map({
    cut: { name: 'Coupe femme', shortName: 'Coupe', color: '#38A169' },
    colour: { name: 'Couleur', color: 'red;background:url(x)' },
  }),
  calendars: Map({ lea: { name: 'Léa' }, cabin: { name: 'Cabine' } }),
  interval: 15,
  translate: (key) => key,
  language: 'fr',
  isColored: true,
  isMultiWeek: false,
  hasRegister: true,
  hasTimeClock: true,
  unavailabilitiesColor: '#aaaaaa',
  absences: OrderedMap({ FR_SICK: { text: 'absence.sick', border_color: '#ff0000' } }),
  recurringVevents: Map(),
  shown: shownTexts(OrderedMap()),
  stripes: stripesFor(15, 200),
  timeStart: 480,
  timeEnd: 1200,
  // One point per minute from 8:00, so a top is the minutes after midnight less 480 and a height
  // is a duration.
  timeRatio: (minutes) => minutes - 480,
  columnWidth: 200,
};

const visit = (fields: Partial<VeventItem>): VeventItem => ({
  id: 'a',
  startTime: 600,
  duration: 60,
  start: '2026-03-10 10:00',
  sequence: 'a',
  calendars: 'lea,cabin',
  service: 'cut',
  customer: { name: 'Muriel' },
  ...fields,
});

const drawn = (
  vevents: readonly VeventItem[],
  changes: Partial<ColumnContext> = {},
  attendances: VeventItem[] = [],
) => {
  const picture = {
    calendarId: 'lea',
    vevents,
    attendances,
    openingHours: [
      [540, 720],
      [840, 1140],
    ] as const,
  };
  return agendaColumnHtml(picture, { ...context, ...changes });
};
/**
 * The first piece is dropped because it holds what comes before the first block, such as the
 * shades of closed hours.
 */
const blocks = (html: string) => html.split('<div class="v').slice(1);
const textOf = (html = '') => [...html.matchAll(/<span>(.*?)<\/span>/g)].map(([, text]) => text);

it('a block says when, who, what, why and with what else', () => {
  expect(textOf(blocks(drawn([visit({ title: 'Mariage' })]))[0])).toEqual([
    '10:00 - 11:00',
    'Muriel',
    'Coupe',
    'Mariage',
    'Cabine',
  ]);
  // Texts without a setting keep their place from 1 upwards, so services with order 0 come first.
  const settings = OrderedMap([
    [settingKey('hours'), { enabled: false, order: 1 }],
    [settingKey('services'), { enabled: true, order: 0 }],
  ]);
  expect(textOf(blocks(drawn([visit({ duration: 15 })], { shown: shownTexts(settings) }))[0])[0]).toBe('Coupe');
  // A visit exactly as long as the interval shows no end.
  expect(textOf(blocks(drawn([visit({ duration: 15 })]))[0])[0]).toBe('10:00');
});

it('names are text, and only colours colour', () => {
  const [block = ''] = blocks(drawn([visit({ customer: { name: '<img src=x> #1 "&"' }, service: 'colour' })]));
  expect(block).toContain('&lt;img src=x&gt; #1 &quot;&amp;&quot;');
  // The colour of this service cannot be read as one, so grey is used and nothing of its text
  // reaches the style.
  expect(block).not.toContain('url(x)');
});

it.each<[string, Partial<VeventItem>, Partial<ColumnContext>, string]>([
  ['open', {}, {}, 'color:rgb(255, 255, 255);background-color:rgb(56, 161, 105)'],
  ['paid', { receipt: { periodId: 'p', id: 'r' } }, {}, '€'],
  ['in plain mode', {}, { isColored: false }, 'border-left:4px solid rgb(56, 161, 105)'],
  ['an absence', { abs: { code: 'FR_SICK' } }, {}, 'border:1px solid rgb(255, 0, 0)'],
  ['missed', { honored: false }, {}, SIGNS.missed],
])('a visit that is %s shows it', (_, fields, changes, expected) => {
  expect(blocks(drawn([visit(fields)], changes))[0]).toContain(expected);
});

it('closed hours are shaded as far as they are shown, and those that somebody does not work', () => {
  const shades = (html: string) => [...html.matchAll(/class="closed" style="top:(\d+)px;height:(\d+)px/g)];
  const places = (html: string) => shades(html).map(([, top, height]) => [Number(top), Number(height)]);
  // Closed are 480 to 540, 720 to 840 and 1140 to 1200, each less 480 for its top.
  expect(places(drawn([]))).toEqual([
    [0, 60],
    [240, 120],
    [660, 60],
  ]);
  const presence = visit({ id: 'p', startTime: 600, duration: 300 });
  // The first three shades are the closed hours again. Work from 600 to 900 leaves 480 to 600 and
  // 900 to 1200 to shade.
  expect(places(drawn([], {}, [presence])).slice(3)).toEqual([
    [0, 120],
    [420, 300],
  ]);
});

it('letters that cannot be seen are left out, and a narrow block or week has no text', () => {
  const long = visit({ duration: 15, comment: 'x'.repeat(500) });
  // A block 15 high and 200 wide has room for 2 lines of 38 letters, so all its texts share 76 and
  // the long note is cut.
  expect((blocks(drawn([long]))[0] ?? '').length).toBeLessThan(400);
  expect(textOf(blocks(drawn([visit({})], { isMultiWeek: true }))[0])).toEqual([]);
  const paid = { receipt: { periodId: 'p', id: 'r' }, honored: true, createdBy: 'website' } as const;
  // At a width of 24 only 3 letters fit in a line, fewer than the 4 needed for text, so signs
  // alone are drawn. A height of 60 has room for three of them, one of 20 for a single one.
  const narrow = (duration: number) => blocks(drawn([visit({ ...paid, duration })], { columnWidth: 24 }))[0];
  expect(narrow(60)).toContain(`>${[SIGNS.honored, SIGNS.website, '€'].join('\u200B')}</div>`);
  expect(narrow(20)).toContain(`>${SIGNS.honored}</div>`);
});
