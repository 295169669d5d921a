import { type StyleProp, View, type ViewStyle } from 'react-native';

interface DividerProps {
  lineStyle?: StyleProp<ViewStyle>;
  width?: StyleProp<ViewStyle>;
  marginLeft?: StyleProp<ViewStyle>;
}

/** A line that looks as its caller says. */
export const Divider = ({ lineStyle, width, marginLeft }: DividerProps) => (
  <View style={[lineStyle, width, marginLeft]} />
);
