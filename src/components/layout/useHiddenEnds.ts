import { useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

/** Whether a row that scrolls sideways goes on beyond its ends, from the properties that its scroller takes. */
export function useHiddenEnds() {
  const [offset, setOffset] = useState(0);
  const [width, setWidth] = useState(0);
  const [contentWidth, setContentWidth] = useState(0);
  return {
    offset,
    width,
    left: offset > 1,
    right: contentWidth - width - offset > 1,
    scrolling: {
      horizontal: true,
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width),
      onContentSizeChange: setContentWidth,
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => setOffset(nativeEvent.contentOffset.x),
      scrollEventThrottle: 50,
    },
  };
}
