import { createContext, type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { ServerAnswer, type ServerAnswerProps } from '../data/ServerAnswer';
import { ComparisonWarning } from './ComparisonWarning';
import type { StatisticsPeriod } from './period';

interface FiguresFrameProps {
  period: StatisticsPeriod;
  children: ReactNode;
}

/** A page of figures of a period. */
export const FiguresFrame = ({ period, children }: FiguresFrameProps) => (
  <View style={styles.page}>
    <ComparisonWarning period={period} />
    {children}
  </View>
);

/** Asks again for all figures of a tab that haven't come. */
export const RetryContext = createContext<(() => void) | undefined>(undefined);

/** What the server tells of a period. */
export const FiguresAnswer = <Reply,>(answer: ServerAnswerProps<Reply>) => (
  <ServerAnswer errorText="pos/accountingPeriod/revenue/notLoaded" retry={useContext(RetryContext)} {...answer} />
);

interface FiguresPageProps<Reply> extends ServerAnswerProps<Reply> {
  period: StatisticsPeriod;
  /** Below what the server has answered. */
  footer?: ReactNode;
}

/** A page with what the server tells of the period. */
export const FiguresPage = <Reply,>({ period, footer, ...answer }: FiguresPageProps<Reply>) => (
  <FiguresFrame period={period}>
    <FiguresAnswer {...answer} />
    {footer}
  </FiguresFrame>
);

const styles = StyleSheet.create({ page: { padding: 20, gap: 16 } });
