/*
 * Provides the frame shared by the dialogs about a review, and the action that opens one. A dialog
 * receives ReviewDialogProps, wraps its content in ReviewCard and passes dismiss on, which serves
 * both the overlay and the back button. The offline notice is a smaller card of its own.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Link } from '../components/buttons/Link';
import { LocalizedText } from '../components/LocalizedText';
import { OverlayCard } from '../components/layers/OverlayCard';
import { colors } from '../components/theme/colors';
import { UI } from '../components/theme/ui';
import type { AnyComponent } from '../core/globalUI/records';
import { currentDropdownChanged } from '../core/globalUI/state';
import { useTranslate } from '../i18n/translation';
import { RoundButton } from './RoundButton';
import type { Review } from './records';

/** What the dialogs about a review are given. */
export interface ReviewDialogProps {
  /**
   * Stands beside reviewInfo because the forms send it along separately when they save or reject.
   */
  reviewId: string;
  /** As its row showed it. */
  reviewInfo: Review;
  dismiss: () => void;
}

/**
 * Only creates the action, which the caller must dispatch. Callers leave out dismiss but may add
 * props of their own, such as the action that ReviewAnswerForm expects.
 */
export const openReviewDialog = (component: AnyComponent, props: Omit<ReviewDialogProps, 'dismiss'> & object) =>
  currentDropdownChanged({ component, props: { ...props, skipPositionning: true } });

/**
 * The button shows nothing but an icon, so the translated label is what names it.
 */
export function ReviewAction({ onPress }: { onPress: () => void }) {
  const label = useTranslate()('actions/back');
  return <RoundButton icon="md-arrow-back" label={label} onPress={onPress} />;
}

interface ReviewCardProps {
  /** Translation key. */
  title?: string;
  /** Stands in place of a title. */
  header?: ReactNode;
  dismiss: () => void;
  children?: ReactNode;
}

/**
 * A header wins over a title on screen, but a title given with it would still name the dialog for
 * screen readers. RatingDetails gives a header only and so gets the fallback label.
 */
export function ReviewCard({ title, header, dismiss, children }: ReviewCardProps) {
  const label = useTranslate()(title ?? 'reviews/seeRatingDetails');
  return (
    <OverlayCard role="dialog" aria-label={label} layer={UI.layers.modalForm} onDismiss={dismiss} style={styles.card}>
      <View style={styles.head}>
        <View style={styles.title}>
          {header ?? <LocalizedText path={title} role="heading" style={styles.heading} />}
        </View>
        <ReviewAction onPress={dismiss} />
      </View>
      <ScrollView style={styles.content} contentContainerStyle={styles.rows}>
        {children}
      </ScrollView>
    </OverlayCard>
  );
}

/** Reviews are moderated with a connection only, so that of two colleagues one decides. */
export const ReviewOfflineNotice = ({ dismiss }: { dismiss: () => void }) => (
  <OverlayCard role="alertdialog" layer={UI.layers.modalForm} onDismiss={dismiss} style={styles.notice}>
    <LocalizedText path="reviews/errors/noInternet" style={styles.text} />
    <Link text="actions/back" onPress={dismiss} />
  </OverlayCard>
);

export const CardText = ({ path }: { path: string }) => <LocalizedText path={path} style={styles.text} />;

/**
 * A ScrollView grows to fill its parent by default. With flexGrow 0 a short dialog stays as low as
 * its content, while a long one scrolls below the head, which stays in view.
 */
const styles = StyleSheet.create({
  card: { width: 620, padding: 24 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 16, marginBottom: 16 },
  title: { flex: 1, minHeight: 44, justifyContent: 'center' },
  heading: { fontSize: 18, lineHeight: 24, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  content: { flexGrow: 0 },
  rows: { gap: 16 },
  notice: { width: 460, padding: 24, alignItems: 'center' },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey900 },
});
