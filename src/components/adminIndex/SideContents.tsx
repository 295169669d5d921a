import type { ReactElement } from 'react';
import { View } from 'react-native';

/** What a screen adds to one side of a row or toolbar. */
export type Contents = readonly (ReactElement | null | false | undefined)[];

/** Each in a container of its own, empty ones included. */
export const SideContents = ({ contents = [], testID }: { contents?: Contents; testID?: string }) =>
  contents.map((content, index) => (
    <View key={index} testID={testID}>
      {content}
    </View>
  ));
