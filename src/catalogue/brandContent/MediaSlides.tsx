/*
 * Shows media as a horizontal strip that moves one slide at a time. The scroll position is the
 * source of truth: an arrow merely scrolls the strip, and the scroll events then set the current
 * index. That index decides which slide is at full opacity, which video has a player and which
 * arrows are there.
 */
import { useRef, useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { Icon } from '../../components/Icon';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { Player } from '../../platform/player';
import type { Medium } from './media';

/**
 * Both the width of a slide and the unit that turns an index into a scroll offset and back, so the
 * two must change together. Offset 984 is index 2; 245 still rounds to 0 and 246 to 1.
 */
export const SLIDE_WIDTH = 492;
const SLIDE_HEIGHT = 268;

interface MediaSlidesProps {
  media: readonly Medium[];
  title: string;
}

/** Pictures and videos side by side, one at a time. A video is loaded when its turn comes. */
export function MediaSlides({ media, title }: MediaSlidesProps) {
  const strip = useRef<ScrollView>(null);
  const [current, setCurrent] = useState(0);
  // Stands after the hooks, which React needs in the same order at each render.
  if (media.length === 0) return null;
  const show = (index: number) => strip.current?.scrollTo({ x: index * SLIDE_WIDTH, animated: true });
  return (
    <View style={styles.frame}>
      <ScrollView
        ref={strip}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent }) => setCurrent(Math.round(nativeEvent.contentOffset.x / SLIDE_WIDTH))}
      >
        {media.map((medium, index) => (
          <View key={index} style={[styles.slide, index !== current && styles.beside]}>
            {'picture' in medium ? (
              <Image source={{ uri: medium.picture }} resizeMode="contain" alt={title} style={styles.picture} />
            ) : (
              index === current && (
                <Player videoId={medium.videoId} title={title} width={SLIDE_WIDTH} height={SLIDE_HEIGHT} />
              )
            )}
          </View>
        ))}
      </ScrollView>
      {current > 0 && <Arrow isBackwards onPress={() => show(current - 1)} />}
      {current < media.length - 1 && <Arrow onPress={() => show(current + 1)} />}
    </View>
  );
}

/**
 * Positioned over the strip, at the left or the right edge. The direction also picks the
 * translated label, as the icon alone says nothing to a screen reader.
 */
function Arrow({ isBackwards = false, onPress }: { isBackwards?: boolean; onPress: () => void }) {
  const translate = useTranslate();
  return (
    <Touchable
      aria-label={translate(`admin/brand_content/previewInfo/${isBackwards ? 'previous' : 'next'}`)}
      onPress={onPress}
      style={[styles.arrow, isBackwards ? styles.left : styles.right]}
    >
      <Icon name={isBackwards ? 'ios-arrow-back' : 'ios-arrow-forward'} size={24} color={colors.grey900} />
    </Touchable>
  );
}

/**
 * An arrow is centred on the height of a slide: (268 - 44) / 2 puts its top at 112. Half of 44 as
 * radius makes it round.
 */
const styles = StyleSheet.create({
  frame: { width: SLIDE_WIDTH, maxWidth: '100%', alignSelf: 'center' },
  slide: { width: SLIDE_WIDTH, height: SLIDE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  beside: { opacity: 0.7 },
  picture: { width: SLIDE_WIDTH, height: 250 },
  arrow: {
    position: 'absolute',
    top: (SLIDE_HEIGHT - 44) / 2,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
  left: { left: 4 },
  right: { right: 4 },
});
