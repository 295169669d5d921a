import { mdiFilterOutline } from '@mdi/js';
import { OrderedMap } from 'immutable';
import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonWithIcon } from '../../components/buttons/ButtonWithIcon';
import { Glyph } from '../../components/Glyph';
import { heldTouches } from '../../components/layers/Layer';
import { MultiSelectStates, SingleMultiSelect } from '../../components/selects/SingleMultiSelect';
import { colors, UI } from '../../components/theme';
import type { Calendar } from '../../core/business/records';
import { useTranslate } from '../../i18n/translation';

interface CalendarFilterProps {
  calendars?: OrderedMap<string, Calendar>;
  /** Draws the report of those who are chosen, at first of everybody. */
  children: (selectedIds: readonly string[]) => ReactNode;
}

const NOBODY: OrderedMap<string, Calendar> = OrderedMap();

/** A report with the choice of the people whom it shows. */
export function CalendarFilter({ calendars = NOBODY, children }: CalendarFilterProps) {
  const translate = useTranslate();
  // Who comes while the screen is open belongs to it as well.
  const [leftOut, setLeftOut] = useState<readonly string[]>([]);
  const [isOpen, setIsOpen] = useState(false);
  const isChosen = (id: string) => !leftOut.includes(id);
  const selectedIds = useMemo(() => [...calendars.keys()].filter((id) => !leftOut.includes(id)), [calendars, leftOut]);
  const hasAll = selectedIds.length === calendars.size;
  const stateOfAll = () => {
    if (hasAll) return MultiSelectStates.FULL;
    return selectedIds.length > 0 ? MultiSelectStates.PARTIAL : MultiSelectStates.NONE;
  };
  const touches = { onClick: () => setIsOpen(false) };
  return (
    <View {...touches} style={styles.page}>
      {calendars.size > 0 && (
        <View {...heldTouches} style={styles.filter}>
          <ButtonWithIcon
            icon={<Glyph path={mdiFilterOutline} size={20} color={colors.grey700} />}
            localizedText="admin/time_clock/filter"
            onPress={() => setIsOpen(!isOpen)}
          />
          {isOpen && (
            <SingleMultiSelect
              categoryName={translate('admin/time_clock/calendars')}
              items={calendars}
              categoryCheckState={stateOfAll}
              isItemChecked={(id) => (isChosen(id) ? MultiSelectStates.FULL : MultiSelectStates.NONE)}
              onFilterChanged={(id) =>
                setLeftOut(isChosen(id) ? [...leftOut, id] : leftOut.filter((other) => other !== id))
              }
              onFilterCleared={() => setLeftOut(hasAll ? [...calendars.keys()] : [])}
            />
          )}
        </View>
      )}
      {children(selectedIds)}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  filter: { alignSelf: 'flex-start', marginBottom: 12, zIndex: UI.layers.dropdown },
});
