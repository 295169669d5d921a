import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { colors, globalStyles, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { leftPanelVisibilityChanged } from '../globalUI/state';
import type { State } from '../store/rootReducer';
import { getLeftPanelWidth } from './measures';

/** The left panel beside the content, or floating over it on smaller tablets. */
export function MenuWrapper({ children }: { children: ReactNode }) {
  const isFloating = useSelector(({ globalUI }: State) => globalUI.leftPanelShouldFloat);
  return isFloating ? <FloatingPanel>{children}</FloatingPanel> : <DockedPanel>{children}</DockedPanel>;
}

function DockedPanel({ children }: { children: ReactNode }) {
  const width = useSelector(getLeftPanelWidth);
  const isShown = useSelector(({ globalUI }: State) => globalUI.showLeftPanel);
  return (
    <View role="navigation" style={[globalStyles.leftPanel, isShown ? { width } : styles.hidden]}>
      {isShown && children}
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
  const [isOpen, setIsOpen] = useState(false);
  const [offset] = useState(() => new Animated.Value(-width));
  const [opacity] = useState(() => new Animated.Value(0));
  const startsShown = useRef(isShown);

  useEffect(() => {
    // A floating panel always starts closed.
    if (startsShown.current) dispatch(leftPanelVisibilityChanged());
    startsShown.current = false;
  }, [dispatch]);

  useEffect(() => {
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
    move.start(({ finished }) => {
      if (finished && !isShown) setIsOpen(false);
    });
    return () => move.stop();
  }, [isShown, width, offset, opacity]);

  return (
    <>
      {isOpen && (
        <Animated.View style={[globalStyles.modal, styles.backdrop, { opacity }]}>
          <Pressable
            aria-label={translate('actions/close')}
            style={globalStyles.wrapper}
            onPress={() => dispatch(leftPanelVisibilityChanged())}
          />
        </Animated.View>
      )}
      <Animated.View
        role="navigation"
        aria-hidden={!isOpen}
        style={[globalStyles.leftPanel, styles.floating, { width, transform: [{ translateX: offset }] }]}
      >
        {isOpen && children}
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  hidden: { width: 0, borderRightWidth: 0 },
  floating: { position: 'absolute', top: 0, bottom: 0, left: 0, zIndex: UI.layers.toolbar + 1 },
  backdrop: { backgroundColor: colors.black, zIndex: UI.layers.toolbar + 1 },
});
