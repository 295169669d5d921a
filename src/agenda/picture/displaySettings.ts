import type { OrderedMap } from 'immutable';
import type { CalendarSetting } from '../../core/business/records';

/** What a block can show, in its first order. The colour chooses how it is filled, not where its texts stand. */
export const SETTINGS_DATA_LIST = [
  'color',
  'hours',
  'customerName',
  'services',
  'titleOrNote',
  'linkedAgenda',
] as const;

export type BlockSetting = (typeof SETTINGS_DATA_LIST)[number];
export type BlockText = Exclude<BlockSetting, 'color'>;

export const settingKey = (name: BlockSetting): string =>
  name === 'color' ? 'useColoredCalendar' : `show${name.charAt(0).toUpperCase()}${name.slice(1)}Calendar`;

const isText = (name: BlockSetting): name is BlockText => name !== 'color';

/** The texts that the salon wants to see, in its order. */
export const shownTexts = (settings: OrderedMap<string, CalendarSetting>): readonly BlockText[] =>
  SETTINGS_DATA_LIST.filter(isText)
    .map((name, index) => ({ name, ...(settings.get(settingKey(name)) ?? { enabled: true, order: index + 1 }) }))
    .filter(({ enabled }) => enabled)
    .sort((a, b) => a.order - b.order)
    .map(({ name }) => name);
