import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { LocalizedText } from './LocalizedText';
import { Text } from './Text';

export interface CheckboxLabelProps {
  localizedLabel?: string;
  localizedLabelArgs?: Record<string, unknown>;
  /** Plain text, without `localizedLabel`. */
  label?: string;
  /** Follows a plain label. */
  additionnalContent?: ReactNode;
  /** In place of a label. */
  children?: ReactNode;
  labelStyle?: StyleProp<TextStyle>;
  testID?: string;
}

export function CheckboxLabel({ localizedLabel, label, labelStyle, testID, ...props }: CheckboxLabelProps) {
  if (localizedLabel) {
    return <LocalizedText path={localizedLabel} args={props.localizedLabelArgs} style={labelStyle} testID={testID} />;
  }
  if (!label) return props.children;
  return (
    <>
      <Text style={labelStyle} testID={testID}>
        {label}
      </Text>
      {props.additionnalContent}
    </>
  );
}
