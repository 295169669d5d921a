import { OrderedMap } from 'immutable';
import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import type { SelectItem } from '../../components/selects/items';
import { Select } from '../../components/selects/Select';
import { colors } from '../../components/theme';
import { businessAllCalendars, businessOrderedPeopleCalendars } from '../../core/business/calendars';
import { useSettled } from '../../helpers/useSettled';
import { useTranslate } from '../../i18n/translation';
import { ALL, type CustomStatsDay, type Segment, withPassingBy } from './figures';

export interface Filters {
  readonly segment: Segment;
  readonly calendar: string;
  readonly newOnly: boolean;
}

type People = Pick<Filters, 'segment' | 'newOnly'> & { readonly text: string };

const SEGMENTS: readonly People[] = [
  { segment: ALL, newOnly: false, text: 'customStats/allCustomers' },
  { segment: 'female', newOnly: false, text: 'customers/frequencies/women' },
  { segment: 'male', newOnly: false, text: 'customers/frequencies/men' },
  { segment: 'child', newOnly: false, text: 'common/gender/kids' },
];

const DETAILED_SEGMENTS: readonly People[] = [
  ...SEGMENTS.slice(0, 1),
  { segment: ALL, newOnly: true, text: 'customStats/allNewCustomers' },
  ...SEGMENTS.slice(1, 2),
  { segment: 'female', newOnly: true, text: 'customStats/newWomen' },
  ...SEGMENTS.slice(2),
];

const keyOf = ({ segment, newOnly }: Pick<People, 'segment' | 'newOnly'>): string => `${segment}_${newOnly}`;

/** Everybody, and those who sold something; the staff when nobody did. */
function useCalendars(days: readonly CustomStatsDay[]): OrderedMap<string, SelectItem> {
  const translate = useTranslate();
  const calendars = useSelector(businessAllCalendars);
  const staff = useSelector(businessOrderedPeopleCalendars);
  return useMemo(() => {
    const active = new Set(days.flatMap(({ stats }) => Object.keys(stats.calendars ?? {})));
    const all = OrderedMap<string, SelectItem>([[ALL, { name: translate('pos/appointmentsStats/allCalendars') }]]);
    return all.concat(active.size > 0 ? calendars.filter((_, id) => active.has(id)) : (staff ?? []));
  }, [days, calendars, staff, translate]);
}

/** After a choice, the figures come once no other follows. */
const PAUSE = 500;

interface CustomStatsFiltersProps {
  days: readonly CustomStatsDay[];
  /** Also offers new customers alone. */
  isDetailed?: boolean;
  hidesCalendars?: boolean;
  /** Whether those on no file count at first; without it, that can't be chosen. */
  passingByWithDefault?: boolean;
  /** Draws the figures of the days, in which those on no file count when that is chosen. */
  children: (filters: Filters, days: readonly CustomStatsDay[]) => ReactNode;
}

/** Whose figures are shown. */
export function CustomStatsFilters({ days, children, passingByWithDefault, ...choices }: CustomStatsFiltersProps) {
  const translate = useTranslate();
  const [filters, setFilters] = useState<Filters>({ segment: ALL, calendar: ALL, newOnly: false });
  const [passingBy, setPassingBy] = useState(passingByWithDefault);
  const everybody = useMemo(() => withPassingBy(days), [days]);
  const calendars = useCalendars(passingBy === false ? days : everybody);
  const people = OrderedMap(
    (choices.isDetailed ? DETAILED_SEGMENTS : SEGMENTS).map((each) => [
      keyOf(each),
      { ...each, name: translate(each.text) },
    ]),
  );
  const chosen = useMemo(() => ({ filters, passingBy }), [filters, passingBy]);
  const shown = useSettled(chosen, PAUSE);
  return (
    <>
      <View style={styles.bar}>
        <Select
          items={people}
          selectedItem={keyOf(filters)}
          onSelect={(key) => {
            const { segment = ALL, newOnly = false } = people.get(key) ?? {};
            setFilters({ ...filters, segment, newOnly });
          }}
        />
        {!choices.hidesCalendars && (
          <Select
            items={calendars}
            selectedItem={filters.calendar}
            onSelect={(calendar) => setFilters({ ...filters, calendar })}
          />
        )}
        {passingBy !== undefined && (
          <Checkbox
            checked={passingBy}
            onPress={() => setPassingBy(!passingBy)}
            localizedLabel="pos/customStats/include"
          />
        )}
      </View>
      {shown === chosen ? (
        children(filters, passingBy ? everybody : days)
      ) : (
        <ActivityIndicator discrete inline color={colors.green500} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 60, marginBottom: 12, flexDirection: 'row', alignItems: 'center', gap: 10 },
});
