import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { StarPrinterEmitter } from '../../platform/BVStarPrinter';
import { printPaper } from '../../platform/paper';
import { RECEIPT_LINE_LENGTH } from '../ticketLines';
import { laidOut, type PrintedDocument } from './printedDocument';

/** Where the salon has no receipt printer, what it would have printed stands on the page, one ticket after the other. */
export function TicketCard() {
  const translate = useTranslate();
  const [tickets, setTickets] = useState<readonly PrintedDocument[]>([]);
  useEffect(
    () =>
      StarPrinterEmitter.addListener('DOCUMENT_STAYS_ON_PAGE', ({ document }) =>
        setTickets((waiting) => [...waiting, laidOut(document)]),
      ).remove,
    [],
  );
  const [ticket] = tickets;
  if (!ticket) return null;
  const close = () => setTickets((waiting) => waiting.slice(1));
  return (
    <OverlayCard
      layer={UI.layers.certificateModal}
      aria-label={translate('pos/printer/ticket/title')}
      onDismiss={close}
      style={styles.card}
    >
      <ScrollView style={styles.paper} testID="ticket">
        <View style={styles.blocks}>
          {ticket.map(({ text, look }, index) => (
            <Text key={index} selectable style={[styles.text, look && styles.strong]}>
              {text}
            </Text>
          ))}
        </View>
      </ScrollView>
      <WithRelooking>
        <View style={styles.buttons}>
          <Button text="common/close" secondary onPress={close} style={styles.button} />
          <Button text="pos/printer/ticket/print" onPress={() => printPaper(ticket)} style={styles.button} />
        </View>
      </WithRelooking>
    </OverlayCard>
  );
}

/** Short lines stand where they do on paper. The unit is known to browsers only, and so not to the types of styles. */
const PAPER: object = { minWidth: `${RECEIPT_LINE_LENGTH}ch` };

const styles = StyleSheet.create({
  card: { width: 380, maxHeight: '90%' },
  paper: { flexShrink: 1, paddingHorizontal: 24, paddingVertical: 16, backgroundColor: colors.white },
  blocks: { alignSelf: 'center' },
  text: {
    fontFamily: 'ui-monospace, Menlo, Consolas, monospace',
    fontSize: 14,
    lineHeight: 19,
    marginBottom: 14,
    color: colors.grey900,
    ...PAPER,
  },
  strong: { fontWeight: UI.fontWeights.bold },
  buttons: {
    flexDirection: 'row',
    gap: 12,
    padding: 16,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.borderGrey,
  },
  button: { flex: 1 },
});
