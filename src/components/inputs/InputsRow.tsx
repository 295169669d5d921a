/*
 * Lays out a row of a form and hands its translated label down through the `RowLabel` context,
 * where a field without a name of its own can find one. The `RowsAreDense` context makes the row
 * lower, and a large screen or `largeLabel` makes the label column wider. Children are each put in
 * a spaced box, or receive the style of that box instead.
 */
import { Children, cloneElement, isValidElement, type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsLargeScreen } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { HYPHENATED, Text } from '../Text';
import { UI } from '../theme';
import { RowsAreDense } from './denseRows';
import { RowLabel } from './rowLabel';

interface InputsRowProps {
  label?: string;
  labelArgs?: Record<string, unknown>;
  largeLabel?: boolean;
  labelStyle?: StyleProp<ViewStyle>;
  labelTextStyle?: StyleProp<TextStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  rowStyle?: StyleProp<ViewStyle>;
  inputsStyle?: StyleProp<ViewStyle>;
  /** Follows the inputs. */
  append?: ReactNode;
  /**
   * Leaves out the children but keeps their empty column, so `append` stays at the end of the row.
   */
  skipChildren?: boolean;
  /** Gives each input the style of its box as `_style`, and draws no box. */
  forwardStyleProps?: boolean;
  children?: ReactNode;
}

/** A row of a form: its label in a column of its own, then the inputs side by side. */
export function InputsRow({
  label,
  labelArgs,
  largeLabel = false,
  labelStyle,
  labelTextStyle,
  wrapperStyle,
  rowStyle,
  inputsStyle,
  append,
  skipChildren = false,
  forwardStyleProps = false,
  children,
}: InputsRowProps) {
  // The selector stands before `||` so that its hook runs on every render. The other way round,
  // `largeLabel` would skip it and change the order of hooks, which React forbids.
  const isLarge = useSelector(getIsLargeScreen) || largeLabel;
  const isDense = useContext(RowsAreDense);
  const translate = useTranslate();
  // Without a label no text is drawn, yet the label column keeps its width, so the inputs still
  // line up with those of other rows.
  const name = label && translate(label, labelArgs);
  const inputStyle = [styles.input, inputsStyle];
  return (
    <View role="group" aria-label={name} style={[styles.row, isDense && styles.denseRow, wrapperStyle]}>
      <View style={[styles.label, isLarge && styles.largeLabel, isDense && styles.denseLabel, labelStyle]}>
        {name && <Text style={[styles.labelText, labelTextStyle]}>{name}</Text>}
      </View>
      <RowLabel.Provider value={name}>
        <View style={[styles.inputs, rowStyle]}>
          {!skipChildren &&
            Children.map(children, (input) =>
              forwardStyleProps && isValidElement<{ _style?: StyleProp<ViewStyle> }>(input)
                ? cloneElement(input, { _style: inputStyle })
                : input && <View style={inputStyle}>{input}</View>,
            )}
        </View>
        {append}
      </RowLabel.Provider>
    </View>
  );
}

/**
 * The label keeps this height even when tall inputs stretch the row, so it stays beside the top of
 * them. In a dense row its height is `auto`, so it is centred on the whole row instead.
 */
const ROW_HEIGHT = 63;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: ROW_HEIGHT, marginBottom: 25 },
  label: { width: 115, height: ROW_HEIGHT, paddingRight: 6, justifyContent: 'center' },
  largeLabel: { width: 200 },
  denseRow: { minHeight: 44, marginBottom: 10 },
  denseLabel: { height: 'auto' },
  labelText: { fontWeight: '500', color: UI.textColor, ...HYPHENATED },
  inputs: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  input: { marginRight: 18 },
});
