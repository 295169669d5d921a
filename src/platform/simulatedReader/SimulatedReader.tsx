/*
 * Draws a panel at the right edge of the page that plays both the card reader and the tablet's own
 * settings. What it shows comes from the shared counter through `useCounter`, and the components
 * keep no state themselves. Taps leave by three ways: the callbacks that a display carries
 * (`choose`, `give`), the `hands` for work on devices, and `changeCounter` for the switches and
 * for opening the panel. A change of the counter then draws the panel again.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { Icon } from '../../components/Icon';
import { ToggleSwitch } from '../../components/inputs/ToggleSwitch';
import { LocalizedText } from '../../components/LocalizedText';
import { shadows } from '../../components/layers/shadows';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { changeCounter, type Display, type Hands, type Switches, useCounter } from './counter';
import type { Device } from './desk';

/**
 * In the same unit as the payment's amount, because the chosen one is added to it before
 * `formatPrice`. Zero stands for no tip and gets a text instead of a price. The values serve as
 * keys too, so they must differ.
 */
const TIPS = [0, 200, 500, 1000];
/**
 * Gives the order of the rows. Each name is at once a key of `Switches` and the end of a text
 * path, so a new switch needs a translation under the same name.
 */
const SWITCHES: readonly (keyof Switches)[] = [
  'bluetoothIsOn',
  'bluetoothIsAllowed',
  'locationIsOn',
  'locationIsAllowed',
];

/** What the customer sees on the reader, with what he can do there. */
function Screen({ display }: { display: Display }) {
  // `shows` tells the displays apart, and each case may read only the fields of its own kind.
  switch (display.shows) {
    case 'nothing':
      return <LocalizedText path="simulatedReader/ready" style={styles.words} />;
    case 'tips':
      // Choosing does not end the wait for the customer: `choose` puts the amount display in place
      // of this one, with the tip included.
      return (
        <>
          <LocalizedText path="simulatedReader/tip" style={styles.words} />
          {TIPS.map((tip) => (
            <Button
              key={tip}
              secondary
              text={tip === 0 ? 'simulatedReader/noTip' : undefined}
              rawText={tip === 0 ? undefined : formatPrice(tip)}
              onPress={() => display.choose(tip)}
            />
          ))}
        </>
      );
    case 'amount': {
      // The price is the sum: an amount of 2000 with a tip of 200 goes to `formatPrice` as 2200,
      // and the 200 is named below it. `give` settles the promise that `askCustomer` made, so a
      // second tap before the display changes has no effect.
      const { amount, tip, give } = display;
      return (
        <>
          <Text style={styles.amount} testID="readerAmount">
            {formatPrice(amount + tip)}
          </Text>
          {tip > 0 && <LocalizedText path="simulatedReader/withTip" args={{ tip: formatPrice(tip) }} />}
          <Button
            text="simulatedReader/holdCard"
            onPress={() => give({ readMethod: 'contactless_emv', isDeclined: false })}
          />
          <Button
            secondary
            text="simulatedReader/insertCard"
            onPress={() => give({ readMethod: 'contact_emv', isDeclined: false })}
          />
          <Button
            secondary
            text="simulatedReader/declinedCard"
            onPress={() => give({ readMethod: 'contactless_emv', isDeclined: true })}
          />
        </>
      );
    }
    // Progress is a fraction from 0 to 1, so 0.3 is shown as 30 percent.
    case 'update':
      return (
        <LocalizedText
          path="simulatedReader/updating"
          args={{ percent: Math.round(display.progress * 100) }}
          style={styles.words}
        />
      );
    // Takes 'processing', 'approved' and 'declined', which share one shape. The state's name ends
    // the text path, so each needs a text of that name.
    default:
      return (
        <>
          <Text style={styles.amount}>{formatPrice(display.amount)}</Text>
          <LocalizedText path={`simulatedReader/${display.shows}`} style={styles.words} />
        </>
      );
  }
}

/**
 * The toggle shows the status from the last list of devices, not the tap itself. `switchDevice`
 * asks the platform and then loads the list again, and only that moves the toggle for good.
 */
