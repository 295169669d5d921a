import type { Ref } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { AnyComponent } from '../../core/globalUI/records';
import type { DropdownHandle } from '../layers/Dropdown';
import type { ItemTexts, SelectItem, SelectItems } from './items';

interface SingleChoice {
  multi?: false;
  selectedItem?: string | null;
  selectedItems?: undefined;
  onSelect?: (id: string) => void;
  onRemove?: (id: string) => void;
}

interface MultipleChoice {
  multi: true;
  selectedItem?: undefined;
  /** In the order in which they were chosen. */
  selectedItems?: readonly string[];
  /** Receives one id, or those of a whole set. */
  onSelect?: (ids: string | readonly string[]) => void;
  onRemove?: (ids: string | readonly string[]) => void;
}

export type Choice = SingleChoice | MultipleChoice;

export interface ChoiceListOptions extends ItemTexts {
  items?: SelectItems;
  withCheckboxes?: boolean;
  /** Entries without a colour get a grey one. */
  defaultColor?: boolean;
  /** A second text of an entry that is not a set. */
  subtitle?(item: SelectItem, id: string): string | null | undefined;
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

export type SelectProps = Choice & ChoiceListOptions & DropdownOptions & ServicePickerOptions & FieldOptions;

export const chosenIds = ({ multi, selectedItem, selectedItems = [] }: Choice): readonly string[] => {
  if (multi) return selectedItems;
  return selectedItem ? [selectedItem] : [];
};
