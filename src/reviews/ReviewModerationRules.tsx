/*
 * Renders a fixed page of translated texts from a table. Each row of the table gives a shape and
 * the keys shown in it, and the rows are flattened into one list in the order in which they stand.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { LocalizedText } from '../components/LocalizedText';
import { colors } from '../components/theme/colors';
import { UI } from '../components/theme/ui';

/**
 * Each shape is also looked up by name in the styles, so a new one needs an entry there, even an
 * empty one like line.
 */
type Shape = 'title' | 'subtitle' | 'line' | 'bullet' | 'paragraph';

/**
 * A key may occur only once in the whole table, since it also serves as the React key in the
 * flattened list. The row with didNotCome and bookedFromPortal, for example, becomes two separate
 * bullets.
 */
const TEXTS: readonly (readonly [shape: Shape, ...keys: string[]])[] = [
  ['title', 'yourReviews'],
  ['subtitle', 'customerLeaveReview'],
  ['line', 'everyEvening'],
  ['bullet', 'didNotCome', 'bookedFromPortal'],
  ['paragraph', 'onceEmailReceived'],
  ['bullet', 'hosting', 'cleanliness', 'atmosphere', 'quality'],
  ['line', 'globalRate', 'canLeaveComment'],
  ['subtitle', 'theModeration'],
  ['line', 'willBeNotified', 'canModerateReview', 'yesYouCan'],
  ['bullet', 'valideWithoutAnswering', 'validateAndAnswer', 'rejectReview'],
  ['paragraph', 'automaticModeration', 'ifReviewAccepted'],
  ['subtitle', 'rejectRules'],
  ['line', 'acceptableReasons'],
  ['bullet', 'rudeReview', 'spamReview', 'falseReview', 'commercialReview'],
];

/** How reviews come about, and what the salon can do about them. */
export const ReviewModerationRules = () => (
  <ScrollView contentContainerStyle={styles.page}>
    {TEXTS.flatMap(([shape, ...keys]) =>
      keys.map((key) => (
        <LocalizedText
          key={key}
          path={`customers/admin/review/${key}`}
          role={shape === 'title' || shape === 'subtitle' ? 'heading' : undefined}
          transform={(text) => (shape === 'bullet' ? `•  ${text}` : text)}
          style={[styles.text, styles[shape]]}
        />
      )),
    )}
  </ScrollView>
);

/**
 * The style of the shape comes after text and overrides it: a title is 20 high instead of 14, but
 * keeps the colour.
 */
const styles = StyleSheet.create({
  page: { padding: 20, maxWidth: 820 },
  text: { fontSize: 14, lineHeight: 22, color: colors.grey900 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: UI.fontWeights.bold },
  subtitle: { marginTop: 24, marginBottom: 8, fontSize: 16, fontWeight: UI.fontWeights.bold },
  line: {},
  bullet: { marginLeft: 20 },
  paragraph: { marginTop: 12 },
});
