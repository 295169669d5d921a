import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { formatTime } from '../../helpers/time';
import type { OccupancyStats } from '../../reports/answers';
import { colorsOfRate, formatPoints, formatRate } from './rates';

const WEEKDAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

interface RateProps {
  rate: number;
  isComparing: boolean;
  /** From the compared rate. */
  difference?: number;
}

function Rate({ rate, isComparing, difference: points = 0 }: RateProps) {
  const { backgroundColor, color } = colorsOfRate(rate);
  const difference = rate ? points : 0;
  const former = difference ? colorsOfRate(rate - difference) : colorsOfRate(0);
  return (
    <View role="cell" style={styles.cell}>
      <View style={[styles.rate, { backgroundColor }]}>
        <Text style={[styles.text, { color }]}>
          {formatRate(rate)}
          {isComparing && ` ${formatPoints(difference)}`}
        </Text>
      </View>
      {isComparing && <View style={[styles.former, { backgroundColor: former.backgroundColor }]} />}
    </View>
  );
}

interface OccupationMatrixProps {
  rates: OccupancyStats;
  /** Minutes of a slot. */
  span: number;
  isComparing: boolean;
}

/** How full each hour of the week was. */
export const OccupationMatrix = ({ rates, span, isComparing }: OccupationMatrixProps) => (
  <View role="table" style={styles.matrix}>
    <View role="row" style={styles.row}>
      <View role="columnheader" style={styles.slot} />
      {WEEKDAYS.map((day) => (
        <View key={day} role="columnheader" style={styles.cell}>
          <LocalizedText path={`pos/appointmentsStats/${day}`} style={styles.day} />
        </View>
      ))}
    </View>
    {rates.matrix.map((row, place) => {
      const start = rates.hours[place] ?? 0;
      return (
        <View key={start} role="row" style={styles.row}>
          <View role="rowheader" style={styles.slot}>
            <Text style={styles.hours}>{`${formatTime(start)} - ${formatTime(start + span)}`}</Text>
          </View>
          {row.map((rate, day) => (
            <Rate
              key={WEEKDAYS[day]}
              rate={rate}
              isComparing={isComparing}
              difference={rates.previousMatrixPoints?.[place]?.[day]}
            />
          ))}
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  matrix: { gap: 4 },
  row: { flexDirection: 'row', gap: 4 },
  slot: { width: 104, justifyContent: 'center' },
  hours: { fontSize: 13, color: colors.grey900 },
  cell: { flex: 1, gap: 2 },
  day: { textAlign: 'center', textTransform: 'uppercase', fontSize: 12, color: colors.grey800 },
  rate: { minHeight: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 4 },
  text: { fontSize: 13, fontWeight: UI.fontWeights.semiBold },
  former: { height: 3, borderRadius: 2 },
});
