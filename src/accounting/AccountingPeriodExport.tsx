import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Checkbox } from '../components/Checkbox';
import { Form } from '../components/forms/Form';
import { EmailsPicker } from '../components/pickers/EmailsPicker';
import { currentBusinessCountryCode } from '../core/business/selectors';
import type { ModalScreens } from '../core/modalScreens';
import { canDeleteReceiptsSelector } from '../pos/periods/receiptRights';
import { useExportRecipients } from '../reports/useExportRecipients';
import { offeredFormats } from './exportFormats';
import { type ExportFormat, userRequestedAccountingPeriodExport, visibleAccountingPeriodType } from './state';

const LABELS: Readonly<Record<ExportFormat, string>> = {
  xls: 'export/format/xls',
  csv: 'export/format/csv',
  datev: 'export/format/datev',
  archive: 'export/format/taxArchive',
};

type AccountingPeriodExportProps = ModalScreens['AccountingPeriodExport'] & { readonly dismiss: () => void };

/** Asks to whom the accounts of the period on screen are sent, or the stock, and in which format. */
export function AccountingPeriodExport({ exportStock, stocksStateAtDate, dismiss }: AccountingPeriodExportProps) {
  const dispatch = useDispatch();
  const { recipients, hasRecipients, check, picker } = useExportRecipients();
  const countryCode = useSelector(currentBusinessCountryCode);
  const periodType = useSelector(visibleAccountingPeriodType);
  const canDeleteReceipts = useSelector(canDeleteReceiptsSelector);
  const formats = offeredFormats({ countryCode, periodType, exportStock, canDeleteReceipts });
  const [format, setFormat] = useState<ExportFormat>(formats[0] ?? 'xls');
  const submit = () => {
    if (!check()) return;
    dispatch(userRequestedAccountingPeriodExport({ emails: recipients, format, exportStock, stocksStateAtDate }));
    dismiss();
  };
  return (
    <Form
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        { icon: 'md-checkmark', isMain: true, onPress: submit, disabled: !hasRecipients },
      ]}
    >
      <EmailsPicker {...picker} />
      <View role="radiogroup" style={styles.formats}>
        {formats.map((offered) => (
          <Checkbox
            radio
            key={offered}
            localizedLabel={LABELS[offered]}
            checked={format === offered}
            onPress={() => setFormat(offered)}
            style={styles.format}
          />
        ))}
      </View>
    </Form>
  );
}

const styles = StyleSheet.create({
  formats: { flexDirection: 'row', gap: 32, marginTop: 20 },
  format: { paddingHorizontal: 0 },
});
