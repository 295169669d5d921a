/*
 * Draws one cell for each shown column, filled with the bindings of that column's calendar and
 * day. The row reads the lists of all cells in one selector and hands each memoized cell its own
 * list, its index and a shared press handler. A press comes back as an index and perhaps a
 * binding, which the row turns into the item that `onEdit` receives.
 */
import { memo, useCallback, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { type BindingItem, idsOf } from '../../calendar/records';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import type { AgendaItem } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { sortBindings } from '../../helpers/ordering';
import { formatTime } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { bindingsOfCell, type Column } from '../selectors';

interface BindingsRowProps {
  columns: readonly Column[];
  onEdit: (binding: AgendaItem) => void;
}

/** What ties the calendars to others, above their columns. */
export function BindingsRow({ columns, onEdit }: BindingsRowProps) {
  // The selector builds a new array on each run. `shallowEqual` compares its entries, so the row
  // is drawn again only when the list of some cell is another one.
  const bindings = useSelector(
    (state: State) => columns.map(({ calendarId, ref }) => bindingsOfCell(state, { calendarId, day: ref })),
    shallowEqual,
  );
  // Holds the latest columns for `open`. Were they among its dependencies, each change of period
  // would make a new handler, and no memoized cell could be skipped.
  const shown = useRef(columns);
  // Without a dependency list this runs after every render, so an index is looked up in the
  // columns that are on screen.
  useLayoutEffect(() => {
    shown.current = columns;
  });
  // Cells without bindings are the same on every day, and so aren't drawn again.
  const open = useCallback(
    (index: number, binding?: BindingItem) => {
      const column = shown.current[index];
      // The index may lie past the end once fewer columns are shown.
      if (!column) return;
      const { calendarId, ref } = column;
      // A press on an empty cell tells the column but no time, so the new binding starts at 0.
      if (!binding) onEdit({ calendarId, startTime: 0, day: ref });
      else if (binding.recurringBindingId) {
        onEdit({ calendarId, id: binding.recurringBindingId, occurence: binding.start });
      } else onEdit({ calendarId, id: binding.id });
    },
    [onEdit],
  );
  return columns.map(({ calendarId }, index) => (
    <BindingsCell key={index} {...{ index, calendarId }} bindings={bindings[index]} onPress={open} />
  ));
}

interface BindingsCellProps {
  index: number;
  calendarId: string;
  bindings?: readonly BindingItem[];
  onPress: (index: number, binding?: BindingItem) => void;
}

/** A part for each binding. A free place begins a new one. */
const BindingsCell = memo(function BindingsCell({ index, calendarId, bindings = [], onPress }: BindingsCellProps) {
  const translate = useTranslate();
  const calendars = useSelector(businessAllCalendars);
  const type = calendars.get(calendarId)?.type;
  // Drops this calendar and those of its own type. An id that isn't among the calendars stays as
  // long as this one's type is known, and is then drawn grey and without a name.
  const others = ({ calendars: ids }: BindingItem) =>
    idsOf(ids).filter((id) => id !== calendarId && calendars.get(id)?.type !== type);
  // `toSorted` copies, as the list belongs to the store and mustn't be reordered in place.
  const segments = bindings.toSorted(sortBindings).flatMap((binding) => {
    const time = `${formatTime(binding.startTime)}-${formatTime(binding.startTime + binding.duration)}`;
    const tied = others(binding).map((id) => calendars.get(id));
    // A binding tied to two others gives two segments, "id/0" and "id/1", which both open the same
    // binding. With no others, one segment shows just the time.
    return tied.length > 0
      ? tied.map((calendar, place) => ({
          key: `${binding.id}/${place}`,
          binding,
          text: `${(calendar?.name ?? '').toLocaleUpperCase()} ${time}`,
          color: calendar?.color ?? colors.grey600,
        }))
      : [{ key: binding.id, binding, text: time, color: colors.grey600 }];
  });
  // The empty cell shows no text, so the label alone names what a press does and for which
  // calendar.
  if (segments.length === 0) {
    const name = `${translate('binding/rruleUpdatePrompt/title/create')} ${calendars.get(calendarId)?.name ?? ''}`;
    return <Touchable aria-label={name} style={styles.cell} onPress={() => onPress(index)} />;
  }
  return (
    <View style={styles.cell}>
      {segments.map(({ key, binding, text, color }) => (
        <Touchable
          key={key}
          onPress={() => onPress(index, binding)}
          style={[styles.segment, { borderBottomColor: color }]}
        >
          <Text numberOfLines={1} style={[styles.text, binding.highlight && styles.lit]}>
            {text}
          </Text>
        </Touchable>
      ))}
    </View>
  );
});

/**
 * `minWidth: 0` lets segments shrink below the width of their text and share the cell evenly.
 */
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
