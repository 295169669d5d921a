/*
 * Shows the nested navigation with a tree that can be edited through a knob. The current item is
 * React state inside Menu, which sits in an OwnStore of its own. A press goes to the action log
 * first and then into that state, which comes back to the navigation as currentItem.
 */
import { type ComponentProps, useState } from 'react';
import { View } from 'react-native';
import { NestedNav } from '../../components/navigation/NestedNav';
import { colors } from '../../components/theme';
import { OwnStore } from '../OwnStore';
import type { StoryGroup, StoryTools } from '../story';

/**
 * Two sections have several children and the last has a single one. Some titles are plain text and
 * others are slash paths.
 */
const tree = [
  {
    value: 'dashboard',
    title: "Tableau de bord de l'activité",
    children: [
      { value: 'indicators', title: 'pos/period/dashboard/menuTabs/indicators' },
      { value: 'revenue', title: 'pos/period/dashboard/menuTabs/revenue' },
      { value: 'payments', title: 'pos/period/dashboard/menuTabs/payments' },
    ],
  },
  {
    value: 'catalogue',
    title: 'Catalogue',
    children: [
      { value: 'services', title: 'pos/period/dashboard/menuTabs/services' },
      { value: 'products', title: 'pos/period/dashboard/menuTabs/products' },
    ],
  },
  { value: 'single', title: 'Une seule entrée', children: [{ value: 'entry', title: 'Entrée' }] },
];

function Menu({ tools }: { tools: StoryTools }) {
  // Starts undefined, so no entry is current until the navigation first calls setCurrent.
  const [current, setCurrent] = useState<ComponentProps<typeof NestedNav>['currentItem']>();
  const log = tools.action('setCurrent');
  return (
    <View style={{ width: 251, backgroundColor: colors.white }}>
      <NestedNav
        tree={tools.knobs.object('tree', tree)}
        currentItem={current}
        setCurrent={(item) => {
          log(item);
          setCurrent(item);
        }}
      />
    </View>
  );
}

export default {
  title: 'NestedNav',
  stories: [
    {
      name: 'Default',
      render: (tools) => (
        <OwnStore>
          <Menu tools={tools} />
        </OwnStore>
      ),
    },
  ],
} satisfies StoryGroup;
