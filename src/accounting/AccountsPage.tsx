import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ServerAnswer, type ServerAnswerProps } from '../data/ServerAnswer';
import { ComparisonWarning } from '../reports/ComparisonWarning';
import type { StatisticsPeriod } from '../reports/period';

interface AccountsPageProps<Reply> extends ServerAnswerProps<Reply> {
  period: StatisticsPeriod;
  /** Below what the server has answered. */
  footer?: ReactNode;
}

/** A page of the accounts, with what the server tells of the period. */
export const AccountsPage = <Reply,>({ period, footer, ...answer }: AccountsPageProps<Reply>) => (
  <View style={styles.page}>
    <ComparisonWarning period={period} />
    <ServerAnswer errorText="pos/accountingPeriod/revenue/notLoaded" {...answer} />
    {footer}
  </View>
);

const styles = StyleSheet.create({ page: { padding: 20, gap: 16 } });
