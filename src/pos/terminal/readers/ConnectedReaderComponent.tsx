/*
 * Presents one reader as a list row, with battery and update progress on the left and its state
 * and possible actions on the right. The row and its status part each read useTPE themselves, so
 * only the reader is passed down.
 */
import { StyleSheet, View } from 'react-native';
import { AdminIndexItem } from '../../../components/adminIndex/AdminIndexItem';
import { LocalizedText } from '../../../components/LocalizedText';
import { Tag } from '../../../components/tables/Tag';
import { colors } from '../../../components/theme';
import type { Reader } from '../../../platform/cardReaders';
import { ReaderPicture } from '../ReaderPicture';
import { useTPE } from '../useTPE';
import { BatteryLevelComponent } from './BatteryLevelComponent';
import { ReaderLink } from './ReaderLink';
import { readerName } from './readerName';
import { UpdateProgressComponent } from './UpdateProgressComponent';

/** The reader that this tablet has or is about to have: its battery, its update, and the way to let it go. */
export function ConnectedReaderComponent({ reader }: { reader: Reader }) {
  const { readerIsConnected, updating, isWifiReader } = useTPE();
  // The left side may hold false in place of a component, when its condition fails. Battery level
  // appears only for a connected reader that is not a Wi-Fi one, and progress only during an
  // update.
  return (
    <AdminIndexItem
      isRootTreeStyle
      title={readerName(reader)}
      color={updating ? colors.red400 : colors.green500}
      picture={<ReaderPicture isWifi={isWifiReader} />}
      additionnalContentsLeftSide={[
        readerIsConnected && !isWifiReader && <BatteryLevelComponent />,
        updating && <UpdateProgressComponent />,
      ]}
      additionnalContentsRightSide={[<ReaderStatus key="status" reader={reader} />]}
      contentContainerStyle={styles.content}
    />
  );
}

/**
 * Picks the tags and links that fit the reader's state. An available update is offered whether or
 * not the reader is connected, while editing and disconnecting need a connection.
 */
function ReaderStatus({ reader }: { reader: Reader }) {
  // What is not named here stays in requests, which supplies the handlers for the links below.
  const { updating, update, readerIsConnecting, readerIsConnected, isWifiReader, ...requests } = useTPE();
  // A running update replaces everything else, so neither disconnecting nor a second installation
  // can be started from this row meanwhile.
  if (updating) return <Tag type="orange" localizedText="tpe/pages/connect/inProgress" />;
  return (
    <View style={styles.status}>
      {update && (
        <>
          <Tag
            type="orange"
            localizedText="tpe/pages/connect/availableUpdate"
            localizedTextArgs={{ count: 1, number: 1 }}
            style={styles.tag}
          />
          <ReaderLink text="tpe/pages/connect/actions/update" onPress={requests.installAvailableUpdate} />
        </>
      )}
      {readerIsConnecting && <LocalizedText path="tpe/readers/connectionInProgress" style={styles.text} />}
      {readerIsConnected && (
        <>
          {isWifiReader && (
            <ReaderLink text="tpe/pages/updates/actions/edit" onPress={() => requests.editReader(reader)} />
          )}
          <ReaderLink text="tpe/pages/connect/actions/disconnect" onPress={requests.disconnectReader} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: 8 },
  status: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  tag: { alignSelf: 'center' },
  text: { padding: 10, color: colors.grey800, fontSize: 13 },
});
