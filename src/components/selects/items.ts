import type { OrderedMap } from 'immutable';
import type { Translate } from '../../i18n/translation';
import { UI } from '../theme/ui';

/** What selects read of an entry. One with `children` is a set: it is opened, and never chosen itself. */
export interface SelectItem {
  readonly name?: string;
  readonly label?: string;
  readonly color?: string | null;
  readonly isDisabled?: boolean;
  readonly children?: SelectItems;
}

export type SelectItems = OrderedMap<string, SelectItem>;

/** How the text of an entry is found. */
export interface ItemTexts {
  /** The field that holds the text, or the end of its translation key. */
  label?: string;
  /** The beginning of the translation keys. */
  localizeWith?: string;
  /** The field holds a whole translation key, with dots between its levels. */
  isTranslated?: boolean;
}

interface Sought {
  items?: SelectItems;
  /** Entries that are not offered any more, but that an old record may still name. */
  alternateItems?: SelectItems;
  itemId: string;
}

/** Looks among the items, then among the children of the top level, then among the alternate items. */
export function findItem({ items, alternateItems, itemId }: Sought): SelectItem | null {
  if (!items) return null;
  const inSet = () => items.find(({ children }) => children?.has(itemId) ?? false)?.children?.get(itemId);
  return items.get(itemId) ?? inSet() ?? alternateItems?.get(itemId) ?? null;
}

/** With `defaultColor`, an entry without a colour gets a grey one. */
export const colorOf = ({ color }: SelectItem, defaultColor?: boolean): string | undefined =>
  color || (defaultColor ? UI.grey : undefined);

const fieldOf = (item: SelectItem, field: string): string => {
  const value: unknown = Reflect.get(item, field);
  return value === undefined || value === null ? '' : String(value);
};

export function textOf(item: SelectItem, texts: ItemTexts, translate: Translate): string {
  const text = fieldOf(item, texts.label ?? 'name');
  if (texts.localizeWith) return translate(`${texts.localizeWith}/${text}`);
  return texts.isTranslated ? translate(text.replaceAll('.', '/'), { count: 1 }) : text;
}

/** In a list, plain entries show their name, whatever field the closed select shows. */
export const rowTextOf = (item: SelectItem, texts: ItemTexts, translate: Translate): string =>
  textOf(item, texts.localizeWith || texts.isTranslated ? texts : {}, translate);

/** The set that a list shows at first: the one that holds the chosen item, else the first. */
export const setToOpen = (items?: SelectItems, chosen?: string | null): string | undefined =>
  items?.findKey(({ children }) => Boolean(chosen && children?.has(chosen))) ??
  items?.findKey(({ children }) => children !== undefined);
