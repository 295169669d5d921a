import { useEffect, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { SortableList, type SortableRowProps } from '../../components/lists/SortableList';
import { RadioButtons } from '../../components/pickers/RadioButtons';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import {
  userResettingCalendarSettings,
  userSortedCalendarSetting,
  userSubmittedCalendarSettings,
  userToggledCalendarSetting,
} from '../../core/business/actions';
import { currentBusinessId } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { getResourcesCalendars } from '../selectors';
import { type BlockSettingRow, blockSettingRows, reordered } from './blockSettings';
import { SampleBlock } from './SampleBlock';
import { getPendingCalendarSettings, getSettingsCalendar } from './selectors';

/** What a visit in the agenda shows, and in which order. Until it is saved, only this tablet knows of it. */
export function AppointmentPreviewManagement() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId) ?? '';
  const settings = useSelector(getSettingsCalendar);
  const resources = useSelector(getResourcesCalendars);
  const isSaving = useSelector(getPendingCalendarSettings) ?? false;
  const hasResources = Boolean(resources?.size);
  const rows = useMemo(() => blockSettingRows(settings), [settings]);
  const offered = useMemo(
    () =>
      rows
        .filter(({ label }) => hasResources || label !== 'linkedAgenda')
        .map((row) => ({ ...row, name: translate(`admin/appointmentPreviewManagement/${row.label}`) })),
    [rows, hasResources, translate],
  );

  useEffect(
    () => () => {
      dispatch(userResettingCalendarSettings({ businessId }));
    },
    [dispatch, businessId],
  );

  return (
    <View style={styles.page}>
      <View style={styles.bar}>
        <LocalizedText path="routes/appointmentPreviewManagement/global" role="heading" style={styles.title} />
        <Button
          text="admin/appointmentPreviewManagement/save"
          pending={isSaving}
          onPress={() => dispatch(userSubmittedCalendarSettings(settings.toObject()))}
        />
      </View>
      <ScrollView contentContainerStyle={styles.body}>
        <LocalizedText path="admin/appointmentPreviewManagement/title" style={styles.title} />
        <LocalizedText path="admin/appointmentPreviewManagement/description" style={styles.description} />
        <View style={styles.columns}>
          <View style={styles.list}>
            <SortableList
              data={offered}
              rowComponent={SettingRow}
              isFirstKey={1}
              sortByAlphabetic={false}
              onSort={(keys) => dispatch(userSortedCalendarSetting({ businessId, ...reordered(rows, keys) }))}
            />
          </View>
          <SampleBlock rows={offered} />
        </View>
      </ScrollView>
    </View>
  );
}

const CHOICES = [
  { value: true, localizedText: 'admin/appointmentPreviewManagement/visible' },
  { value: false, localizedText: 'admin/appointmentPreviewManagement/invisible' },
];

interface NamedRow extends BlockSettingRow {
  readonly name: string;
}

function SettingRow({ item: { key, label, name, enabled, order }, children }: SortableRowProps<NamedRow>) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const isColor = label === 'color';
  return (
    <View role="group" aria-label={name} style={[styles.row, isColor && styles.fixedRow]}>
      <Text style={styles.label}>{name}</Text>
      <RadioButtons
        inline
        values={CHOICES}
        value={enabled}
        gap={{ gap: 12, direction: 'horizontal' }}
        onChange={() =>
          dispatch(userToggledCalendarSetting({ businessId, setting: { key, enabled: !enabled, order } }))
        }
      >
        <LocalizedText path="admin/appointmentPreviewManagement/display" style={styles.display} />
      </RadioButtons>
      <View style={styles.arrows}>{!isColor && children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey000 },
  bar: {
    minHeight: 60,
    paddingVertical: 8,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  title: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  body: { padding: 20 },
  description: { marginTop: 4, fontSize: 13, lineHeight: 18, color: colors.grey800 },
  columns: { marginTop: 20, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 28 },
  // Room for the longest row; the sample stands below where there is none beside it.
  list: { flexGrow: 1, flexShrink: 1, flexBasis: 520, borderRadius: 6, overflow: 'hidden' },
  row: {
    minHeight: 56,
    paddingLeft: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  fixedRow: { backgroundColor: colors.grey200 },
  label: { flexGrow: 1, fontSize: 13, color: colors.grey900 },
  display: { alignSelf: 'center', fontSize: 13, color: colors.grey800 },
  arrows: { width: 88, flexDirection: 'row' },
});
