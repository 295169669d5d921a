import type { OrderedMap } from 'immutable';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Checkbox } from '../../components/Checkbox';
import { LocalizedText } from '../../components/LocalizedText';
import { HeaderBanner } from '../../components/layout/HeaderBanner';
import { SelectRelooking } from '../../components/selects/SelectRelooking';
import { colors, UI } from '../../components/theme';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import type { Calendar } from '../../core/business/records';
import { useTranslate } from '../../i18n/translation';
import { DatevCustomAccounts } from './DatevCustomAccounts';
import { type DatevExportType, ExportTypes } from './datevAccounts';
import { canSaveDatevChoice, savedDatevSettings } from './datevChoice';
import { datevSettingsSelector, storedDatevChoice, userUpdatedDatevSettings } from './datevSettings';

/** Who manages a German salon, and with which accounts its bookings reach the tax adviser. */
export function DatevSettings() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const settings = useSelector(datevSettingsSelector);
  const stored = useSelector(storedDatevChoice);
  const calendars = useSelector(businessOrderedPeopleCalendars);
  const [owner, setOwner] = useState(stored.owner);
  const [exportType, setExportType] = useState(stored.exportType);
  const [accounts, setAccounts] = useState(stored.accounts);
  useEffect(() => setOwner(stored.owner), [stored.owner]);
  const chosen = { owner, exportType, accounts };

  return (
    <View style={styles.page}>
      <HeaderBanner title={translate('datevSettings/title')} />
      <ScrollView contentContainerStyle={styles.body}>
        <DatevManagerChoice calendars={calendars} owner={owner} setOwner={setOwner} />
        <DatevExportTypeChoice exportType={exportType} setExportType={setExportType} />
        {exportType === ExportTypes.CUSTOM && (
          <View style={styles.block}>
            <DatevCustomAccounts customDatev={accounts} setCustomDatev={setAccounts} />
          </View>
        )}
        <View style={styles.block}>
          <Button
            text="tpe/pages/settings/actions/save"
            disabled={!canSaveDatevChoice(stored, chosen)}
            onPress={() => {
              const datevSettings = savedDatevSettings(settings, chosen, Date.now());
              dispatch(userUpdatedDatevSettings({ datevSettings }));
            }}
          />
        </View>
      </ScrollView>
    </View>
  );
}

interface DatevManagerChoiceProps {
  calendars?: OrderedMap<string, Calendar>;
  owner: string | null;
  setOwner: (calendarId: string) => void;
}

const DatevManagerChoice = ({ calendars, owner, setOwner }: DatevManagerChoiceProps) => (
  <View style={styles.choice}>
    <LocalizedText role="heading" path="datevSettings/managerChoice/title" style={styles.title} />
    <LocalizedText path="datevSettings/managerChoice/description" style={styles.text} />
    <LocalizedText path="datevSettings/managerChoice/subtitle" style={styles.subtitle} />
    <SelectRelooking
      items={calendars}
      selectedItem={owner}
      onSelect={setOwner}
      localizedPlaceholder="datevSettings/managerChoice/subtitle"
    />
  </View>
);

const TYPES = [
  { type: ExportTypes.SKR3, label: 'datevSettings/ExportTypeChoice/type/skr3' },
  { type: ExportTypes.SKR4, label: 'datevSettings/ExportTypeChoice/type/skr4' },
  { type: ExportTypes.CUSTOM, label: 'datevSettings/ExportTypeChoice/type/custom' },
];

interface DatevExportTypeChoiceProps {
  exportType: DatevExportType;
  setExportType: (type: DatevExportType) => void;
}

const DatevExportTypeChoice = ({ exportType, setExportType }: DatevExportTypeChoiceProps) => (
  <View style={[styles.block, styles.choice]}>
    <LocalizedText role="heading" path="datevSettings/ExportTypeChoice/title" style={styles.title} />
    <LocalizedText path="datevSettings/ExportTypeChoice/subtitle" style={styles.text} />
    <View role="radiogroup">
      {TYPES.map(({ type, label }) => (
        <Checkbox
          key={type}
          radio
          checked={type === exportType}
          localizedLabel={label}
          onPress={() => setExportType(type)}
          style={styles.option}
        />
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  body: { padding: 32, gap: 24 },
  block: { paddingTop: 24, borderTopWidth: UI.borderWidth, borderTopColor: colors.grey200 },
  choice: { gap: 12 },
  option: { paddingHorizontal: 0 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  subtitle: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { maxWidth: 720, fontSize: 14, lineHeight: 20, color: colors.grey800 },
});
