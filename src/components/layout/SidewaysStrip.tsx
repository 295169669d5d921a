import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { innerOutline } from '../inputs/fieldStyles';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { useHiddenEnds } from './useHiddenEnds';

export interface SidewaysStripHandle {
  /** Scrolls until what stands there can be seen, with its neighbours. */
  show(left: number, width: number): void;
}

interface SidewaysStripProps {
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  ref?: Ref<SidewaysStripHandle>;
}

/**
 * A row that scrolls sideways when it has no room, and shows at which end it goes on. It does so by dots: an arrow beside a
 * date would mean the next day.
 */
export function SidewaysStrip({ style, contentContainerStyle, children, ref }: SidewaysStripProps) {
  const translate = useTranslate();
  const scroller = useRef<ScrollView>(null);
  const { offset, width, scrolling, ...ends } = useHiddenEnds();
  // Where there is no room for an end, it would lie on what stands beside the row; two would leave nothing of a short one.
  const right = width >= END_WIDTH && ends.right;
  const hidden = { left: width >= (right ? 3 : 1) * END_WIDTH && ends.left, right };

  const scrollTo = (x: number) => scroller.current?.scrollTo({ x: Math.max(0, x), animated: true });
  const wanted = useRef<number>(undefined);
  const center = () => {
    // Before it is laid out, nobody knows where its middle is.
    if (wanted.current !== undefined && width > 0) scrollTo(wanted.current - width / 2);
  };
  const contentChanged = (contentWidth: number) => {
    // Where no place is to be shown, whoever has scrolled to the last button goes on seeing all of it when it gets longer.
    if (wanted.current === undefined && ends.left && !ends.right) scroller.current?.scrollToEnd({ animated: false });
    scrolling.onContentSizeChange(contentWidth);
  };
  useImperativeHandle(ref, () => ({
    show(left, shown) {
      wanted.current = left + shown / 2;
      center();
    },
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: once its width is known
  useEffect(center, [width]);

  return (
    <View style={style}>
      <ScrollView
        ref={scroller}
        {...scrolling}
        onContentSizeChange={contentChanged}
        showsHorizontalScrollIndicator={false}
        style={[styles.scroller, fading(hidden)]}
        contentContainerStyle={contentContainerStyle}
      >
        {children}
      </ScrollView>
      {hidden.left && (
        <Touchable
          aria-label={translate('controls/scrollLeft')}
          onPress={() => scrollTo(offset - width / 2)}
          style={[styles.end, styles.left, innerOutline]}
        >
          <Icon name="ellipsis-horizontal" color={colors.grey800} />
        </Touchable>
      )}
      {hidden.right && (
        <Touchable
          aria-label={translate('controls/scrollRight')}
          onPress={() => scrollTo(offset + width / 2)}
          style={[styles.end, styles.right, innerOutline]}
        >
          <Icon name="ellipsis-horizontal" color={colors.grey800} />
        </Touchable>
      )}
    </View>
  );
}

const END_WIDTH = 44;

/** What goes on beyond an end fades out under its dots. Known to browsers only, and so not to the types of styles. */
const fading = ({ left, right }: { left: boolean; right: boolean }): object | undefined => {
  if (!left && !right) return undefined;
  const start = left ? `transparent ${END_WIDTH * 0.8}px, black ${END_WIDTH * 1.5}px` : 'black 0';
  const end = right
    ? `black calc(100% - ${END_WIDTH * 1.5}px), transparent calc(100% - ${END_WIDTH * 0.8}px)`
    : 'black 100%';
  return { maskImage: `linear-gradient(to right, ${start}, ${end})` };
};

const styles = StyleSheet.create({
  scroller: { flexGrow: 1, flexShrink: 1 },
  end: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: END_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  left: { left: 0 },
  right: { right: 0 },
});
