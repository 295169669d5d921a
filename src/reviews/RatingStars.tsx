/*
 * Draws a rating as a row of icons, one for each name that starsOf returns. For screen readers the
 * row is a single image, whose label gives the formatted rating out of five.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '../components/Icon';
import { colors } from '../components/theme/colors';
import { formatRating, starsOf } from './rating';

interface RatingStarsProps {
  value?: number;
  color?: string;
  size?: number;
}

export const RatingStars = ({ value, color = colors.green500, size = 20 }: RatingStarsProps) => (
  <View role="img" aria-label={`${formatRating(value)}/5`} style={styles.row}>
    {starsOf(value).map((name, index) => (
      <Icon key={index} name={name} size={size} color={color} />
    ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
