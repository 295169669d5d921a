import { StyleSheet, View } from 'react-native';
import { colors } from '../components/theme';
import { ServerAnswer, type ServerAnswerProps } from '../data/ServerAnswer';

/** A page of the accounts, with what the server tells of the period. */
export const AccountsPage = <Reply,>(props: ServerAnswerProps<Reply>) => (
  <View style={styles.page}>
    <ServerAnswer errorText="pos/accountingPeriod/revenue/notLoaded" {...props} />
  </View>
);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.grey000 } });
