import { OrderedMap } from 'immutable';
import { type ComponentType, useEffect, useId, useLayoutEffect, useRef, useState } from 'react';
import {
  type NativeSyntheticEvent,
  type TextInput as PlatformTextInput,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextInputKeyPressEventData,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSelector } from 'react-redux';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { getIsLargeScreen } from '../../core/globalUI/state';
import { parsePhoneNumber } from '../../helpers/phoneNumbers';
import { ActivityIndicator } from '../indicators/ActivityIndicator';
import { LocalizedText } from '../LocalizedText';
import type { DropdownContentProps } from '../layers/DropdownWrapper';
import { FloatingPanel } from '../layers/FloatingPanel';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, globalStyles, globalStylesRelooked, UI } from '../theme';
import { holdsFocus } from './holdsFocus';
import { entriesOf, filter, type RecordSearch } from './recordSearch';
import { TextInput, type TextInputProps } from './TextInput';

export interface AutocompleteInputProps<Item extends object>
  extends Pick<RecordSearch<Item>, 'match' | 'matchPhones' | 'filterResults'>,
    Pick<TextInputProps, 'localizedPlaceholder' | 'placeholder' | 'keyboardType' | 'maxLength' | 'autoCapitalize'> {
  /** Missing while the records are still awaited. */
  source?: RecordSearch<Item>['source'];
  onSelect?: (key: string) => void;
  /** Offers to create a record from what was typed. */
  onCreate?: (query: string) => void;
  /** Offers the administration of the records. */
  onAdmin?: () => void;
  onFocus?: () => void;
  /** The search was left: with the query, or null after a choice. */
  onBlur?: (query: string | null) => void;
  width?: number;
  dropdownWidth?: number;
  hasFluidDropdownWidth?: boolean;
  /** Stands lower than the closed field, with a border. */
  downOnFocus?: boolean;
  autoCompleteInputStyle?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  buttonsRight?: StyleProp<ViewStyle>;
  /** Follows the label of each result. */
  subtitleComponent?: ComponentType<{ match: Item; matchId: string }>;
  /** Shows query and labels in groups of two characters. */
  spacedId?: boolean;
  /** Keeps the keyboard open while results and buttons are touched. */
  keepFocusOnInput?: boolean;
  /** Where it stands in the layer in which it floats. */
  computedPosition?: DropdownContentProps['computedPosition'];
  /** Of the closed field, which it covers. */
  isRelooked?: boolean;
  /** Closes that layer. */
  dismiss: () => void;
}

/** Of the open field with its borders, and the spaces around it. */
const FIELD_HEIGHT = UI.toolbarHeight + 12;

const inPairs = (text: string): string => text.replace(/\s/g, '').replace(/..(?=.)/gu, '$& ');

/** The open part of `Autocomplete`. */
export function AutocompleteInput<Item extends object>({
  source,
  match,
  matchPhones,
  filterResults,
  onSelect,
  onCreate,
  onAdmin,
  onFocus,
  onBlur,
  width,
  dropdownWidth = width,
  hasFluidDropdownWidth = false,
  downOnFocus = false,
  autoCompleteInputStyle,
  inputStyle,
  buttonsRight,
  subtitleComponent,
  spacedId = false,
  keepFocusOnInput = false,
  computedPosition,
  isRelooked = false,
  dismiss,
  localizedPlaceholder,
  placeholder,
  keyboardType,
  maxLength,
  autoCapitalize,
}: AutocompleteInputProps<Item>) {
  const isLarge = useSelector(getIsLargeScreen);
  const lowering = !downOnFocus ? 0 : isLarge ? 48 : 24;
  // The height that the keyboard on the screen leaves
  const { height } = useWindowDimensions();
  const callingCode = useSelector(currentBusinessDefaultCountry).callingCodes[0];
  const field = useRef<PlatformTextInput>(null);
  const [query, setQuery] = useState('');
  const matches = source
    ? filter({ source, match, callingCode, query, matchPhones, filterResults })
    : OrderedMap<string, Item>();
  const results = useResultKeys(matches, (key) => choose(() => onSelect?.(key)));

  const hasChosen = useRef(false);
  const choose = (report: () => void) => {
    hasChosen.current = true;
    dismiss();
    report();
  };

  const leave = useRef(() => {});
  useLayoutEffect(() => {
    leave.current = () => onBlur?.(hasChosen.current ? null : query);
  });
  const enter = useRef(onFocus);
  useEffect(() => {
    field.current?.focus();
    enter.current?.();
    return () => leave.current();
  }, []);
  useEffect(() => {
    if (!source) return;
    const timer = setTimeout(() => entriesOf({ source, match, callingCode }));
    return () => clearTimeout(timer);
  }, [source, match, callingCode]);

  return (
    <View {...(keepFocusOnInput && holdsFocus)}>
      <View
        style={[
          isRelooked ? globalStylesRelooked.input : globalStyles.input,
          styles.field,
          { width },
          downOnFocus && [styles.lowered, { marginTop: lowering }],
          autoCompleteInputStyle,
        ]}
      >
        <TextInput
          {...{ localizedPlaceholder, placeholder, keyboardType, maxLength, autoCapitalize }}
          {...results.combobox}
          ref={field}
          isRelooked={isRelooked}
          selectTextOnFocus={false}
          flexWidth
          disableBorderOnFocus
          value={spacedId ? inPairs(query) : query}
          onChangeText={(text) => setQuery(spacedId ? text.replace(/\s/g, '') : text)}
          inputWrapperStyle={styles.text}
          style={inputStyle}
        />
        {onCreate && (query !== '' || onAdmin) && (
          <View style={[styles.buttons, buttonsRight]}>
            <SearchButton label="actions/create" onPress={() => choose(() => onCreate(query))} />
            {onAdmin && (
              <SearchButton
                label="customers/menu/title"
                onPress={() => {
                  dismiss();
                  onAdmin();
                }}
              />
            )}
          </View>
        )}
      </View>
      {matches.size === 0 && query.trim() !== '' && (
        <FloatingPanel style={[styles.results, styles.noResults, { width: dropdownWidth }]}>
          {source ? (
            <LocalizedText path="controls/noResult" style={styles.noResultText} />
          ) : (
            <ActivityIndicator discrete inline size="small" color={colors.green500} />
          )}
        </FloatingPanel>
      )}
      {matches.size > 0 && (
        <Results
          // Each query is read from its first result on.
          key={query}
          {...{ matches, match, results, spacedId, subtitleComponent, isLarge }}
          width={hasFluidDropdownWidth ? undefined : dropdownWidth}
          maxHeight={height - (computedPosition?.top ?? 0) - lowering - FIELD_HEIGHT}
        />
      )}
    </View>
  );
}

const SearchButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Touchable onPress={onPress} style={[globalStyles.button, styles.button]}>
    <LocalizedText path={label} style={globalStyles.buttonText} />
  </Touchable>
);

/** Lets the arrow keys walk through the results while the focus stays in the field. */
function useResultKeys(matches: OrderedMap<string, unknown>, onSelect: (key: string) => void) {
  const id = useId();
  const [activeKey, setActiveKey] = useState<string>();
  const keys = [...matches.keys()];
  // The only result needs no arrow key.
  const active = keys.length === 1 ? 0 : keys.indexOf(activeKey ?? '');
  const idOf = (key: string) => `${id}-${key}`;

  const onKeyPress = (event: NativeSyntheticEvent<TextInputKeyPressEventData>) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.nativeEvent.key];
    if (!step || keys.length === 0) return;
    event.preventDefault();
    setActiveKey(keys.at((Math.max(active, step > 0 ? -1 : 0) + step) % keys.length));
  };
  const chosen = keys[active];
  return {
    id,
    idOf,
    active,
    select: onSelect,
    combobox: {
      role: 'combobox',
      'aria-expanded': keys.length > 0,
      'aria-controls': id,
      'aria-activedescendant': chosen === undefined ? undefined : idOf(chosen),
      onKeyPress,
      onSubmitEditing: () => {
        if (chosen !== undefined) onSelect(chosen);
      },
    } as const,
  };
}

/** A role that the types of React Native don't know. */
const LISTBOX: object = { role: 'listbox' };

interface ResultsProps<Item extends object> extends Pick<AutocompleteInputProps<Item>, 'match' | 'subtitleComponent'> {
  matches: OrderedMap<string, Item>;
  results: ReturnType<typeof useResultKeys>;
  spacedId: boolean;
  isLarge: boolean;
  width?: number;
  maxHeight: number;
}

function Results<Item extends object>({
  matches,
  match,
  results,
  spacedId,
  isLarge,
  width,
  maxHeight,
  subtitleComponent: Subtitle,
}: ResultsProps<Item>) {
  const { rows, rowHeight } = isLarge ? { rows: 9, rowHeight: 62 } : { rows: 6, rowHeight: 52 };
  const height = Math.max(rowHeight, Math.min(rows * rowHeight, matches.size * rowHeight, maxHeight));
  const list = useRef<ScrollView>(null);
  const { active } = results;
  useEffect(() => {
    list.current?.scrollTo({ y: Math.max(0, (active + 1) * rowHeight - height), animated: false });
  }, [active, rowHeight, height]);

  const labelOf = (item: Item): string => {
    const values = match.map((field) => {
      const value = String(item[field] || '');
      return field === 'phone' ? parsePhoneNumber(value).number || value : value;
    });
    const label = values.filter((value) => value !== '').join(' - ');
    return spacedId ? inPairs(label) : label;
  };

  return (
    <FloatingPanel style={styles.results}>
      <ScrollView ref={list} id={results.id} {...LISTBOX} keyboardShouldPersistTaps="handled" style={{ width, height }}>
        {[...matches].map(([key, item], index) => (
          <Touchable
            key={key}
            id={results.idOf(key)}
            role="option"
            aria-selected={index === active}
            tabIndex={-1}
            onPress={() => results.select(key)}
            style={[styles.result, { height: rowHeight }, index === active && styles.activeResult]}
          >
            <Text numberOfLines={1} style={styles.resultText}>
              {labelOf(item)}
            </Text>
            {Subtitle && <Subtitle match={item} matchId={key} />}
          </Touchable>
        ))}
      </ScrollView>
    </FloatingPanel>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', paddingVertical: 0, paddingHorizontal: 0 },
  lowered: { borderColor: UI.borderColor },
  text: { flex: 1, borderWidth: 0 },
  buttons: { flexDirection: 'row', gap: 8, paddingHorizontal: 8 },
  button: { minHeight: 44, paddingVertical: 0, borderRadius: 5 },
  results: { marginTop: 2, borderWidth: 0 },
  noResults: { minHeight: 52, justifyContent: 'center', paddingHorizontal: 18 },
  noResultText: { fontSize: 14, color: colors.grey800 },
  result: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 18,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: UI.borderLightColor,
  },
  activeResult: { backgroundColor: colors.green100 },
  resultText: { flexShrink: 1, fontSize: 14, color: colors.grey900 },
});