function DeviceRow({ device, isConnected, hands }: { device: Device; isConnected: boolean; hands: Hands }) {
  const { label, serialNumber, status, batteryLevel, hasUpdate } = device;
  // With `||` an empty label also gives way to the serial number, which `??` would not do.
  const name = label || serialNumber;
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <Text numberOfLines={1} style={isConnected && styles.strong}>
          {name}
        </Text>
        {isConnected && <LocalizedText path="simulatedReader/connected" style={styles.note} />}
        {batteryLevel !== undefined && (
          <LocalizedText
            path="simulatedReader/battery"
            args={{ percent: Math.round(batteryLevel * 100) }}
            style={styles.note}
          />
        )}
        {hasUpdate && <LocalizedText path="simulatedReader/hasUpdate" style={styles.note} />}
      </View>
      <ToggleSwitch
        size="small"
        aria-label={name}
        isChecked={status === 'online'}
        onToggle={(isOn) => hands.switchDevice(device, isOn)}
      />
    </View>
  );
}

/**
 * Writes straight to the counter, without asking the platform. `changeCounter` merges only the top
 * level, so the other switches must be spread in, or they would be lost.
 */
function SwitchRow({ name, switches }: { name: keyof Switches; switches: Switches }) {
  const translate = useTranslate();
  return (
    <View style={styles.row}>
      <LocalizedText path={`simulatedReader/${name}`} style={styles.name} />
      <ToggleSwitch
        size="small"
        aria-label={translate(`simulatedReader/${name}`)}
        isChecked={switches[name]}
        onToggle={(isOn) => changeCounter({ switches: { ...switches, [name]: isOn } })}
      />
    </View>
  );
}

/** Stands at the edge of the page in place of a card reader on the counter. */
export function SimulatedReader() {
  const translate = useTranslate();
  const { hands, devices, connectedId, display, pairingCode, switches, isOpen } = useCounter();
  // The hands are there from `initialize` until `clearCounter`. This return must stay below the
  // hooks, because React needs the same hooks in each drawing.
  if (!hands) return null;
  // The list of devices is loaded anew on opening only. The panel can also open without this, when
  // a payment or an update calls for it.
  const toggle = () => {
    if (!isOpen) hands.refresh();
    changeCounter({ isOpen: !isOpen });
  };
  // The outer view spans the height of the page, and `box-none` lets taps beside the tab and the
  // panel through to what lies below. The reader's screen needs a connection. Devices and switches
  // appear only while the display shows nothing, so they cannot be changed from here in the middle
  // of a payment.
  return (
    <View style={styles.place} pointerEvents="box-none">
      <Touchable
        aria-label={translate('simulatedReader/title')}
        aria-expanded={isOpen}
        onPress={toggle}
        style={styles.tab}
      >
        <Icon name={isOpen ? 'ios-arrow-forward' : 'ios-arrow-back'} size={18} color={colors.white} />
      </Touchable>
      {isOpen && (
        <WithRelooking>
          <View role="region" aria-label={translate('simulatedReader/title')} style={styles.device}>
            <LocalizedText path="simulatedReader/title" style={styles.title} />
            {connectedId !== undefined && (
              <View style={styles.screen}>
                <Screen display={display} />
              </View>
            )}
            {display.shows === 'nothing' && (
              <>
                {devices.map((device) => (
                  <DeviceRow key={device.id} isConnected={device.id === connectedId} {...{ device, hands }} />
                ))}
                <View style={styles.row}>
                  <LocalizedText path="simulatedReader/newReader" style={styles.name} />
                  {pairingCode === undefined ? (
                    <Button secondary text="simulatedReader/showCode" onPress={hands.showPairingCode} />
                  ) : (
                    <Text selectable testID="pairingCode" style={styles.strong}>
                      {pairingCode}
                    </Text>
                  )}
                </View>
                <LocalizedText path="simulatedReader/tablet" style={styles.title} />
                {SWITCHES.map((name) => (
                  <SwitchRow key={name} {...{ name, switches }} />
                ))}
              </>
            )}
          </View>
        </WithRelooking>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    zIndex: UI.layers.remoteControl + 1,
  },
  tab: {
    width: 18,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 8,
    borderBottomLeftRadius: 8,
    backgroundColor: colors.grey700,
  },
  device: {
    ...shadows.panel,
    width: 270,
    gap: 8,
    padding: 14,
    borderTopLeftRadius: 14,
    borderBottomLeftRadius: 14,
    backgroundColor: colors.white,
  },
  screen: { gap: 8, padding: 12, borderRadius: 8, backgroundColor: colors.grey100 },
  title: { fontWeight: UI.fontWeights.bold },
  words: { textAlign: 'center' },
  amount: { fontSize: 28, textAlign: 'center', fontWeight: UI.fontWeights.bold },
  row: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1 },
  strong: { fontWeight: UI.fontWeights.bold },
  note: { fontSize: 12, color: colors.grey700 },
});
