/*
 * Shows the tab bar with twelve tabs in the new look, more than a narrow screen is likely to fit,
 * with scrolling switched on by default. The tabs share one placeholder component, so they differ
 * by title alone.
 */
import { View } from 'react-native';
import { type Tab, Tabs } from '../../components/navigation/Tabs';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import type { StoryGroup } from '../story';

const DummyComponent = () => (
  <View>
    <Text>Dummy component</Text>
  </View>
);

const TITLES = [
  'pos/period/dashboard/menuTabs/indicators',
  'pos/period/dashboard/menuTabs/otherIndicators',
  'pos/period/dashboard/menuTabs/revenue',
  'pos/period/dashboard/menuTabs/services',
  'pos/period/dashboard/menuTabs/products',
  'pos/period/dashboard/menuTabs/giftVouchers',
  'pos/period/dashboard/menuTabs/cures',
  'pos/period/dashboard/menuTabs/calendars',
  'pos/period/dashboard/menuTabs/vat',
  'pos/period/dashboard/menuTabs/payments',
  'pos/period/dashboard/menuTabs/pos_periods',
  'pos/period/dashboard/menuTabs/tips',
];

/**
 * Built once when the module loads, so the knob's default is the same array on each render.
 */
const tabs: readonly Tab[] = TITLES.map((title) => ({ title, component: DummyComponent }));

export default {
  title: 'Tabs',
  frames: [WithRelooking],
  stories: [
    {
      name: 'default',
      // The active tab is an index into the array, 0 being the first. It comes from the knob, and
      // onTabClick just logs, so a press does not change the activeTab passed in.
      render: ({ knobs, action }) => (
        <Tabs
          tabs={knobs.object('tabs', tabs)}
          modalTabs={knobs.boolean('modalTabs', false)}
          activeTab={knobs.number('activeTab', 0)}
          scrollableTabs={knobs.boolean('scrollableTabs', true)}
          onTabClick={action('onTabClick')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
