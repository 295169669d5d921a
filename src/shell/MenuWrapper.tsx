/*
 * Places the left panel either beside the content or floating above it, as the store says. For the
 * floating one, showLeftPanel in the store is the wish and the local isOpen is what is still on
 * the screen: opening sets isOpen at once, closing clears it only when the animation has ended.
 * Escape and the backdrop dispatch the same action, which flips the wish, so it may be sent only
 * when the present state is known.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { noOutline } from '../components/inputs/fieldStyles';
import { colors, globalStyles, UI } from '../components/theme';
import { getLeftPanelWidth, leftPanelVisibilityChanged } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { useTranslate } from '../i18n/translation';
import { holdFocus } from '../platform/focus';

/** The left panel beside the content, or floating over it on smaller tablets. */
export function MenuWrapper({ children }: { children: ReactNode }) {
  const isFloating = useSelector(({ globalUI }: State) => globalUI.leftPanelShouldFloat);
  return isFloating ? <FloatingPanel>{children}</FloatingPanel> : <DockedPanel>{children}</DockedPanel>;
}

/**
 * Hidden, the panel stays mounted, so its children keep their state; it only leaves the row layout
 * and becomes invisible.
 */
function DockedPanel({ children }: { children: ReactNode }) {
  const width = useSelector(getLeftPanelWidth);
  const isShown = useSelector(({ globalUI }: State) => globalUI.showLeftPanel);
  return (
    <View role="navigation" style={[globalStyles.leftPanel, { width }, !isShown && styles.hidden]}>
      {children}
    </View>
  );
}

const SLIDE = 150;
const FADE = 300;
const BACKDROP_OPACITY = 0.6;

function FloatingPanel({ children }: { children: ReactNode }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const width = useSelector(getLeftPanelWidth);
  const isShown = useSelector(({ globalUI }: State) => globalUI.showLeftPanel);
  // Outlasts isShown on closing, so that the panel and the backdrop remain visible while they move
  // out.
  const [isOpen, setIsOpen] = useState(false);
  // Starts fully beyond the left edge: a width of 280 gives -280. The initialiser runs once, and
  // later changes of width reach the value through the animation below.
  const [offset] = useState(() => new Animated.Value(-width));
  const [opacity] = useState(() => new Animated.Value(0));
  // Remembers the visibility of the first drawing only; later openings must not be undone.
  const startsShown = useRef(isShown);
  const panel = useRef<View>(null);

  useEffect(() => {
    // A floating panel always starts closed.
    if (startsShown.current) dispatch(leftPanelVisibilityChanged());
    // Cleared so that a repeated run of this effect cannot flip the panel open again.
    startsShown.current = false;
  }, [dispatch]);

  useEffect(() => {
    // Must come before the movement is seen: until isOpen is true the panel is styled as hidden.
    if (isShown) setIsOpen(true);
    const move = Animated.parallel([
      Animated.timing(offset, {
        toValue: isShown ? 0 : -width,
        duration: SLIDE,
        easing: Easing.inOut(Easing.ease),
        useNativeDriver: false,
      }),
      Animated.timing(opacity, {
        toValue: isShown ? BACKDROP_OPACITY : 0,
        duration: FADE,
        useNativeDriver: false,
      }),
    ]);
    // The callback comes when both parts are done, so after 300 ms, though the slide takes 150. A
    // stopped movement reports finished as false: if the panel is reopened after 100 ms, the old
    // callback does not hide it.
    move.start(({ finished }) => {
      if (finished && !isShown) setIsOpen(false);
    });
    // Ends the old movement before the next one starts from wherever the values stand.
    return () => move.stop();
  }, [isShown, width, offset, opacity]);

  useEffect(() => {
    const element: unknown = panel.current;
    // Both flags are needed: a panel that is still invisible cannot take the focus, and one that
    // is sliding out should no longer hold it. The value returned by holdFocus is the cleanup that
    // releases it.
    if (isOpen && isShown && element instanceof HTMLElement) {
      const onEscape = () => dispatch(leftPanelVisibilityChanged());
      return holdFocus({ element, height: UI.layers.leftPanel, onEscape });
    }
  }, [isOpen, isShown, dispatch]);

  return (
    <>
      {isOpen && (
        <Animated.View style={[globalStyles.modal, styles.backdrop, { opacity }]}>
          <Pressable
            role="button"
            aria-label={translate('actions/close')}
            style={globalStyles.wrapper}
            // A second tap finds the panel sliding out: it must not call it back.
            onPress={() => isShown && dispatch(leftPanelVisibilityChanged())}
          />
        </Animated.View>
      )}
      <Animated.View
        ref={panel}
        role="navigation"
        tabIndex={-1}
        style={[
          globalStyles.leftPanel,
          styles.floating,
          { width, transform: [{ translateX: offset }] },
          !isOpen && styles.hidden,
          noOutline,
        ]}
      >
        {children}
      </Animated.View>
    </>
  );
}

// Known to browsers only, and so not to the types of styles.
const UNSEEN: object = { visibility: 'hidden' };

/**
 * Both floating layers have the same zIndex, so the panel lies above the backdrop only because it
 * is drawn after it.
 */
const styles = StyleSheet.create({
  // It keeps its size, without which nothing in it could scroll along with what is shown beside it.
  hidden: { position: 'absolute', top: 0, bottom: 0, ...UNSEEN },
  floating: { position: 'absolute', top: 0, bottom: 0, left: 0, zIndex: UI.layers.toolbar + 1 },
  backdrop: { backgroundColor: colors.black, zIndex: UI.layers.toolbar + 1 },
});
