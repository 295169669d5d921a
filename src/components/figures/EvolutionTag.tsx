import { StyleSheet } from 'react-native';
import { TAG_TYPES, Tag, type TagType } from '../tables/Tag';

interface EvolutionTagProps {
  /** In percent. */
  percentageEvolution?: number | null;
  value?: number | string | null;
  previousValue?: number | string | null;
  precision?: number;
}

/** A value that fell to nothing is down by a hundred percent, whatever evolution was worked out for it. */
export function evolutionBadge({ percentageEvolution, value, previousValue, precision = 1 }: EvolutionTagProps): {
  type: TagType;
  text: string;
} {
  const evolution = Number(previousValue) > 0 && !value ? -100 : (percentageEvolution ?? 0);
  if (evolution === 0 || !Number.isFinite(evolution)) return { type: TAG_TYPES.LIGHT_GREY, text: '--' };
  const percentage = `${evolution.toFixed(precision)}%`;
  return evolution > 0 ? { type: TAG_TYPES.GREEN, text: `+${percentage}` } : { type: TAG_TYPES.RED, text: percentage };
}

/** Tells how a figure moved since the compared period: up, down, or not to say. */
export const EvolutionTag = (props: EvolutionTagProps) => <Tag {...evolutionBadge(props)} style={styles.beside} />;

const styles = StyleSheet.create({ beside: { alignSelf: 'center' } });
