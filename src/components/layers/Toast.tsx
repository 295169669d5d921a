/*
 * Shows one toast card, from its arrival until it is taken out of the store. A card has two ways
 * out, its duration timer and the close icon, and both only set `isLeaving`. That flag starts the
 * fade, and when the fade has run, `PopToast` is dispatched with the card's id. The store
 * therefore holds a toast for as long as its card is still visible. The icon, the texts and the
 * progress bar get their parts of the record as props and keep no state.
 */
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import type { State } from '../../core/store/state';
import {
  ToastBackgroundColors,
  type Toast as ToastRecord,
  ToastsActions,
  ToastsSelectors,
  type ToastType,
} from '../../core/toasts/state';
import { useTranslate } from '../../i18n/translation';
import { animate } from '../../platform/motion';
import { Icon } from '../Icon';
import { ToastErrorIcon, ToastInfoIcon, ToastSuccessIcon } from '../indicators/icons';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { FadeInView } from './FadeInView';
import { shadows } from './shadows';

const ARRIVAL = 500;
const FADE_OUT = 400;

export function Toast({ id, type, duration, ...texts }: ToastRecord) {
  const dispatch = useDispatch();
  // The card's place in the list, looked up by id; when another toast goes, a changed place
  // renders this card again.
  const index = useSelector((state: State) => ToastsSelectors.toastIndex(state, { id }));
  const closeLabel = useTranslate()('common/close');
  const card = useRef<View>(null);
  const [isLeaving, setIsLeaving] = useState(false);
  // Must stay the same function between renders: the duration effect depends on it, and a new one
  // would start the countdown afresh.
  const leave = useCallback(() => setIsLeaving(true), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a card slides into its place each time the place changes
  useLayoutEffect(() => {
    // Runs on mount too, so it is also the entrance. As a layout effect it starts before the
    // browser paints, and the card isn't seen at rest first.
    animate(card.current, [{ transform: 'translateY(100px)' }, { transform: 'none' }], ARRIVAL);
  }, [index]);

  useEffect(() => {
    // A toast with no duration, or with 0, gets no timer and stays until its close icon is
    // pressed.
    if (!duration) return;
    // With a duration of 5000 the card starts to leave after 4500 ms and is out of the store at
    // 4900.
    const timer = setTimeout(leave, duration - ARRIVAL);
    return () => clearTimeout(timer);
  }, [duration, leave]);

  useEffect(() => {
    // The flag never goes back to false, so a second press, or the timer after a press, changes
    // nothing.
    if (!isLeaving) return;
    animate(card.current, [{ opacity: 1 }, { opacity: 0 }], FADE_OUT);
    // Popping the toast at once would unmount the card before its fade could be seen.
    const timer = setTimeout(() => dispatch(ToastsActions.PopToast(id)), FADE_OUT);
    return () => clearTimeout(timer);
  }, [isLeaving, dispatch, id]);

  return (
    <View ref={card} style={[styles.card, shadows.panel]}>
      <FadeInView duration={ARRIVAL}>
        <View style={styles.row}>
          <ToastIcon type={type} />
          <ToastBody {...texts} />
          <Icon name="md-close" size={24} color={colors.grey700} aria-label={closeLabel} onPress={leave} />
        </View>
        <ToastProgressBar type={type} duration={duration} />
      </FadeInView>
    </View>
  );
}

const ICONS = { success: ToastSuccessIcon, error: ToastErrorIcon, info: ToastInfoIcon, default: undefined };

function ToastIcon({ type = 'default' }: { type?: ToastType }) {
  const Picture = ICONS[type];
  // An absent type counts as `default`, which has no picture, so the texts then start at the left
  // edge of the row.
  return Picture ? <Picture style={styles.icon} /> : null;
}

function ToastBody({ title, titleArgs, body, bodyArgs, testID }: Omit<ToastRecord, 'id' | 'type' | 'duration'>) {
  return (
    <View style={styles.texts}>
      {title ? <LocalizedText path={title} args={titleArgs} numberOfLines={2} style={styles.title} /> : null}
      {body ? <LocalizedText path={body} args={bodyArgs} testID={testID} style={styles.body} /> : null}
    </View>
  );
}

/** Runs down until the card leaves. */
function ToastProgressBar({ type = 'default', duration }: Pick<ToastRecord, 'type' | 'duration'>) {
  const bar = useRef<View>(null);
  useLayoutEffect(() => {
    // Takes as long as the timer in `Toast`, so the bar is empty when the fade begins. The lower
    // bound keeps a duration under 500 from giving a negative time.
    if (duration) animate(bar.current, [{ width: '100%' }, { width: '0%' }], Math.max(0, duration - ARRIVAL));
  }, [duration]);
  const backgroundColor = ToastBackgroundColors[type] ?? ToastBackgroundColors.default;
  return <View ref={bar} style={[styles.bar, { backgroundColor }, !duration && styles.emptyBar]} />;
}

const styles = StyleSheet.create({
  card: {
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 4,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', alignItems: 'flex-start', paddingTop: 20, paddingBottom: 16, paddingHorizontal: 16 },
  icon: { marginRight: 16 },
  texts: { flex: 1, marginRight: 16 },
  title: { color: colors.grey900, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold },
  body: { color: colors.grey900, fontSize: 13, lineHeight: 20, fontWeight: UI.fontWeights.light },
  bar: { position: 'absolute', top: 0, left: 0, width: '100%', height: 4 },
  emptyBar: { width: 0 },
});
