import { type FunctionComponent, useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { Tabs } from '../components/navigation/Tabs';
import { WithRelooking } from '../components/relooking';
import { PERIOD_TYPE_CUSTOM_DATE } from '../helpers/periods';
import type { CurrentRoute } from '../shell/routes/currentRoute';
import { RetryContext } from './FiguresPage';
import { offeredOf, type StatisticsPeriod } from './period';
import { type PeriodChoices, StatisticsPeriods, usePeriodIsOpen } from './StatisticsPeriods';
import type { ShownPeriod } from './useStatisticsPeriod';

export interface StatisticsTab {
  readonly content: FunctionComponent<StatisticsPeriod>;
  /** Offers chosen days beside the regular periods. */
  readonly withDays?: boolean;
  readonly withComparison?: boolean;
}

/** Given by the menu to the screen of a section. */
export interface StatisticsScreenProps {
  currentRoute: CurrentRoute;
  onRouteChanged: (setIndex: number, childIndex: number) => void;
}

interface StatisticsTabsProps extends StatisticsScreenProps, Pick<PeriodChoices, 'onExport' | 'asksForMasterCode'> {
  shown: ShownPeriod;
  /** By the `tabId` of the menu entries, which tell the titles, their order and which of them there are. */
  tabs: Readonly<Record<number, StatisticsTab>>;
}

const TYPES = ['byDay', 'byWeek', 'byMonth', 'byYear'] as const;
const TYPES_WITH_DAYS = [...TYPES, PERIOD_TYPE_CUSTOM_DATE] as const;

/** The screen of a section whose entries are its tabs, all of which show one period. */
export function StatisticsTabs({ currentRoute, onRouteChanged, shown, tabs, ...header }: StatisticsTabsProps) {
  const { setIndex, childIndex, siblings = [], tabId = 0 } = currentRoute;
  const { content: Content = View, withDays = false, withComparison: canCompare = false } = tabs[tabId] ?? {};
  const withComparison = usePeriodIsOpen(undefined, currentRoute, header.asksForMasterCode) && canCompare;
  const period = offeredOf(shown.period, { withDays, withComparison });
  const isOpen = usePeriodIsOpen(period, currentRoute, header.asksForMasterCode);

  // A tab asks for what it lacks when it appears.
  const [tries, setTries] = useState(0);
  const retry = useCallback(() => setTries((before) => before + 1), []);

  const leavesDays = !withDays && shown.period.days !== undefined;
  useEffect(() => {
    if (leavesDays) shown.showType(shown.period.periodType);
  }, [leavesDays, shown]);

  const actionBarProps = {
    ...header,
    types: withDays ? TYPES_WITH_DAYS : TYPES,
    withComparison,
    currentRoute,
    shown: { ...shown, period },
  };
  return (
    <WithRelooking>
      <Tabs
        scrollableTabs
        tabs={siblings.map(({ localizedTitle = '' }) => ({
          title: localizedTitle,
          actionBarProps,
          component: () => (
            <RetryContext value={retry}>
              <Content key={tries} {...period} />
            </RetryContext>
          ),
        }))}
        activeTab={childIndex}
        onTabClick={(index) => onRouteChanged(setIndex, index)}
        actionBar={StatisticsPeriods}
        displayContent={isOpen}
        currentTabStyle={{ flexGrow: 1 }}
      />
    </WithRelooking>
  );
}
