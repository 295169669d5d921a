import type { ReactElement } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** What a screen adds to one side of a row or toolbar. */
export type Contents = readonly (ReactElement | null | false | undefined)[];

interface SideContentsProps {
  contents?: Contents;
  testID?: string;
  /** Of every container. */
  style?: StyleProp<ViewStyle>;
}

/** Each in a container of its own, empty ones included. */
export const SideContents = ({ contents = [], testID, style }: SideContentsProps) =>
  contents.map((content, index) => (
    <View key={index} testID={testID} style={style}>
      {content}
    </View>
  ));
