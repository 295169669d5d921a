import { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { Link } from '../../components/buttons/Link';
import { Text } from '../../components/Text';
import type { TableCell } from '../../components/tables/cells';
import { colors, UI } from '../../components/theme';
import { formatDate } from '../../helpers/dates';
import { signedTime } from './signedTime';
import type { ClockedRange, ClockInReportEntry, ReportedDay, WorkedTotals } from './workedDay';

/** What the report of clocks shows of a person, day by day or summed up. */
export interface Row extends ReportedDay {
  readonly name: string;
  readonly date: DateTime;
  readonly entry: ClockInReportEntry;
}

const SUMMED = ['calendars', 'break', 'workingHours', 'estimation', 'difference'];
const DAILY = ['date', 'calendars', 'startTime', 'endTime', ...SUMMED.slice(1), '', ''];
/** Of the columns of a day; those without one share what is left. */
const WIDTHS = [70, 140, undefined, undefined, undefined, 120, undefined, undefined, 96, 96];

const titleOf = (name: string) => ({ text: name && `admin/clock_in_reporting/header/${name}` });
export const sized = <Cell extends object>(cells: readonly Cell[]) =>
  cells.map((cell, place) => ({ ...cell, width: WIDTHS[place] }));

const clock = (time: number | undefined): string => (time ? formatDate(DateTime.fromMillis(time), 'LT') : '-');

const difference = (minutes: number, hasPlus = true): TableCell => {
  if (minutes === 0) return { text: '-' };
  return minutes < 0
    ? { text: signedTime(minutes), color: colors.red600 }
    : { text: `${hasPlus ? '+' : ''}${signedTime(minutes)}`, ...(hasPlus && { color: colors.green600 }) };
};

type Amounts = [away: TableCell, worked: TableCell, planned: TableCell, balance: TableCell];

const amounts = ({ breakDuration, workingHours, estimation, difference: balance }: WorkedTotals): Amounts => [
  difference(breakDuration, false),
  { text: signedTime(workingHours) },
  { text: signedTime(estimation) || '-' },
  difference(balance),
];

export const DAILY_HEADER = sized(DAILY.map(titleOf));
export const SUMMED_HEADER = SUMMED.map(titleOf);

export const summedCells = ({ name, entry }: Row): TableCell[] => [{ text: name }, ...amounts(entry)];

export function totalCells(totals: WorkedTotals): TableCell[] {
  const [away, worked, planned, { text, color }] = amounts(totals);
  const balance = <Text style={[styles.text, styles.total, color && { color }]}>{text}</Text>;
  return [away, worked, planned, { component: balance }];
}

const action = (text: string, isGrey: boolean, onPress?: () => void): TableCell => ({
  component: <Link text={text} onPress={onPress} style={styles.link} textStyle={isGrey && styles.greyText} />,
});

/** The value of the day, with those of its clocks below. */
const lines = (first: TableCell['text'], others: readonly string[]): TableCell =>
  others.length === 0
    ? { text: first }
    : {
        component: (
          <View>
            {[first, ...others].map((text, index) => (
              <Text key={index} style={[styles.text, index > 0 && styles.greyText]}>
                {text}
              </Text>
            ))}
          </View>
        ),
      };

interface Links {
  /** The clocks of the day stand below its sums. */
  readonly isExpanded: boolean;
  readonly expand: () => void;
  /** A press says why. */
  readonly cannotBeEdited: boolean;
  readonly edit: () => void;
}

export function dailyCells(
  { name, date, entry }: Row,
  { isExpanded, expand, cannotBeEdited, edit }: Links,
): TableCell[] {
  const clocks = Object.values(entry.details);
  const below = (write: (range: ClockedRange) => string) => (isExpanded ? clocks.map(write) : []);
  const [away, worked, planned, balance] = amounts(entry);
  const hasClocks = clocks.length > 0;
  const details = isExpanded ? 'actions/hide' : 'admin/clock_in_reporting/content/details';
  return [
    { text: formatDate(date, 'dayMonth') },
    { text: name },
    lines(
      clock(entry.start),
      below(([start]) => clock(start)),
    ),
    lines(
      clock(entry.end),
      below(([, end]) => clock(end)),
    ),
    away,
    lines(
      worked.text,
      below(([start, end]) => (end ? signedTime(Math.floor((end - start) / 60_000)) : '-')),
    ),
    planned,
    balance,
    action(details, !hasClocks, hasClocks ? expand : undefined),
    action('actions/edit', cannotBeEdited, edit),
  ];
}

const styles = StyleSheet.create({
  link: { paddingVertical: 0, paddingHorizontal: 0, minHeight: 20, justifyContent: 'center' },
  text: { fontSize: 13, lineHeight: 18, color: colors.grey900 },
  total: { fontWeight: UI.fontWeights.semiBold },
  greyText: { color: colors.grey600 },
});
