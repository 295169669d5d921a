/*
 * Shows reader discovery in a card over other content, with a fixed header and, when the search
 * found nothing, a button for pairing. It closes through the dismiss callback of its owner, either
 * because the user asks for it or because a connection has begun.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '../../../components/buttons/Button';
import { CloseIcon } from '../../../components/indicators/icons';
import { LocalizedText } from '../../../components/LocalizedText';
import { OverlayCard } from '../../../components/layers/OverlayCard';
import { Touchable } from '../../../components/Touchable';
import { colors } from '../../../components/theme/colors';
import { UI } from '../../../components/theme/ui';
import { useTranslate } from '../../../i18n/translation';
import { useTPE } from '../useTPE';
import { DiscoverReadersComponent } from './DiscoverReadersComponent';

/** Lies over the payment form until a reader is being connected: the form tells how that goes on. */
export function ConnectReaderModalComponent({ dismiss }: { dismiss: () => void }) {
  const translate = useTranslate();
  const { connectedReader, readerIsConnecting, hasDiscoveredNoReaders, pairReader } = useTPE();
  // Both conditions are needed: a reader that is merely connected leaves the window open, so that
  // another can be chosen, and the window closes once connecting starts with a reader set.
  const isOver = connectedReader !== null && readerIsConnecting;
  // Dismissing changes the owner, so it waits until after rendering. The effect runs again when
  // dismiss gets a new identity, so the callback may be called more than once while isOver holds.
  useEffect(() => {
    if (isOver) dismiss();
  }, [isOver, dismiss]);
  return (
    <OverlayCard layer={UI.layers.dropdown} onDismiss={dismiss} overlayStyle={styles.overlay} style={styles.card}>
      <View style={styles.header}>
        <LocalizedText role="heading" path="tpe/pages/connect/pageTitle" style={styles.title} />
        <Touchable aria-label={translate('actions/close')} onPress={dismiss} style={styles.close}>
          <CloseIcon />
        </Touchable>
      </View>
      <ScrollView contentContainerStyle={styles.body}>
        <DiscoverReadersComponent isInWindow />
      </ScrollView>
      {hasDiscoveredNoReaders && (
        <View style={styles.foot}>
          <Button noUpcase text="tpe/pages/connect/actions/pair" onPress={pairReader} />
        </View>
      )}
    </OverlayCard>
  );
}

/**
 * The minimum width wins on narrow screens: 40% of 1000 would be 400, so the card takes 480.
 */
const styles = StyleSheet.create({
  overlay: { backgroundColor: colors.overlay08 },
  card: { width: '40%', minWidth: 480, height: '90%' },
  header: {
    height: 56,
    paddingLeft: 20,
    paddingRight: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  title: { color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.semiBold },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  body: { padding: 16 },
  foot: { padding: 16, borderTopWidth: UI.borderWidth, borderTopColor: colors.grey200 },
});
