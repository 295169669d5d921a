import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RGB } from '../../helpers/pieColor';
import { innerOutline } from '../inputs/fieldStyles';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { StatsCardBars } from './StatsCardBars';
import { StatsCardFigures } from './StatsCardFigures';
import { StatsCardPie } from './StatsCardPie';
import { StatsCardTable } from './StatsCardTable';

/** A figure with its name, as it is shown. */
export interface StatsItem {
  readonly name: string;
  readonly total: number;
  readonly color?: string | RGB;
}

/** What each content of a card is given. */
export interface StatsCardContent {
  /** In the order in which they are shown. */
  data?: readonly StatsItem[];
  /** The whole of which the items are shares; their sum when missing. */
  total?: number;
  formatAmount?: (amount: number) => string;
  isLoading?: boolean;
  /** Translation keys: of what is said in place of the figures … */
  errorText?: string;
  /** … and of the columns of names and of amounts. */
  header?: readonly [names: string, amounts: string];
  footerTotal?: string;
}

interface StatsCardProps extends StatsCardContent {
  /** Translation key. */
  title: string;
  titleArgs?: Record<string, unknown>;
  /** A ring when missing. */
  type?: 'bars' | 'figures';
}

/** The height of what a card shows below its title. */
const CARD_HEIGHT = 408;

interface StatsTab {
  readonly text: string;
  readonly component: ComponentType<StatsCardContent>;
}

const TABLE: StatsTab = { text: 'pos/period/dashboard/table', component: StatsCardTable };
const chart = (component: StatsTab['component']): StatsTab => ({ text: 'pos/period/dashboard/chart', component });

const TABS: Readonly<Record<'pie' | 'bars' | 'figures', readonly StatsTab[]>> = {
  pie: [chart(StatsCardPie), TABLE],
  bars: [chart(StatsCardBars), TABLE],
  figures: [chart(StatsCardFigures)],
};

/** One indicator as a chart and, on a second tab, as a table. */
export function StatsCard({ title, titleArgs, type, ...content }: StatsCardProps) {
  const tabs = TABS[type ?? 'pie'];
  const [current, setCurrent] = useState(0);
  const Content = tabs[current]?.component ?? StatsCardPie;
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <LocalizedText path={title} args={titleArgs} numberOfLines={3} style={styles.title} />
      </View>
      <View style={styles.body}>
        <Content {...content} />
      </View>
      {tabs.length > 1 && (
        <View role="tablist" style={styles.tabs}>
          {tabs.map(({ text }, index) => (
            <Touchable
              key={text}
              role="tab"
              aria-selected={index === current}
              onPress={() => setCurrent(index)}
              style={[styles.tab, index === current && styles.currentTab, innerOutline]}
            >
              <LocalizedText path={text} style={styles.tabText} />
            </Touchable>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flex: 1,
    // Below it, titles and legends are cut off.
    minWidth: 220,
    overflow: 'hidden',
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 8,
  },
  header: { height: 60, paddingHorizontal: 16, justifyContent: 'center' },
  title: { fontSize: 14, lineHeight: 19, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  body: { height: CARD_HEIGHT },
  tabs: { flexDirection: 'row', borderTopWidth: UI.borderWidth, borderTopColor: colors.grey200 },
  tab: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.grey200 },
  currentTab: { backgroundColor: colors.white },
  tabText: { fontSize: 13, color: colors.grey900 },
});
