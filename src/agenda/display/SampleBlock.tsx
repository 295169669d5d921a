import { mdiLockOutline } from '@mdi/js';
import type { OrderedMap } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { Glyph } from '../../components/Glyph';
import { LocalizedText } from '../../components/LocalizedText';
import { shadows } from '../../components/layers/shadows';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { COLORS_BY_NAME } from '../../helpers/palette';
import { formatTime } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import type { BlockSettingRow } from './blockSettings';

const SAMPLES = {
  customerName: 'clientName',
  services: 'service',
  titleOrNote: 'titleOrNote',
  linkedAgenda: 'relatedAgenda',
} as const;

const HOURS = `${formatTime(600)} - ${formatTime(630)}`;

/** A visit as the agenda would show it. */
export function SampleBlock({ rows }: { rows: OrderedMap<string, BlockSettingRow> }) {
  const translate = useTranslate();
  const isColored = rows.get('useColoredCalendar')?.enabled;
  const color = isColored ? colors.white : colors.grey900;
  const shown = rows.valueSeq().filter(({ label, enabled }) => enabled && label !== 'color');
  return (
    <View style={styles.preview}>
      <LocalizedText path="admin/appointmentPreviewManagement/preview" style={styles.title} />
      <View testID="sample-block" style={[styles.block, shadows.button, isColored && styles.filled]}>
        <Glyph path={mdiLockOutline} color={color} size={14} />
        <Text style={[styles.texts, { color }]}>
          {shown.toArray().map(({ key, label }, index) => (
            <Text key={key} style={[styles.text, { color }, index === 0 && styles.first]}>
              {label === 'hours' || label === 'color'
                ? HOURS
                : translate(`admin/appointmentPreviewManagement/${SAMPLES[label]}`)}{' '}
            </Text>
          ))}
        </Text>
      </View>
    </View>
  );
}

const SERVICE = COLORS_BY_NAME.blue400;

const styles = StyleSheet.create({
  preview: { width: 262, padding: 12, gap: 12, borderRadius: 6, backgroundColor: colors.white },
  title: { fontSize: 13, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  block: {
    width: 238,
    height: 92,
    padding: 6,
    flexDirection: 'row',
    gap: 4,
    overflow: 'hidden',
    borderRadius: 4,
    borderLeftWidth: 4,
    borderLeftColor: SERVICE,
    backgroundColor: colors.white,
  },
  filled: { backgroundColor: SERVICE },
  texts: { flex: 1 },
  text: { fontSize: 12, lineHeight: 16 },
  first: { fontWeight: UI.fontWeights.bold },
});
