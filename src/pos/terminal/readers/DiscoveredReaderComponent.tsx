import { mdiStar, mdiWifi } from '@mdi/js';
import { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { AdminIndexItem } from '../../../components/adminIndex/AdminIndexItem';
import { Button } from '../../../components/buttons/Button';
import { Glyph } from '../../../components/Glyph';
import { Tag } from '../../../components/tables/Tag';
import { colors } from '../../../components/theme';
import { formatDate } from '../../../helpers/dates';
import type { Reader } from '../../../platform/cardReaders';
import { useTPE } from '../useTPE';
import { ReaderLink } from './ReaderLink';
import { readerName } from './readerName';

interface DiscoveredReaderProps {
  reader: Reader;
  isInWindow: boolean;
}

/** A reader that was found. One that a colleague has now can be taken over: the date says so before. */
export function DiscoveredReaderComponent({ reader, isInWindow }: DiscoveredReaderProps) {
  const { isWifiReader, knownReaders, lastConnectedReaders, lastConnectedReaderLegacy, ...requests } = useTPE();
  const { serialNumber } = reader;
  const isKnown = Boolean(knownReaders?.[serialNumber]);
  const connectedSince = lastConnectedReaders?.[serialNumber]?.connectedSince;
  const canConnect = !isWifiReader || reader.status === 'online';
  const connect = `tpe/pages/connect/actions/${isWifiReader || isKnown ? 'connect' : 'associate'}`;
  return (
    <AdminIndexItem
      title={readerName(reader)}
      style={styles.row}
      contentContainerStyle={styles.content}
      additionnalContentsLeftSide={[
        isWifiReader && reader.status === 'online' && <Glyph path={mdiWifi} size={18} color={colors.green500} />,
        !isWifiReader && isKnown && <Glyph path={mdiStar} size={16} color={colors.grey400} />,
        isWifiReader && connectedSince !== undefined && (
          <Tag
            type="orange"
            localizedText="tpe/readers/alreadyConnectedSince"
            localizedTextArgs={{ date: formatDate(DateTime.fromMillis(connectedSince), 'LLLL') }}
          />
        ),
        isWifiReader && lastConnectedReaderLegacy === serialNumber && (
          <Tag type="orange" localizedText="tpe/readers/alreadyConnected" />
        ),
      ]}
      additionnalContentsRightSide={[
        <View key="actions" style={styles.actions}>
          {isWifiReader && !isInWindow && (
            <ReaderLink text="tpe/pages/updates/actions/edit" onPress={() => requests.editReader(reader)} />
          )}
          {canConnect && (
            <Button text={connect} onPress={() => requests.connectReader(reader, isKnown)} style={styles.button} />
          )}
        </View>,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 60 },
  content: { paddingVertical: 8 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: { height: 44 },
});
