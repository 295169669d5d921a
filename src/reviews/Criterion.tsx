/*
 * Lays out the two ways in which a rating appears in a dialog: a labelled row of stars for one
 * side of a visit, and a large figure for the whole. Neither replaces a missing rating itself;
 * undefined goes on to RatingStars or formatRating.
 */
import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../components/LocalizedText';
import { Text } from '../components/Text';
import { colors } from '../components/theme/colors';
import { UI } from '../components/theme/ui';
import type { BusinessRating } from '../core/business/records';
import { RatingStars } from './RatingStars';
import { formatRating } from './rating';

/**
 * The details may be missing from a rating, and keyof would find no names in a type that includes
 * undefined.
 */
type Details = NonNullable<BusinessRating['ratingDetails']>;

/** One of the things that customers rate. */
export const Criterion = ({ name, details }: { name: keyof Details; details?: Details }) => (
  <View style={styles.criterion}>
    <LocalizedText path={`reviews/rating/${name}`} style={styles.label} />
    <RatingStars value={details?.[name]} />
  </View>
);

export const OutOfFive = ({ value }: { value?: number }) => (
  <View style={styles.overall}>
    <Text style={styles.value}>{formatRating(value)}</Text>
    <LocalizedText path="customers/review/outOf5" style={styles.scale} />
  </View>
);

/**
 * The fixed label width makes the stars of stacked rows start in one column.
 */
const styles = StyleSheet.create({
  criterion: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 36 },
  label: { width: 160, fontSize: 14, color: colors.grey900 },
  overall: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  value: { fontSize: 34, lineHeight: 42, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  scale: { fontSize: 14, color: colors.grey800 },
});
