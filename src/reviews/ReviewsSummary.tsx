import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../components/LocalizedText';
import { colors } from '../components/theme/colors';
import { UI } from '../components/theme/ui';
import { businessRating } from '../core/business/selectors';
import { Criterion, OutOfFive } from './Criterion';

/** What the published reviews say together, as visitors of the salon's page see it. */
export function ReviewsSummary() {
  const rating = useSelector(businessRating);
  if (!rating?.ratingsCount) return null;
  const { globalRating, ratingsCount, ratingDetails } = rating;
  return (
    <View style={styles.summary}>
      <LocalizedText path="reviews/reviewsStats/title" role="heading" style={styles.title} />
      <LocalizedText path="reviews/reviewsStats/subtitle" style={styles.text} />
      <View style={styles.figures}>
        <View style={styles.overall}>
          <OutOfFive value={globalRating} />
          <LocalizedText path="customers/review/count" args={{ ratingCount: ratingsCount }} style={styles.text} />
        </View>
        <View>
          <Criterion name="welcomeRating" details={ratingDetails} />
          <Criterion name="hygieneRating" details={ratingDetails} />
        </View>
        <View>
          <Criterion name="ambianceRating" details={ratingDetails} />
          <Criterion name="benefitRating" details={ratingDetails} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 8 },
  title: { fontSize: 18, lineHeight: 24, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey800 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 24, rowGap: 12, marginTop: 8 },
  overall: { padding: 16, borderRadius: 6, alignItems: 'center', backgroundColor: colors.grey100 },
});
