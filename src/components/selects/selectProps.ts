import type { OrderedMap } from 'immutable';
import type { Ref } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { AnyComponent } from '../../core/globalUI/records';
import type { DropdownHandle } from '../layers/Dropdown';
import type { ItemTexts, SelectItem, SelectItems } from './items';

/** What selects do with keys is to hand them on. */
export type SelectKey = string | number;

interface SingleChoice<Key extends SelectKey> {
  multi?: false;
  selectedItem?: Key | null;
  selectedItems?: undefined;
  onSelect?: (id: Key) => void;
  onRemove?: (id: Key) => void;
}

interface MultipleChoice<Key extends SelectKey> {
  multi: true;
  selectedItem?: undefined;
  /** In the order in which they were chosen. */
  selectedItems?: readonly Key[];
  /** Receives one id, or those of a whole set. */
  onSelect?: (ids: Key | readonly Key[]) => void;
  onRemove?: (ids: Key | readonly Key[]) => void;
}

export type Choice<Key extends SelectKey = string> = SingleChoice<Key> | MultipleChoice<Key>;

export interface ChoiceListOptions<Key extends SelectKey = string> extends ItemTexts {
  items?: OrderedMap<Key, SelectItem>;
  withCheckboxes?: boolean;
  /** Entries without a colour get a grey one. */
  defaultColor?: boolean;
  /** A second text of an entry that is not a set. */
  subtitle?(item: SelectItem, id: Key): string | null | undefined;
  /** Chosen rows stand out in a strong colour. */
  strongStyle?: boolean;
  /** Drawn in place: when everything is chosen, one row says so, and a press on it calls `clear`. */
  inline?: boolean;
  allSelectedLabel?: string;
  localizeAllSelectedWith?: string;
  clear?: () => void;
  noElevation?: boolean;
  dropdownStyle?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
  itemTextStyle?: StyleProp<TextStyle>;
  /** What is chosen, for a screen reader. */
  'aria-label'?: string;
}

/** Read by the dropdown layer and its anchor. */
interface DropdownOptions {
  center?: boolean;
  knownHeight?: number;
  skipPositionning?: boolean;
  forceDisplayTop?: boolean;
  forceDisplayRight?: boolean;
  noTouchWrap?: boolean;
  dropdownBackGroundColor?: string;
  usePromptLayer?: boolean;
  testID?: string;
}

/** Read by the service picker, when it is the `dropdown`. */
export interface ServicePickerOptions {
  /** Shows a search field above the columns. */
  flexWidth?: boolean;
  autocompletePlaceholder?: string;
  withButton?: boolean;
  withCategory?: boolean;
  withColorSquare?: boolean;
}

interface FieldOptions {
  ref?: Ref<DropdownHandle>;
  /** Looked up after `items` to show a chosen id that is not offered any more. */
  alternateItems?: SelectItems;
  /** Opens in place of the list, with the same properties. */
  dropdown?: AnyComponent;
  placeholder?: string;
  localizedPlaceholder?: string;
  displaySelectedAsSentence?: boolean;
  skipPlaceholderColor?: boolean;
  disabled?: boolean;
  /** Opens the list by itself. */
  open?: boolean;
  hasError?: boolean;
  noBorder?: boolean;
  customStyle?: StyleProp<ViewStyle>;
  placeholderStyle?: StyleProp<ViewStyle>;
  placeholderTextStyle?: StyleProp<TextStyle>;
  iconStyle?: StyleProp<ViewStyle>;
}

export type SelectProps<Key extends SelectKey = string> = Choice<Key> &
  ChoiceListOptions<Key> &
  DropdownOptions &
  ServicePickerOptions &
  FieldOptions;

export const chosenIds = ({ multi, selectedItem, selectedItems = [] }: Choice): readonly string[] => {
  if (multi) return selectedItems;
  return selectedItem ? [selectedItem] : [];
};
