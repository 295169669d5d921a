import { OrderedMap } from 'immutable';
import type { CalendarSetting } from '../../core/business/records';
import { type BlockSetting, SETTINGS_DATA_LIST, settingKey } from '../picture/displaySettings';

/** What can be shown in a block of the agenda, or hidden. */
export interface BlockSettingRow extends CalendarSetting {
  readonly key: string;
  readonly label: BlockSetting;
}

/** In the order of the salon; the colour comes first. */
export const blockSettingRows = (settings: OrderedMap<string, CalendarSetting>): OrderedMap<string, BlockSettingRow> =>
  OrderedMap(
    SETTINGS_DATA_LIST.map((label, order): [string, BlockSettingRow] => {
      const key = settingKey(label);
      return [key, { key, label, ...(settings.get(key) ?? { enabled: true, order }) }];
    }),
  ).sortBy(({ label, order }) => (label === 'color' ? -1 : order));

/** The rows in another order. Those that are not offered keep their places at the end. */
export function reordered(rows: OrderedMap<string, BlockSettingRow>, keys: readonly string[]) {
  const sort = [...keys, ...rows.keySeq().filter((key) => !keys.includes(key))];
  const settings = Object.fromEntries(
    sort.flatMap((key, order) => {
      const row = rows.get(key);
      return row ? [[key, { key, enabled: row.enabled, order }]] : [];
    }),
  );
  return { sort, settings };
}
