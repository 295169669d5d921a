import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../components/Icon';
import { useFieldFrame } from '../../components/inputs/fieldStyles';
import { LocalizedText } from '../../components/LocalizedText';
import { Dropdown, type DropdownHandle } from '../../components/layers/Dropdown';
import { colors } from '../../components/theme';
import { ReceiptLineAppointmentChooser } from './ReceiptLineAppointmentChooser';

/** A line that waits for one of today's visits. */
export function ReceiptLineAppointmentSelect({ opensChoice }: { opensChoice: boolean }) {
  const anchor = useRef<DropdownHandle>(null);
  const frame = useFieldFrame();
  useEffect(() => {
    if (opensChoice) anchor.current?.focus();
  }, [opensChoice]);
  return (
    <Dropdown ref={anchor} component={ReceiptLineAppointmentChooser} props={WHOLE_SCREEN}>
      <View style={[frame, styles.field]}>
        <LocalizedText path="pos/sale/line/placeholder/appointment" style={styles.text} />
        <Icon name="caret-down-outline" size={16} />
      </View>
    </Dropdown>
  );
}

const WHOLE_SCREEN = { skipPositionning: true };

const styles = StyleSheet.create({
  field: { width: 300, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  text: { color: colors.grey600 },
});
