import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Checkbox } from '../Checkbox';
import { Gap, type GapProps } from '../layout/Gap';

type Spacing = Pick<GapProps, 'gap' | 'direction'>;

interface SpacingOfParts {
  readonly container?: Spacing;
  readonly content?: Spacing;
}

/** Between a mark and its text. */
const LEAST_GAP = 4;

const isForParts = (gap: Spacing | SpacingOfParts): gap is SpacingOfParts => 'container' in gap || 'content' in gap;

interface RadioButtonsProps<Value extends string | number | boolean> {
  values: readonly { readonly value: Value; readonly localizedText: string }[];
  value?: Value | null;
  /** Called by a press on any option, the marked one too. */
  onChange: () => void;
  /** Marks and texts side by side, and the ends of the row pushed apart. */
  inline?: boolean;
  labelStyle?: StyleProp<TextStyle>;
  /** Between the options, and between mark and text; one for both, or one for each. */
  gap?: Spacing | SpacingOfParts;
  /** Stands before the options. */
  children?: ReactNode;
}

/** A few options of which one is marked. */
export function RadioButtons<Value extends string | number | boolean>({
  values,
  value,
  onChange,
  inline = false,
  labelStyle,
  gap = { gap: 0, direction: 'horizontal' },
  children,
}: RadioButtonsProps<Value>) {
  const spacing = isForParts(gap) ? gap : { container: gap, content: gap };
  return (
    <View role="radiogroup" style={inline && styles.inline}>
      <Gap {...spacing.container}>
        {children}
        {values.map((option) => (
          <Checkbox
            key={String(option.value)}
            radio
            checked={option.value === value}
            localizedLabel={option.localizedText}
            onPress={onChange}
            style={[styles.option, !inline && styles.column, { gap: spacing.content?.gap || LEAST_GAP }]}
            labelStyle={labelStyle}
          />
        ))}
      </Gap>
    </View>
  );
}

const styles = StyleSheet.create({
  inline: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  option: { minWidth: 44, paddingHorizontal: 0 },
  column: { flexDirection: 'column' },
});
