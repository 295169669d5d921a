import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllCalendars } from '../../calendar/calendars';
import { type BindingItem, idsOf } from '../../calendar/records';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import type { AgendaItem } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { sortBindings } from '../../helpers/ordering';
import { formatTime } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { bindingsOfCell, type Column } from '../selectors';

interface BindingsCellProps {
  column: Column;
  onEdit: (binding: AgendaItem) => void;
}

/** What ties a calendar to others on a day: a part for each of them. A free place begins a new binding. */
export function BindingsCell({ column: { calendarId, ref }, onEdit }: BindingsCellProps) {
  const translate = useTranslate();
  const calendars = useSelector(businessAllCalendars);
  const bindings = useSelector((state: State) => bindingsOfCell(state, { calendarId, day: ref }));
  const type = calendars.get(calendarId)?.type;
  const others = ({ calendars: ids }: BindingItem) =>
    idsOf(ids).filter((id) => id !== calendarId && calendars.get(id)?.type !== type);
  const open = ({ id, recurringBindingId, start }: BindingItem) =>
    onEdit(recurringBindingId ? { calendarId, id: recurringBindingId, occurence: start } : { calendarId, id });
  const segments = bindings.toSorted(sortBindings).flatMap((binding) => {
    const time = `${formatTime(binding.startTime)}-${formatTime(binding.startTime + binding.duration)}`;
    const tied = others(binding).map((id) => calendars.get(id));
    return tied.length > 0
      ? tied.map((calendar, index) => ({
          key: `${binding.id}/${index}`,
          binding,
          text: `${(calendar?.name ?? '').toLocaleUpperCase()} ${time}`,
          color: calendar?.color ?? colors.grey600,
        }))
      : [{ key: binding.id, binding, text: time, color: colors.grey600 }];
  });
  if (segments.length === 0) {
    const name = `${translate('binding/rruleUpdatePrompt/title/create')} ${calendars.get(calendarId)?.name ?? ''}`;
    return (
      <Touchable aria-label={name} style={styles.cell} onPress={() => onEdit({ calendarId, startTime: 0, day: ref })} />
    );
  }
  return (
    <View style={styles.cell}>
      {segments.map(({ key, binding, text, color }) => (
        <Touchable key={key} onPress={() => open(binding)} style={[styles.segment, { borderBottomColor: color }]}>
          <Text numberOfLines={1} style={[styles.text, binding.highlight && styles.lit]}>
            {text}
          </Text>
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { flex: 1, flexDirection: 'row', height: '100%' },
  segment: {
    flex: 1,
    minWidth: 0,
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderBottomWidth: 3,
    paddingHorizontal: 2,
  },
  text: { fontSize: 11, lineHeight: 14, textAlign: 'center', color: colors.grey900 },
  lit: { color: colors.green500, fontWeight: UI.fontWeights.semiBold },
});
